// What a player whose turn it is can answer, at both Dou Dizhu tables. They offer "play" only where there is
// a hint, so a hint that is not found makes a player pass.
#pragma once

#include "doudizhu/rules/plays.h"

namespace lumora {

enum class turn_menu { cannot_beat, play };

struct turn_choice {
    turn_menu menu = turn_menu::cannot_beat;
    std::vector<card_bytes> tips_cards;  // in the order in which the Tips button raises them
};

// The hand as it lies or in any order; the play with substitutes where wild cards stood for others.
turn_choice getTipsCard(const card_bytes& hand, const card_bytes& played, int wild_card);

// Which cards of the hand rise for a hint: its own, and the first free wild card for each substitute.
std::set<int> cards_to_raise(const card_bytes& tip, const card_bytes& hand, int wild_card);

}  // namespace lumora
