#include "table/buttons/open_wish.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"
#include "table/buttons/leaving.h"
#include "table/buttons/ready_button.h"
#include "table/coin/coin_match.h"
#include "table/table_screen.h"

namespace lumora {

using enum wish_for;

namespace {

constexpr const char* answer_delay = "wish_unanswered";
constexpr double patience = 7;  // seconds; a lost link is noticed before that

// A deal changes what it means: it costs a fee, a trusteeship or a vote.
bool is_bound(wish_for what) { return what == dissolving ? needs_vote() : round_runs(); }

void tell_of_deal(wish_for missed) {
    const auto tell = [](const std::string& deed) { show_finish_tip("牌局已经开始，未能" + deed, 3); };
    switch (missed) {
        case other_table: return tell("换桌");
        case leaving: return tell("离开房间");
        case dissolving: return tell("解散房间");
        default: return;  // there it is
    }
}

void ask_for_other_table() {
    events().raise(ui_notify_lock_screen, {.text = "正在换桌子中,请稍等....", .isShowBg = true});
    request_change_table(get_game_info().value("tableType"));
}

// Nobody answers from a table that has ended, or is about to.
void quit(bool shows_lock) {
    request_user_quit(shows_lock);
    if (table_has_ended() || g_table.g_game_over || g_table.is_room_dissmiss)
        g_notifyer->replace_app_scene(app_state::hall);
}

}  // namespace

open_wish::open_wish(table_screen& table)
    : table(table), awaits_newcomer(g_game.coins.ready_again_with_newcomer && g_table.wish == next_round) {
    table.listen(ui_notify_player_wishes, [this](wish_for what) { make(what); });
    table.listen(ui_notify_apply_dissolution, [this] {
        if (g_table.wish == dissolving) end();
    });
}

void open_wish::make(wish_for what, double said_after) {
    if (g_table.wish == other_table && what != other_table) fails();
    if (g_table.wish != what) has_asked_anew = false;
    keep_wish(what);
    was_bound = is_bound(what);
    if (said_after == 0) return say();
    table.delayViewFun(answer_delay, said_after, [this] { say(); });
}

void open_wish::say() {
    table.delayViewFun(answer_delay, patience, [this] { hears_nothing(); });
    switch (g_table.wish) {
        case next_round: return request_user_ready();
        case other_table: return ask_for_other_table();
        case dissolving: return needs_vote() ? request_apply_dismiss() : quit(false);
        default: return quit(true);
    }
}

// A server that has lost the table may beat on, and have no ear for him.
void open_wish::hears_nothing() {
    if (g_net->awaits_table()) {                          // it is said again when the table is back
        if (g_table.wish == next_round) keep_wish(deal);  // for which he may have been heard by now
        return;
    }
    if (g_table.g_game_over) return void(end());       // what he reads meanwhile has ways of its own
    if (get_room_user_ready(get_my_id())) is_heard();  // he has only said it again
    if (g_table.wish == nothing || g_table.wish == deal) return;
    if (is_search()) return;  // nothing has failed yet, and its way out shows
    if (wants_to_leave() && std::exchange(has_asked_anew, true))
        return g_notifyer->replace_app_scene(app_state::hall);
    if (wants_to_leave()) return g_net->start_reconnect();
    show_finish_tip("牌桌没有回应，请重试");
    fails();
}

// A round of a coin match that has come and gone unseen leaves nothing of what he asked for before it: he is
// told, pays for no other, and chooses anew.
void open_wish::table_is_back(bool missed_round) {
    if (g_table.wish == deal) keep_wish(next_round);  // the server may not know that he is ready
    if (g_table.wish == nothing) return;
    if (is_settled()) return void(end());
    if (was_bound) return;
    if (is_bound(g_table.wish)) return tell_of_deal(end());
    if (missed_round) end();
}

void open_wish::repeat() {
    if (!table.ready().may_get_ready()) is_heard();
    if (g_table.wish != nothing && g_table.wish != deal) say();
}

bool open_wish::is_settled() const {
    if (table_has_ended()) return true;  // he is told, and shown the way out
    if (g_table.wish == dissolving) return get_room_info().applicant > 0;
    return g_table.wish == other_table && !(is_coin_match() && get_mine_sitting_state());
}

// Another table may take long to find, and some have no ear for him before a newcomer sits down.
bool open_wish::is_search() const {
    const bool has_free_seat = std::ssize(get_room_users_info()) < g_room.max_user_count;
    return g_table.wish == other_table || (g_table.wish == next_round && awaits_newcomer && has_free_seat);
}

void open_wish::newcomer_sits() {
    if (!std::exchange(awaits_newcomer, false) || g_table.game_has_start) return;
    if (g_table.wish == deal) keep_wish(next_round);
    if (g_table.wish == next_round) say();
}

void open_wish::is_heard() {
    if (g_table.wish != next_round) return;
    end();
    if (is_coin_match() && table_is_idle() && get_room_user_ready(get_my_id())) keep_wish(deal);
}

void open_wish::is_put_back() {
    if (g_net->awaits_table()) return;  // which tells whether he is ready
    if (g_table.wish == deal) end();
    table.coins().stop_matching();
}

void open_wish::round_begins() {
    if (!wants_to_leave()) tell_of_deal(end());
}

void open_wish::fails() {
    if (g_table.wish == deal) return table.ready().updateReadyState();  // something else was refused
    const wish_for failed = end();
    const bool searched = failed == next_round && table_is_idle() && !get_room_user_ready(get_my_id());
    if (failed == other_table || searched) return table.coins().stay_here();
    table.ready().updateReadyState();
}

wish_for open_wish::end() {
    table.cancelViewFun(answer_delay);
    return keep_wish(nothing);
}

}  // namespace lumora
