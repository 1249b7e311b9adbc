#include "session/entry/update_manager.h"

#include <nlohmann/json.hpp>

#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/links/network.h"

namespace lumora {

using nlohmann::json;

namespace {

std::string request_id(g_game_check_type type) {
    switch (type) {
        case g_game_check_type::create_game: return "create_room_event";
        case g_game_check_type::join_game: return "join_room_event";
        case g_game_check_type::join_coin_game: return "join_coin_event";
        case g_game_check_type::join_coin_game_pb: return "join_coin_with_pb_event";
        case g_game_check_type::join_coin_game_pb_guanzhan: return "join_coin_with_pb_guanzhan_event";
        case g_game_check_type::quick_join_club_game: return "quick_join_room_event";
        default: return "";
    }
}

void tell_of_failure() {
    unlock_screen();
    show_box("连接游戏服务器失败，请重试！!", fairy_type::cry);
}

}  // namespace

update_manager::update_manager() {
    listen(notify_check_game_update, [this] {
        events().raise(ui_notify_lock_screen);
        do_last_check_action();
    });
    g_update_mgr = this;
}

update_manager::~update_manager() { g_update_mgr = nullptr; }

void update_manager::request_http_event(g_game_check_type type, int game_id, const std::string& url,
                                        const std::string& request) {
    set_check_info(type, game_id, request);
    if (const auto id = request_id(type); !id.empty())
        g_notifyer->request_http_event(
            {.event_name = id, .url = url, .method = "POST", .data = "data=" + request});
}

void update_manager::set_check_info(g_game_check_type type, int game_id, std::string request_info) {
    last_check_info = {type, game_id, std::move(request_info)};
}

// The other wishes are posted at once and never come back to here.
void update_manager::do_last_check_action() {
    if (last_check_info.check_type != g_game_check_type::reconnect_game) return;
    if (const auto table = parse_json(last_check_info.request_info, "a running table"))
        re_enter(last_check_info.game_id, *table);
}

void update_manager::re_enter(int game_id, const json& table) {
    g_room.game_server_addr = read_text(table, "addr");
    if (g_room.game_server_addr.empty()) return;
    events().raise(
        ui_notify_lock_screen,
        {.text = "正在连接游戏服务器,请稍等....", .timeout = 10, .loading_name = connect_room_socket});
    api_pb_set_game_id(game_id);
    g_net->set_proto_type(gt::getProtoType(game_id));
    g_net->ws_connect(
        g_room.game_server_addr, [user = read_int(table, "userId")] { g_net->ask_for_table(user); },
        tell_of_failure);
}

void return_to_table(const json& answer) {
    const int game_id = read_int(answer, "gameId");
    const json table = {{"addr", read_text(answer, "addr")}, {"userId", get_my_id()}};
    g_update_mgr->set_check_info(g_game_check_type::reconnect_game, game_id, table.dump());
    events().raise(notify_check_game_update, {game_id});
}

void give_up_entering() {
    g_net->ws_close();
    show_box("链接游戏内服务器超时，请重试");
}

}  // namespace lumora
