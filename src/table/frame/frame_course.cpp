// The course of a table as JSON frames tell it: another table, ready, start, the end of a round and a room.
#include <nlohmann/json.hpp>

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/table_phase.h"
#include "core/player/table_values.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/messages/game_errors.h"
#include "table/buttons/leaving.h"
#include "table/buttons/open_wish.h"
#include "table/frame/common_pushes.h"
#include "table/frame/game_frame.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int too_few_coins = 3006;
constexpr std::array must_leave{3090, 3069};
constexpr int back_in_hall = 3301;
constexpr double result_pause = 3;  // seconds, between a private room's result and its free buttons
constexpr const char* result_delay = "free_buttons";

// The list of users is empty, so user_is_ready changes nobody but the player.
game_message own_ready() {
    game_message message;
    message.cmd = game_command::SEND_USER_READY;
    message.body = user_ready{get_my_id(), g_game.game_state.ready, {}};
    return message;
}

}  // namespace

// A re-entry may have brought that table already.
void game_frame::table_changed(const json& answer) {
    if (is_refusal(answer)) return change_refused(answer);
    room_info room = room_from_json(answer);
    // If another table was wished for, even the same tableId counts as an arrival.
    if (g_table.wish != wish_for::other_table && room.tableId == g_table.tableId) return;
    // The room must be stored first, since come_to_table builds its view from the stored one.
    set_room_info(std::move(room));
    come_to_table();
    events().raise(ui_notify_show_game_info);
}

void game_frame::change_refused(const json& answer) {
    const int code = read_int(answer, "code");
    // Fails the wish before the branches, so each outcome below releases it.
    view->wish().fails();
    if (code == back_in_hall) return g_notifyer->quit_game_state();
    if (std::ranges::find(must_leave, code) == must_leave.end()) return show_box(read_text(answer, "msg"));
    tell_to_leave(read_text(answer, "msg"), leave_room);
}

// Take a player who is ready, has too few coins and has no round running. With the wish for the
// next round he stays ready and nothing is shown. Without it he goes back to wait, his wish fails
// and the event about coins is raised.
void game_frame::ready_refused(const json& answer) {
    const bool lacks_coins = read_int(answer, "code") == too_few_coins;
    // He is ready, and has only said it again. Unasked, too few coins put him back.
    const bool stays_ready =
        get_room_user_ready(get_my_id()) && (!lacks_coins || g_table.wish == wish_for::next_round);
    if (round_runs() || stays_ready) return view->wish().is_heard();  // or the deal has crossed it
    if (lacks_coins) update_room_userId_gamestate(get_my_id(), g_game.game_state.wait);
    view->wish().fails();
    if (!lacks_coins) return show_box(read_text(answer, "msg"));
    events().raise(ui_notify_coin_not_enough);
}

void game_frame::coin_room_ready(const json& push) {
    if (is_refusal(push)) {
        if (g_table.wish == wish_for::next_round) view->wish().fails();
        return show_box(read_text(push, "msg"), fairy_type::cry);
    }
    set_room_info(room_from_json(push));
    // come_to_table replaces the view, so the calls below reach the new one.
    if (another_table_has_come())
        come_to_table();
    else
        take_stored_room();
    view->update_user_state();
    view->seats().show_mark("im_banker", 0);
    // Sent through the common path, so that his own readiness has the same effects as a push of
    // it.
    if (get_room_user_ready(get_my_id())) take_common_push(own_ready());
    events().raise(ui_notify_show_game_info);
}

void game_frame::round_starts(const json& push) {
    if (is_refusal(push)) return;
    // Only an empty store is filled from this push; a room already known is kept.
    if (get_game_info().empty() && has(push, "gameInfo")) {
        set_room_info(room_from_json(push));
        take_stored_room();
    }
    // A missing or invalid seat becomes -1.
    const int banker = read_int(push, "zhuangPos", -1);
    set_current_table_Banker(is_seat(banker) ? banker : -1);
    set_phase(g_game.game_state.dealt);
    round_is_near();
    // A round that starts within the pause after a result must not get that result's delayed
    // buttons.
    view->cancelViewFun(result_delay);

    if (is_private_room())
        view->init_room_info();
    else
        view->hide_parts({"auto_bt_quit"});
    view->update_user_state();
}

void game_frame::round_ends(const json& push) {
    const table_phases& phases = g_game.game_state;
    // A private room goes to free whatever phase the push names; other rooms take the phase from
    // it, and their users go to wait.
    set_phase(is_private_room() ? phases.free : read_phase(push));
    set_room_all_users_state(is_private_room() ? phases.free : phases.wait);
    if (!is_private_room()) return;
    view->delayViewFun(result_delay, result_pause, [shown = view] {
        events().raise(ui_notify_show_game_info);
        // Checked when the pause is over, as the table may have moved on in the meantime.
        if (table_is_idle()) shown->init_room_info();
    });
}

void game_frame::room_ends() {
    // Such a room keeps its phase and any pending delay.
    if (ends_with_its_round()) return;
    set_phase(g_game.game_state.free);
    view->cancelViewFun(result_delay);
}

}  // namespace lumora
