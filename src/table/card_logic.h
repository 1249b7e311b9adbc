// What all card games know of a card byte: how strong it is, and which cards a finger means that swipes
// across a straight. A byte is colour * 16 + face; 0 lies face down, 78 and 79 are the jokers, and a wild
// card that stands for another is 80 + that face.
#pragma once

namespace lumora {

using card_bytes = std::vector<int>;

// 3 to 13 as themselves, then ace 14, two 15, small joker 16, big joker 17. What is no card has 0, as no card
// does.
int GetLogicValue(int card);

// The swiped cards that rise, in the order in which the finger crossed them: one for each value of the lowest
// straight among them, or all when that would leave half of them or more lying.
card_bytes api_huadong_card(const card_bytes& swiped);

}  // namespace lumora
