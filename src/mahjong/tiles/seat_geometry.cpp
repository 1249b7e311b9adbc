/*
 * Computes where the tiles of each seat lie, from the cell sizes of their strips and fixed
 * distances. Every function picks its result by draw position, through `by_side`, so a row of four
 * values reads bottom, right, top, left. Nothing is stored: callers get offsets, anchors, depths
 * and scales, and set the tiles themselves.
 */
#include "mahjong/tiles/seat_geometry.h"

#include "core/views/screen_adapter.h"
#include "mahjong/game_config.h"

namespace lumora::mahjong {

namespace {

constexpr int rows_of_page = 3;
constexpr int hua_card_row_count = 15;
constexpr float flower_scale = 0.8f;
constexpr float tile_foot = 14;  // the edge of a lying tile, which the next one covers

template <class Value>
Value by_side(int position, Value bottom, Value right, Value top, Value left) {
    // Positions run from 1 to 4, and `at` throws on any other. All four values are computed before
    // one is chosen.
    return std::array{bottom, right, top, left}.at(std::size_t(position - 1));
}

int tiles_in_row(bool long_rows) { return long_rows ? 11 : 9; }

float row_scale(int position) { return position == side::bottom && is_ipa() ? tablet_scale : 1; }

extent scaled(extent size, float factor) { return {size.width * factor, size.height * factor}; }

}  // namespace

row_geometry row_of(int position, ming is_ming) {
    const float scale = row_scale(position);
    const auto [w, h] = scaled(get_cur_mj_size_by_ming(is_ming, viewid_to_handcard_id(position)), scale);
    const bool live = is_ming == ming::live;
    // Tiles at the sides overlap, by an amount that depends on the strip. At the right both
    // facings come to 31: live 72 / 2 - 5, open 44 - 13.
    const float along_side = live ? h / 2 - 5 : h - 13;
    return {
        .scale = scale,
        .origin = by_side<vec2>(position, {is_ipa() ? 160.f : 21.f, 0}, {0, 0}, {600, 62}, {29, 500}),
        .anchor = by_side<vec2>(position, {0, 0}, {0, 0}, {1, 1}, {1, 1}),
        .z_step = by_side(position, 0, -1, 0, 1),
        .hand_offset = live ? by_side<vec2>(position, {}, {8, -12}, {}, {-8, 23})
                            : by_side<vec2>(position, {}, {}, {-8, 0}, {-7, 0}),
        .tile_step = by_side<vec2>(position, {w, 0}, {0, along_side}, {-w, 0}, {0, -along_side}),
        .drawn_gap = by_side<vec2>(position, {25, 0}, {0, 12}, {-15, 0}, {0, -12}),
    };
}

meld_geometry meld_of(int position) {
    const extent cell = get_mj_size_by_id(viewid_to_opcard_id(position));
    const float scale = row_scale(position);
    const auto [w, h] = scaled(cell, scale);
    // The arrow is placed in the unscaled cell, whereas the steps use the scaled one.
    const vec2 middle{cell.width / 2, cell.height / 2};
    return {
        .next_tile = by_side<vec2>(position, {scale < 1 ? w + 18 : w, 0}, {0, h - 12}, {2, h}, {w, 12}),
        .top_tile = by_side<vec2>(position, {0, 16}, {0, 8}, {w, h + 8}, {w, h + 8}),
        .top_z = by_side(position, 1, 4, 1, 4),
        .arrow = middle + by_side<vec2>(position, {0, 16}, {0, 6}, {1, 8}, {0, 6}),
        .arrow_scale = by_side(position, 1.f, 0.8f, 0.9f, 0.8f),
        .step = by_side<vec2>(position, {3 * w + 8, 0}, {0, 3 * (h - 10) + 2}, {-(3 * w + 10), 0},
                              {0, -(3 * (h - 10) + 2)}),
    };
}

vec2 meld_place(int position, ming is_ming, vec2 cursor) {
    const bool live = is_ming == ming::live;
    // The bottom takes only x from the cursor and the sides only y, as their rows keep to one
    // line; the top uses both.
    return by_side<vec2>(position, {cursor.x, 0}, {live ? 7.f : 0.f, cursor.y},
                         {cursor.x, cursor.y - (live ? 3 : 4)}, {22, cursor.y});
}

// The picture points to the left.
float arrow_rotation(int provider, int owner) {
    // Turns are clockwise, so 90 makes the arrow point up, to a provider at the top. For a meld of
    // the owner's own it stays unturned.
    return provider == owner ? 0 : by_side(provider, -90.f, 180.f, 90.f, 0.f);
}

tile_slot discard_slot(int position, int index, bool long_rows) {
    const int per_row = tiles_in_row(long_rows);
    const float scale = is_ipa() ? tablet_scale : 1;
    const auto [w, h] = scaled(get_mj_size_by_id(viewid_to_outcard_id(position)), scale);
    // In short rows, index 30 is column 3 of row 0 on page 1, since a page holds 27.
    const int column = index % per_row, row = index / per_row % rows_of_page;
    const float c = float(column), r = float(row), page = float(index / (rows_of_page * per_row));
    const float face = h - tile_foot;
    // A page is raised by a fifth of a tile, in whole points: at the bottom floor(71 / 5) = 14, so
    // index 30 lies at {147, 232}.
    const float lift = std::floor(page * (position == side::bottom ? h : face) / 5);
    // The top row runs leftwards from here: nine tiles of 49 fill 441, eleven fill 539.
    const float top_start = long_rows ? 539 : 441, left_start = long_rows ? 539 : 400;
    return by_side<tile_slot>(position, {{c * w, 218 - r * face + lift}, {0, 1}, 999, scale},
                              {{r * (w - 2), c * face + lift}, {0, 0}, -column, scale},
                              {{top_start - c * w, r * face + lift}, {1, 0}, -row, scale},
                              {{195 - r * (w - 2), left_start - c * face + lift}, {1, 1}, column, scale});
}

tile_slot flower_slot(int position, int index, extent panel) {
    const auto [w, h] = get_mj_size_by_id(viewid_to_outcard_id(position));
    // Counting starts at 1 because the bottom and right measure back from the panel's far edge to
    // the tile's lower left corner. The first tile at the bottom is thus 0.8 * 0.93 * 49 = 36.5
    // points inside.
    const int column = (index + 1) % hua_card_row_count;
    const float steps = float(column) * flower_scale;
    const vec2 at =
        by_side<vec2>(position, {panel.width - steps * 0.93f * w, 0}, {0, panel.height - steps * (h - 20)},
                      {steps * 0.93f * w, 0}, {0, steps * (h - 19)});
    return {at, {0, 0}, by_side(position, -1, column, 1, -column), flower_scale};
}

// It points from outside, where on the first page no tile lies yet. The last row is next to the hands: until
// it is full, the pointer lies in its next slot, which is what is outside for the next seat.
mark_place discard_marker_place(int position, int index, bool long_rows) {
    const auto [w, h] = get_mj_size_by_id(viewid_to_outcard_id(position));
    // The middle of the visible face, above the foot: (71 + 14) / 2 = 42.5 for a tile at the
    // bottom.
    const float face = (h + tile_foot) / 2;
    const int per_row = tiles_in_row(long_rows), row = index / per_row % rows_of_page;
    const bool by_hands = row == rows_of_page - 1 && index % per_row < per_row - 1;
    // The next seat in turn, from left back to bottom. In short rows, index 20 of the bottom is
    // marked from the right; index 26 ends its row and is marked from below.
    const int from = by_hands ? position % side::left + 1 : position;
    const vec2 edge = by_side<vec2>(from, {w / 2, 0}, {w, face}, {w / 2, h}, {0, face});
    return {{0.5f, 0}, edge, by_side(from, 180.f, 90.f, 0.f, -90.f), 0.8f};
}

}  // namespace lumora::mahjong
