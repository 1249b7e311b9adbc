// Playing cards on the screen, for the visits of both card games: read from the nodes of a box, chosen by a
// finger.
#pragma once

#include "table/cards/card_logic.h"
#include "visit/visitor.h"

namespace lumora {

inline constexpr const char* own_poker_hand = "auto_card_pos1";

// From left to right, 0 for a back; none where the box does not show.
card_bytes cards_shown(const visitor& who, const std::string& box);
card_bytes cards_raised(const visitor& who, const std::string& box);

// In words; empty when the box shows just these cards, in whichever order.
std::string cards_differ(const visitor& who, const std::string& box, card_bytes truth);

// Taps the hand until just these stand. Fails for a card that lies outside the window or does not answer.
void pick_cards(visitor& who, const std::string& box, const card_bytes& wanted);

}  // namespace lumora
