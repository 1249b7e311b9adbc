// Playing cards as the dealers of both card games handle them, and as scripts and failures write them.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora {

card_bytes pack_of_cards(bool with_jokers);

// "joker", "JOKER", or faces with the suit of the first: "10h", "Ks", "34567c". Suits are d, c, h, s, and
// diamonds where none is named; a face that comes again takes the next suit, so that "333" is three cards.
// Throws std::invalid_argument for anything else.
card_bytes cards_named(std::string_view word);
std::string card_words(const card_bytes& cards);  // a back is "?", a substitute "5*"

// Out of the hand, all of them or, when one is missing, none.
bool take_cards(card_bytes& hand, const card_bytes& cards);

inline card_bytes backs_of(const card_bytes& hand) { return card_bytes(hand.size(), 0); }

}  // namespace lumora
