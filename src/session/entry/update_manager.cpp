/*
 * Keeps the last wish for a seat as kind, game and JSON text, and carries it out: by a post to the
 * web API, by an event for a view, or by a socket to the table where the player still sits. The
 * wish has to be stored before notify_check_game_update is raised, as the listener acts on the
 * stored one and not on the event's game. An entry that fails closes the socket and ends in a box,
 * which leads to the hall if the player is still at the log-in.
 */
#include "session/entry/update_manager.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "session/entry/dormant/game_packages.h"
#include "session/entry/entry_request.h"
#include "session/entry/guide_triggers.h"
#include "session/events.h"
#include "session/links/network.h"

namespace lumora {

using nlohmann::json;

namespace {

// An empty id marks a kind that is not posted: select_game gives "", so request_http_event only
// stores that wish.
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

bool is_for_coins(g_game_check_type type) {
    using enum g_game_check_type;
    return type == join_coin_game || type == join_coin_game_pb || type == join_coin_game_pb_guanzhan;
}

void tell_of_failure() { fail_entry(connect_failed_text); }

// Each new log-in would fail at the same table. From the lobby all else is open, and any way to a seat offers
// the way back to this one: no other box may take the place of the one that leads there.
void tell_failure(const std::string& reason, fairy_type fairy) {
    if (g_client.CURRENT_SCENE != app_state::login) return show_box(reason, fairy);
    const auto enter_hall = [] { g_notifyer->replace_app_scene(app_state::hall); };
    events().raise(ui_notify_open_msg_box_1, {.text = reason, .confirm = enter_hall, .fairy = fairy});
}

}  // namespace

std::string entry_address(g_game_check_type type) {
    if (type == g_game_check_type::create_game) return game_create_room_url;
    if (type == g_game_check_type::join_game) return game_join_room_url;
    // Kinds without an address of their own also get the quick-join one. That does no harm in
    // request_http_event, which posts only kinds that have an id.
    return is_for_coins(type) ? game_coin_join_room_url : game_quick_join_room_url;
}

update_manager::update_manager() : own_packages(std::make_unique<game_packages>(*this)) {
    listen(notify_check_game_update, [this] {
        events().raise(ui_notify_lock_screen);
        do_last_check_action();
    });
    g_update_mgr = this;
}

update_manager::~update_manager() { g_update_mgr = nullptr; }

void update_manager::request_http_event(g_game_check_type type, int game_id, const std::string& url,
                                        const std::string& request) {
    // Stored before the post, so that do_last_check_action can send the same wish again.
    set_check_info(type, game_id, request);
    if (is_for_coins(type)) tell_guide(g_guide_event::select_coin_level);
    if (const auto id = request_id(type); !id.empty())
        g_notifyer->request_http_event(
            {.event_name = id, .url = url, .method = "POST", .data = "data=" + request, .about = game_id});
}

void update_manager::set_check_info(g_game_check_type type, int game_id, std::string request_info) {
    last_check_info = {type, game_id, std::move(request_info)};
}

void update_manager::do_last_check_action() {
    using enum g_game_check_type;
    packages().stop_waiting();
    // A copy, not a reference: request_http_event below stores a wish anew, and so may a listener
    // of the events raised here.
    const auto [type, game_id, request_info] = last_check_info;
    if (type == none) return;
    api_pb_set_game_id(game_id);
    switch (type) {
        case select_game: return events().raise(ui_notify_select_game, {request_info});
        case select_coin_game:
            tell_guide(g_guide_event::select_hall_game);
            return events().raise(ui_notify_open_hall_coins_view, {game_id});
        case select_fk_game: return events().raise(ui_notify_open_create_room, {game_id});
        case default_game_download: return packages().default_game_check();
        // The kinds that go on from here hold a JSON object in their text; the ones above have
        // returned without parsing it.
        default: break;
    }
    auto request = parse_json(request_info, "a wish for a table");
    if (!request || !request->is_object()) return;
    if (type == reconnect_game) return re_enter(game_id, *request);
    // Only the versions are read afresh, as a package may have been installed since the wish was
    // stored. Other fields, such as `sid` and `gps`, go out as they were.
    request->update({{"clientVersion", get_game_version(game_id)}, {"hcVersion", g_version}});
    if (type == join_game) lock_screen(10);
    request_http_event(type, game_id, entry_address(type), request->dump());
}

void update_manager::re_enter(int game_id, const json& table) {
    g_room.game_server_addr = read_text(table, "addr");
    if (g_room.game_server_addr.empty()) return tell_of_failure();
    // The lock goes up before the connection is tried, and its name starts the timer in
    // entry_deadline that ends a hopeless attempt.
    lock_while_connecting();
    g_net->set_proto_type(gt::getProtoType(game_id));
    // The user's id is read now and captured by value, since `table` belongs to
    // do_last_check_action and is gone when a later callback runs.
    g_net->ws_connect(
        g_room.game_server_addr, [user = read_int(table, "userId")] { g_net->ask_for_table(user); },
        tell_of_failure);
}

void return_to_table(const json& answer) {
    const int game_id = read_int(answer, "gameId");
    if (!has_table(game_id))
        return fail_entry("您还在一张牌桌上，但当前版本没有它的玩法。那一桌结束后，才能去其他牌桌。");
    const json table = {{"addr", read_text(answer, "addr")}, {"userId", get_my_id()}};
    // Stored first, because the event below leads through do_last_check_action to re_enter, which
    // reads `addr` and `userId` from this text.
    g_update_mgr->set_check_info(g_game_check_type::reconnect_game, game_id, table.dump());
    events().raise(notify_check_game_update, {game_id});
}

void lock_while_connecting() {
    events().raise(
        ui_notify_lock_screen,
        {.text = "正在连接游戏服务器,请稍等....", .timeout = 10, .loading_name = connect_room_socket});
}

void fail_entry(const std::string& reason) {
    g_net->ws_close();
    unlock_screen();
    tell_failure(reason, fairy_type::cry);
}

// Leaves the lock alone, unlike fail_entry: entry_deadline has taken it down just before calling.
void give_up_entering() {
    // Asked before ws_close, which would change the state. A link that is up means that the server
    // accepted the player but no table came in time.
    if (g_net->is_connect() == link_flag::up)
        log_info("ws://", g_room.game_server_addr, " has let the player in, and given no table");
    g_net->ws_close();
    tell_failure("链接游戏内服务器超时，请重试", fairy_type::smile);
}

}  // namespace lumora
