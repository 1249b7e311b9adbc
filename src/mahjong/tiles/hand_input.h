// What a finger does in the own hand: it selects a tile by a tap or a swipe, and discards it by a second tap
// or by dragging it out. A discard asks for the lock first, and happens only once somebody has granted it.
// Owned by the seat layout, whose tiles it touches.
#pragma once

#include "mahjong/tiles/mj_card.h"

namespace lumora::mahjong {

class hand_input {
public:
    struct hand {
        std::function<std::vector<mj_card*>()> tiles;  // the drawn one last
        std::function<void(int code)> selected;        // while a discard is allowed
        std::function<void(mj_card& tile, vec2 left_at)> discarded;
    };

    // A dragged tile is shown on `scene`, which fills the window.
    hand_input(node& scene, hand own) : scene(scene), own(std::move(own)) {}

    void touched(const touch& what);
    void clear_select();

    // The tile that stands raised, to be raised again in a hand that was drawn anew.
    struct choice {
        std::size_t place;
        int code;
    };
    std::optional<choice> chosen() const;
    void choose(const choice& again);

    // A locked hand still lets tiles be tapped and raised.
    bool isLock = false;

private:
    void touch_began(vec2 at);
    void touch_move(vec2 at);
    void touch_ended(vec2 at);
    void touch_cancel();

    bool select_mj(vec2 at);
    void move_select_mj(vec2 at);
    void drag_card(vec2 at);
    void select(mj_card& tile);
    void out_card_event(vec2 left_at);
    void end_drag();
    mj_card* tile_at(vec2 at) const;

    node& scene;
    hand own;
    handle<mj_card> selected_card;
    handle<mj_card> move_card;  // follows the finger, while the selected tile hides
    std::int64_t followed = 0;  // by the finger's number

    struct press {
        vec2 at;
        int code;  // of the tile there
    };
    std::optional<press> pressed;  // until the finger has moved
    bool has_tile = false;         // a touch means one tile, the first that it reaches
    bool is_move_select = false;   // and no tap any more
    bool is_second_tap = false;    // the finger is down on the raised tile
};

}  // namespace lumora::mahjong
