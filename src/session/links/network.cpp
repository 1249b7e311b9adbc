#include "session/links/network.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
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

std::string game_socket(const std::string& address) { return "ws://" + address + "/websocket"; }

// A table that is over loses nothing with its link.
void lock_while_lost() {
    if (g_table.g_game_over) return;
    events().raise(
        ui_notify_lock_screen,
        {.text = g_client.isGameLoadingTips ? "加载中,请稍等片刻..." : "您的网络开小差啦,需重连一下~",
         .timeout = 9999,
         .isShowBg = true});
}

}  // namespace

net_work::net_work()
    : server_link(server_kind::game, {.beat_interval = 1, .reconnect_limit = 4, .reconnect_interval = 6}) {
    wbsocket.on_frame = [this] {
        wbsocket.set_time_stamp();
        re_entry.frame_comes();
    };
    wbsocket.keeps = [this](const game_message& message) { return re_entry.takes_refusal(message); };
    g_net = this;
}

net_work::~net_work() { g_net = nullptr; }

void net_work::ws_connect(const std::string& address, std::function<void()> successful,
                          std::function<void()> failed) {
    re_entry.end();
    server_link::ws_connect(game_socket(address), std::move(successful), std::move(failed));
}

// A server that lets us in may hang up at once, never say a word, or beat and have no ear for us: only the
// table ends the attempts. On a link that stands it is asked for once: a second answer would undo what the
// player has done since the first.
void net_work::reconnect() {
    if (reconnect_count >= reconnect_count_limit) return give_up();
    log_info("与游戏服正在第", ++reconnect_count, "次重连.............");
    lock_while_lost();
    const bool has_asked = reconnect_count > 1 && is_connect() == link_flag::up;
    if (wbsocket.is_opening() || has_asked) return;
    wbsocket.connect(game_socket(g_room.game_server_addr), when_open([this] { re_entry.ask(); }),
                     [] { log_info("重连失败!!!"); });
}

void net_work::give_up() {
    re_entry.end();
    if (g_table.g_game_over) return ws_close();
    wbsocket.set_lost();  // whatever it still says
    unlock_screen();
    g_notifyer->quit_game_state();
}

bool net_work::awaits_table() const {
    return re_entry.keeps_its_lock() || re_entry.waits_under_lock() ||
           (is_reconnecting() && !g_table.g_game_over);
}

void net_work::ask_for_table(int user) {
    if (current_game_proto == proto_type::json)
        ws_request(ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_REQUEST,
                   {{"userId", user}, {"show_ani", lock_look::no_lock}});
    else
        ws_request_data(user_reconnect_request(user), lock_look::no_lock);
}

void net_work::hear() {
    listen(core_notify_ws_response, [this](ws_response& frame) {
        if (frame.from == server_kind::game) hear_json(frame.event_name, frame.response_data);
    });
    listen(core_notify_ws_response_pb, [this](ws_response_pb& frame) {
        if (frame.message) hear_message(*frame.message);
    });
}

void net_work::hear_json(int command, nlohmann::json& answer) {
    if (command != HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH) return re_entry.hear_json(command, answer);
    // One without the time is only a beat.
    if (const double now = read_number(answer, "currentTime"); now > 0) set_server_time(now);
}

void net_work::hear_message(const game_message& message) {
    if (message.error != 0) return;
    if (auto* beat = message.get<heart_beat>()) set_server_time(double(beat->currentTime));
    re_entry.hear_message(message);
}

}  // namespace lumora
