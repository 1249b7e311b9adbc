// One tile on the screen, of any seat and kind. It follows the player's choice of skin by itself, and turns
// grey while he has selected its twin. Owned by the panel, or the tile of its meld, that it lies in.
#pragma once

#include "engine/scene/image.h"
#include "mahjong/model/tile.h"
#include "mahjong/tiles/tile_kinds.h"

namespace lumora::mahjong {

class mj_card final : public image {
public:
    mj_card(ming is_ming, mj_type_id kind, int code, vec2 anchor = {0.5f, 0.5f});

    // Becomes another tile. A code that is no tile shows the back.
    void refresh_view(ming is_ming, mj_type_id kind, int code);
    void turn_up(int code) { refresh_view(is_ming, type_id, code); }

    int get_data() const { return card_data; }
    mj_type_id kind() const { return type_id; }
    ming facing() const { return is_ming; }
    bool face_up() const { return is_tile(card_data) && shows_faces(is_ming, type_id); }

    // ---- in the own hand

    bool get_sit_state() const { return is_stand_up; }
    void stand_up();
    void sit_down();
    bool hit_test_new(vec2 window_point) const;  // also in the gap below a tile that stands

    bool can_select = true;

    // ---- moving

    // Its place in a row. A tile that is on its way there goes on, any other is put there at once.
    void put_at(vec2 place);
    void land();                                // ends its flight at its place
    void setFlyCard(vec2 start);                // from there, over the other tiles, into its place
    void setFlowCard(float rise, bool bounce);  // drops into its place, once in its life
    void setBrink();

    // ---- marks

    void setGray();
    void clearGray();
    bool isRoundOverCard = false;  // keeps its colour whatever is selected

    void mark_ghost(bool glowing = false);
    void mark_ghost_at(const mark_place& place);
    void mark_ting(bool best);  // discarding it leaves the hand waiting, for the most tiles or for fewer
    bool has_ghost_mark() const;

    void on_enter() override;
    void on_exit() override;

private:
    void refresh_stype();
    void selection_changed(std::optional<int> selected);
    void set_out(vec2 start, action way);

    ming is_ming;
    mj_type_id type_id;
    int card_data;
    bool is_stand_up = false;
    bool hasFlowDown = false;
    std::optional<vec2> flies_to;
};

}  // namespace lumora::mahjong
