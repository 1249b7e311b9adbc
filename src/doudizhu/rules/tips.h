// The search behind the Tips button: plays of a hand that beat the one on the table. It takes every card at
// face value; getTipsCard, in turn.h, asks it again with wild cards in the place of others.
#pragma once

#include "doudizhu/rules/plays.h"

namespace lumora {

// In the order in which they are offered: the weakest first, then bombs, then the rocket. Only plays that use
// exactly that many of the hand's substitutes.
std::vector<card_bytes> api_get_tips_cards(const card_bytes& hand, const card_bytes& played, int wild_card,
                                           int useLaiZiCount = 0);

}  // namespace lumora
