#include "mahjong/tiles/hand_input.h"

#include "core/views/display_levels.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/touches.h"
#include "engine/screen.h"
#include "mahjong/events.h"
#include "mahjong/voices.h"

namespace lumora::mahjong {

namespace {

constexpr float drag_margin = 80;  // a dragged tile stays this far inside the window

// Above a tile that stands.
float drag_threshold() { return get_mj_size_by_id(mj_type_id::HandCard).height * 4 / 3; }

int code_of(const mj_card* tile) { return tile ? tile->get_data() : no_tile; }

// A release outside of the hand's panel comes as a cancel. Only one above it throws the tile: below lies the
// table's rim, and beside it he puts the tile back into a row that is narrower than his window. Nor does a
// touch that was broken off.
bool throws(const touch& cancel) {
    const rect hand = cancel.target.window_bounds();
    return !cancel.broken_off && cancel.at.y >= hand.origin.y + hand.size.height;
}

}  // namespace

// A thumb that only rests on the hand gives way to the next finger, but one that throws a tile doesn't.
void hand_input::touched(const touch& what) {
    const std::int64_t finger = the_screen().heard_finger().number;
    if (what.phase == touch::began && !move_card && !is_second_tap) followed = finger;
    if (finger != followed) return;
    if (what.phase != touch::moved) is_second_tap = false;
    switch (what.phase) {
        case touch::began: return touch_began(what.at);
        case touch::moved: return touch_move(what.at);
        case touch::ended: return touch_ended(what.at);
        case touch::cancelled:
            if (throws(what)) return touch_cancel();
            return end_drag();
    }
}

// The hand comes to rest under a finger, or a tile that flies past would be taken for the one below it.
void hand_input::touch_began(vec2 at) {
    for (mj_card* tile : own.tiles()) tile->land();
    const mj_card* tile = tile_at(at);
    pressed = {at, code_of(tile)};
    has_tile = is_move_select = false;
    is_second_tap = !isLock && tile && tile == selected_card.get();
}

void hand_input::touch_move(vec2 at) {
    if (isLock) return;
    // A quick finger is over the next tile by its first move, and still means the one that it came down on.
    if (const auto from = std::exchange(pressed, {})) {
        // None, when the hand has been drawn anew and another lies there now.
        has_tile = is_move_select = from->code != no_tile && code_of(tile_at(from->at)) != from->code;
        move_select_mj(from->at);
    }
    move_select_mj(at);
    drag_card(at);
}

void hand_input::touch_ended(vec2 at) {
    if (move_card)
        end_drag();
    else if (!is_move_select && select_mj(at))
        play_tile_click();
}

void hand_input::touch_cancel() {
    if (isLock || !move_card || !selected_card) return end_drag();
    const vec2 left_at = move_card->position();
    end_drag();
    out_card_event(left_at);
}

// Only a selection has turned tiles grey: without one, no tile needs to hear.
void hand_input::clear_select() {
    end_drag();
    is_move_select = is_second_tap = false;
    if (!selected_card) return;
    std::exchange(selected_card, {})->sit_down();
    events().raise(mj_change_click);
}

std::optional<hand_input::choice> hand_input::chosen() const {
    const auto tiles = own.tiles();
    const auto found = std::ranges::find(tiles, selected_card.get());
    if (found == tiles.end()) return {};
    return choice{std::size_t(found - tiles.begin()), (*found)->get_data()};
}

void hand_input::choose(const choice& again) {
    const auto tiles = own.tiles();
    if (again.place < tiles.size() && tiles[again.place]->get_data() == again.code)
        select(*tiles[again.place]);
}

mj_card* hand_input::tile_at(vec2 at) const {
    for (mj_card* tile : own.tiles())
        if (tile->can_select && tile->hit_test_new(at)) return tile;
    return nullptr;
}

bool hand_input::select_mj(vec2 at) {
    mj_card* tile = tile_at(at);
    if (!tile) return false;
    if (tile != selected_card.get())
        select(*tile);
    else if (!isLock)
        out_card_event(tile->to_window({}));
    return true;
}

// A finger that only trembles on the raised tile makes no swipe: its release is still the second tap.
void hand_input::move_select_mj(vec2 at) {
    if (move_card) return;
    if (mj_card* tile = has_tile ? nullptr : tile_at(at)) {
        has_tile = true;
        if (tile != selected_card.get()) {
            select(*tile);
            is_move_select = true;
        }
    }
    is_move_select |= !selected_card || !selected_card->hit_test_new(at);
}

void hand_input::select(mj_card& tile) {
    if (selected_card) selected_card->sit_down();
    selected_card = tile;
    tile.stand_up();
    events().raise(mj_change_click, std::optional(tile.get_data()));
    if (!isLock) own.selected(tile.get_data());
}

void hand_input::drag_card(vec2 at) {
    if (move_card)
        return move_card->set_position({std::clamp(at.x, drag_margin, winWidth() - drag_margin),
                                        std::clamp(at.y, drag_margin, winHeight() - drag_margin)});
    if (!has_tile || !selected_card || at.y <= drag_threshold()) return;
    selected_card->set_visible(false);
    move_card = scene.add<mj_card>(ming::live, mj_type_id::HandCard, selected_card->get_data());
    move_card->set_name("move_card");
    move_card->set_z_order(*game_show_level("drag_mj"));
    move_card->set_scale(game_adapter->getScreenScale().x);
    move_card->set_position(at);
}

void hand_input::end_drag() {
    if (!move_card) return;
    std::exchange(move_card, {})->remove();
    if (selected_card) selected_card->set_visible(true);
}

void hand_input::out_card_event(vec2 left_at) {
    const handle<mj_card> tile = selected_card;
    events().raise(ui_notify_lock_card, {.lock = true});
    if (isLock && tile) own.discarded(*tile, left_at);
    clear_select();
}

}  // namespace lumora::mahjong
