// The combinations in a hand that its hints offer. Bounded on purpose: a triple, full house or four of a kind
// takes the lowest suits, a straight varies only its top card, a flush takes four neighbours and one higher
// card.
#pragma once

#include "chudadi/rules/cards.h"

namespace lumora::CDD {

struct combination {
    C_TYPES cardType;
    cards zhuCards;
};

// By type, each in the order of the hints; only what is there. Never single cards.
using combinations = std::map<C_TYPES, std::vector<combination>>;

combinations getAllCardTipsData(const cards& hand);

// Straights and straight flushes alone. Where the lowest suits make a straight flush, there is no plain
// straight among them, unless another suit is `mixed` in.
combinations allShunZi(const cards& hand, bool mixed = false);

}  // namespace lumora::CDD
