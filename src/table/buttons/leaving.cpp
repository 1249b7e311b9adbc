/*
 * Splits each way out into a question and a deed. ask_before hands the deed to the message box as
 * its confirm callback, and the deed only raises ui_notify_player_wishes, which open_wish turns
 * into a request. The tell_ functions need no deed: they close the table and open a box whose
 * button runs the way out they were given.
 */
#include "table/buttons/leaving.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora {

// A coin match has nothing to dissolve once its round is over, and nobody votes on what is dissolved already.
bool needs_vote() {
    if (g_table.is_room_dissmiss) return false;
    // Outside coin matches it doesn't matter whether a round runs: the vote is needed from the end
    // of waiting until the table has ended.
    return is_coin_match() ? round_runs() : !table_waits() && !table_has_ended();
}

bool wants_to_leave() { return g_table.wish == wish_for::leaving || g_table.wish == wish_for::dissolving; }

void leave_room() { events().raise(ui_notify_player_wishes, wish_for::leaving); }

void dissolve_room() { events().raise(ui_notify_player_wishes, wish_for::dissolving); }

void ask_before(void (*deed)(), const std::string& question) {
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = question,
                                            .confirm = deed,
                                            .fairy = fairy_type::cry,
                                            .may_lapse = true});
}

void btn_quit_click() {
    std::string question = "确定离开房间吗？";
    // Only a seated player in a running round is warned of the trusteeship; a watcher gets the
    // bare question.
    if (is_coin_match() && round_runs() && get_mine_sitting_state())
        question += "\n(中途离开会自动进入托管状态)";
    ask_before(leave_room, question);
}

void btn_dismiss_click() { ask_before(dissolve_room, "是否申请解散房间？"); }

void call_vote_or_ask_to_dissolve() {
    // Where a vote is needed the application goes out unasked. open_wish tests needs_vote again
    // when it sends, so the answer here decides only whether to ask.
    if (needs_vote())
        dissolve_room();
    else
        ask_before(dissolve_room, dissolve_question);
}

void tell_to_leave(const std::string& why, std::function<void()> way_out, bool may_lapse) {
    close_table();
    events().raise(
        ui_notify_open_msg_box_1,
        {.text = why, .confirm = std::move(way_out), .fairy = fairy_type::cry, .may_lapse = may_lapse});
}

void tell_that_room_is_gone(const std::string& why) {
    tell_to_leave(why, [] { g_notifyer->quit_game_state(); });
}

void tell_that_game_is_over() {
    tell_to_leave(
        "游戏已结束！", [] { g_notifyer->quit_game_state(); }, true);
}

}  // namespace lumora
