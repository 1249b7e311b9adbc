// A seat's discards, and the pointer over the last of all.
#include "engine/scene/decorating.h"
#include "engine/system/clock.h"
#include "mahjong/game_config.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "mahjong/tiles/seat_geometry.h"

namespace lumora::mahjong {

namespace {

constexpr int marker_level = 100;
constexpr float bob_way = 5;  // 4 points in the window

// The right seat's first slot lies next to the buttons of an offer, so a tile that is alone there is shown
// this much higher.
constexpr vec2 first_lift{0, 80};

}  // namespace

// Adds only what `discards` has beyond the tiles already shown, and doesn't compare the ones that
// lie there; remove_last_outcard has to take a claimed tile away first.
void mahjong_layout::refresh_user_out_card(seat& at, ming is_ming, const tiles& discards, int flying) {
    if (!at.out_panel) return;
    // True only while the right seat's very first tile is being added. A later drawing finds
    // out_card filled, so the same single discard is lowered then, even if no second one has come.
    const bool lifted = at.position == side::right && discards.size() == 1 && at.out_card.empty();
    if (!lifted) lower_first_discard(at);
    for (std::size_t i = at.out_card.size(); i < discards.size(); ++i)
        add_out_card(at, is_ming, discards[i], lifted, discards[i] == flying);
}

void mahjong_layout::add_out_card(seat& at, ming is_ming, int code, bool lifted, bool flies) {
    // Taken before the tile joins out_card: the first gets slot 0 and the name out_1.
    const int index = int(at.out_card.size());
    const tile_slot slot = discard_slot(at.position, index, at.has_long_rows);
    auto made = std::make_unique<mj_card>(is_ming, viewid_to_outcard_id(at.position), code, slot.anchor);
    auto& tile = static_cast<mj_card&>(at.out_panel->adopt(std::move(made), slot.z));
    tile.set_name("out_" + std::to_string(index + 1));
    at.out_card.push_back(tile);
    draw_mj_callback(at.position, tile);

    const vec2 place = lifted ? slot.at + first_lift : slot.at;
    // Without a start the tile lies at its place at once; with one it begins there at scale 2 and
    // reaches the slot's scale on its way.
    const auto start = flies ? getOutCardPosFromPos(at) : std::nullopt;
    tile.set_position(start.value_or(place));
    tile.set_scale(start ? 2 : slot.scale);
    if (start) tile.run(together(scale_to(0.1, slot.scale), move_to(0.1, place)));
}

void mahjong_layout::lower_first_discard(seat& at) {
    // Has to run before a second tile is added, as it acts only on a row of one.
    if (at.position != side::right || at.out_card.size() != 1) return;
    const tile_slot slot = discard_slot(at.position, 0, at.has_long_rows);
    mj_card& tile = *at.out_card.front();
    tile.put_at(slot.at);
    tile.set_scale(slot.scale);
}

// Another's discard leaves his hand anywhere, so that its place tells nothing.
std::optional<vec2> mahjong_layout::getOutCardPosFromPos(const seat& at) {
    // Emptied whichever seat's tile flies, so the place that the player's tile left serves one
    // flight at most.
    const auto left_at = std::exchange(lastMyCardPos, {});
    if (at.position == side::bottom && left_at) return at.out_panel->from_window(*left_at);
    if (at.hand_card.empty()) return {};
    const auto& any = at.hand_card[std::size_t(random_between(0, int(at.hand_card.size()) - 1))];
    // The two panels have their own coordinates, so the place goes through the window's.
    return at.out_panel->from_window(at.hand_panel->to_window(any->position()));
}

void mahjong_layout::refresh_out_card_flag(int position) {
    const seat& at = seat_at(position);
    if (at.out_card.empty()) return;
    remove_out_card_flag();
    const mark_place place = discard_marker_place(at.position, int(at.out_card.size()) - 1, at.has_long_rows);
    node& flag =
        at.out_card.back()->adopt(std::make_unique<image>("game_mj_out_card_tips.png"), marker_level);
    flag.set_name("out_card_flag");
    flag.set_anchor(place.anchor);
    flag.set_position(place.at);
    flag.set_scale(place.scale);
    flag.set_rotation(place.rotation);
    // The pointer bobs the way its rotation turns: at 0 degrees by {0, 5}, at 90 by {5, 0}.
    const float turned = place.rotation * std::numbers::pi_v<float> / 180;
    const vec2 away = place.at + vec2{std::sin(turned), std::cos(turned)} * bob_way;
    flag.run(as_decoration(for_ever(sequence(move_to(0.6, away), move_to(0.6, place.at)))));
    out_card_flag = flag;
}

void mahjong_layout::remove_out_card_flag() {
    if (out_card_flag) std::exchange(out_card_flag, {})->remove();
}

void mahjong_layout::remove_last_outcard(int position, int taken) {
    tile_list& discards = seat_at(position).out_card;
    // By default `taken` is face_down, which isn't compared, and the last tile goes whatever its
    // code.
    if (discards.empty() || (taken > face_down && discards.back()->get_data() != taken)) return;
    // All seats share one pointer, and it goes even if it marks another seat's tile.
    remove_out_card_flag();
    discards.back()->remove();
    discards.pop_back();
}

int mahjong_layout::discards_shown(int position) const { return int(seat_at(position).out_card.size()); }

}  // namespace lumora::mahjong
