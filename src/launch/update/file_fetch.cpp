/*
 * Works through a queue of files, one at a time. want fills the queue and may be called for
 * several lists before start; then take_next looks for a sound copy of the current file, fetches
 * it if there is none, and keep moves on to the next. The counters for tries and bytes belong to
 * the current order, which is why two downloads must not overlap. The listener hears once of the
 * end: all places, or the one file that failed.
 */
#include "launch/update/file_fetch.h"

#include "core/app/launch_tools.h"
#include "engine/net/http.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "launch/update/update_files.h"

namespace lumora {

namespace {

// Downloads begun for one file, the first included.
constexpr int most_tries = 5;

// A name as a part of an address: its folders stay folders.
std::string in_address(const std::string& name) {
    // Each part is encoded alone and joined again, as encoding img/a.png in one piece would encode
    // the slash too.
    std::string made;
    for (const auto& part : std::filesystem::path(name))
        made += (made.empty() ? "" : "/") + url_encode(part.string());
    return made;
}

}  // namespace

file_fetch::file_fetch(launch_stage& stage, std::string server, listener told)
    : stage(stage), server(std::move(server)), told(std::move(told)) {}

// The download's callbacks hold this object without the lifeline, so the download has to end with
// it.
file_fetch::~file_fetch() { web().abort(under_way); }

void file_fetch::want(RequestFile kind, const file_list& fresh, const file_list& in_use) {
    // The keys are views into in_use, which stays unchanged for as long as this map lives. A file
    // without a code is left out and so counts as changed.
    std::unordered_map<std::string_view, std::string_view> known;
    for (auto& file : in_use.fileInfoList)
        if (file.code) known.emplace(file.name, *file.code);
    for (auto& file : fresh.fileInfoList) {
        const auto found = known.find(file.name);
        // Only two equal codes spare a file. One that is listed without a code is ordered each
        // time, since nothing shows that it is the same.
        if (file.code && found != known.end() && found->second == *file.code) continue;
        orders.push_back({file, (kind == RequestFile::SRC ? "src_update/" : "") + in_address(file.name),
                          applied_place(kind, file.name)});
        // A file without a size adds nothing, so the sum may be lower than what is really fetched.
        all_bytes += file.size.value_or(0);
    }
}

void file_fetch::take_next() {
    show_progress();
    if (current == orders.size()) return told.all_there(std::move(there));
    tries = 0;
    // Without a code no copy can be recognised as sound, so it is fetched anew.
    if (!orders[current].file.code) return fetch();
    check(orders[current].place, [this](bool in_place) {
        // Already sound where it belongs: it is not added to the places told at the end, so
        // nothing is exchanged for it.
        if (in_place) return ++current, take_next();
        check(downloaded_place(orders[current].place), [this](bool fetched_before) {
            if (fetched_before)
                keep();
            else
                fetch();
        });
    });
}

// Beside the frame loop, since a large file takes its time.
void file_fetch::check(const std::string& place, std::function<void(bool)> then) const {
    io().beside([path = files().writable() / place,
                 code = orders[current].file.code] { return Launcher::checkFileWithMd5(path, code); },
                life.hold(std::move(then)));
}

void file_fetch::fetch() {
    ++tries;
    const auto& [file, address, place] = orders[current];
    http_download what{.url = server + address,
                       .target = files().writable() / downloaded_place(place),
                       .identifier = file.name,
                       .resume = file.code.has_value()};  // or nobody would notice that two halves don't fit
    if (file.size) what.most_bytes = *file.size;
    under_way = web().download(
        std::move(what), [this](const download_result& how) { arrived(how); },
        [this](const download_progress& so_far) {
            bytes_of_current = so_far.received;
            show_progress();
        });
}

void file_fetch::arrived(const download_result& how) {
    if (how.useless_part) return fetch();
    if (how.too_long) return fetch_again();
    // Asked before the general error, so that a full disk is told as such and not as a bad
    // connection.
    if (how.refused) return told.refused(how.identifier);
    if (!how.error.empty()) return told.unreachable(how.identifier);
    check(downloaded_place(orders[current].place), [this](bool sound) {
        if (sound)
            keep();
        else
            fetch_again();
    });
}

// The store has given another file than the one that it lists.
void file_fetch::fetch_again() {
    // fetch has counted the try already: the fifth unsound copy ends it.
    if (tries < most_tries)
        fetch();
    else
        told.unsound(orders[current].file.name);
}

void file_fetch::keep() {
    there.push_back(orders[current].place);
    bytes_there += orders[current].file.size.value_or(0);
    // Set back before take_next shows the progress, or the finished file would count twice, once
    // in each sum.
    bytes_of_current = 0;
    ++current;
    take_next();
}

void file_fetch::show_progress() const {
    const std::uint64_t done = bytes_there + bytes_of_current;
    // With nothing to fetch the share is 1, which also avoids a division by zero. It is capped
    // since files without a size add received bytes but no expected ones. 512 KB of 2048 KB show
    // as 25.
    const double share = all_bytes == 0 ? 1 : std::min(double(done) / double(all_bytes), 1.);
    stage.show_progress(done == 0 && all_bytes > 0 ? 10 : int(share * 100));
    stage.show_status("下载新资源中:" + std::to_string(done / 1024) + "KB / " +
                      std::to_string(all_bytes / 1024) + "KB");
}

}  // namespace lumora
