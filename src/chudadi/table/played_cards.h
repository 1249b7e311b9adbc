// What each seat has put on the table: its last play, with the word for five cards, or its pass. The live
// table and the replay each own one.
#pragma once

#include "chudadi/panels.h"
#include "table/cards/card_rows.h"

namespace lumora::cdd {

struct play_style {
    float own_spacing;    // share of a card's width from one to the next, at the bottom
    double word_after;    // seconds
    bool pass_near_seat;  // else in the middle of the box
};

inline constexpr play_style live_plays{0.45f, 0.5, true}, replayed_plays{0.5f, 0, false};

class played_cards {
public:
    played_cards(node& table, play_style style) : table(table), style(style) {}

    // In the order given. `enters`: they are being played now, and come in by the way of their type.
    void show_out_cards(int panel, const card_bytes& cards, bool enters);
    void play_buchu_ani(int panel);

    void clear(int panel) { clear_box(box(panel)); }
    void clear_all();

private:
    node& box(int panel) const { return seat_node(table, "auto_outcard_pos_", panel); }
    row_shape shape(int panel) const;

    node& table;
    play_style style;
};

// Cards that lie in their places set out from their seat's side, and arrive there after so many seconds.
void fly_in(const std::vector<zp_card*>& cards, int panel, double seconds);

}  // namespace lumora::cdd
