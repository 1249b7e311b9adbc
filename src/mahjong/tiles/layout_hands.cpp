// A seat's hand, and the tile that stands apart from it.
#include "mahjong/game_config.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "mahjong/tiles/seat_geometry.h"
#include "mahjong/voices.h"

namespace lumora::mahjong {

namespace {

constexpr float dealt_from = 80, drawn_from = 200;  // how far tiles drop

void play_new_tile(int position) {
    if (position == side::bottom) api_play_voice_file("new_card.mp3");
}

}  // namespace

// Surplus tiles leave from the end and new ones join there face down, so the names hand_1.. stay
// without gaps; the caller gives each tile its face.
void mahjong_layout::update_card_count(seat& at, ming is_ming, std::size_t count) {
    for (; at.hand_card.size() > count; at.hand_card.pop_back()) at.hand_card.back()->remove();
    while (at.hand_card.size() < count) {
        at.hand_card.push_back(
            at.hand_panel->add<mj_card>(is_ming, viewid_to_handcard_id(at.position), face_down));
        at.hand_card.back()->set_name("hand_" + std::to_string(at.hand_card.size()));
    }
}

void mahjong_layout::refresh_user_hand_card(seat& at, ming is_ming, const tiles& hand) {
    // Nothing is touched then: tiles that are shown stay, and the cursor stays behind the melds.
    if (hand.empty()) return;
    update_card_count(at, is_ming, hand.size());
    const row_geometry row = row_of(at.position, is_ming);
    // The gap between melds and hand, needed only when refresh_user_down_card has just laid some,
    // so that has to run first.
    if (!at.card_down.empty()) at.cursor = at.cursor + row.hand_offset;
    const bool takes_drawn_tile = at.position == side::bottom && !isFirstShow;

    for (std::size_t i = 0; i < hand.size(); ++i) {
        mj_card& tile = *at.hand_card[i];
        tile.refresh_view(is_ming, viewid_to_handcard_id(at.position), hand[i]);
        tile.set_anchor(row.anchor);
        tile.set_scale(row.scale);
        tile.set_z_order(at.order);
        tile.put_at(at.cursor);
        mark_in_hand(at, tile);
        // Emptied by the first match, so of two equal tiles only the first flies in from where the
        // drawn one stood.
        if (takes_drawn_tile && needFlyFellCardData && needFlyFellCardData->card_data == hand[i]) {
            tile.land();
            tile.setFlyCard(std::exchange(needFlyFellCardData, {})->card_pos);
        }
        at.cursor = at.cursor + row.tile_step;
        at.order += row.z_step;
    }
}

void mahjong_layout::refresh_user_fell_card(seat& at, ming is_ming, int code) {
    if (at.fell_card) std::exchange(at.fell_card, {})->remove();
    if (code < 0) return;
    const row_geometry row = row_of(at.position, is_ming);
    auto& tile = at.hand_panel->add<mj_card>(is_ming, viewid_to_handcard_id(at.position), code, row.anchor);
    tile.set_name("drawn");
    tile.set_scale(row.scale);
    tile.set_z_order(at.order);
    // The hand has moved the cursor past its last tile, so this one stands apart by the gap.
    tile.set_position(at.cursor + row.drawn_gap);
    mark_in_hand(at, tile);
    at.fell_card = tile;

    // In a deal drop_whole_hand lets this tile fall with the rest.
    if (!isIntable || isFirstShow) return;
    if (is_ming == ming::open) {
        if (!isLookIng && !isRecordView) tile.setBrink();
    } else if (!isPengIng) {
        tile.setFlowCard(drawn_from, true);
        play_new_tile(at.position);
    }
}

// The banker's draw follows the deal at once: tiles that are falling already go on as they are.
void mahjong_layout::drop_whole_hand(seat& at) {
    const auto all = tiles_in_hand(at);
    for (mj_card* tile : all) tile->setFlowCard(dealt_from, false);
    if (!all.empty()) play_new_tile(at.position);
}

void mahjong_layout::mark_in_hand(const seat& at, mj_card& tile) const {
    // Hand tiles are reused, and marks from the last drawing would pile up on them.
    tile.remove_children();
    if (shows_faces(tile.facing(), tile.kind())) draw_mj_callback(at.position, tile);
}

// A choice's place counts in this order, so another one would make choose() miss the tile.
std::vector<mj_card*> mahjong_layout::tiles_in_hand(const seat& at) const {
    std::vector<mj_card*> all;
    for (const auto& tile : at.hand_card) all.push_back(tile.get());
    if (at.fell_card) all.push_back(at.fell_card.get());
    return all;
}

mj_card* mahjong_layout::fell_card(int position) const { return seat_at(position).fell_card.get(); }

void mahjong_layout::discarded(mj_card& tile, vec2 left_at) {
    lastMyCardPos = left_at;
    // If he draws a 5 and throws a 3, the 5 and its place are kept for the next drawing, which has
    // it in the hand; if he throws the 5 itself, nothing is. It lands first, or a place in
    // mid-fall would be kept.
    if (mj_card* drawn = fell_card(side::bottom); drawn && drawn != &tile) {
        drawn->land();
        needFlyFellCardData = {drawn->get_data(), drawn->position()};
    }
    // Comes last, since a redraw that it sets off needs both places.
    out_card_callback(tile.get_data());
}

}  // namespace lumora::mahjong
