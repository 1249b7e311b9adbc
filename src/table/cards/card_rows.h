// Cards side by side in a box of the layout: hands, plays, bottom cards, what a result shows. The box owns
// them and is the only list of them, so nothing can name a card that has left the table.
#pragma once

#include "engine/scene/text.h"
#include "table/cards/zp_card.h"

namespace lumora {

struct row_shape {
    float scale = 1;
    float step = 0;                 // from one card to the next
    align alignment = align::left;  // in the box's width
    vec2 offset = {};               // added to every place
    int viewid = large_cards;       // whose atlas; backs always come from the large one
    int row_length = 0;             // cards in a row; 0: all in one
    float row_step = 0;             // from one row to the next: negative goes down
    float widest = 0;               // a wider row closes up to this; 0: never
    bool nominal_width = false;     // aligned as if the last card were not scaled
};

// Where the lower left corner of a card lies, counted from 0.
vec2 place_in_row(const row_shape& shape, float box_width, int index, int count);

// So many large cards within the room, at the middle of its height. Too long a row gets smaller, or is broken
// in two where that leaves its cards much larger; rank and suit of each stay in sight.
row_shape fitted(row_shape shape, int count, extent room);

// Empties the box and lays the cards out, each over the one before. Cards of the rank of `laizi`, and
// substitutes, show its wild picture.
std::vector<zp_card*> lay_out_cards(node& box, const card_bytes& cards, const row_shape& shape,
                                    int laizi = 0);

// One card, anchored at its lower left, at the level of the `index`th of a row.
zp_card& add_card(node& box, int card, int index = 0, int viewid = large_cards, int laizi = 0);

// From the lowest to the one on top, which in a row is from left to right.
std::vector<zp_card*> cards_in(const node& box);

// Gives the cards that lie there other faces, in that order; they keep their places.
void reface_cards(node& box, const card_bytes& faces);

// Also ends what was still to come there, and what a finger had begun.
void clear_box(node& box);

}  // namespace lumora
