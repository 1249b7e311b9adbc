// The files that a version consists of, each with its damage code and size. There is one list for resources
// and one for modules; both come with the client and with each update. docs/updates.md describes the format.
#pragma once

namespace lumora {

enum class RequestFile { RES, SRC };  // a resource or a module

struct listed_file {
    std::string name;                 // below the list's own folder
    std::optional<std::string> code;  // of Launcher::checkFileDataWithMd5
    std::optional<std::uint64_t> size;
};

struct file_list {
    int version = 0;
    std::vector<std::string> dirPaths;  // a parent before its children
    std::vector<listed_file> fileInfoList;
};

// What update files are called while they wait to be put in place.
inline constexpr std::string_view updateFilePostfix = ".upd";

// How the list of a kind is called in the package, on the store and, once in use, among the updated files.
std::string packaged_name(RequestFile kind);
std::string cached_name(RequestFile kind);

// Empty, and logged, for a text that is no such list. A name that leads out of the list's folder, or to a
// place that belongs to updates themselves, spoils all of it; so does a module without a code.
std::optional<file_list> read_file_list(std::string_view text, RequestFile kind);
std::string write_file_list(const file_list& list);

// Whether the owner of the private key has signed this very text. Keys are 64 hexadecimal digits, signatures
// 64 bytes, both of Ed25519. An empty key vouches for nothing.
bool is_signed(std::string_view text, std::string_view signature, std::string_view public_key);

}  // namespace lumora
