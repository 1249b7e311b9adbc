/*
 * Looks for a newer version and brings it in. check() requests the version document, and weigh()
 * chooses between a whole new app, a patch and going straight to the game. A patch goes through
 * fetch(), and the overrides below report its progress as events until unpacked() installs the
 * default game. patch_url outlives the download, so notify_hot_update can start the same one
 * again.
 */
#include "launch/dormant/update_data.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "session/entry/dormant/game_packages.h"
#include "session/entry/update_manager.h"

namespace lumora::launch_update {

namespace {

constexpr const char* check_update_event = "check_update_event";
// requests starts at 1, so two failures are retried silently and the third brings up the box. The
// count is not set back, so a failure after that shows the box again at once.
constexpr int most_requests = 3;

struct release {
    std::string version;
    std::string uploadUrl;
    std::string content;
};

// "cold" is a whole app, "hot" a patch.
std::optional<release> newer_release(const nlohmann::json& document, const char* kind) {
    const auto& entry = read_object(read_object(document, kind), the_profile().is_ios() ? "IOS" : "Android");
    release named{read_text(entry, "version"), read_text(entry, "uploadUrl"), read_text(entry, "content")};
    // An entry without an address counts as no release, and so does a version equal to or older
    // than the running one.
    if (named.uploadUrl.empty() || compareVersion(g_version, named.version) != version_order::first_smaller)
        return {};
    return named;
}

void tell_status(const char* text) { events().raise(ui_notify_update_desc, {text}); }

}  // namespace

update_data::update_data() : archive_data(patch_folder) {
    listen(notify_check_update, [this] { check(); });
    listen(notify_hot_update, [this] { hot_update(); });
    listen(core_notify_http_response_successful, [this](const http_response& answer) {
        // HTTP answers reach every listener of this event, so the name picks out the one that
        // check() asked for.
        if (answer.event_name == check_update_event) weigh(answer.response_data);
    });
    listen(core_notify_http_response_failed, [this](const http_failure& failure) {
        if (failure.event_name == check_update_event) check_failed();
    });
}

// ---- what is new

void update_data::check() {
    g_notifyer->request_http_event({.event_name = check_update_event, .url = update_version_url});
}

void update_data::check_failed() {
    if (requests >= most_requests)
        return show_box("网络连接失败,点击确定重连!", fairy_type::smile, life.hold([this] { check(); }));
    ++requests;
    check();
}

// A new app goes first: when there is one, the patch isn't looked at.
void update_data::weigh(const nlohmann::json& document) {
    if (const auto app = newer_release(document, "cold"))
        return events().raise(ui_notify_open_download_view, {app->uploadUrl, app->content});
    const auto patch = newer_release(document, "hot");
    if (!patch) return g_update_mgr->packages().default_game_install();
    // From 1.0.0 to 1.0.2 the archive is "1.0.0-1.0.2.zip". Nothing is put between it and
    // uploadUrl, which must therefore bring its own separator.
    patch_url = patch->uploadUrl + g_version + "-" + patch->version + ".zip";
    hot_update();
}

// ---- the patch

void update_data::hot_update() {
    // Still empty when notify_hot_update comes before a patch has been found.
    if (patch_url.empty()) return;
    tell_status("游戏有新的更新,正在下载更新文件,请稍等....");
    fetch(patch_url);
}

void update_data::progressed(int percent) { events().raise(ui_notify_update_progress, {percent}); }

void update_data::downloaded() { tell_status(unpacking_text); }

void update_data::download_failed() {
    show_box("更新包下载失败!请检查网络或退出游戏重新下载!");
    events().raise(ui_notify_update_disconnect);
}

void update_data::unpacked() {
    tell_status("解压文件成功，即将进入游戏....");
    g_update_mgr->packages().default_game_install();
}

}  // namespace lumora::launch_update
