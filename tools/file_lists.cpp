/*
 * Lists what lies in a folder with a code and a size for each file, and signs the list of modules
 * with an Ed25519 key. write_lists makes two lists, one for the folder and one for its src_update;
 * each is gathered by list_folder, turned to text and read back by list_of, then written. The
 * signature is made last, over the text just written.
 */
#include "file_lists.h"

#include <openssl/evp.h>
#include <openssl/pem.h>

#include <fstream>

#include "core/app/launch_tools.h"
#include "engine/system/ended_by.h"
#include "engine/system/files.h"
#include "launch/update/file_list.h"

namespace lumora {

namespace {

namespace fs = std::filesystem;

file_list list_folder(const fs::path& folder, RequestFile kind, int version) {
    std::set<fs::path> found;  // sorted, so that a folder comes before what is in it
    for (auto at = fs::recursive_directory_iterator(folder); at != fs::recursive_directory_iterator(); ++at) {
        const std::string name = at->path().lexically_relative(folder).string();
        // A list can't hold its own code, and its signature is made after it. Leaving both out
        // also lets a second run over the same files give the same list. Names are relative to the
        // folder, so this holds at the top only.
        const bool own = name == packaged_name(kind) || name == packaged_name(kind) + ".sig";
        const bool modules = kind == RequestFile::RES && name == "src_update";
        // Has to come before the loop steps on, or the iterator would enter the folder. What is in
        // src_update belongs to the SRC list.
        if (modules) at.disable_recursion_pending();
        if (!own && !modules) found.insert(name);
    }

    file_list made{version, {}, {}};
    for (auto& name : found) {
        if (fs::is_directory(folder / name)) {
            // Folders are listed by name alone, which keeps the empty ones too.
            made.dirPaths.push_back(name.string());
            continue;
        }
        const auto bytes = read_whole(folder / name);
        if (!bytes) throw std::runtime_error("can't read " + (folder / name).string());
        made.fileInfoList.push_back({name.string(), Launcher::file_code(*bytes), bytes->size()});
    }
    return made;
}

std::string list_of(const fs::path& folder, RequestFile kind, int version) {
    const std::string text = write_file_list(list_folder(folder, kind, version));
    // Reads the text back as a client would, so a list that can't be parsed throws before it
    // replaces the file on disk.
    if (!read_file_list(text, kind)) throw std::runtime_error("every client would refuse this list");
    return text;
}

// For everybody to read, unlike what a client stores.
void write(const fs::path& target, std::string_view bytes) {
    std::ofstream file(target, std::ios::binary);
    // Flushed before the check, since an error on closing in the destructor would go unnoticed.
    if (!(file << bytes).flush()) throw std::runtime_error("can't write " + target.string());
}

}  // namespace

signing_key::signing_key(const std::string& pem) {
    if (pem.empty()) {
        key.reset(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free);
    } else {
        // The BIO reads the bytes of pem in place without a copy, so it must not outlive pem.
        const std::unique_ptr<BIO, ended_by<BIO_free>> text(BIO_new_mem_buf(pem.data(), int(pem.size())));
        key.reset(PEM_read_bio_PrivateKey(text.get(), nullptr, nullptr, nullptr), EVP_PKEY_free);
    }
    // Catches both a text that didn't parse, which leaves the key null, and a good key of another
    // kind, such as RSA.
    if (!key || !EVP_PKEY_is_a(key.get(), "ED25519")) throw std::invalid_argument("this is no Ed25519 key");
}

signing_key::~signing_key() = default;

std::string signing_key::sign(std::string_view text) const {
    const std::unique_ptr<EVP_MD_CTX, ended_by<EVP_MD_CTX_free>> signing(EVP_MD_CTX_new());
    std::string signature(64, '\0');
    std::size_t size = signature.size();
    // No digest is named, because Ed25519 does its own hashing and OpenSSL refuses one here. It
    // also takes the text in a single call, not in pieces. size goes in as the room in the buffer,
    // 64 bytes, and comes out as the length written.
    if (EVP_DigestSignInit(signing.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(signing.get(), reinterpret_cast<unsigned char*>(signature.data()), &size,
                       reinterpret_cast<const unsigned char*>(text.data()), text.size()) != 1)
        throw std::runtime_error("can't sign");
    return signature;
}

std::string signing_key::public_half() const {
    // A raw Ed25519 public key has 32 bytes, which makes 64 hex digits.
    std::string raw(32, '\0');
    std::size_t size = raw.size();
    EVP_PKEY_get_raw_public_key(key.get(), reinterpret_cast<unsigned char*>(raw.data()), &size);
    return to_hex(raw);
}

void write_lists(const fs::path& folder, int version, const signing_key* key) {
    if (!fs::is_directory(folder)) throw std::invalid_argument("there is no folder " + folder.string());
    const fs::path modules = folder / "src_update";
    // Made if absent, because listing a folder that doesn't exist would throw; an empty one yields
    // an empty list of modules.
    fs::create_directories(modules);
    write(folder / packaged_name(RequestFile::RES), list_of(folder, RequestFile::RES, version));

    const std::string text = list_of(modules, RequestFile::SRC, version);
    const fs::path list = modules / packaged_name(RequestFile::SRC);
    write(list, text);
    // Signs the same string that was written, and write keeps bytes as they are, so the signature
    // fits the file exactly.
    if (key) write(list.string() + ".sig", key->sign(text));
}

}  // namespace lumora
