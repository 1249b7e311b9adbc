#include "table/table_state.h"

#include "core/app/app_delegate.h"
#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "core/views/resources.h"
#include "engine/system/clock.h"
#include "hall/coins/next_match.h"
#include "table/buttons/leaving.h"
#include "table/events.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr double prop_rest = 5;  // seconds

table_values& table = changeable_table;

// Who has asked for it wants to play there, unless he has thought better of it. A server that was asked twice
// leads him on to a second one. Where he finds himself between two rounds after a lost link, the deal that he
// has waited for may have come and gone.
wish_for wish_at_next_table() {
    using enum wish_for;
    const room_info& room = get_room_info();
    const bool may_have_played = room.is_reconnect && room.state == g_game.game_state.free;
    if (take_wish_for_next_match()) return other_table;
    switch (g_table.wish) {
        case other_table: return next_round;
        case next_round: return is_coin_match() ? next_round : nothing;
        case deal: return is_coin_match() && !may_have_played ? next_round : nothing;
        case leaving: return leaving;
        default: return nothing;
    }
}

}  // namespace

void begin_table(bool comes_from_elsewhere) {
    const room_info& room = get_room_info();
    const int last_seen = room.tableId == table.tableId ? table.GAME_STATE : g_game.game_state.wait;
    table = {.tableId = room.tableId, .isLookIng = !get_mine_sitting_state(), .wish = wish_at_next_table()};
    take_stored_room();
    // What he has missed since then, the view finds out.
    if (comes_from_elsewhere && room.is_reconnect) table.GAME_STATE = last_seen;
}

// A round that has begun leads back to no first one: a table that waits for it has the same number by chance.
// And who has sat down meanwhile sees it with other eyes.
bool another_table_has_come() {
    const room_info& room = get_room_info();
    const bool waits_anew = room.state == g_game.game_state.wait && !table_waits();
    const bool changes_seat = g_table.isLookIng == get_mine_sitting_state() && !g_table.g_game_over;
    return room.tableId != g_table.tableId || (g_table.wish == wish_for::other_table && waits_anew) ||
           changes_seat;
}

void take_stored_room() {
    const room_info& room = get_room_info();
    set_phase(room.state);
    if (table_is_idle()) table.hasRoundCoinShow = false;
    g_room.max_user_count = g_game.max_user_count(room.gameInfo);
}

// Where the servers have one word for "between two rounds" and "over", as mahjong's do, the rounds tell.
bool stored_room_is_over() {
    const table_phases& phases = g_game.game_state;
    const room_info& room = get_room_info();
    if (room.state != phases.over) return false;
    const bool has_played_all = room.totalRound > 0 && room.currentRound >= room.totalRound;
    return phases.over != phases.free || (has_played_all && !is_coin_match());
}

// The server may still count him as seated, and lead him back there from the hall.
void end_table() { table = {.tableId = table.tableId, .GAME_STATE = table.GAME_STATE}; }

wish_for keep_wish(wish_for what) { return std::exchange(table.wish, what); }

bool table_waits() { return g_table.GAME_STATE == g_game.game_state.wait; }

bool table_is_idle() {
    const table_phases& phases = g_game.game_state;
    const int phase = g_table.GAME_STATE;
    return table_waits() || phase == phases.ready || phase == phases.free || phase == phases.invalid;
}

void round_is_near() { table.game_has_start = true; }

bool round_runs() { return !table_is_idle() && !table_has_ended(); }

bool room_is_over() { return g_table.game_game_round_over_info.has_value(); }

bool table_has_ended() {
    return room_is_over() || (!table_is_idle() && g_table.GAME_STATE == g_game.game_state.over);
}

void set_phase(int state) {
    if (room_is_over()) return;
    table.GAME_STATE = state;
    if (round_runs()) play_on();
}

// A vote that runs will never be decided, and its panel has no way out.
void close_table() {
    table.g_game_over = true;
    events().raise(frame_notify_close_dissolution);
    events().raise(ui_notify_question_lapses);
}

bool player_is_through() { return g_table.g_game_over || g_table.wish == wish_for::other_table; }

bool table_has_lost_server() { return g_table.g_game_over && hooks().game_server.state() == link_flag::down; }

void play_on() { table.g_game_over = false; }

room_kind kind_of_room() { return room_kind(get_game_info().value("gameType")); }

bool is_coin_match() {
    return g_game.coins.whatever_the_rules || get_game_info().value("matchType") == MATCH_TYPE::coin;
}

bool is_club_room() { return get_game_info().value("agId") > 0; }

bool is_private_room() {
    return kind_of_room() == room_kind::among_friends || kind_of_room() == room_kind::club;
}

bool owns_room() { return g_room.current_table_creator == get_my_id(); }

bool owner_may_dissolve() {
    return owns_room() && !is_coin_match() && kind_of_room() != room_kind::among_friends;
}

bool was_long_away() {
    const std::int64_t left_at = g_app->in_background_time_stamp;
    return left_at > 0 && std::int64_t(the_world().wall()) - left_at >= APP_LEAVE_RECONECT_TIME;
}

int GetRotationViewId(int view_id) { return g_game.fold(view_id, g_room.max_user_count); }

int GetViewIdByRotationID(int panel) {
    std::optional<int> empty;
    for (int view_id = 1; view_id <= g_room.max_user_count; ++view_id) {
        if (GetRotationViewId(view_id) != panel) continue;
        if (get_room_user_by_viewid(view_id)) return view_id;
        empty = view_id;
    }
    return empty.value_or(panel);
}

std::optional<int> panel_of_seat(int seat) {
    if (seat < 0 || seat >= g_room.max_user_count) return {};
    return GetRotationViewId(*deskid_to_viewid(seat));
}

std::optional<int> panel_of_user(int user) {
    const room_user* seated = get_room_user_by_id(user);
    return seated ? panel_of_seat(seated->position) : std::nullopt;
}

bool leads_to_next_table() {
    return is_coin_match() && !g_table.isLookIng && g_client.CURRENT_SCENE != app_state::record;
}

bool ends_with_its_round() { return is_coin_match() && !g_table.is_room_dissmiss; }

void hold_round_result(std::any result) {
    set_phase(g_game.game_state.free);
    table.game_game_round_end_info = std::move(result);
    table.hasRoundCoinShow = false;
    table.round_ended_at = the_clock().now();
    if (leads_to_next_table()) close_table();
    events().raise(frame_notify_close_user_info);
    events().raise(frame_notify_close_chatting);
    events().raise(frame_notify_close_setting);
    events().raise(ui_notify_question_lapses);
}

bool round_result_pending() { return g_table.game_game_round_end_info.has_value(); }

void drop_round_result() {
    if (!round_result_pending()) return;  // dealt anew, since nobody has called: who has left is played for
    table.game_game_round_end_info.reset();
    checkRemoveCacheUsers();
    if (leads_to_next_table()) return;
    if (room_is_over())
        events().raise(ui_notify_game_round_over);
    else if (g_table.g_game_over)
        tell_that_game_is_over();
}

void close_round_result() {
    if (!round_result_pending()) return;
    drop_round_result();
    events().raise(notify_frame_update_user_state);
}

void hold_final_result(std::any result, int agId, int ruleId) {
    set_last_agId(agId);
    set_last_ruleId(ruleId);
    if (ends_with_its_round()) return;
    set_phase(g_game.game_state.over);
    table.game_game_round_over_info = std::move(result);
    const bool goes_on = g_table.wish == wish_for::other_table;
    if (!goes_on) close_table();
    events().raise(frame_notify_close_dissolution);
    if (!round_result_pending() && !goes_on) events().raise(ui_notify_game_round_over);
}

void room_is_dissolved() { table.is_room_dissmiss = true; }

void decline_next_game() { table.g_no_again = true; }

// Some servers don't say when it began.
bool is_new_vote(int applicant, std::int64_t startApplyTime) {
    const auto is = [=](const auto& known) {
        return startApplyTime && applicant == known.applicant && startApplyTime == known.startApplyTime;
    };
    return !is(get_room_info()) && !is(table);
}

void note_end_of_vote() {
    const room_info& room = get_room_info();
    if (room.applicant <= 0) return;
    table.applicant = room.applicant;
    table.startApplyTime = room.startApplyTime;
}

bool note_fee() { return !std::exchange(table.hasRoundCoinShow, true); }

void warn_no_more() { table.noGpsTips = true; }

void rest_props() { table.props_rest_until = the_clock().now() + prop_rest; }

int click_face_anim_time() {
    constexpr double hair = 1e-6;  // sums of frame times are not exact
    return std::max(0, int(std::ceil(g_table.props_rest_until - the_clock().now() - hair)));
}

}  // namespace lumora
