/*
 * Checks that the files an update has put in place are still intact. gather() leaves out those
 * whose code matches the packaged list, and the rest are checked in portions over several frames.
 * told hears the name of the first bad file, or "" when none is found.
 */
#include "launch/integrity.h"

#include <deque>

#include "core/launch_tools.h"
#include "engine/files.h"
#include "launch/portions.h"
#include "launch/update_files.h"

namespace lumora {

namespace {

// Holds copies, since the checks may go on after the caller's lists are gone.
struct updated_file {
    std::string name, place;
    std::optional<std::string> code;
};

// Adds those that did not come with the client as they are.
void gather(RequestFile kind, const file_list& in_use, std::deque<updated_file>& into) {
    const auto packaged = packaged_list(kind);
    // Without a packaged list there is nothing to compare with, so this kind goes unchecked.
    if (!packaged) return;
    std::map<std::string_view, std::optional<std::string>> codes;
    for (auto& file : packaged->fileInfoList) codes.emplace(file.name, file.code);
    for (auto& file : in_use.fileInfoList) {
        const auto same = codes.find(file.name);
        if (same == codes.end() || same->second != file.code)
            into.push_back({file.name, applied_place(kind, file.name), file.code});
    }
}

}  // namespace

void check_updated_files(const lifeline& asks, const file_list& resources, const file_list& modules,
                         std::function<void(const std::string&)> told) {
    auto left = std::make_shared<std::deque<updated_file>>();
    gather(RequestFile::RES, resources, *left);
    gather(RequestFile::SRC, modules, *left);
    in_portions(asks.hold([left, told = std::move(told)] {
        // The comma reports first and then returns false, which ends the portions, so told is
        // called once. With an empty queue that can happen before check_updated_files returns.
        if (left->empty()) return told(""), false;
        const updated_file file = std::move(left->front());
        left->pop_front();
        if (Launcher::checkFileWithMd5(files().writable() / file.place, file.code)) return true;
        return told(file.name), false;
    }));
}

}  // namespace lumora
