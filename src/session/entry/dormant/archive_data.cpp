/*
 * Downloads an archive, unpacks it and reports each stage through the virtual hooks. fetch()
 * derives the file name from the address and hands over to unpack() once the file is there. The
 * static `downloading` is shared by all objects of this kind and names the one whose download is
 * under way.
 */
#include "session/entry/dormant/archive_data.h"

#include "core/views/tell_player.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "host/device/script_helper.h"

namespace lumora {

namespace {

bool has_extension(std::string_view name) {
    const auto dot = name.rfind('.');
    // "room.zip" passes; ".zip", "room." and "room" don't.
    return dot != name.npos && dot > 0 && dot + 1 < name.size() &&
           std::ranges::all_of(name.substr(dot + 1), [](unsigned char c) { return std::isalnum(c); });
}

}  // namespace

archive_data::archive_data(std::filesystem::path folder, std::string prefix)
    : folder(std::move(folder)), prefix(std::move(prefix)) {}

archive_data::~archive_data() { hang_up(); }

void archive_data::uninit() {
    data::uninit();
    hang_up();
    life = {};
}

void archive_data::hang_up() {
    // Only the owner of the running download may cancel it; otherwise the end of one object would
    // stop the download of another.
    if (downloading != this) return;
    downloading = nullptr;
    if (g_script_helper) g_script_helper->download_cancel();
}

std::string archive_data::get_file_name(const std::string& url) const {
    // Without a slash rfind() gives npos, and adding 1 wraps it to 0, so the whole address is the
    // name.
    const std::string name = url.substr(url.rfind('/') + 1);
    const bool stays = stays_below(url) && name.find('\\') == name.npos;
    return stays && has_extension(name) ? prefix + name : "";
}

void archive_data::removeDownloadFile(const std::string& url) const {
    const std::string name = get_file_name(url);
    // With an empty name the path below would be the folder itself.
    if (name.empty()) return;
    files().remove(folder / name);
    files().remove(folder / (name + ".part"));
}

std::function<void(double)> archive_data::progress_report() {
    return life.hold([this](double percent) {
        // Rounds up, so 41.2 is reported as 42; a value outside the range is dropped.
        if (percent >= 0 && percent < 101) progressed(int(std::ceil(percent)));
    });
}

void archive_data::fetch(const std::string& url) {
    const std::string name = get_file_name(url);
    if (name.empty()) {
        log_warning("refused an archive for its address");
        return download_failed();
    }
    archive_data* before = std::exchange(downloading, this);
    auto done = [this, url, archive = folder / name](bool complete) {
        // Cleared before the hooks are called, so that a fetch() started from one of them keeps
        // its own mark.
        downloading = nullptr;
        if (!complete) return download_failed();
        downloaded();
        progressed(0);
        if (files().exists((files().writable() / archive).string()))
            unpack(url);
        else
            download_failed();
    };
    g_script_helper->download_zip(url, folder / name, {progress_report(), life.hold(done)});
    // The displaced object hears of its failure only after the new download has begun. An object
    // that fetches again doesn't fail itself.
    if (before && before != this) before->download_failed();
}

void archive_data::unpack(const std::string& url) {
    // The broken archive goes first, so that starting over doesn't find it again.
    auto again = [this, url] {
        removeDownloadFile(url);
        start_over();
    };
    auto done = [this, url, again](bool complete) {
        if (!complete)
            return show_box("解压包失败啦！将清除缓存重新下载！！！", fairy_type::smile, life.hold(again));
        // The removal comes before unpacked(), which may end this object.
        removeDownloadFile(url);
        unpacked();
    };
    g_script_helper->uncompress_zip(folder / get_file_name(url), folder,
                                    {progress_report(), life.hold(done)});
}

}  // namespace lumora
