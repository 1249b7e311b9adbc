// Fetches the files of an update, one after the other, until each lies sound beside the place that it will
// take. What an earlier launch has fetched is not fetched again. Owned by the update; no further file is
// fetched after its end.
#pragma once

#include "host/device/lifeline.h"
#include "launch/start/launch_stage.h"
#include "launch/update/file_list.h"

namespace lumora {

struct download_result;

class file_fetch {
public:
    // Who asked for the files: told of their places once all are there, or of the one that can't be had.
    struct listener {
        std::function<void(std::vector<std::string> places)> all_there;
        std::function<void(const std::string& name)> unreachable;
        std::function<void(const std::string& name)> refused;  // by the disk
        std::function<void(const std::string& name)> unsound;  // also the last time that it was fetched
    };

    // The address of the version's folder ends in a slash.
    file_fetch(launch_stage& stage, std::string server, listener told);
    ~file_fetch();

    // Those that the new list has and the one in use has not, or has with another content.
    void want(RequestFile kind, const file_list& fresh, const file_list& in_use);
    std::uint64_t bytes_wanted() const { return all_bytes; }

    void start() { take_next(); }

private:
    struct order {
        listed_file file;
        std::string address;  // below the version's
        std::string place;
    };

    void take_next();
    void check(const std::string& place, std::function<void(bool sound)> then) const;
    void fetch();
    void arrived(const download_result& how);
    void fetch_again();
    void keep();
    void show_progress() const;

    launch_stage& stage;
    std::string server;
    listener told;
    std::vector<order> orders;
    std::size_t current = 0;
    int tries = 0;
    std::uint64_t under_way = 0;  // the download
    std::vector<std::string> there;
    std::uint64_t all_bytes = 0, bytes_there = 0, bytes_of_current = 0;
    lifeline life;
};

}  // namespace lumora
