// Versions of the client's files on a server's configuration store, listed and signed as a release is, by a
// key that is made anew with each store.
#pragma once

#include <nlohmann/json.hpp>

#include "file_lists.h"
#include "stand_in/server.h"
#include "temporary_folder.h"

namespace lumora {

class update_store {
public:
    // The server speaks TLS; its gameParams.json is the store's from now on.
    explicit update_store(stand_in_server& at);

    // A version of these files, by name; what lies below src_update/ is a module. It becomes the one that
    // clients are to have.
    void publish(int version, const std::map<std::string, std::string>& files);

    std::string update_key() const { return key.public_half(); }

    // What gameParams.json says.
    nlohmann::json params = nlohmann::json::object();

    // Where a version's files lie, for tests that spoil them.
    static std::string path(int version, const std::string& name);
    std::filesystem::path file(int version, const std::string& name) const;

private:
    stand_in_server& at;
    temporary_folder folder;
    signing_key key{""};
};

}  // namespace lumora
