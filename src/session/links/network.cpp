#include "session/links/network.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "session/links/commands.h"
#include "session/messages/game_messages.h"
#include "session/messages/game_requests.h"

namespace lumora {

namespace {

constexpr int reconnect_count_limit = 5;
constexpr int table_not_found = 2;  // in all schemas

std::string game_socket(const std::string& address) { return "ws://" + address + "/websocket"; }

room_user myself() {
    room_user me;
    me.userId = get_my_id();
    me.nickname = get_my_name();
    me.headImg = get_my_url();
    me.sex = get_my_sex();
    me.ip = get_my_ip();
    me.coin = get_my_coin();
    return me;
}

void store_table(const room_info& answer) {
    if (g_client.game_id != GAME_IDS::DADISHU) return set_room_data(answer);
    add_user_data(myself());
    for (auto& each : answer.users) add_user_data(each);
}

}  // namespace

net_work::net_work()
    : server_link(server_kind::game, {.beat_interval = 1, .reconnect_limit = 4, .reconnect_interval = 6}) {
    wbsocket.on_frame = [this] { wbsocket.set_time_stamp(); };
    g_net = this;
}

net_work::~net_work() { g_net = nullptr; }

void net_work::ws_connect(const std::string& address, std::function<void()> successful,
                          std::function<void()> failed) {
    re_entering = false;
    server_link::ws_connect(game_socket(address), std::move(successful), std::move(failed));
}

void net_work::start_reconnect() {
    events().raise(
        ui_notify_lock_screen,
        {.text = g_client.isGameLoadingTips ? "加载中,请稍等片刻..." : "您的网络开小差啦,需重连一下~",
         .timeout = 9999,
         .isShowBg = true});
    server_link::start_reconnect();
}

void net_work::reconnect() {
    if (reconnect_count >= reconnect_count_limit) {
        stop_reconnect();
        unlock_screen();
        return g_notifyer->quit_game_state();
    }
    auto opened = [this] {
        re_entering = true;
        ask_for_table(get_my_id());
    };
    wbsocket.connect(game_socket(g_room.game_server_addr), when_open(opened),
                     [] { log_info("重连失败!!!"); });
    log_info("与游戏服正在第", ++reconnect_count, "次重连.............");
}

void net_work::ask_for_table(int user) {
    if (current_game_proto == proto_type::json)
        ws_request(ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_REQUEST, {{"userId", user}});
    else
        ws_request_data(user_reconnect_request(user));
}

void net_work::hear() {
    listen(core_notify_ws_response,
           [this](ws_response& frame) { hear_json(frame.event_name, frame.response_data); });
    listen(core_notify_ws_response_pb, [this](ws_response_pb& frame) {
        if (frame.message) hear_message(*frame.message);
    });
}

void net_work::hear_json(int command, nlohmann::json& answer) {
    switch (command) {
        case HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH:
            if (has(answer, "currentTime")) set_server_time(read_number(answer, "currentTime"));
            break;
        case ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_ACK:
            if (has(answer, "error")) return table_is_gone();
            set_room_info_on_reconnect(room_from_json(answer));
            table_is_back();
            break;
        case ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_FAILED: table_is_gone(); break;
        default: break;
    }
}

// An error may come with nothing that says what it answers.
void net_work::hear_message(const game_message& message) {
    if (message.error == table_not_found && re_entering) return table_is_gone();
    if (message.error != 0) return;
    if (auto* beat = message.get<heart_beat>()) set_server_time(double(beat->currentTime));
    if (message.cmd == game_command::SEND_RECONNECT_QUIT) table_is_gone();
    if (message.cmd != game_command::USER_RECONNECT) return;
    if (auto* table = message.get<room_info>()) store_table(*table);
    table_is_back();
}

void net_work::table_is_back() {
    re_entering = false;
    events().raise(ui_notify_reconnect_scene);
    unlock_screen();
}

// A player who still looks at the final result leaves when he wants.
void net_work::table_is_gone() {
    re_entering = false;
    unlock_screen();
    if (!g_client.g_game_over) g_notifyer->quit_game_state();
}

}  // namespace lumora
