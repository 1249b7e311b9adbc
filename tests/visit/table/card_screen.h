// Playing cards on the screen, for the visits of both card games: read from the nodes of a box, chosen by a
// finger.
#pragma once

#include "table/cards/card_logic.h"
#include "visit/table/game_at_table.h"

namespace lumora {

inline constexpr const char* own_poker_hand = "auto_card_pos1";

// From left to right, 0 for a back; none where the box does not show.
card_bytes cards_shown(const visitor& who, const std::string& box);
card_bytes cards_raised(const visitor& who, const std::string& box);

// In words; empty when the box shows just these cards, in whichever order.
std::string cards_differ(const visitor& who, const std::string& box, card_bytes truth);

// Taps the hand until just these stand. Fails for a card that lies outside the window or does not answer.
void pick_cards(visitor& who, const std::string& box, const card_bytes& wanted);

// Presses 出牌 for so many cards that stand. A return after a cut lowers them, maybe while the finger is on
// its way: then this fails and sends nothing, and `play` raises them again.
void play_raised(visitor& who, const std::string& box, std::size_t count);

// What both games keep in sight: rank and suit of each card that lies open, the counts of cards, the clocks.
class game_of_cards : public game_at_table {
public:
    bool has_to_decide(const visitor& who) const override;
    std::vector<needed> needed_in_sight(const visitor& who) const override;
};

}  // namespace lumora
