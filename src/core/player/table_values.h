// All that belongs to one table, beside the room that the server tells of: one value, begun anew on the way
// to each other table and dropped when the last is left. Modules before `table` read it; it is changed by the
// functions of table/table_state.h.
#pragma once

#include "core/player/asked_once.h"

namespace lumora {

struct table_values {
    int tableId = 0;
    int GAME_STATE = 0;           // of the game's `game_state`
    bool isLookIng = false;       // watches; who gets a seat, or loses his, comes to the table anew
    bool game_has_start = false;  // a round has begun since then

    // What the player has asked for, until it is granted, refused, or beside the point. A lost link takes no
    // wish away: who comes back to the same table asks again.
    bool awaits_other_table = false;
    bool awaits_next_round = false;  // he is ready, as far as he knows

    // On its way to the server.
    struct {
        asked_once move;  // the answer to a turn or an offer
        asked_once end_of_trusteeship;
    } asked;

    // He has come here by such a wish, and gets ready at once; in one game again when the next player comes.
    bool user_change_table_ready = false;
    bool user_change_table = false;

    // In the game's own types. A round's result is pending from its arrival until its panel closes.
    std::any game_game_round_end_info;
    std::any game_game_round_over_info;
    int rounds_ended = 0;              // results that have come
    std::set<int> cache_remove_users;  // who has left meanwhile, and stays listed on it
    bool g_game_over = false;          // nothing more will come of it for the player
    bool g_no_again = false;           // declined to play again with the same players
    bool is_room_dissmiss = false;

    bool hasRoundCoinShow = false;  // a round that is dealt anew costs no second fee
    bool noGpsTips = false;         // the player wants no more warnings of who sits together
    double props_rest_until = 0;    // on the clock
};

inline table_values g_table;

}  // namespace lumora
