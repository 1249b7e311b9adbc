// The deal: cards fly from a pack in the middle of the screen to the seats, one to each in turn. It runs on
// the cards themselves, so emptying the boxes, or laying a hand out in them, ends it.
#pragma once

#include "table/cards/card_rows.h"

namespace lumora {

struct dealt_seat {
    handle<> box;
    card_bytes cards;          // what it lacks stays a back
    row_shape shape;           // where they land; a step of 0 piles them up
    handle<label> count = {};  // shown, and counting, as they arrive
};

struct card_deal {
    int cards_each = 0;
    std::vector<dealt_seat> seats = {};
    float pack_step = 1;                // each card of the pack lies so far right of the one before
    std::function<void()> landed = {};  // when the last card has arrived
};

void deal_cards(const card_deal& deal);

// Seconds from the start until the last card leaves the pack.
double last_card_leaves(int cards_each, int seats);

}  // namespace lumora
