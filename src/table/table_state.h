// What lives for one stay at a table or in a replay, beside the room itself: the game, its phase, the results
// that wait. Begun afresh at every entry, so that nothing of one table reaches the next. Where the table
// stands is changed by the functions below and by nobody else: `GAME_STATE`, the results,
// `g_client.g_game_over`.
#pragma once

#include "table/table_game.h"

namespace lumora {

struct table_state {
    table_game game;
    int tableId = 0;
    int GAME_STATE = 0;               // of the game's `game_state`
    bool isLookIng = false;           // came without a seat
    bool game_has_start = false;      // a round has begun since then
    bool awaits_other_table = false;  // from the wish until its answer
    bool user_change_table = false;
    bool noGpsTips = false;         // the player wants no more warnings of who sits together
    bool hasRoundCoinShow = false;  // a round that is dealt anew costs no second fee

    // In the game's own types. A round's result is pending from its arrival until its panel closes.
    std::any game_game_round_end_info;
    std::any game_game_round_over_info;

    double props_rest_until = 0;  // on the clock
};

inline table_state g_table;

// With the room stored. Tables and replays call it before anything else is made.
void begin_table(table_game game);
void take_stored_room();  // phase, banker and seats, after another room record has come
void forget_table();      // its results and its end, when the player has come to another
void end_table();

// ---- the phase

bool table_waits();    // for its first round
bool table_is_idle();  // then, or between two rounds
bool round_runs();
bool room_is_over();     // its final result is in; only another table follows
bool table_has_ended();  // that, or a snapshot has said so: no request will be answered

void set_phase(int state);  // unless the room is over

// Nothing more will come of this table for the player: he has been told to go, or it is gone. A final result
// and a coin match's round result say so by themselves. From then on the link may fall (`g_game_over`):
// nothing locks, what he reads stays, and each way out leads where it says.
void close_table();
bool table_has_lost_server();  // such a table, and its link has fallen: nobody hears a wish
void play_on();  // he does, at this table or on the way to another one; a round that runs says so by itself

// ---- the room

// The rule `gameType`. Every room that this client opens is of the last kind, in a club or not.
enum class room_kind { coin_match, among_friends, club };
room_kind kind_of_room();

bool is_coin_match();
bool is_club_room();
bool is_private_room();  // among friends, in a club or not
bool owns_room();
bool owner_may_dissolve();  // the player's waiting room; among friends he leaves like anybody else

// Back from the background after so long that the table had better be asked for again.
bool was_long_away();

// ---- views and panels

int GetRotationViewId(int view_id);
int GetViewIdByRotationID(int panel);        // where two views share a panel, the one that is taken
std::optional<int> panel_of_seat(int seat);  // nothing, and no complaint, for a seat that this table lacks
std::optional<int> panel_of_user(int user);

// ---- results

// The table is free; card, chat panel and settings close; who leaves from now on stays listed.
void hold_round_result(std::any result);
bool round_result_pending();
void drop_round_result();   // by a deal or a rebuild, which draw the seats themselves
void close_round_result();  // by its panel

// Due (ui_notify_game_round_over) once no round's result stands before it, however that has gone. In a coin
// match the round's result leads on instead, to another table or to the hall.
void hold_final_result(std::any result, int agId, int ruleId);

template <class Result>
const Result* round_result() {
    return std::any_cast<Result>(&g_table.game_game_round_end_info);
}
template <class Result>
const Result* final_result() {
    return std::any_cast<Result>(&g_table.game_game_round_over_info);
}

// ---- props

void rest_props();
int click_face_anim_time();  // whole seconds until the player may throw again

}  // namespace lumora
