// All that lies on the cloth: the hands, what each seat has played or said, the bottom cards, base score and
// multiple. The table's view and the replay's each own one, and it draws into the boxes of their layouts.
#pragma once

#include "doudizhu/table/round_state.h"
#include "table/cards/card_rows.h"

namespace lumora::ddz {

// Where a seat is seen; the boxes of the layout end in these numbers.
namespace place {
enum : int { own = 1, right = 2, left = 3 };
}

class felt {
public:
    // Throws when the layout lacks a box.
    felt(node& root, const ddz_config& config, const ddz_felt_style& style, const round_state& round);

    // All that take a seat want one of the table's three.
    int place_of(int seat) const;
    node& hand_box(int at_place) const { return *places[at_place - 1].hand; }
    label* count_label(int at_place) const { return places[at_place - 1].count; }
    row_shape pile_shape(int at_place) const;
    vec2 lamp_at(int panel) const { return places[panel - 1].lamp->to_window({}); }
    card_bytes in_hand_order(const card_bytes& cards) const;

    // Above the cards and the menus, as large as the window.
    node& layer_effect() const { return effects; }

    // As the round's state has it. A hand that is not to be seen is one back and its count; else it says yes.
    bool show_hand_cards(int seat);

    void show_out_cards(int seat, const card_bytes& cards);
    void announce_play(int seat, const card_bytes& cards);  // its clip and its voice
    void clear_out_cards(int seat) { clear_box(play_box(place_of(seat))); }
    void clear_out_cards();

    // A pass or a call: stamp and voice. `robs`: somebody has called before, which only matters for two.
    void show_pass(int seat);
    void show_call(int seat, int score, bool robs);
    node& play_buchu_ani(int seat, const std::string& stamp);

    void show_base_card(const card_bytes& cards = {0, 0, 0});
    void show_base_score(int call);
    void show_times(int times);

    void clear();

private:
    struct boxes {
        node* hand;
        node* play;
        node* lamp;
        label* count;  // null at the own place, and in replays
    };

    node& play_box(int at_place) const { return *places[at_place - 1].play; }
    row_shape hand_shape(int at_place) const;
    row_shape play_shape(int at_place, int count) const;
    void make_room_for_plays(node& mat);

    const ddz_config& config;
    const ddz_felt_style& style;
    const round_state& round;
    std::array<boxes, ddz_config::max_user_count> places;
    node& layer_base_card;
    label& label_bscore;
    label& label_times;
    node& behind_cards;
    node& effects;
};

std::string call_stamp(int score, bool robs);

}  // namespace lumora::ddz
