/*
 * Carries an entry from the web API's answer to the seat. Each response method hands connect the
 * request to send, which goes out once the link is open; the game server's reply then arrives in
 * hear_frame as JSON or in hear_message as protocol buffers. Success ends in sit_down and failure
 * in refused. entering holds the game while an attempt is under way, and comes_back tells a return
 * to an old table from a new entry, which decides what the player reads when it fails.
 */
#include "hall/data/hall_data.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "core/views/tell_player.h"
#include "core/wire/log_missing.h"
#include "core/wire/read_json.h"
#include "hall/events.h"
#include "session/entry/entry_request.h"
#include "session/entry/update_manager.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "session/messages/game_errors.h"
#include "session/messages/game_messages.h"
#include "session/messages/game_requests.h"
#include "session/web/balances.h"
#include "widgets/events.h"

namespace lumora {

using nlohmann::json;
using namespace ENTER_ROOM_COMMAND;

namespace {

constexpr const char* desktop_gps = "114,22";

// Has to run before the link opens, because ask_for_room picks its format by the type that is set
// here.
void talk_as(int game_id) {
    api_pb_set_game_id(game_id);
    g_net->set_proto_type(gt::getProtoType(game_id));
}

// The lock that stands says what is awaited, and for how long.
void ask_in_json(int command, json request) {
    request["show_ani"] = lock_look::no_lock;
    g_net->ws_request(command, std::move(request));
}

void ask_in_bytes(std::string request) { g_net->ws_request_data(std::move(request), lock_look::no_lock); }

// Reads the table id when the link opens, so the caller must have stored it by then. message_gps
// goes into the byte message alone; the JSON frame takes my_gps().
void ask_for_room(int command, std::string (*message)(const table_entry&), const std::string& message_gps) {
    const int table = g_room.current_table_id;
    if (g_net->get_proto_type() == proto_type::json)
        ask_in_json(command, {{"sid", get_my_sid()}, {"tableId", table}, {"gps", my_gps()}});
    else
        ask_in_bytes(message({get_my_sid(), std::to_string(table), message_gps}));
}

// The texts for entry come first, and the general list of game errors serves for a number they
// don't know.
std::string reason_of(int error) {
    const std::string_view own = entry_error_text(error);
    return std::string(own.empty() ? find_game_error(error).text : own);
}

// The server's own words win over its number. With neither, the result is empty, and refused puts
// entry_failed_text in its place.
std::string reason_of(const json& answer) {
    const std::string told = read_text(answer, "msg");
    const bool numbered = answer.contains("error") && answer["error"].is_number();
    return told.empty() && numbered ? reason_of(read_int(answer, "error")) : told;
}

void announce_return() { lock_screen("正在进入上局游戏,请稍等....", 5); }

}  // namespace

hall_data::hall_data() {
    listen(core_notify_ws_response,
           [this](const ws_response& frame) { hear_frame(frame.event_name, frame.response_data); });
    listen(core_notify_ws_response_pb, [this](const ws_response_pb& frame) {
        if (frame.message) hear_message(*frame.message);
    });
    // A return doesn't pass through connect, so the two fields that connect would set are set
    // here.
    listen(notify_check_game_update, [this](const game_update_check& check) {
        entering = check.game_id;
        comes_back = true;
    });
    // Giving up the attempt also disarms the callbacks in connect, so a link that opens or fails
    // after the time-out does nothing.
    listen(ui_notify_loading_timeout, [this](const loading_timeout& over) {
        if (over.loading_name == connect_room_socket) entering.reset();
    });
    g_hall_data = this;
}

hall_data::~hall_data() { hall_data::uninit(); }

// Can run twice, by a call and again from the destructor. The pointer is cleared only while it is
// this object's, so a successor that has already taken it keeps it.
void hall_data::uninit() {
    data::uninit();
    if (g_hall_data == this) g_hall_data = nullptr;
}

// ---- asking

void hall_data::create_room_response(const json& answer, int game_id) {
    g_room.current_table_id = read_int(answer, "tableId");
    connect(answer, game_id, [] { ask_for_room(MSG_CREATE_ENTER_REQUEST, create_table_request, my_gps()); });
}

void hall_data::join_room_response(const json& answer, int game_id) {
    g_room.current_table_id = read_int(answer, "tableId");
    if (const auto closed = find_int(answer, "banNewTable")) user_storage_data("club_banNewTable", *closed);
    // The game named in the answer wins over the one that was asked for, which serves when the
    // answer names none.
    connect(answer, read_int(answer, "gameId", game_id), [] {
        ask_for_room(MSG_CREATE_JOIN_REQUEST, join_table_request,
                     the_profile().is_desktop() ? desktop_gps : my_gps());
    });
}

// An answer that names a game has found a table; else one was made for the player.
void hall_data::quick_join_room_response(const json& answer, int game_id) {
    if (has(answer, "gameId"))
        join_room_response(answer, game_id);
    else
        create_room_response(answer, game_id);
}

// By a JSON frame in every game, also where the table then plays in protocol buffers.
void hall_data::join_coin_room_response(const json& answer, int game_id) {
    json request = {{"sid", get_my_sid()}, {"gameId", game_id}};
    if (has(answer, "gameNo"))
        request["gameNo"] = answer["gameNo"];
    else
        request["tableType"] = TABLE_TYPE::higher;
    // The request is copied into the callback, as the link opens after this method has returned.
    connect(answer, game_id, [request] { ask_in_json(MSG_JOIN_COIN_REQUEST, request); });
}

void hall_data::join_coin_room_with_pb_response(const json& answer, int game_id) {
    connect(answer, game_id, [] { ask_in_bytes(join_table_request({get_my_sid()})); });
}

// The old link is closed first, and an answer without an address is refused before anything new is
// set up. entering must be set before ws_connect, since both callbacks do nothing without it.
void hall_data::connect(const json& answer, int game_id, std::function<void()> ask_to_enter) {
    g_net->ws_close();
    g_room.game_server_addr = read_text(answer, "addr");
    if (g_room.game_server_addr.empty()) return refused(connect_failed_text);

    entering = game_id;
    comes_back = false;
    talk_as(game_id);
    lock_while_connecting();
    // The connection outlives the state, and may open when this object has gone.
    const auto still_mine = [this] { return g_hall_data == this && entering; };
    // The callbacks compare the global pointer with this before they read entering; the order
    // matters, because the object may be gone and its fields must not be touched then.
    g_net->ws_connect(
        g_room.game_server_addr,
        [=, this] {
            if (still_mine()) ask_to_enter();
        },
        [=, this] {
            if (still_mine()) refused(connect_failed_text);
        });
}

// ---- what the game server says

void hall_data::hear_frame(int command, const json& answer) {
    if (command == MSG_RECONNECT_ENTER_FAILED) return table_is_gone();
    if (command == MSG_RECONNECT_ENTER_ACK) {
        if (refuses_re_entry(answer)) return re_entry_refused(reason_of(answer));
        announce_return();
        room_info room = room_from_json(answer);
        // A frame that names no game takes the one that is awaited, or stays at 0 if none is.
        if (room.gameId == 0) room.gameId = entering.value_or(0);
        set_room_info_on_reconnect(std::move(room));
        return return_to_seat();
    }
    if (command != MSG_CREATE_ENTER_ACK && command != MSG_CREATE_JOIN_ACK && command != MSG_JOIN_COIN_ACK)
        return;
    const std::string source = "ws://" + g_room.game_server_addr + " " + std::to_string(command);
    log_missing(answer, {"code"}, source);
    if (read_int(answer, "code") != 200) return refused(reason_of(answer));
    log_missing(answer, {"users"}, source);
    if (command == MSG_CREATE_ENTER_ACK) events().raise(ui_notify_create_succes);
    if (command == MSG_CREATE_JOIN_ACK) events().raise(ui_notify_join_succes);
    // Stored before sit_down, whose argument is read back from it.
    set_room_info(room_from_json(answer));
    sit_down(get_room_info().gameId);
}

void hall_data::hear_message(const game_message& message) {
    // What a table that was left still complains of is no news for the player.
    if (message.error != 0) {
        // With no attempt under way the link belongs to a table that was left, so it is closed
        // without a word.
        if (!entering) return g_net->ws_close();
        return refuses_re_entry(message) ? re_entry_refused(reason_of(message.error))
                                         : refused(reason_of(message.error));
    }
    if (message.cmd == game_command::SEND_RECONNECT_QUIT) return table_is_gone();
    const auto* room = message.get<room_info>();
    if (!room) return;
    if (message.cmd == game_command::USER_RECONNECT) {
        announce_return();
        set_room_data_on_reconnect(*room);
        return return_to_seat();
    }
    if (message.cmd == game_command::CREATE_TABLE) events().raise(ui_notify_create_succes);
    set_room_data(*room);
    sit_down(message.cmd == game_command::CREATE_TABLE ? room->gameId : g_client.game_id);
}

void hall_data::sit_down(int game_id) {
    take_replay_origin();
    // Falls back in two steps: an id of 0 gives way to the awaited game, and without one to
    // g_client.game_id. The path is set before the game state replaces this one.
    api_set_search_path_by_gameid(game_id > 0 ? game_id : entering.value_or(g_client.game_id));
    g_notifyer->replace_app_scene(app_state::game);
}

void hall_data::return_to_seat() {
    // Must come before the table begins, which takes the wish once. After an ordinary return it
    // stores false, so no earlier wish is left over.
    next.is_back();
    sit_down(g_client.game_id);
}

// Who was on the way to a new table never was in: the link was lost first, and has asked in vain.
void hall_data::re_entry_refused(const std::string& reason) { refused(comes_back ? reason : ""); }

void hall_data::table_is_gone() {
    if (!entering) return;
    if (comes_back) request_balances();  // a coin match was played to its end for him
    // The exchange runs for a return alone and remembers the game. If ended_game held another
    // game, the first try for game 7 stores 7 and reads that the game has ended; the next finds 7
    // there and reads that it is still being settled. entering is read here because refused clears
    // it.
    const bool is_told = comes_back && std::exchange(ended_game, *entering) == *entering;
    re_entry_refused(is_told ? still_settling_text : "上局游戏已结束！");
}

// A player who was sent back for the next match is told nothing: the way to his old table is
// closed, so the next match is asked for again. enter_after_all changes the state, so a second
// refusal gets past this line and is told.
void hall_data::refused(const std::string& reason) {
    entering.reset();
    if (next.has_gone_back()) return next.enter_after_all();
    fail_entry(reason.empty() ? entry_failed_text : reason);
}

}  // namespace lumora
