/*
 * Shows the launch and lets the road run it: the scene builds the road, passes itself as the
 * stage, and the road calls back with status, progress and boxes. The logo's timer and the road's
 * requests run side by side, and the road waits for both. The road is optional because clearing
 * the cache destroys it while the screen stays, so callbacks that may come later ask for it first.
 */
#include "launch/start/logo_scene.h"

#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/player/storage_keys.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"
#include "engine/scene/action.h"
#include "engine/system/settings.h"
#include "launch/start/harbour.h"

namespace lumora {

namespace {

// Android shows the logo for 2 seconds, desktop for 1; others hide it without a wait.
double logo_seconds() {
    const profile& install = the_profile();
    return install.is_android() ? 2 : install.is_desktop() ? 1 : 0;
}

}  // namespace

void LogoScene::opened() {
    fit_harbour(get("img_harbour"));
    show_progress(1);
    // show_progress has just written 1% here; the line stays blank until progress is shown again.
    set_text("label_progress", "");
    show_version();
    hide_notips();
    get("panel_cleart").set_visible(false);

    // The road has to exist before the logo starts and before begin, as both lead to calls on it.
    road.emplace(*this, [this] { offer_clearing(); });
    listen(notify_app_resume, [this] {
        if (road) road->resumed();
    });
    show_logo();
    road->begin();
}

// It fades within its time, so that the log-in follows on the harbour.
void LogoScene::show_logo() {
    // The fade is a part of the time, not added to it: 2 seconds are 1.7 of waiting and 0.3 of
    // fading. With 0 seconds both are 0, and the wait can't become negative.
    const double seconds = logo_seconds(), fading = std::min(seconds, 0.3);
    get("img_logo").run(sequence(wait(seconds - fading), fade_to(fading, 0), hide(), call([this] {
                                     if (road) road->logo_shown();
                                 })));
}

// ---- clearing

void LogoScene::offer_clearing() {
    get("panel_cleart").set_visible(true);
    on_press("panel_cleart", [this] { clear_cache(); });
}

// Nothing else goes on from here, so that nothing is written again.
void LogoScene::clear_cache() {
    // Comes before the clearing: it destroys the update too, whose download is aborted, so that
    // none writes into the cleared folder.
    road.reset();
    showNotips(Launcher::clearCacheFile()
                   ? "清除缓存成功，点击确定后再重进（多次失败建议切换WIFI等稳定网络试试）"
                   : "清除缓存失败，点击确定后再重进",
               end_app);
}

// ---- what the road tells

void LogoScene::show_status(const std::string& text) { set_text("img_scroll/label_tips", text); }

void LogoScene::show_progress(int percent) {
    auto& bar = get<loading_bar>("loading_bar");
    node& boat = get("img_boat");
    bar.set_percent(float(percent));
    const float way = bar.size().width - boat.size().width;
    // Moves x from half a boat to half a boat short of the bar's end. With a bar of 500 and a boat
    // of 100, 0 gives 50, 50 gives 250 and 100 gives 450.
    boat.set_x((boat.size().width + way * float(percent) / 50) / 2);
    set_text("label_progress", std::to_string(percent) + "%");
}

void LogoScene::show_version() { set_text("label_version", "版本号:" + Launcher::getGameVersion()); }

void LogoScene::showNotips(const std::string& message, std::function<void()> on_ok) {
    set_text("panel_dlg/label_tips", message);
    get("panel_dlg").set_visible(true);
    on_press("btn_ok", [this, on_ok = std::move(on_ok)] {
        // Hidden before on_ok runs, because on_ok may put up the next box, which would otherwise
        // be hidden at once.
        hide_notips();
        on_ok();
    });
}

void LogoScene::hide_notips() { get("panel_dlg").set_visible(false); }

void LogoScene::trackRequest(const std::string& why) {
    // The flag is set before the request goes out, so a report that gets lost is not sent again.
    if (std::exchange(hasRequest, true)) return;
    const std::string user = std::to_string(settings().integer(last_my_uid_cache));
    Launcher::http_get(
        with_query(web_api() + "api/eventTrack",
                   {{"trackEvent", "LogoScene"}, {"trackDesc", "lastuid:" + user + "," + why}}),
        [](const std::string&, int) {});
}

}  // namespace lumora
