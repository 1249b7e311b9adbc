// All that belongs to one table, beside the room that the server tells of: one value, begun anew on the way
// to each other table and dropped when the last is left, but for its number and phase. Modules before
// `table` read it; it is changed by the functions of table/table_state.h.
#pragma once

namespace lumora {

// What a player may ask for beside his moves. In a coin match the next round is his wish until it is dealt:
// `deal`, once the server has got him ready for it, or may have.
enum class wish_for { nothing, next_round, deal, other_table, leaving, dissolving };

struct table_values {
    int tableId = 0;
    int GAME_STATE = 0;           // of the game's `game_state`
    bool isLookIng = false;       // watches; who gets a seat, or loses his, comes to the table anew
    bool game_has_start = false;  // a round has begun since then

    wish_for wish = wish_for::nothing;  // said, and not fulfilled yet; open_wish sees to it

    // In the game's own types. A round's result is pending from its arrival until its panel closes.
    std::any game_game_round_end_info;
    std::any game_game_round_over_info;
    double round_ended_at = 0;  // the last whose result has come, on the clock
    bool g_game_over = false;   // nothing more will come of it for the player
    bool g_no_again = false;    // declined to play again with the same players
    bool is_room_dissmiss = false;

    // The last vote that has ended: announced once more, it is no news.
    int applicant = 0;
    std::int64_t startApplyTime = 0;

    bool hasRoundCoinShow = false;  // a round that is dealt anew costs no second fee
    bool noGpsTips = false;         // the player wants no more warnings of who sits together
    double props_rest_until = 0;    // on the clock
};

inline table_values changeable_table;  // by those functions, by the start of the client, and by tests
inline const table_values& g_table = changeable_table;

}  // namespace lumora
