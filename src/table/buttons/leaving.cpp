#include "table/buttons/leaving.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "session/events.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"
#include "table/table_state.h"

namespace lumora {

namespace {

bool needs_vote() { return !table_waits() && !table_has_ended(); }

void leave(bool shows_lock) {
    request_user_quit(shows_lock);
    if (table_has_ended() || g_table.g_game_over) return g_notifyer->replace_app_scene(app_state::hall);
    g_net->re_entry.await_word();
}

void apply_for_vote() {
    request_apply_dismiss();
    g_net->re_entry.await_word();
}

}  // namespace

void leave_room() { leave(false); }

void leave_room_under_lock() { leave(true); }

// The phase counts as it is when the player answers: the deal may have come meanwhile.
void dissolve_room() {
    if (needs_vote())
        apply_for_vote();
    else
        leave_room();
}

void ask_before(void (*deed)(), const std::string& question) {
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = question,
                                            .confirm = deed,
                                            .fairy = fairy_type::cry,
                                            .may_lapse = true});
}

void btn_quit_click() {
    std::string question = "确定离开房间吗？";
    if (is_coin_match() && round_runs() && get_mine_sitting_state())
        question += "\n(中途离开会自动进入托管状态)";
    ask_before(leave_room, question);
}

void btn_dismiss_click() { ask_before(dissolve_room, "是否申请解散房间？"); }

void call_vote_or_ask_to_dissolve() {
    if (needs_vote())
        apply_for_vote();
    else
        ask_before(dissolve_room, dissolve_question);
}

void tell_to_leave(const std::string& why, std::function<void()> way_out) {
    close_table();
    events().raise(ui_notify_open_msg_box_1,
                   {.text = why, .confirm = std::move(way_out), .fairy = fairy_type::cry});
}

void tell_that_room_is_gone(const std::string& why) {
    tell_to_leave(why, [] { g_notifyer->quit_game_state(); });
}

}  // namespace lumora
