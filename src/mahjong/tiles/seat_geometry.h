// Where the tiles of a seat lie in its panels. The hand runs rightwards at the bottom, upwards at the right,
// leftwards at the top and downwards at the left; melds come first, the drawn tile last. Discards grow
// outwards from the compass. All by draw position, in the panels' own points.
#pragma once

#include "mahjong/tiles/tile_kinds.h"

namespace lumora::mahjong {

// Nearly square screens have the own hand and all discards this much smaller.
inline constexpr float tablet_scale = 0.75f;

struct row_geometry {
    float scale;
    vec2 origin;
    vec2 anchor;
    int z_step;  // at the sides, the tile that is nearer to the player covers the other

    vec2 hand_offset;  // between melds and hand
    vec2 tile_step;
    vec2 drawn_gap;
};
row_geometry row_of(int position, ming is_ming);

struct meld_geometry {
    vec2 next_tile;  // within the tile before it
    vec2 top_tile;   // within the middle tile
    int top_z;
    vec2 arrow;
    float arrow_scale;
    vec2 step;  // to the next meld
};
meld_geometry meld_of(int position);
vec2 meld_place(int position, ming is_ming, vec2 cursor);
float arrow_rotation(int provider, int owner);

struct tile_slot {
    vec2 at;
    vec2 anchor;
    int z;
    float scale;
};

// Three rows make a page; later pages lie on the first, a little higher. Long rows are those of two players.
tile_slot discard_slot(int position, int index, bool long_rows);
tile_slot flower_slot(int position, int index, extent panel);
mark_place discard_marker_place(int position, int index, bool long_rows);

}  // namespace lumora::mahjong
