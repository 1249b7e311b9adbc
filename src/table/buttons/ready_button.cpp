#include "table/buttons/ready_button.h"

#include "core/app/hooks.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "table/buttons/open_wish.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

const ready_style& style() { return g_game.ready; }

void centre_on_screen(node& button) { button.set_x(button.parent()->from_window({winWidth(0.5), 0}).x); }

}  // namespace

bool ready_button::may_get_ready() const {
    if (!table_is_idle() || room_is_over() || round_result_pending()) return false;
    return get_mine_sitting_state() && !get_room_user_ready(get_my_id());
}

// The owner of some rooms has another button for the first round.
bool ready_button::is_offered() const {
    const bool asks = g_table.wish == wish_for::next_round || g_table.wish == wish_for::other_table;
    const bool starts = style().owner_starts && !is_coin_match() && table_waits() && owns_room();
    return may_get_ready() && !asks && !starts;
}

bool ready_button::costs_nothing_unasked() const {
    return !is_coin_match() && table_waits() && (style().owner_starts ? !owns_room() : is_club_room());
}

// Each round of a coin match takes its fee. Who comes back to one, after a lost link or a new start, presses
// the button himself.
void ready_button::get_ready_unasked() {
    if (!may_get_ready() || g_table.wish != wish_for::nothing) return;
    const bool has_come_for_it = is_coin_match() && !get_room_info().is_reconnect;
    if (!has_come_for_it && !costs_nothing_unasked()) return;
    table.wish().make(wish_for::next_round, style().unasked_after);
    updateReadyState();
}

void ready_button::updateReadyState() {
    const bool offered = is_offered();
    if (offered) table.wish().is_put_back();
    table.show_part("auto_bt_ready", offered);
    table.show_part("auto_bt_change", offered && is_coin_match());
    if (style().shares_row_with_invite && table_is_idle()) share_row_with_invite();
}

// Either stands in the middle while the other is hidden; the owner of some rooms has a start button in place
// of the first. Watchers have none, and coin matches another table in place of the second.
void ready_button::share_row_with_invite() {
    node* ready = table.part("auto_bt_ready");
    node* invite = table.part("auto_bt_invite");
    if (!ready || !invite) return;
    if (!laid_out_x) laid_out_x = {ready->position().x, invite->position().x};

    const bool can_invite = !g_game.seats.invites_by_wechat || !hooks().channel.is_huawei();
    if (!get_mine_sitting_state() || is_coin_match() || !can_invite) invite->set_visible(false);
    ready->set_x((*laid_out_x)[0]);
    invite->set_x((*laid_out_x)[1]);
    if (is_coin_match()) return;
    const node* start = table.part("auto_bt_start");
    if (!ready->visible() && start && start->visible()) return;
    if (ready->visible() != invite->visible()) centre_on_screen(ready->visible() ? *ready : *invite);
}

}  // namespace lumora
