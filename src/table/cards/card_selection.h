// How the player chooses cards of his hand: a tap raises or lowers one, a swipe all that it crossed, from
// where it began. A card is chosen exactly while it stands up; backs never do. Owned by the table's view,
// like the box that it hears.
#pragma once

#include "table/cards/card_rows.h"

namespace lumora {

card_bytes raised_in(const node& box);  // from left to right

// A finger is never quite still: only one that has gone further swipes.
bool is_tap(vec2 pressed, vec2 released);

class card_selection {
public:
    // After each touch has had its effect. `beside`: it was a tap, and met no card.
    using listener = std::function<void(const touch& ended, bool beside)>;

    // The box must be as large as the hand with its raised cards. Making it untouchable locks the hand.
    explicit card_selection(node& hand_box) : box(hand_box) {}
    card_selection(const card_selection&) = delete;

    void register_handcard_touch(listener after_touch = {});

    // The finger presses, moves and lifts, in the box's space.
    void press(vec2 at);
    void move_select_card(vec2 at);
    void on_select(vec2 at);

    card_bytes getSelectCards() const { return raised_in(box); }
    void select_cards(const card_bytes& chosen);  // these stand, all others sit
    void sit_dowmcards() { select_cards({}); }

private:
    zp_card* card_at(vec2 point) const;

    struct swipe {
        vec2 finger;  // where it was last seen; until it swipes, where it pressed
        bool is_move = false;
        card_bytes move_select_value{};  // crossed while they sat
        card_bytes move_chong_value{};   // crossed while they stood
    };
    swipe& swipe_heard();
    void cross(swipe& by, vec2 point);
    void end_swipe(const swipe& by);
    void forget_swipe();  // it was broken off, and chooses nothing
    void raise_only(const card_bytes& chosen);

    node& box;
    std::map<std::int64_t, swipe> swipes;  // by finger: two thumbs choose more quickly than one
};

}  // namespace lumora
