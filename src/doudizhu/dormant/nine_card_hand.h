// The cards of the arrangement screen that lie in no frame yet. A tap or a swipe raises up to three; one that
// is held comes loose and follows the finger. Owned by the screen, which says what becomes of it.
#pragma once

#include "table/cards/card_selection.h"

namespace lumora::ddz {

class nine_card_hand {
public:
    struct gestures {
        std::function<void(bool held)> pressed;
        std::function<void(vec2 window_point)> dragged;
        std::function<bool(int card, vec2 window_point)> dropped;  // no: it goes back
    };

    nine_card_hand(node& layer_card, card_bytes dealt, gestures told);

    const card_bytes& cards() const { return cur_cards; }
    zp_card* node_of(int card) const;
    node& layer() const { return layer_card; }

    // Both show with the next refresh.
    void add(int card);
    void remove(int card) { std::erase(cur_cards, card); }
    void refresh_hand_card();  // with nothing raised

    card_bytes selected() const { return raised_in(layer_card); }
    void select(const card_bytes& chosen);

private:
    void press(vec2 at);
    void move(vec2 at);
    void release(vec2 at);
    void begin_drag(vec2 at);
    void end_press();
    zp_card* card_at(vec2 window_point) const;
    bool may_rise(const zp_card& card) const;
    void toggle(zp_card* card);

    node& layer_card;
    card_bytes cur_cards;
    gestures told;

    handle<zp_card> press_card, last_select_card, move_hand_card;
    node::action_id press_timer = 0;
    vec2 cur_point;
    bool is_move = false;
};

// A copy of a card under the finger, which springs to its size.
zp_card& lift_card(node& layer, int card, vec2 window_point, int z_order, float from, float to);

}  // namespace lumora::ddz
