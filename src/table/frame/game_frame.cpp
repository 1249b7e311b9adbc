#include "table/frame/game_frame.h"

#include <nlohmann/json.hpp>

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/way_back.h"
#include "core/views/display_levels.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "engine/scene/touches.h"
#include "engine/system/guard.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "session/messages/game_errors.h"
#include "session/messages/table_requests.h"
#include "table/buttons/leaving.h"
#include "table/buttons/open_wish.h"
#include "table/buttons/table_buttons.h"
#include "table/dialogs/zp_setting.h"
#include "table/dormant/old_chatting.h"
#include "table/frame/common_pushes.h"
#include "table/frame/json_pushes.h"
#include "widgets/notices/msg_box.h"

namespace lumora {

using nlohmann::json;
using namespace FRAME_COMMAND;

namespace {

constexpr int vote_refused = 3092;

// These come unasked all the time, and answer nothing that the player waits for.
bool is_routine(int command) {
    return command == HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH || command == MSG_GAME_NET_PING_ACK ||
           command == CENTER_SERVER_PROTO::MSG_HEART_BEAT_CENTER_PUSH || command == MSG_APP_STATE_PUSH;
}

bool is_deal_or_result(int command) {
    return command == MSG_GAME_ROOM_START_PUSH || command == MSG_GAME_GAMEEND_ACK;
}

bool is_move(const game_message& message) { return message.error == 0 && message.cmd == game_command::other; }

// None of this follows a final result: a stray deal would wipe what is the only way back to the lobby.
// Before, it answers the player's own move.
bool is_play(const game_message& message) {
    return is_move(message) || message.cmd == game_command::SEND_GAME_READY_START;
}

// A dialog that he has opened, or a box before him.
bool has_something_open(const table_screen& table) {
    return std::ranges::any_of(table.root_node().children(), [](const auto& each) {
        const auto* shown = dynamic_cast<const view*>(each.get());
        const bool is_his = each->z_order() == dialog_level || dynamic_cast<const msg_box*>(shown);
        return shown && is_his && !shown->closing();
    });
}

}  // namespace

game_frame::game_frame(std::function<table_screen&()> make_view) : make_view(std::move(make_view)) {
    hear_servers();
    hear_buttons();
    listen(ui_notify_no_again, decline_next_game);
    listen(ui_notify_event_user_enterforeground, [] { request_user_onback(false); });
    listen(ui_notify_event_user_enterbackground, [] {
        request_user_onback(true);
        if (g_net->get_proto_type() == proto_type::json) events().raise(ui_notify_enterbackground);
    });
}

// Only who comes from the hall has come to play; from table to table his wish goes along. What he has open
// ends with its table, and whom that interrupts pays for nothing unasked.
void game_frame::come_to_table() {
    const auto last = std::exchange(view, {});
    begin_table(!last);
    if (last) get_room_info().is_reconnect = true;
    if (last && g_table.wish == wish_for::next_round && has_something_open(*last))
        keep_wish(wish_for::nothing);
    set_last_agId(get_game_info().value("agId"));
    view = make_view();
    if (last) let_rest(*view);  // a press for what lay there before would reach 准备
    if (node* layer = view->part("panel_ui")) layer->set_z_order(1);
}

void game_frame::room_is_back() {
    early.clear();  // it knows all of that
    said.forget_move();
    g_asked = {};
    if (another_table_has_come()) return come_to_table();
    if (stored_room_is_over() && g_table.g_game_over) return;  // he has been told
    if (stored_room_is_over() && round_result_pending())
        return close_table();  // he reads on, and is told then
    if (view) view->come_back();
    tell_of_end_in_absence();
}

void game_frame::tell_of_end_in_absence() {
    if (stored_room_is_over() && !player_is_through()) tell_that_game_is_over();
}

void game_frame::uninit() {
    data::uninit();
    view = {};
    end_table();
}

void game_frame::hear_servers() {
    listen(core_notify_ws_response_pb, [this](const ws_response_pb& frame) {
        unlock_screen();
        if (!frame.message) return;
        if (is_move(*frame.message) && said.is_last_move(frame.response_data)) return;
        if (view_stands) return said.take(frame.response_data, [&] { take(*frame.message); });
        early.push_back([this, message = *frame.message] { take(message); });
    });
    listen(core_notify_ws_response, [this](const ws_response& frame) {
        if (!is_routine(frame.event_name)) unlock_screen();
        if (frame.from != server_kind::game) return;
        const auto take_it = [this, command = frame.event_name](json& answer) { take(command, answer); };
        if (!view_stands)
            early.push_back([take_it, answer = frame.response_data]() mutable { take_it(answer); });
        else if (is_deal_or_result(frame.event_name))
            said.take(frame.response_data.dump(), [&] { take_it(frame.response_data); });
        else
            take_it(frame.response_data);
    });
    listen(ui_notify_reconnect_scene, [this] { room_is_back(); });
    listen(ui_notify_reconnect_failed, [] {
        if (round_result_pending()) close_table();
    });
    // What the view has opened with it, a vote's panel for one, hears nothing until the view has entered.
    listen(notify_frame_init_ui_state, [this] {
        tell_of_end_in_absence();
        view_stands = early.empty();
        if (view && !view_stands) view->delayViewFun("first_pushes", 0, [this] { take_early_pushes(); });
    });
}

void game_frame::take_early_pushes() {
    view_stands = true;
    for (const auto& take_late : std::exchange(early, {}))
        if (view) guarded("a table's first pushes", take_late);
}

void game_frame::take(const game_message& message) {
    if (message.error != 0) return take_refusal(message);
    if (is_play(message)) {
        if (room_is_over()) return;
        g_asked.move.is_answered();
    }
    take_common_push(message);
    events().raise(notify_frame_game_message, &message);
}

// The probe goes on under the last result, at a table that the server has forgotten.
void game_frame::take_refusal(const game_message& message) {
    if (player_is_through() && may_refuse_probe(message)) return;
    g_asked = {};  // a refusal need not say what it answers
    if (view && g_table.wish != wish_for::other_table) view->wish().fails();  // that is refused in JSON
    show_game_error(message.error);
}

void game_frame::take(int command, json& answer) {
    hear_json(command, answer);
    events().raise(notify_frame_game_json, {command, answer});
}

// Raised by a view that leaves its buttons to the frame.
void game_frame::hear_buttons() {
    listen(notify_frame_user_quit, [] { ask_before(leave_room, quit_question); });
    listen(notify_frame_user_solution, [] { ask_before(leave_room, dissolve_question); });
    listen(notify_frame_user_setting, [this] {
        if (view) open<zp_setting>(view->root_node());
    });
    listen(notify_frame_user_chatting, [this] {
        if (view) open<old_chatting>(view->root_node());
    });
    listen(notify_frame_cancel_auto, request_cancel_auto);
    listen(notify_frame_show_user_info, [this](const portrait_press& press) {
        if (view) open_player_card(*view, press.response_data);
    });
}

void game_frame::hear_json(int command, const json& answer) {
    if (const auto message = read_table_push(command, answer)) {
        take_common_push(*message);
        if (command == MSG_GAME_ROOM_READY_PUSH) events().raise(ui_notify_show_game_info);
        return;
    }
    if (!is_routine(command)) g_asked.move.is_answered();
    switch (command) {
        case ENTER_ROOM_COMMAND::MSG_JOIN_COIN_ACK: return table_changed(answer);
        case MSG_USER_CHANGE_ROOM_ACK: return change_refused(answer);
        case MSG_USER_LEAVE_ROOM_PUSH:  // refused, maybe because he has no seat there any more
            if (view) view->wish().fails();
            return show_box(read_text(answer, "msg"), fairy_type::cry,
                            [] { g_net->re_entry.request_table_again(); });
        case MSG_GAME_ROOM_READY_PUSH: return ready_refused(answer);
        case MSG_GAME_ROOM2_READY_PUSH: return coin_room_ready(answer);
        case MSG_GAME_ROOM_START_PUSH: return round_starts(answer);
        case MSG_GAME_GAMEEND_ACK: return round_ends(answer);
        case MSG_GAME_GAMEALLEND_ACK: return room_ends();
        case MSG_SERVER_MAINTAIN_ACK: return events().raise(notify_frame_game_gonggao, json(answer));
        case MSG_USER_SOLUTION_ACK:
            if (read_int(answer, "code") != vote_refused) return;
            if (view) view->wish().fails();
            return show_box(read_text(answer, "msg"));
        default: return;
    }
}

}  // namespace lumora
