#include "login/login_dialog_view.h"

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "login/login_requests.h"
#include "session/events.h"
#include "session/web/web_requests.h"

namespace lumora {

namespace {

constexpr int seconds_between_codes = 60;

}  // namespace

login_dialog_view::login_dialog_view(phone_purpose why)
    : why(why), counting([this](double) { count_down(); }) {
    is_easebackout = true;
}

void login_dialog_view::opened() {
    listen(ui_notify_save_sid, [this](const nlohmann::json& code) { keep_picture(code); });
    listen(ui_notify_show_bt, [this] { show_seconds(true); });
    listen(ui_notify_count_down_timer, [this] {
        seconds_left = seconds_between_codes;
        counting.run();
    });
    listen(ui_notify_bind_close, [this] { remove(); });

    on_press("bt_get_verify", [this] { ask_for_code(); });
    on_press("bt_ok", [this] {
        if (why == phone_purpose::log_in)
            log_in();
        else
            bind();
    });
    on_press("bt_close", [this] { remove(); });

    name_things();
    show_seconds(false);
    ask_for_picture();
}

void login_dialog_view::name_things() {
    const bool logs_in = why == phone_purpose::log_in;
    set_text("label_title", logs_in ? "手机登录" : "手机绑定");
    set_text("bt_ok", logs_in ? "登录" : "确定");
    get("text_tip").set_visible(logs_in);
    if (why == phone_purpose::change) set_text("label_phone_name", "输入新手机号:");
}

// ---- what is typed

std::string login_dialog_view::phone() { return get<edit_box>("bg_edit_verify_phone").text(); }
std::string login_dialog_view::code() { return get<edit_box>("bg_edit_verify").text(); }

bool login_dialog_view::is_phone_sound() {
    const std::string typed = phone();
    const bool sound = typed.size() == 11 && typed.find_first_not_of("0123456789") == typed.npos;
    if (!sound) show_box("手机号只能是11位数字!");
    return sound;
}

// ---- codes

void login_dialog_view::ask_for_picture() {
    http_request({.event_name = "request_get_im_code_event", .url = get_im_code_url});
}

void login_dialog_view::keep_picture(const nlohmann::json& code) {
    sid = read_text(code, "sid");
    if (!sid.empty() && std::exchange(wants_code, false)) ask_for_code();
}

void login_dialog_view::ask_for_code() {
    if (!is_phone_sound()) return;
    if (sid.empty()) {
        wants_code = true;
        return ask_for_picture();
    }
    const web_field who = get_my_id() ? web_field("userId", get_my_id()) : web_field("channelId", channelId);
    http_request(
        {.event_name = "get_verify_code_event",
         .url = with_query(get_verify_code_url,
                           {{"phone", phone()}, {"sid", sid}, {"verify", the_build().im_code}, who})});
}

void login_dialog_view::count_down() {
    if (seconds_left == 0) {
        counting.stop();
        return show_seconds(false);
    }
    show_seconds(true);
    set_text("atlas_count", std::to_string(seconds_left--));
}

void login_dialog_view::show_seconds(bool yes) {
    get("atlas_count").set_visible(yes);
    get("bt_get_verify").set_visible(!yes);
    if (yes) set_text("atlas_count", std::to_string(seconds_between_codes));
}

// ---- the way on

void login_dialog_view::log_in() {
    if (!is_phone_sound()) return;
    lock_screen("正在手机号登录，请稍等...", 5);
    request_login(phone_login(phone(), code()));
}

void login_dialog_view::bind() {
    if (!is_phone_sound()) return;
    lock_screen("正在绑定手机号，请稍等...", 5);
    const bool first = get_my_phone().empty();
    g_notifyer->request_http_event(
        {.event_name = why == phone_purpose::bind_wzq ? "wzq_phone_bind_event" : "phone_bind_event",
         .url = with_query(
             first ? phone_bind_url : update_bind_phone,
             {{first ? "phone" : "newPhone", phone()}, {"sid", get_my_sid()}, {"verifyCode", code()}})});
}

}  // namespace lumora
