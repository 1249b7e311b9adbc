/*
 * Turns the app's wishes into named phone calls, picking method and arguments by platform. An
 * answer comes either at once, as an optional value, or later through a callback among the
 * arguments. Login and sharing first go through is_wx_support() and stop unless it gives 0.
 * Callbacks that lead to a caller's function are held by a lifeline, so a late answer does nothing
 * once the bridge has ended; those that only unlock the screen or raise an event use nothing of
 * the bridge and go without.
 */
#include "host/device/lua_bridge.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "engine/screen.h"
#include "host/events.h"

namespace lumora {

using nlohmann::json;

namespace {

const phone_callback unlock = [](const json&) { unlock_screen(); };

// Only iOS tells of every share that it is over.
std::vector<phone_argument> with_end(std::vector<phone_argument> arguments) {
    if (the_profile().is_ios()) arguments.push_back({"complete", unlock});
    return arguments;
}

}  // namespace

lua_bridge::lua_bridge() { g_lua_bridge = this; }

lua_bridge::~lua_bridge() {
    // A newer bridge may have put itself there already, and its entry must survive the end of the
    // older one.
    if (g_lua_bridge == this) g_lua_bridge = nullptr;
}

// ---- WeChat

int lua_bridge::is_wx_support() {
    // A phone that gives no answer counts as -1: no box is shown, yet callers stop, as they go on
    // only with 0.
    const int code =
        the_phone().call({.method = "weixin_install", .result = phone_call::gives::number}).value_or(-1);
    if (code == 1) show_box("您的手机还未安装微信");
    if (code == 2) show_box("您当前微信版本过低，不支持此功能");
    return code;
}

void lua_bridge::wx_login() {
    if (is_wx_support() != 0) return;
    const phone_callback logged_in = [](const json& answer) {
        // The token may come as a bare text or inside an object. When it is empty or missing, no
        // event is raised.
        const std::string token = answer.is_string() ? answer.get<std::string>() : read_text(answer, "token");
        if (!token.empty()) events().raise(bridge_notify_wx_response, {.token = token});
    };
    the_phone().call({"weixin_login", {{"wx_ret", logged_in}}});
}

bool lua_bridge::by_system_sheet() const { return share_sdk && the_profile().is_android(); }

void lua_bridge::share_link(const shared_link& what, bool timeline, phone_callback complete) {
    the_phone().call({"weixinShareFromInternet",
                      {{"title", what.title},
                       {"content", what.content},
                       {"img_path", what.img_path},
                       {"url", what.url},
                       {"timeline", timeline},
                       {"complete", std::move(complete)}}});
}

void lua_bridge::wx_share_image(const shared_link& what, bool timeline, std::function<void()> shared) {
    // Stands before the support check because wx_share_invite() makes that check itself. On this
    // way the link goes out as text, without the picture and without a call of shared.
    if (by_system_sheet()) return wx_share_invite(what, timeline);
    if (is_wx_support() != 0) return;
    const phone_callback told = life.hold([shared](const json&) { shared(); });
    // An empty shared must not be called, so unlock takes its place. When shared is given, it
    // alone runs, and unlocking is left to it.
    share_link(what, timeline, shared ? told : unlock);
}

void lua_bridge::wx_share_invite(const shared_link& what, bool timeline) {
    if (is_wx_support() != 0) return;
    const std::string lines = what.title + "\n" + what.content + "\n" + what.url;
    if (by_system_sheet())
        the_phone().call({"shareSDKText", {{"text", lines}}});
    else
        share_link({what.title, what.content, what.url}, timeline,
                   the_profile().is_ios() ? unlock : phone_callback{});
}

bool lua_bridge::wx_share_shot(const std::string& picture, bool timeline) {
    if (is_wx_support() != 0) return false;
    // A value means that the phone took the call, not that the player sent the picture.
    if (by_system_sheet()) return the_phone().call({"shareSDKImage", {{"img_path", picture}}}).has_value();
    const char* method = the_profile().is_ios() ? "weixinShareFromTimeimg" : "weixinShareFromScreen";
    return the_phone().call({method, with_end({{"img_path", picture}, {"timeline", timeline}})}).has_value();
}

void lua_bridge::wx_share_text(const std::string& text, bool timeline) {
    if (is_wx_support() != 0) return;
    if (by_system_sheet())
        the_phone().call({"shareSDKText", {{"text", text}}});
    else
        the_phone().call(
            {"weixinShareFromText", with_end({{"title", ""}, {"text", text}, {"timeline", timeline}})});
}

// ---- the device

void lua_bridge::goToGPSSetting() {
    if (the_profile().is_desktop()) return show_finish_tip("该平台不支持此功能", 1);
    Launcher::values.isGotoGps = true;
    the_phone().call({"goToGPSSetting"});
}

// On Android the answer comes later through a callback; elsewhere it is given before this function
// returns. Callers have to cope with both.
void lua_bridge::is_audio_open_permission(std::function<void(microphone_permission)> answer) {
    if (the_profile().is_android()) {
        const phone_callback told = life.hold([answer](const json& words) {
            // The two words are granted and asked_now: "false,true" is a refusal given just now,
            // "true,false" a permission from before. Any other text leaves both false.
            answer({words == "true,false" || words == "true,true",
                    words == "true,true" || words == "false,true"});
        });
        the_phone().call({"is_audio_open_permission", {{"callback", told}}});
    } else {
        // An empty result never equals 1, so a phone that does not know the call counts as not
        // granted.
        answer({.granted = the_phone().call({.method = "is_audio_open_permission",
                                             .result = phone_call::gives::number}) == 1});
    }
}

void lua_bridge::start_audio_record(const std::string& file) {
    the_phone().call({"start_audio_record", {{"file", file}}});
}

void lua_bridge::stop_audio_record() { the_phone().call({"stop_audio_record"}); }

void lua_bridge::battery_monitor(std::function<void(battery_state)> changed) {
    if (!changed) return;
    const phone_callback told = watching_battery.hold([changed](const json& answer) {
        const auto battery = answered_object(answer);
        // Answers without a percentage are dropped, so that read_int does not report a battery at
        // a made-up level. What remains is clamped: 130 becomes 100.
        if (!battery || !has(*battery, "battery_percent")) return;
        changed({std::clamp(read_int(*battery, "battery_percent"), 0, 100),
                 read_int(*battery, "battery_status")});
    });
    the_phone().call({"battery_monitor", {{"battery_monitor_event", told}}});
}

void lua_bridge::close_battery_monitor() {
    // Replacing the lifeline frees the old end, and callbacks held by it find it expired. Those
    // held by life go on, and a later battery_monitor() hangs on the new one.
    watching_battery = {};
    the_phone().call({"close_battery_monitor"});
}

void lua_bridge::copy_text(const std::string& text) {
    // The text is the first argument, which is where desktop_phone reads it, by position and not
    // by name.
    the_phone().call({the_profile().is_android() ? "SetClipBoardInfo" : "copy_text", {{"content", text}}});
}

void lua_bridge::phone_shake(int milliseconds) { the_phone().vibrate(milliseconds / 1000); }

void lua_bridge::restartgame() {
    if (the_profile().is_android())
        the_phone().call({"restartApp"});
    else
        events().raise(notify_app_quit);
}

void lua_bridge::open_url(const std::string& url) { the_screen().open_address(url); }

}  // namespace lumora
