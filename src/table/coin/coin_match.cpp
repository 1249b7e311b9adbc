/*
 * Keeps the search animation, the portraits and the start animation in step with the table's
 * events. A search makes the strangers' portraits transparent; the announcement of a match ends
 * the search, makes all portraits transparent and opens the start animation; the beginning of the
 * round removes that and pops the portraits back in. After an interruption, restored works the
 * same picture out from the state of the room. A change of table is carried by the table's wish,
 * which also decides what a failed reconnect does.
 */
#include "table/coin/coin_match.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "engine/scene/action.h"
#include "hall/data/hall_data.h"
#include "session/links/network.h"
#include "session/web/balances.h"
#include "table/buttons/leaving.h"
#include "table/buttons/open_wish.h"
#include "table/coin/game_start_ani.h"
#include "table/table_screen.h"
#include "widgets/events.h"
#include "widgets/notices/loading_matching.h"

namespace lumora {

namespace {

constexpr int own_panel = 1;
constexpr double opening = 2;  // seconds from the announcement of a match to its deal
constexpr const char* round_is_over = "上局游戏已结束！";
constexpr const char* search_delay = "match_goes_on";

constexpr const char* pop_value = "popping";      // the action, on the portrait
constexpr const char* rest_value = "rest_scale";  // what the layout gave it

const coin_style& style() { return g_game.coins; }

// Who leaves has been told that his round is played to its end for him.
bool has_stake_in_round() { return is_coin_match() && get_mine_sitting_state() && !wants_to_leave(); }

void table_is_gone() {
    // Who was on his way elsewhere loses nothing with this table and is led straight on. The
    // notice below is for a player with a stake in a running round.
    if (g_table.wish == wish_for::other_table) return coin_match::enter_anew();
    if (round_runs() && !g_table.g_game_over && has_stake_in_round()) tell_that_room_is_gone(round_is_over);
}

void pop(node& portrait) {
    // A pop may begin while an earlier one still grows, when the present scale is only a passing
    // value. The first pop therefore stores the scale on the node and later ones reuse it: a
    // portrait laid out at 0.8 and interrupted at 0.3 still ends at 0.8.
    const vec2 rest = portrait.value(rest_value, portrait.scale());
    portrait.set_value(rest_value, rest);
    portrait.stop(portrait.value<node::action_id>(pop_value));
    portrait.set_scale(0);
    portrait.set_value(pop_value, portrait.run(scale_to(0.5, rest).eased(ease::cubic_out)));
}

}  // namespace

coin_match::coin_match(table_screen& table) : table(table) {
    table.listen(ui_notify_match_loading_show, [this] { showMatchAni(true); });
    table.listen(ui_notify_match_loading_hide, [this] { showMatchAni(false); });
    table.listen(ui_notify_coingame_use_show, [this] { show_fee(); });
    table.listen(ui_notify_user_change_room, [this] { change_table(); });
    table.listen(ui_notify_reconnect_failed, [] { table_is_gone(); });
    // A match that was announced falls apart when somebody leaves; else its deal comes in time.
    table.listen(ui_notify_quit_room, [this] {
        // is_matching is asked when the two seconds are over, since the room may have changed by
        // then. An announcement in the meantime cancels the wait by its name.
        this->table.delayViewFun(search_delay, opening, [this] {
            if (is_matching()) showMatchAni(true);
        });
    });
    table.listen(ui_notify_coin_not_enough, [this] {
        close_table();
        this->table.wish().is_put_back();
        show_coin_shortfall(this->table.root_node());
    });
    table.listen(ui_notify_game_ready_start, [this] {
        round_is_near();
        showGameStartAni();
        events().raise(ui_notify_close_msg_box);
        this->table.cancelViewFun(search_delay);
        showMatchAni(false);
    });
}

void coin_match::showHeadViewOpacity(bool show, whom which, bool pops) {
    if (!is_coin_match()) return;
    for (int number = 1; number <= table.seats().count(); ++number) {
        node* portrait = table.seats().panel(number);
        // With `others` the player's own panel keeps whatever opacity it has, so showMatchAni has
        // to set it separately.
        if (!portrait || (number == own_panel && which == whom::others)) continue;
        portrait->set_opacity(show ? 255 : 0);
        if (pops || style().always_pops) pop(*portrait);
    }
}

void coin_match::showMatchAni(bool show) {
    node* place = table.part("panel_match_sp");
    if (!place) return;
    // Hiding the search leaves the portraits alone. Whether they come back is up to the caller:
    // round_begins shows them, while the announcement of a match keeps them hidden.
    if (!show) return void(loading_matching::hide_in(*place));
    loading_matching::show_in(*place);
    showHeadViewOpacity(false, whom::others);
    // A match that was announced may have fallen apart before its deal.
    if (node* own = table.seats().panel(own_panel); own && !start_animation) own->set_opacity(255);
}

void coin_match::stop_matching() {
    node* place = table.part("panel_match_sp");
    if (place && loading_matching::hide_in(*place)) showHeadViewOpacity(true, whom::others);
}

void coin_match::showGameStartAni() {
    // An announcement that is repeated while the animation is still up opens no second one.
    if (!is_coin_match() || start_animation) return;
    showHeadViewOpacity(false, whom::all);
    start_animation = open<game_start_ani>(table.root_node());
    if (start_animation) start_animation->set_z_order(999);
}

bool coin_match::is_matching() const {
    if (!is_coin_match() || !table_is_idle() || round_result_pending()) return false;
    // Either wish counts as matching even before the player is marked as ready; without one, the
    // ready mark decides.
    const bool wishes_so = g_table.wish == wish_for::other_table || g_table.wish == wish_for::next_round;
    return wishes_so || get_room_user_ready(get_my_id());
}

void coin_match::entered() {
    if (g_table.isLookIng) showLookTips();
}

// How it has ended, only the coins can tell. Where the table leads on by itself, no box lies over it.
void coin_match::round_has_passed() {
    if (!has_stake_in_round()) return;
    if (is_matching()) return show_finish_tip(round_is_over, 3);
    events().raise(ui_notify_open_msg_box, {.text = round_is_over, .may_lapse = true});
    request_balances();
}

void coin_match::round_begins() {
    if (start_animation) start_animation->remove();  // a slow link brings both at once
    showMatchAni(false);
    showHeadViewOpacity(true, whom::all, true);
    // note_fee stands first so that it runs for a watcher too, who is then shown no label.
    if (note_fee() && !g_table.isLookIng) events().raise(ui_notify_coingame_use_show);
}

void coin_match::restored() {
    if (start_animation) start_animation->remove();
    // The order matters: all portraits are shown first, then a search that still runs hides the
    // strangers again. The other way round they would be seen during the search.
    showHeadViewOpacity(true, whom::all);
    showMatchAni(is_matching());
}

void coin_match::show_fee() {
    if (const int fee = get_game_info().value("revenue"); fee > 0) showUserCoin(fee);
}

void coin_match::showUserCoin(std::int64_t fee) {
    if (!table.has("img_use_coin")) return;
    table.show_part("img_use_coin");
    table.set_text("label_use_coin", "本局消费:" + std::to_string(fee) + "金币");
    table.delayViewFun("coinlabel_delay_time", 3, [this] { table.show_part("img_use_coin", false); });
}

// Uses the same label as the fee, but sets no timer to hide it.
void coin_match::showLookTips() {
    if (!table.has("img_use_coin")) return;
    table.show_part("img_use_coin");
    table.set_text("label_use_coin", "观战中");
}

void coin_match::enter_anew() {
    g_notifyer->enter_again_state();
    if (g_hall_data) g_hall_data->next.enter();
}

void coin_match::change_table() {
    if (g_table.is_room_dissmiss) return leave_room();  // nobody looks for another one there
    // With the server lost there is no table left to send a request from, so the way leads through
    // a fresh entry.
    if (table_has_lost_server()) return enter_anew();
    if (round_runs() && !get_mine_can_exit()) return show_box("游戏中无法换桌", fairy_type::cry);
    close_dialogs_on(table.root_node());  // a result has covered them, and they would lie over the search
    play_on();
    table.on_user_change_table();
    // From here on the wish lets is_matching say yes on an idle table, and a failed reconnect
    // leads to a new entry instead of a notice.
    table.wish().make(wish_for::other_table);
    table.init_room_info();
    table.update_user_state();
    showMatchAni(true);
}

void coin_match::stay_here() {
    if (room_is_over())
        close_table();
    else if (table_has_ended())
        tell_that_game_is_over();
    table.init_room_info();
    table.update_user_state();
    // Comes last because it reads the room through is_matching, after the updates above.
    restored();
}

}  // namespace lumora
