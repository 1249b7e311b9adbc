/*
 * Leads a launch through a chain of callbacks, each step starting the next. Once the addresses are
 * known it reads the lists in use, asks for the parameters, checks the gates and starts an update
 * if there is one. An applied update leads back to reading the lists, so the version is checked
 * again with the new content before the game is entered. The end has two conditions, the logo and
 * the loaded pictures, and whichever comes last hands over. Delayed steps and answers pass through
 * the lifeline, so they stop with this object.
 */
#include "launch/start/launch_road.h"

#include <nlohmann/json.hpp>

#include "core/app/application.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/screen.h"
#include "engine/system/settings.h"
#include "launch/start/gates.h"
#include "launch/start/sheets.h"

namespace lumora {

namespace {

constexpr int requestMax = 3;

void fetch_new_app() {
    Launcher::clearCacheFile();
    the_screen().open_address(Launcher::download_page());
    end_app();
}

}  // namespace

launch_road::launch_road(launch_stage& stage, std::function<void()> on_entered)
    : stage(stage),
      entry(stage,
            [this, on_entered = std::move(on_entered)] {
                on_entered();
                later(0.01, [this] { read_lists(); });
            }),
      update(stage) {}

void launch_road::later(double seconds, std::function<void()> what) {
    the_clock().after(seconds, life.hold(std::move(what)));
}

void launch_road::read_lists() {
    // On false the update has already put up its box, and the launch stops there.
    if (update.read_lists()) check_version();
}

// ---- which version it should be

void launch_road::check_version() {
    stage.show_status("版本验证...");
    Launcher::http_get(configuration_store() + "/gameParams.json",
                       life.hold([this](const std::string& answer, int error) {
                           if (error)
                               version_failed();
                           else
                               version_arrived(answer);
                       }),
                       5);
}

void launch_road::version_failed() {
    // The first three failures see 1, 2 and 3 and ask again at once; the fourth sees 4 and ends
    // the launch. A success doesn't set the count back, so a check after an update has only what
    // is left.
    if (requestIndex++ <= requestMax) return check_version();
    stage.trackRequest("_checkUpdateHttp:requestIndex_error");
    stage.showNotips("检查版本更新异常，点击确定关闭游戏后再重进", end_app);
}

void launch_road::version_arrived(const std::string& text) {
    auto params = parse_json(text, "gameParams.json");
    if (!params || !params->is_object()) {
        stage.trackRequest("_checkUpdateHttp:resp_error");
        return stage.showNotips("获取资源配置异常，请先重启游戏在进入!", end_app);
    }
    // Kept ahead of the gates, so that it is set whichever way the launch goes on.
    if (has(*params, "down_url")) Launcher::values.down_url = read_text(*params, "down_url");

    switch (check_gates(*params, the_profile())) {
        case launch_gate::too_old:
            return stage.showNotips("您当前的游戏版本过低，需要前往重新安装\n(安装前，请先卸载)",
                                    fetch_new_app);
        // Review and desktop enter before update.start is reached, so they run with the files that
        // are here.
        case launch_gate::review: the_profile().isReviewVersion = true; return enter();
        case launch_gate::open: break;
    }
    if (the_profile().is_desktop()) return enter();

    checkMD5File = read_int(*params, "checkMD5File") == 1;
    Launcher::values.gameConfig = std::make_shared<const nlohmann::json>(*params);
    Launcher::values.isAppStore = is_in_app_store(*params, the_profile());
    // False means that there is nothing to update. On true the callback runs once all files are in
    // place and begins the round again; the update remembers the number that it applied last, so
    // the same one doesn't start twice.
    if (!update.start(*params, [this] { read_lists(); })) enter();
}

// ---- into the game

void launch_road::enter() {
    stage.show_status("检测代码文件完整性...");
    later(0.01, [this] {
        if (!checkMD5File) return leave();
        update.checkAllMD5([this] { later(0.1, [this] { leave(); }); });
    });
}

void launch_road::leave() {
    // Asked before the entry is recorded and the pictures are loaded: a launch that has to restart
    // does neither.
    if (update.need_restart())
        return stage.showNotips("本次更新需要重启游戏，点击确定关闭游戏后，再重启游戏", end_app);
    // hot_update::fail reads this: from now on a failed update only closes the game, where before
    // it would also clear the updated files.
    settings().set_integer("first_enter_this_game", 1);
    stage.show_status("资源加载中...");
    loadPlist();
    later(0.1, [this] {
        // Set before has_logo is asked. If the logo is still showing, logo_shown finds this flag
        // and hands over in its turn.
        startChangeScene = true;
        if (has_logo) hand_over();
    });
}

void launch_road::logo_shown() {
    has_logo = true;
    if (startChangeScene) hand_over();
}

// The new scene takes this one's place in the next frame.
void launch_road::hand_over() { the_application().lanuch(); }

}  // namespace lumora
