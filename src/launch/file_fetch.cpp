/*
 * Downloads the files of an update one at a time and checks them by their codes. want() collects
 * the orders, and start() walks through them in portions until take_next() meets a file that must
 * be fetched. arrived() then keeps the file and calls start() again, or retries. At the end, told
 * receives the places of the downloaded files. want() has to come before start(), which reports at
 * once when there are no orders.
 */
#include "launch/file_fetch.h"

#include "core/launch_tools.h"
#include "engine/files.h"
#include "engine/http.h"
#include "launch/portions.h"
#include "launch/update_files.h"

namespace lumora {

namespace {

constexpr int most_tries = 5;

// A name as a part of an address: its folders stay folders.
std::string in_address(const std::string& name) {
    std::string made;
    // Encoding the name as a whole would also encode its slashes, so "ui/main.lua" is encoded as
    // "ui" and "main.lua" and joined again.
    for (const auto& part : std::filesystem::path(name))
        made += (made.empty() ? "" : "/") + url_encode(part.string());
    return made;
}

bool is_sound(const std::string& place, const std::optional<std::string>& code) {
    return Launcher::checkFileWithMd5(files().writable() / place, code);
}

}  // namespace

file_fetch::file_fetch(launch_stage& stage, std::string server, listener told)
    : stage(stage), server(std::move(server)), told(std::move(told)) {}

// The callbacks in fetch() hold a bare this, so the download must not outlast the object.
file_fetch::~file_fetch() { web().abort(under_way); }

void file_fetch::want(RequestFile kind, const file_list& fresh, const file_list& in_use) {
    // The views point into in_use and are good for this call alone. Files without a code are left
    // out, as nothing could show that they are unchanged.
    std::unordered_map<std::string_view, std::string_view> known;
    for (auto& file : in_use.fileInfoList)
        if (file.code) known.emplace(file.name, *file.code);
    for (auto& file : fresh.fileInfoList) {
        const auto found = known.find(file.name);
        if (file.code && found != known.end() && found->second == *file.code) continue;
        orders.push_back({file, (kind == RequestFile::SRC ? "src_update/" : "") + in_address(file.name),
                          applied_place(kind, file.name)});
        all_bytes += file.size;
    }
}

void file_fetch::start() {
    in_portions(life.hold([this] { return take_next(); }));
}

// Whether the one after it can be looked at right away.
bool file_fetch::take_next() {
    show_progress();
    if (current == orders.size()) {
        told.all_there(std::move(there));
        return false;
    }
    const auto& [file, address, place] = orders[current];
    // Already in its final place, so it isn't added to there. A file without a code skips this
    // check and the next one, and is fetched.
    if (file.code && is_sound(place, file.code)) {
        ++current;
        return true;
    }
    // Left by an earlier run that didn't get to the end.
    if (file.code && is_sound(downloaded_place(place), file.code)) {
        keep();
        return true;
    }
    tries = 0;
    fetch();
    return false;
}

void file_fetch::fetch() {
    ++tries;
    const auto& [file, address, place] = orders[current];
    under_way = web().download(
        {.url = server + address,
         .target = files().writable() / downloaded_place(place),
         .identifier = file.name,
         .resume = file.code.has_value()},  // or nobody would notice that two halves don't fit
        [this](const download_result& how) { arrived(how); },
        [this](const download_progress& so_far) {
            bytes_of_current = so_far.received;
            show_progress();
        });
}

void file_fetch::arrived(const download_result& how) {
    if (how.useless_part) return fetch();
    if (!how.error.empty()) return told.unreachable(how.identifier);
    const auto& [file, address, place] = orders[current];
    if (is_sound(downloaded_place(place), file.code)) {
        keep();
        // The walk stopped when the download began; this takes it up at the next order.
        start();
    } else if (tries < most_tries) {
        fetch();
    } else {
        told.unsound(file.name);
    }
}

void file_fetch::keep() {
    there.push_back(orders[current].place);
    bytes_there += orders[current].file.size;
    // The file now counts in bytes_there; without the reset its bytes would count twice.
    bytes_of_current = 0;
    ++current;
}

void file_fetch::show_progress() const {
    const std::uint64_t done = bytes_there + bytes_of_current;
    // With nothing to load the bar is full. Otherwise 512 KB of 2048 KB give 25, and the cap holds
    // it at 100 if more bytes arrive than were announced.
    const double share = all_bytes == 0 ? 1 : std::min(double(done) / double(all_bytes), 1.);
    stage.show_progress(done == 0 && all_bytes > 0 ? 10 : int(share * 100));
    stage.show_status("下载新资源中:" + std::to_string(done / 1024) + "KB / " +
                      std::to_string(all_bytes / 1024) + "KB");
}

}  // namespace lumora
