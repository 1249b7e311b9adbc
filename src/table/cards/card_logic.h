// What all card games know of a card byte: how strong it is, and which cards a finger means that swipes
// across a straight. A byte is colour * 16 + face, and 0 lies face down.
#pragma once

namespace lumora {

using card_bytes = std::vector<int>;

inline constexpr int small_joker = 78, big_joker = 79;
// A wild card that stands for another rank is written as 80 + that face: 81 the ace to 93 the king.
inline constexpr int substitute_base = 80;

// 3 to 13 as themselves, then ace 14, two 15, small joker 16, big joker 17. What is no card has 0, as no card
// does.
int GetLogicValue(int card);

// The swiped cards that rise, in the order in which the finger crossed them: one for each value of the lowest
// straight among them, or all when that would leave half of them or more lying.
card_bytes api_huadong_card(const card_bytes& swiped);

}  // namespace lumora
