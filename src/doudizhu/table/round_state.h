// What the player knows of the round that is being played. The table's view, or a replay's, owns one; its
// components all read this one, so that none of them keeps a story of its own.
#pragma once

#include "doudizhu/game_config.h"
#include "doudizhu/messages/moves.h"

namespace lumora::ddz {

inline constexpr int cards_dealt = 17, bottom_cards = 3;
inline constexpr int highest_call = 3;

// Two play, at two of the three seats.
bool isSpecialMode();

// What a call is worth at this table: itself, or so many stakes.
std::int64_t base_score(const ddz_config& config, int call);

// The phases of a round, which the table's `GAME_STATE` alone tells.
bool calling();
bool choosing_open_hands();  // as a snapshot names the time between landlord and first play
bool playing();              // from the landlord on

struct round_state {
    int landlord = -1;  // his seat, once he is known
    int current_laizi_card = 0;
    int currBaseScore = 0;    // the highest call so far
    int pass_card_count = 0;  // for two: cards that the farmer need not play

    std::map<int, seat_cards> hand_card_datas;  // by seat

    int oper_pos = -1;          // whose turn it is
    int last_oper_pos = -1;     // whose play stands
    card_bytes out_card_datas;  // that play
    bool turn_waits = false;    // for the end of the deal, or for the choice of an open hand

    const card_bytes& my_hand() const;
    int cards_held(int seat) const;
    void hold(int seat, card_bytes cards);

    bool my_turn() const;
    bool leads() const { return out_card_datas.empty() || last_oper_pos == oper_pos; }

    // With how many cards in his hand a seat has won.
    int cards_conceded(int seat) const { return seat == landlord ? 0 : pass_card_count; }
};

}  // namespace lumora::ddz
