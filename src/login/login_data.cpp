#include "login/login_data.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_cache.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/log_missing.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "engine/system/clock.h"
#include "host/device/lua_bridge.h"
#include "launch/start/entry_request.h"
#include "login/login_requests.h"
#include "session/entry/update_manager.h"
#include "session/links/commands.h"
#include "session/links/push_network.h"
#include "session/messages/game_errors.h"
#include "session/messages/game_messages.h"
#include "session/web/phone_codes.h"
#include "session/web/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

void ask(const std::string& url) {
    if (g_client.log_in_question) return;
    lock_screen("正在登录，请稍等...", 20);
    if (!url.empty()) request_login(url);
}

// ---- a player

void save_for_next_time(const json& player) {
    user_storage_data(Login_time_key, std::to_string(std::int64_t(the_world().wall())));
    if (has(player, "phone")) set_my_phone(read_text(player, "phone"));
    if (!has(player, "userId") || !has(player, "openid")) return;
    user_storage_data(login_userType_key, read_text(player, "userType"));
    user_storage_data(login_openid_key, read_text(player, "openid"));
}

void report_position() {
    g_notifyer->request_http_event(
        {.event_name = location_event,
         .url = with_query(game_gps_url + "updataUserPos",
                           {{"sid", get_my_sid()}, {"pos", encoded{g_client.Gps_posData}}})});
}

void become(const json& player) {
    set_user_info(player);
    UserCacheMgr.getUserByID(get_my_id()).setDataBySever(player);
    hooks().set_has_new_mail(read_bool(player, "existNewMail"));
    if (const auto step = get_guide_step()) hooks().resume_guide(*step);
    if (has(player, "serverTime")) set_server_time(read_number(player, "serverTime"));
    save_for_next_time(player);
    report_position();
}

// ---- where he goes. Each of these ends the log-in state, and its data with it.

void enter_hall(const std::string& why) {
    lock_screen(why, 5);
    g_notifyer->replace_app_scene(app_state::hall);
}

void table_is_over() { enter_hall("上局游戏已结束,正在进入大厅,请稍等...."); }

void enter_table(void (*store)(room_info), room_info table) {
    lock_screen("正在进入上局游戏,请稍等....", 5);
    store(std::move(table));
    g_notifyer->replace_app_scene(app_state::game);
}

void enter(const json& player) {
    if (read_int(player, "isInTable") != 1)
        enter_hall("正在进入大厅,请稍等....");
    else if (read_text(player, "addr").empty())
        table_is_over();
    else
        return_to_table(player);
}

void log_in(const json& player) {
    userinfo_clear();
    if (read_text(player, "sid").empty() || read_int(player, "userId") <= 0) {
        g_client.log_in_question.reset();
        unlock_screen();
        return show_box("登录获取的用户数据校验失败，请重新登录！");
    }
    become(player);
    enter(player);
    g_push_net->ws_connect();
}

// ---- what servers answer

void log_what_is_missing(const json& player, const http_response& answer) {
    const auto* address = asked_about<std::string>(answer);
    if (!address) return;
    log_missing(player, {"sid", "userId"}, *address);
    if (read_int(player, "isInTable") == 1) log_missing(player, {"gameId", "addr"}, *address);
}

void answered(const http_response& answer) {
    if (answer.event_name != login_event) {
        hear_phone_answer(answer);
        return;
    }
    const json& player = read_object(answer.response_data, "data");
    log_what_is_missing(player, answer);
    log_in(player);
}

void refused(const http_failure& failure) {
    if (routes().is_quiet(failure.event_name)) return;
    unlock_screen();
    if (failure.event_name == login_event && !failure.lua_json) look_for_moved_hall();
    constexpr int app_must_restart = 3069;
    const std::string text = read_text(failure.response_data);
    if (failure.event_name != login_event) {
        if (!text.empty()) show_box(text, fairy_type::cry);
    } else if (failure.response_code == app_must_restart) {
        show_box(text, fairy_type::cry, [] { g_lua_bridge->restartgame(); });
    } else {
        show_box("登录失败,error:" + (text.empty() ? "网络超时，请重试" : text));
    }
}

void hear_frame(const ws_response& frame) {
    if (frame.event_name == ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_FAILED) table_is_over();
    if (frame.event_name != ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_ACK) return;
    if (refuses_re_entry(frame.response_data))
        table_is_over();
    else
        enter_table(set_room_info_on_reconnect, room_from_json(frame.response_data));
}

void hear_message(const ws_response_pb& frame) {
    if (!frame.message) return;
    const game_message& message = *frame.message;
    if (message.error != 0 || message.cmd == game_command::SEND_RECONNECT_QUIT) return table_is_over();
    const auto* table = message.get<room_info>();
    if (message.cmd == game_command::USER_RECONNECT && table) enter_table(set_room_data_on_reconnect, *table);
}

}  // namespace

login_data::login_data() {
    listen(bridge_notify_wx_response, [](const login_credential& with) { ask(login_url(with)); });
    listen(bridge_notify_huawei_response, [](const huawei_credential& with) { ask(login_url(with)); });
    listen(bridge_notify_yyb_response, ask);
    listen(core_notify_http_response_successful, answered);
    listen(core_notify_http_response_failed, refused);
    listen(core_notify_ws_response, hear_frame);
    listen(core_notify_ws_response_pb, hear_message);
}

}  // namespace lumora
