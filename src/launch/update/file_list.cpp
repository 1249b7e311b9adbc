/*
 * Turns the text of a list into checked values and back, and checks signatures over such a text.
 * Reading is all or nothing: the helpers throw at the first bad entry, and read_file_list turns
 * that into an empty result. Names are checked here because they later become paths below the
 * writable folder. A signature covers the text as it came, not the values read from it, so it has
 * to be checked with the untouched text.
 */
#include "launch/update/file_list.h"

#include <openssl/evp.h>

#include <charconv>
#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"
#include "engine/system/ended_by.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

using json = nlohmann::json;

constexpr std::string_view srcFileName = "src_update";  // the modules' folder, below that of the resources

// Compares the first folder with flist, flistcache, src_flist and src_flistcache, so that no
// listed file can take the place of a list. Resources may not use src_update either, as the
// modules lie there.
bool belongs_to_updates(const std::string& first_folder, RequestFile kind) {
    for (const RequestFile each : {RequestFile::RES, RequestFile::SRC})
        if (first_folder == packaged_name(each) || first_folder == cached_name(each)) return true;
    return kind == RequestFile::RES && first_folder == srcFileName;
}

void check_name(const std::string& name, RequestFile kind) {
    const std::filesystem::path place(name);
    // A name such as a/ ends in an empty part, and a/./b has a dot in it; both would be second
    // spellings of another place.
    const auto vague = [](const std::filesystem::path& part) { return part.empty() || part == "."; };
    if (!stays_below(name) || std::ranges::any_of(place, vague) || name.ends_with(updateFilePostfix) ||
        belongs_to_updates(place.begin()->string(), kind))
        throw std::invalid_argument("no file may be called '" + name + "'");
}

listed_file read_file(const json& from, RequestFile kind) {
    listed_file made{read_text(from, "name"), find_text(from, "code"), {}};
    // A missing size stays unknown, while a negative one becomes 0: -5 would otherwise turn into a
    // huge unsigned number.
    if (const auto size = find_integer(from, "size")) made.size = std::max<std::int64_t>(*size, 0);
    check_name(made.name, kind);
    // The signature covers only the list, so the code is what ties a module's content to it.
    if (kind == RequestFile::SRC && !made.code)
        throw std::invalid_argument("the module " + made.name + " has no code");
    return made;
}

std::vector<std::string> read_folders(const json& from, RequestFile kind) {
    std::vector<std::string> made;
    for (auto& each : read_list(from, "dirPaths")) {
        std::string name = read_text(each, "name");
        // Taken off before check_name, which would refuse the empty part after the slash.
        if (name.ends_with('/')) name.pop_back();
        // Passed over before check_name, which refuses this very name for resources and would
        // spoil the whole list.
        if (kind == RequestFile::RES && name == srcFileName) continue;  // every client has it
        check_name(name, kind);
        made.push_back(std::move(name));
    }
    return made;
}

// The raw bytes, as far as there are pairs of digits.
std::string from_hex(std::string_view digits) {
    std::string bytes;
    for (; digits.size() >= 2; digits.remove_prefix(2)) {
        unsigned char byte = 0;
        // Both characters must be used up: 4g stops after the 4 and ends the reading. A single
        // digit left at the end is dropped, so 3f0 gives one byte.
        if (std::from_chars(digits.data(), digits.data() + 2, byte, 16).ptr != digits.data() + 2) break;
        bytes += char(byte);
    }
    return bytes;
}

const unsigned char* bytes_of(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

}  // namespace

std::string packaged_name(RequestFile kind) { return kind == RequestFile::RES ? "flist" : "src_flist"; }
std::string cached_name(RequestFile kind) { return packaged_name(kind) + "cache"; }

std::optional<file_list> read_file_list(std::string_view text, RequestFile kind) {
    const auto from = parse_json(text, packaged_name(kind));
    if (!from) return std::nullopt;
    try {
        file_list made{read_int(*from, "version"), read_folders(*from, kind), {}};
        // Throws when the field is missing, which refuses the list like a bad name does.
        for (auto& each : from->at("fileInfoList")) made.fileInfoList.push_back(read_file(each, kind));
        return made;
    } catch (const std::exception& wrong) {
        log_warning(packaged_name(kind), " is refused: ", wrong.what());
        return std::nullopt;
    }
}

std::string write_file_list(const file_list& list) {
    json made{{"version", list.version}, {"dirPaths", json::array()}, {"fileInfoList", json::array()}};
    for (auto& folder : list.dirPaths) made["dirPaths"].push_back({{"name", folder}});
    for (auto& file : list.fileInfoList) {
        // An unknown size is written as 0 and will be read back as 0, no longer as unknown. An
        // unknown code is left out and stays unknown.
        json& entry =
            made["fileInfoList"].emplace_back(json{{"name", file.name}, {"size", file.size.value_or(0)}});
        if (file.code) entry["code"] = *file.code;
    }
    return made.dump() + "\n";
}

bool is_signed(std::string_view text, std::string_view signature, std::string_view public_key) {
    const std::string raw = from_hex(public_key);
    // Gives null unless the key has exactly 32 bytes, so a key that is too short or breaks off at
    // a wrong digit fails below.
    const std::unique_ptr<EVP_PKEY, ended_by<EVP_PKEY_free>> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, bytes_of(raw), raw.size()));
    const std::unique_ptr<EVP_MD_CTX, ended_by<EVP_MD_CTX_free>> check(EVP_MD_CTX_new());
    // No digest is named, because Ed25519 takes the whole text in one call. Both results are
    // compared with 1, as OpenSSL also reports errors with negative numbers, which would count as
    // true.
    return key && EVP_DigestVerifyInit(check.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(check.get(), bytes_of(signature), signature.size(), bytes_of(text),
                            text.size()) == 1;
}

}  // namespace lumora
