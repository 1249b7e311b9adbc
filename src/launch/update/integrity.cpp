#include "launch/update/integrity.h"

#include "core/app/launch_tools.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "launch/update/update_files.h"

namespace lumora {

namespace {

struct updated_file {
    std::string name, path;
    std::optional<std::string> code;
};

// Adds those that did not come with the client as they are.
void gather(RequestFile kind, const file_list& in_use, std::vector<updated_file>& into) {
    const auto packaged = packaged_list(kind);
    if (!packaged) return;
    std::map<std::string_view, std::optional<std::string>> codes;
    for (auto& file : packaged->fileInfoList) codes.emplace(file.name, file.code);
    for (auto& file : in_use.fileInfoList) {
        const auto same = codes.find(file.name);
        if (same == codes.end() || same->second != file.code)
            into.push_back({file.name, files().writable() / applied_place(kind, file.name), file.code});
    }
}

}  // namespace

void check_updated_files(const lifeline& asks, const file_list& resources, const file_list& modules,
                         std::function<void(const std::string&)> told) {
    std::vector<updated_file> updated;
    gather(RequestFile::RES, resources, updated);
    gather(RequestFile::SRC, modules, updated);
    io().beside(
        [updated = std::move(updated)] {
            const auto broken = std::ranges::find_if_not(updated, [](const updated_file& file) {
                return Launcher::checkFileWithMd5(file.path, file.code);
            });
            return broken == updated.end() ? std::string() : broken->name;
        },
        asks.hold(std::move(told)));
}

}  // namespace lumora
