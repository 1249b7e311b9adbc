// One playing card on the screen, cut from the atlas of the player's card style. It takes no touches: the box
// that it lies in owns it and asks which card was meant.
#pragma once

#include "engine/scene/image.h"
#include "table/cards/card_logic.h"

namespace lumora {

// Cards of view 1 are cut from a large atlas, those of other seats from a small one.
inline constexpr int large_cards = 1, small_cards = 2;

inline int api_zp_data_to_value(int card) { return card & 0x0f; }  // 1 the ace to 13 the king; 0 a back

struct atlas_cell {
    int index, column, row;  // rows count from the top

    friend bool operator==(atlas_cell, atlas_cell) = default;
};
atlas_cell api_zp_data_to_uv(int card);

std::string get_cur_zp_res(int viewid = large_cards, int laizi = 0);
extent get_cur_zp_size(int viewid = large_cards);

class zp_card final : public image {
public:
    // With `laizi` it shows the wild picture of that card's rank, whatever its own byte.
    explicit zp_card(int card, int viewid = large_cards, int laizi = 0);

    // A card that is given its own byte again, and no wild one, stays as it is.
    void refresh_view(int card, int viewid = large_cards, int laizi = 0);
    int get_data() const { return card_data; }
    bool face_down() const { return api_zp_data_to_value(card_data) == 0; }
    bool shows_wild() const { return is_wild; }

    // In the parent's space, for a card that is anchored at its lower left.
    bool hit_test(vec2 point) const;

    void stand_up();
    void sit_down();
    bool is_stand_up() const { return is_stand; }

    // Grey: it takes part in no play. Shaded: a finger has crossed it. The grey outlasts the shade.
    void set_gray(bool yes);
    bool is_gray() const { return isSetGray; }
    void set_shaded(bool yes);

private:
    int card_data = -1;
    int viewid = large_cards;
    bool is_wild = false;
    bool is_stand = false;
    bool isSetGray = false;
};

}  // namespace lumora
