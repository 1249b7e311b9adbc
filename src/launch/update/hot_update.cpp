/*
 * Brings the files up to the version that the parameters name. read_lists must come first, since
 * start compares against the lists in use. Then the resource list, the module list and its
 * signature are fetched in turn, each accepted list is written beside its place and orders its
 * changed files, and the files are fetched. Only when all are there does the exchange begin, off
 * the frame loop and one file after the other. Every failure ends in a box that closes the game;
 * they differ in whether the updated files are cleared first.
 */
#include "launch/update/hot_update.h"

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "core/app/launch_tools.h"
#include "core/views/texts.h"
#include "core/wire/read_json.h"
#include "engine/drawing/picture.h"
#include "engine/net/http.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "launch/update/integrity.h"
#include "launch/update/update_files.h"

namespace lumora {

namespace {

constexpr std::uint64_t ask_above = 10000 * 1024;  // bytes that are fetched without a question
constexpr double list_patience = 15;               // seconds without a new byte
constexpr double apply_patience = 5;               // seconds for one file

std::string list_place(RequestFile kind) { return applied_place(kind, cached_name(kind)); }

// On the store the module list lies one folder below the resources' list, as src_update/src_flist.
std::string module_list() { return std::string("src_update/") + packaged_name(RequestFile::SRC); }

void start_afresh() {
    Launcher::clearCacheFile();
    end_app();
}

// As the lists name it.
std::string downloaded_name(const std::string& place) {
    std::string_view name = place;
    // The order matters, as upd/ is the outer folder: upd/src_update/a.lua becomes
    // src_update/a.lua and then a.lua.
    for (const std::string_view folder : {"upd/", "src_update/"})
        if (name.starts_with(folder)) name.remove_prefix(folder.size());
    return downloaded_place(std::string(name));
}

}  // namespace

// The watchdog's callback holds this object without the lifeline, so it has to be cancelled here.
hot_update::~hot_update() { the_clock().cancel(watchdog); }

// Fills both lists, which start and checkAllMD5 rely on, and replaces them when called again after
// an update. On false the box is already up and the caller only has to stop.
bool hot_update::read_lists() {
    auto list = list_in_use(RequestFile::RES);
    if (!list) return fail("1"), false;
    resources = std::move(*list);
    Launcher::values.curVersion = resources.version;
    stage.show_version();

    list = list_in_use(RequestFile::SRC);
    if (!list) return fail("2"), false;
    modules = std::move(*list);
    return true;
}

// ---- what has changed

bool hot_update::start(const nlohmann::json& params, std::function<void()> on_applied) {
    const std::string store = read_text(params, "cnd_url");
    // Without a key no module list could pass is_signed, so nothing is even asked for and the game
    // goes on with what is here.
    if (!store.starts_with("https://") || the_build().update_key.empty()) return false;

    // Only ever switched on. With resources at 10 and flist_min 12 it becomes true, and it stays
    // so in the next round, when the resources are at 12 and the comparison alone would say no.
    // Without flist_min the version is compared with itself, which changes nothing.
    restart |= resources.version < read_int(params, "flist_min", resources.version);
    dst_version = read_int(params, "flist");
    // A store whose list stays behind its own number is not asked for ever.
    if (resources.version >= dst_version || last_applied == dst_version) return false;

    applied = std::move(on_applied);
    const std::string version = std::to_string(dst_version);
    // Version 12 gives the store's address followed by 12/12/. No slash is put in between, so
    // cnd_url has to end in one.
    server = store + version + "/" + version + "/";
    // Made before the first list is asked for, since accept puts its orders there.
    files_wanted.emplace(
        stage, server,
        file_fetch::listener{.all_there = [this](auto fetched) { apply(std::move(fetched)); },
                             .unreachable = [this](auto& name) { tell_unreachable(name); },
                             .refused = [this](auto& name) { tell_refused(name); },
                             .unsound = [this](auto& name) { fail(name + ",4"); }});
    stage.show_status("检测是否资源更新...");
    fetch_list(packaged_name(RequestFile::RES), [this](auto& text) { resource_list_arrived(text); });
    return true;
}

// Like a file, it comes for as long as bytes do. One that doesn't arrive says nothing against what is here.
void hot_update::fetch_list(const std::string& name, std::function<void(const std::string&)> then) {
    web().send({.url = server + name, .header = {}, .timeout = list_patience, .while_bytes_come = true},
               life.hold([=, this, then = std::move(then)](const http_answer& answer) {
                   if (answer.ok()) return then(answer.body);
                   log_info("the list ", name, ": status ", answer.status, " ", answer.error);
                   tell_unreachable(name);
               }));
}

void hot_update::resource_list_arrived(const std::string& text) {
    const auto fresh = read_file_list(text, RequestFile::RES);
    if (!fresh) return fail("6,解压文件没生效，请稍后再试");
    if (!accept(RequestFile::RES, *fresh, text)) return;
    stage.show_status("检测是否代码更新...");
    fetch_list(module_list(), [this](auto& text) { module_list_arrived(text); });
}

void hot_update::module_list_arrived(const std::string& text) {
    // The text travels along by value, so that the signature is checked against the same text that
    // is then read and written.
    fetch_list(module_list() + ".sig",
               [this, text](auto& signature) { module_signature_arrived(text, signature); });
}

void hot_update::module_signature_arrived(const std::string& text, const std::string& signature) {
    const bool vouched_for = is_signed(text, signature, the_build().update_key);
    // A list that is not signed isn't read at all. A wrong signature and an unreadable list end
    // alike, with code 5.
    const auto fresh = vouched_for ? read_file_list(text, RequestFile::SRC) : std::nullopt;
    if (!fresh) return fail("5,解压文件没生效，请稍后再试");
    if (accept(RequestFile::SRC, *fresh, text)) confirm_size();
}

// False where the disk refuses it.
bool hot_update::accept(RequestFile kind, const file_list& fresh, const std::string& text) {
    // The text is written as it came, under its waiting name, so the list in use stays untouched
    // until the exchange. On false the player has been told already.
    if (!files().write(downloaded_place(list_place(kind)), text))
        return tell_refused(packaged_name(kind)), false;
    for (auto& folder : fresh.dirPaths) files().make_folders(applied_place(kind, folder));
    files_wanted->want(kind, fresh, kind == RequestFile::RES ? resources : modules);
    return true;
}

void hot_update::confirm_size() {
    const std::uint64_t bytes = files_wanted->bytes_wanted();
    // Up to 10,240,000 bytes start without a question; one byte more asks, and the box shows about
    // 9.77 for it.
    if (bytes <= ask_above) return files_wanted->start();
    stage.showNotips("当前有" + two_decimals(double(bytes) / (1024 * 1024), "M") +
                         "的资源更新，点击确定开始下载更新\n(建议在WIFI下更新游戏)",
                     life.hold([this] { files_wanted->start(); }));
}

// ---- putting it in place

void hot_update::apply(std::vector<std::string> fetched) {
    places = std::move(fetched);
    for (const RequestFile kind : {RequestFile::RES, RequestFile::SRC}) {
        // The lists go behind the files and are exchanged last, so the list in use doesn't name
        // the new version before its files are in place.
        places.push_back(list_place(kind));
        // Read back from the disk before anything is exchanged: a list that can't be read there
        // would leave the next launch without one.
        if (read_list(files().writable() / downloaded_place(places.back()), kind)) continue;
        Launcher::clearCacheFile();
        return fail(kind == RequestFile::RES ? "7" : "8");
    }
    done = 0;
    // The work gets copies, as it runs beside the frame loop. front is valid even if no file was
    // fetched, because the two lists have just been added.
    on_disk([own = files().writable(), places = places] { return begin_exchange(own, places); },
            places.front(), [this] { apply_next(); });
}

void hot_update::apply_next() {
    if (done == places.size()) return applied_all();
    // The index moves on before the work starts, so the next call takes the next place. The
    // callbacks copy the place, since they run after this call has returned.
    const std::string& place = places[done++];
    on_disk([own = files().writable(), place] { return exchange_file(own, place); }, place,
            [this, place] {
                // A picture loaded earlier from this path would still show the old content.
                pictures().drop(files().writable() / place);
                apply_next();
            });
}

void hot_update::applied_all() {
    end_exchange();
    // Set before applied runs, because that leads through the road back to start, which compares
    // the store's number with it.
    last_applied = Launcher::values.curVersion = dst_version;
    applied();
}

void hot_update::apply_failed(const std::string& place) {
    const std::string name = downloaded_name(place);
    fail_for_good("解压" + name + "文件异常\n点击确定关闭后再重进", "_endAllResFileDownloaded:" + name);
}

// Beside the frame loop, so that the player hears of a disk that hangs. Each file has that long.
void hot_update::on_disk(std::function<bool()> work, const std::string& place, std::function<void()> then) {
    // Each piece of work has its own watchdog, so an update of many files may take far longer than
    // 5 seconds in all.
    watchdog = the_clock().after(apply_patience, [this] {
        life = {};  // it may come to an end after all, but not to the game
        fail_for_good("更新失败:解压更新文件长时间没反应\n需要点击确定关闭后再重试一遍",
                      "Launcher.isTestFile=true");
    });
    io().beside(std::move(work), life.hold([=, this, then = std::move(then)](bool worked) {
        // Cancelled before then runs: then may start the next file and with it a new watchdog,
        // which a later cancel would stop instead.
        the_clock().cancel(watchdog);
        if (worked)
            then();
        else
            apply_failed(place);
    }));
}

// ---- afterwards

void hot_update::checkAllMD5(std::function<void()> on_sound) {
    check_updated_files(
        life, resources, modules, [this, on_sound = std::move(on_sound)](const std::string& broken) {
            // An empty name means that all files are sound. Otherwise on_sound is never called,
            // and the launch ends in the box.
            if (broken.empty()) return on_sound();
            fail_for_good("检测缺少游戏文件,需要重新进行更新\n点击确定关闭游戏后重进\n" + broken,
                          "checkAllMD5:" + broken);
        });
}

// ---- failing

// Whoever has never got into the game begins again with what came with the client.
void hot_update::fail(const std::string& code) {
    stage.trackRequest("_endUpdate:" + code);
    // launch_road::leave sets this on the way into the game. Who has been there keeps the updated
    // files and just closes the game; for others start_afresh clears them first.
    const bool has_played = settings().integer("first_enter_this_game") != 0;
    stage.showNotips(
        "尝试热更新失败，erro:" + code +
            (has_played ? "\n点击确定关闭游戏后再重进" : "\n（多次失败建议切换WIFI等稳定网络试试）"),
        has_played ? end_app : start_afresh);
}

// What has come stays, and the next launch goes on from there.
void hot_update::tell_unreachable(const std::string& name) {
    stage.trackRequest("onDownloadTaskError:" + name);
    stage.showNotips(
        "更新文件：" + name + "失败，\n点击确定关闭游戏后再重进\n（多次失败建议切换WIFI等稳定网络试试）",
        end_app);
}

void hot_update::tell_refused(const std::string& name) {
    stage.trackRequest("onDownloadTaskError:" + name);
    // Nothing is cleared here, so what was fetched so far can be used once there is room.
    stage.showNotips("更新文件：" + name + "无法保存，\n请清理手机的存储空间，再重进游戏", end_app);
}

// Clears the updated files even for those who have played, unlike fail: here the exchange broke
// off or a file in use is broken, so they can't be relied on.
void hot_update::fail_for_good(const std::string& message, const std::string& why) {
    stage.trackRequest(why);
    stage.showNotips(message, start_afresh);
}

}  // namespace lumora
