// Dou Dizhu's cards as its rules see them: by strength alone, never by suit. In some rooms one rank is wild;
// whoever asks names it by any card of it, or 0 for none. The tables, replays and hints use this.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora {

inline constexpr std::array all_substitutes{83, 84, 85, 86, 87, 88, 89,
                                            90, 91, 92, 93, 81, 82};  // weakest first

inline bool is_joker(int card) { return card == small_joker || card == big_joker; }
bool is_wild(int card, int wild_card);
int count_wild(const card_bytes& hand, int wild_card);

int api_get_laizi_count(const card_bytes& cards, int wild_card);  // wild cards and substitutes
int api_get_use_laizi_count(const card_bytes& cards);             // substitutes alone

// The strongest first. With a wild card to go first, all of its rank lead, ahead of the jokers.
card_bytes api_sort_handcard(card_bytes hand, int laizi_first = 0);

// The ranks of a hand by how often it holds them, the weakest first. What it holds five times, as it can with
// substitutes, is in none.
struct card_groups {
    std::vector<card_bytes> singles, pairs, triples, fours;
};
card_groups api_analyse_card_data(const card_bytes& cards);

}  // namespace lumora
