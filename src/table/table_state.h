// Where the table stands. `g_table` holds all that belongs to one table, and these functions alone change it;
// beside it are the stored room, `g_room`, and how the game differs, `g_game`.
#pragma once

#include "core/player/table_values.h"
#include "table/table_game.h"

namespace lumora {

inline table_game g_game;

// ---- from table to table

// The one that the stored room tells of; a replay's too. Not from another table, but from hall or log-in, he
// may come back to one where a round has been played to its end for him.
void begin_table(bool comes_from_elsewhere = false);
bool another_table_has_come();  // the stored room is not the one that was begun, or not from the same seat
bool stored_room_is_over();     // as card tables say; no final result follows
void take_stored_room();        // phase, banker and seats, after another record of the same
void end_table();               // but for how he has left it

wish_for keep_wish(wish_for what);  // in place of the one before, which is returned

// ---- the phase

bool table_waits();    // for its first round
bool table_is_idle();  // then, or between two rounds
void round_is_near();  // announced, or dealt: what counts before the first one is over
bool round_runs();
bool room_is_over();     // its final result is in; only another table follows
bool table_has_ended();  // that, or a snapshot has said so: no request will be answered

void set_phase(int state);  // unless the room is over

// Nothing more will come of this table for the player: he has been told to go, or it is gone. A final result
// says so by itself, and a coin match's round result to those whom it leads to the next table. From then on
// (`g_game_over`) the link may fall: nothing locks, what he reads stays, and each way out leads where it
// says.
void close_table();
bool player_is_through();      // with such a table, or with one that he leaves for the next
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

void room_is_dissolved();
void decline_next_game();  // with the same players

// ---- results

// The table is free; card, chat panel and settings close; who leaves from now on stays listed.
void hold_round_result(std::any result);
bool round_result_pending();
void drop_round_result();   // by a deal or a rebuild, which draw the seats themselves
void close_round_result();  // by its panel

// In a coin match the round's result leads on, to another table or to the hall; a watcher's only closes.
bool leads_to_next_table();
// Such a match needs no final result, and one that comes all the same may be the last table's. Only a match
// that was dissolved has its own.
bool ends_with_its_round();

// Due (ui_notify_game_round_over) once no round's result stands before it, however that has gone.
void hold_final_result(std::any result, int agId, int ruleId);

template <class Result>
const Result* round_result() {
    return std::any_cast<Result>(&g_table.game_game_round_end_info);
}
template <class Result>
const Result* final_result() {
    return std::any_cast<Result>(&g_table.game_game_round_over_info);
}

// ---- the vote that the room names

bool is_new_vote(int applicant, std::int64_t startApplyTime);  // neither that one nor the last that has ended
void note_end_of_vote();                                       // before the room forgets it

// ---- what happens once in a while

bool note_fee();  // of the round that begins; false where it is dealt anew, and the fee no news

void warn_no_more();  // of who sits together

void rest_props();
int click_face_anim_time();  // whole seconds until the player may throw again

}  // namespace lumora
