// What a seat has laid out: melds beside its hand, single ghosts in the row of flowers.
#include "mahjong/game_config.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "mahjong/tiles/seat_geometry.h"
#include "table/table_state.h"

namespace lumora::mahjong {

namespace {

constexpr int top_tag = 4;

// A concealed kong shows its face only on top.
int lower_tile(const meld& one, std::size_t index) {
    // A chi needs at least three cards here: at() throws for fewer.
    if (one.kind == operatortype::chi) return one.cards.at(index);
    return one.kind == operatortype::angang ? face_down : one.card;
}

}  // namespace

// Flowers are left to refresh_user_hua_card, which gets the same list.
void mahjong_layout::refresh_user_down_card(seat& at, ming is_ming, const melds& down) {
    for (const meld& one : down)
        if (!one.is_flower()) add_down_card(at, is_ming, one);
}

void mahjong_layout::add_down_card(seat& at, ming is_ming, const meld& one) {
    const row_geometry row = row_of(at.position, is_ming);
    const meld_geometry shape = meld_of(at.position);
    const auto lay = [&](node& on, int code, int tag, int z, vec2 place) -> mj_card& {
        auto tile = std::make_unique<mj_card>(is_ming, viewid_to_opcard_id(at.position), code, row.anchor);
        tile->set_position(place);
        if (at.position == side::bottom || is_ming == ming::live) draw_down_mj_callback(at.position, *tile);
        return static_cast<mj_card&>(on.adopt(std::move(tile), z, tag));
    };

    // The second tile hangs on the first, and the third and the top one on the second. Each place
    // is therefore relative to the tile that carries it, the scale set on the first holds for all,
    // and removing the first removes the meld.
    mj_card& first =
        lay(*at.hand_panel, lower_tile(one, 0), 1, at.order, meld_place(at.position, is_ming, at.cursor));
    mj_card& middle = lay(first, lower_tile(one, 1), 2, 2 * row.z_step, shape.next_tile);
    lay(middle, lower_tile(one, 2), 3, 3 * row.z_step, shape.next_tile);
    if (one.has_top_tile()) {
        mj_card& top = lay(middle, one.card, top_tag, shape.top_z, shape.top_tile);
        // A concealed kong was given by nobody and gets no arrow.
        if (one.kind != operatortype::angang) point_to_provider(at, one, top);
    } else if (one.kind == operatortype::peng) {
        point_to_provider(at, one, middle);
    }

    // Only the first tile is kept, which is enough for ready() to clear the meld.
    at.card_down.push_back(first);
    first.set_name("meld_" + std::to_string(at.card_down.size()));
    first.set_scale(row.scale);
    // The next meld starts here, or the hand once all melds are laid.
    at.cursor = at.cursor + shape.step;
    at.order += row.z_step;
}

void mahjong_layout::point_to_provider(const seat& at, const meld& one, mj_card& carrier) const {
    const auto provider = panel_of_user(one.userId);
    if (!provider || !is_show_dir_flag) return;
    const meld_geometry shape = meld_of(at.position);
    auto& arrow = carrier.add<image>("game_mj_peng_arrow.png");
    arrow.set_name("arrow");
    arrow.set_position(shape.arrow);
    arrow.set_scale(shape.arrow_scale);
    arrow.set_rotation(arrow_rotation(*provider, at.position));
}

void mahjong_layout::refresh_user_hua_card(seat& at, ming is_ming, const melds& down) {
    if (!at.hua_panel) return;
    // Flowers are made anew at each drawing, unlike discards, which are only added to.
    at.hua_panel->remove_children();
    int count = 0;
    for (const meld& one : down) {
        if (!one.is_flower()) continue;
        // Slots count from 0 and names from 1: the first flower takes slot 0 and is called hua_1,
        // as count rises between the two.
        const tile_slot slot = flower_slot(at.position, count, at.hua_panel->size());
        auto& tile =
            at.hua_panel->add<mj_card>(is_ming, viewid_to_outcard_id(at.position), one.card, slot.anchor);
        tile.set_name("hua_" + std::to_string(++count));
        tile.set_position(slot.at);
        tile.set_scale(slot.scale);
        tile.set_z_order(slot.z);
        draw_mj_callback(at.position, tile);
    }
}

}  // namespace lumora::mahjong
