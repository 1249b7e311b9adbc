// A seat as a whole. Its melds, its hand and its discards each have a file beside this one.
#include "mahjong/tiles/mahjong_layout.h"

#include "core/player/room_users.h"
#include "engine/scene/touches.h"
#include "mahjong/game_config.h"
#include "mahjong/tiles/seat_geometry.h"

namespace lumora::mahjong {

// The callbacks hold `this`, so in a copy they would still act on the first layout's seats.
mahjong_layout::mahjong_layout(node& scene, node& layout)
    : layout(layout),
      input(scene, {.tiles = [this] { return tiles_in_hand(seats.front()); },
                    .selected = [this](int code) { ting_tips_callback(code); },
                    .discarded = [this](mj_card& tile, vec2 left_at) { discarded(tile, left_at); }}) {
    bind_panels();
}

void mahjong_layout::bind_panels() {
    for (int position = side::bottom; position <= side::left; ++position) {
        const std::string number = std::to_string(position);
        // A table for two may have panels with long rows; a layout without them falls back to the
        // usual ones.
        node* long_rows = g_room.max_user_count == 2 ? layout.find("auto_outcard_" + number + "_2") : nullptr;
        // Forgets the seat's tiles without removing their nodes, which clear_card does before it
        // calls this.
        seat& at = seat_at(position) = {};
        at.position = position;
        at.hand_panel = layout.find("auto_handcard_" + number);
        at.hua_panel = layout.find("auto_huacard_" + number);
        at.out_panel = long_rows ? long_rows : layout.find("auto_outcard_" + number);
        at.has_long_rows = long_rows != nullptr;
    }
}

void mahjong_layout::refresh_user_card(ming is_ming, int position, const seat_tiles& cards, int flying) {
    seat& at = seat_at(position);
    // For a watcher only the hand and the drawn tile lie open; melds, discards and flowers keep
    // the facing given.
    const ming hand_facing = isLookIng ? ming::open : is_ming;
    // The next steps share the cursor: this sets it to the row's start, the melds move it on, then
    // the hand, and the drawn tile stands where it ends. In another order tiles would overlap.
    ready(at);
    refresh_user_down_card(at, is_ming, cards.down);
    refresh_user_hand_card(at, hand_facing, cards.hand);
    refresh_user_fell_card(at, hand_facing, cards.drawn);
    refresh_user_out_card(at, is_ming, cards.discards, flying);
    refresh_user_hua_card(at, is_ming, cards.down);
    if (isFirstShow) drop_whole_hand(at);
}

void mahjong_layout::ready(seat& at) {
    // A drawing ends the selection; an owner that wants it back asks chosen() before and calls
    // choose() after.
    clear_select();
    for (const auto& first_tile : std::exchange(at.card_down, {})) first_tile->remove();
    at.cursor = row_of(at.position, ming::live).origin;
    at.order = 0;
}

void mahjong_layout::clear_card() {
    // Done while the selected tile still stands, as it is told to sit down.
    clear_select();
    for (const seat& at : seats)
        for (const auto& holder : {at.hand_panel, at.out_panel, at.hua_panel})
            if (holder) holder->remove_children();
    bind_panels();
    out_card_flag = {};
    needFlyFellCardData.reset();
    lastMyCardPos.reset();
}

void mahjong_layout::take_touches() {
    node& hand = *seats.front().hand_panel;
    hear_each_finger(hand);
    hand.on_touch([this](const touch& what) { input.touched(what); });
}

void mahjong_layout::lock(bool locked, bool force) {
    // A watcher's hand stays locked even when the owner unlocks it.
    input.isLock = locked || isLookIng;
    seats.front().hand_panel->set_touchable(!force);
}

}  // namespace lumora::mahjong
