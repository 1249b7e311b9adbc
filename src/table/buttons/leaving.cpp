#include "table/buttons/leaving.h"

#include "core/app/notify_center.h"
#include "core/events.h"
#include "session/messages/table_requests.h"
#include "table/table_state.h"

namespace lumora {

namespace {

constexpr const char* dissolve_question = "确定解散房间吗？";

void ask(const std::string& question, std::function<void()> yes) {
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = question,
                                            .confirm = std::move(yes),
                                            .fairy = fairy_type::cry});
}

bool needs_vote() { return !table_waits() && !table_has_ended(); }

// The phase counts as it is when the player answers: the deal may have come meanwhile.
void dissolve() { needs_vote() ? request_apply_dismiss() : leave_room(); }

void leave_visibly() { leave_room(true); }

}  // namespace

void leave_room(bool shows_lock) {
    request_user_quit(shows_lock);
    if (table_has_ended()) g_notifyer->replace_app_scene(app_state::hall);
}

void btn_dismiss_click() { ask("是否申请解散房间？", dissolve); }

void btn_quit_click() {
    const bool is_played_for = is_coin_match() && !table_waits();
    ask(std::string("确定离开房间吗？") + (is_played_for ? "\n(中途离开会自动进入托管状态)" : ""),
        [] { leave_room(); });
}

void ask_to_quit_game() { ask("是否要退出游戏?", leave_visibly); }

void ask_to_give_up_room() { ask(dissolve_question, leave_visibly); }

void ask_to_dissolve() { ask(dissolve_question, dissolve); }

void check_dismiss() { needs_vote() ? request_apply_dismiss() : ask_to_dissolve(); }

void tell_that_room_is_gone(const std::string& why) {
    events().raise(ui_notify_open_msg_box_1,
                   {.text = why, .confirm = [] { g_notifyer->quit_game_state(); }, .fairy = fairy_type::cry});
}

}  // namespace lumora
