#include "table/buttons/ready_button.h"

#include "core/app/hooks.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "table/coin/coin_match.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

constexpr double patience = 5;  // seconds, as long as a request locks the screen
constexpr const char* patience_delay = "ready_again";

const ready_style& style() { return g_game.ready; }

void centre_on_screen(node& button) { button.set_x(button.parent()->from_window({winWidth(0.5), 0}).x); }

}  // namespace

bool ready_button::is_offered() const {
    if (!table_is_idle() || room_is_over() || round_result_pending()) return false;
    if (awaits_answer || g_table.awaits_other_table) return false;
    if (!get_mine_sitting_state() || get_room_user_ready(get_my_id())) return false;
    return has_failed || style().applies();
}

void ready_button::updateReadyState() {
    const bool offered = is_offered();
    table.show_part("auto_bt_ready", offered);
    table.show_part("auto_bt_change", offered && !is_private_room());
    if (style().shares_row_with_invite && table_is_idle()) share_row_with_invite();
}

// Either stands in the middle while the other is hidden; the owner of some rooms has a start button in place
// of the first. Coin matches and watchers have none.
void ready_button::share_row_with_invite() {
    node* ready = table.part("auto_bt_ready");
    node* invite = table.part("auto_bt_invite");
    if (!ready || !invite) return;
    if (!laid_out_x) laid_out_x = {ready->position().x, invite->position().x};

    const bool can_invite = !g_game.seats.invites_by_wechat || !hooks().channel.is_huawei();
    if (!get_mine_sitting_state() || is_coin_match() || !can_invite) invite->set_visible(false);
    ready->set_x((*laid_out_x)[0]);
    invite->set_x((*laid_out_x)[1]);
    const node* start = table.part("auto_bt_start");
    if (!ready->visible() && start && start->visible()) return;
    if (ready->visible() != invite->visible()) centre_on_screen(ready->visible() ? *ready : *invite);
}

void ready_button::await_answer() {
    awaits_answer = true;
    has_failed = false;
    table.delayViewFun(patience_delay, patience, [this] { leave_to_player(); });
    updateReadyState();
}

void ready_button::answered() {
    g_table.awaits_next_round = has_failed = false;
    come_back();
}

void ready_button::refused() {
    const bool was_awaited = awaits_answer;
    answered();
    if (was_awaited) leave_to_player();
}

void ready_button::leave_to_player() {
    has_failed = table_is_idle();
    if (has_failed) table.coins().stop_matching();
    come_back();
}

void ready_button::come_back() {
    awaits_answer = false;
    table.cancelViewFun(patience_delay);
    updateReadyState();
}

}  // namespace lumora
