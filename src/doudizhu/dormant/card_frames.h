// The nine frames of the arrangement screen, in three rows, and the mark on the one that a dragged card would
// drop into. A frame owns its card and is the only record of it. Owned by the screen.
#pragma once

#include "doudizhu/dormant/nine_cards.h"
#include "table/cards/zp_card.h"

namespace lumora::ddz {

inline constexpr float nine_card_scale = 0.666f;

class card_frames {
public:
    explicit card_frames(node& im_oper_bg);

    // Rows count from 0 here.
    std::span<node* const> row(int way) const { return frames[way]; }
    int way_of(const node& frame) const;
    node* frame_at(vec2 window_point) const;

    static zp_card* card_in(const node& frame);
    static void put(node& frame, int card);  // 0 leaves it empty
    static int take(node& frame);            // 0 when it was empty

    card_bytes cards(int way) const;  // in frame order
    bool is_full(int way) const { return cards(way).size() == way_cards_num; }
    void sort_for_frame(int way);

    // As they are judged and sent; nothing while a frame is empty.
    std::optional<three_rows> finished() const;

    void mark(const node* frame);  // null: none

private:
    std::array<std::array<node*, way_cards_num>, way_count> frames;
    node& select_flag;
};

}  // namespace lumora::ddz
