// Real archives for tests that fetch or unpack one.
#pragma once

#include <zip.h>

#include <random>

#include "engine/system/files.h"
#include "temporary_folder.h"

namespace lumora {

// The bytes of an archive with these entries; a name that ends in "/" is a folder.
inline std::string zip_of(const std::map<std::string, std::string>& entries) {
    const temporary_folder folder;
    const auto file = folder / "archive.zip";
    zip* archive = zip_open(file.c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, text] : entries)
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    zip_close(archive);
    return read_whole(file.string()).value();
}

// Bytes that don't pack, for an archive that takes a while to come.
inline std::string noise(std::size_t bytes) {
    std::string made(bytes, '\0');
    std::ranges::generate(made, [luck = std::mt19937()]() mutable { return char(luck()); });
    return made;
}

}  // namespace lumora
