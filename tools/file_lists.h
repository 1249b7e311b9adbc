// Writes the lists by which clients learn what has changed, and signs the one that modules are trusted by.
// Used by the program write_lists, and by the update store of the tests.
#pragma once

struct evp_pkey_st;

namespace lumora {

// An Ed25519 key as `openssl genpkey -algorithm ed25519` writes it.
class signing_key {
public:
    explicit signing_key(const std::string& pem);  // empty: a fresh one
    ~signing_key();

    std::string sign(std::string_view text) const;  // 64 bytes
    std::string public_half() const;                // as the build's setting update_key wants it

private:
    std::shared_ptr<evp_pkey_st> key;
};

// Into the folder itself and its src_update, of all that lies there. Without a key nothing is signed, as for
// the files that a client is packaged with.
void write_lists(const std::filesystem::path& folder, int version, const signing_key* key = nullptr);

}  // namespace lumora
