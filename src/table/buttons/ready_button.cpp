#include "table/buttons/ready_button.h"

#include "core/app/hooks.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "session/messages/table_requests.h"
#include "table/coin/coin_match.h"
#include "table/table_screen.h"

namespace lumora {

namespace {

constexpr double patience = 5;  // seconds, as long as a request locks the screen
constexpr const char* patience_delay = "ready_again";
constexpr const char* unasked_delay = "auto_sitdown_delay_time";

const ready_style& style() { return g_game.ready; }

void centre_on_screen(node& button) { button.set_x(button.parent()->from_window({winWidth(0.5), 0}).x); }

std::optional<std::int64_t> own_coins() {
    const room_user* me = get_room_user_by_id(get_my_id());
    return me ? me->coin : std::nullopt;
}

}  // namespace

// Nothing else leads him on.
bool ready_button::is_due() const {
    if (!table_is_idle() || room_is_over() || round_result_pending()) return false;
    if (awaits_answer || g_table.awaits_other_table) return false;
    return get_mine_sitting_state() && !get_room_user_ready(get_my_id());
}

bool ready_button::is_offered() const {
    return is_due() && (has_failed || is_coin_match() || !style().owner_starts || !table_waits());
}

bool ready_button::costs_nothing_unasked() const {
    return !is_coin_match() && table_waits() && (style().owner_starts ? !owns_room() : is_club_room());
}

// Each round of a coin match takes its fee. Who comes back to one, after a lost link or a new start, presses
// the button himself, unless the link has swallowed his wish.
void ready_button::get_ready_unasked() {
    const bool has_changed_table = std::exchange(g_table.user_change_table_ready, false);
    const bool has_said_so = std::exchange(g_table.awaits_next_round, false);
    if (!is_due()) return;
    const bool was_heard = has_said_so && is_coin_match() && coins_when_asked != own_coins();
    if (was_heard) return table.coins().round_has_passed();  // it was played for him
    if (has_changed_table || has_said_so) return ask_after(0);
    const bool has_come_for_it = is_coin_match() && !get_room_info().is_reconnect;
    if (has_come_for_it || costs_nothing_unasked()) ask_after(style().unasked_after);
}

void ready_button::ask_after(double seconds) {
    await_answer();
    table.delayViewFun(unasked_delay, seconds, [this] { table.on_game_ready(); });
}

void ready_button::ask() {
    g_table.awaits_next_round = true;
    coins_when_asked = own_coins();
    if (!style().stays_until_echo) await_answer();
    request_user_ready();
}

void ready_button::updateReadyState() {
    const bool offered = is_offered();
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
    has_failed = table_is_idle() && !get_room_user_ready(get_my_id());
    if (has_failed) table.coins().stop_matching();
    come_back();
}

void ready_button::come_back() {
    awaits_answer = false;
    for (const char* delay : {patience_delay, unasked_delay}) table.cancelViewFun(delay);
    updateReadyState();
}

}  // namespace lumora
