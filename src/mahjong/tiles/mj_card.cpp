/*
 * Draws a tile as one cell of the strip that its facing, kind and code select, and cuts it anew
 * when one of them or the skin changes. While a tile moves, `flies_to` holds its place and the
 * position is only a point on the way. Code that sets a position therefore calls `land` first,
 * which ends the movement and puts the tile at its place.
 */
#include "mahjong/tiles/mj_card.h"

#include "core/views/armature.h"
#include "engine/scene/action.h"
#include "mahjong/events.h"

namespace lumora::mahjong {

namespace {

constexpr int ting_tag = 10010;
constexpr int ghost_tag = 10012;
constexpr int glow_level = 99;
constexpr vec2 over_tile{28, 67};  // the arrow of a discard that leaves the hand waiting
constexpr color grey{120, 120, 120};

constexpr float flight_height = 150;
constexpr float flight_per_tenth = 300;  // points that a flying tile crosses in a tenth of a second

void put(node& mark, const mark_place& place) {
    mark.set_anchor(place.anchor);
    mark.set_position(place.at);
    mark.set_rotation(place.rotation);
    mark.set_scale(place.scale);
}

}  // namespace

mj_card::mj_card(ming is_ming, mj_type_id kind, int code, vec2 anchor)
    : is_ming(is_ming), type_id(kind), card_data(code) {
    set_anchor(anchor);
    cascade_color(false);  // the tiles of a meld hang on each other, and each has its own grey
    refresh_stype();
}

void mj_card::refresh_view(ming facing, mj_type_id kind, int code) {
    // This comes before the comparison, so that a tile that stays the same loses its grey too.
    clearGray();
    if (std::tie(facing, kind, code) == std::tie(is_ming, type_id, card_data)) return;
    std::tie(is_ming, type_id, card_data) = std::tie(facing, kind, code);
    refresh_stype();
}

void mj_card::refresh_stype() {
    const extent cell = get_cur_mj_size_by_ming(is_ming, type_id);
    // The code's index counts cells from the left: in the live own hand, cells are 87 wide, so
    // index 3 starts at 261.
    const float left = cell.width * float(mahjong_data_to_index(card_data));
    show_part(get_cur_mj_res_by_ming(is_ming, type_id), {{left, 0}, cell}, true);
    set_size(cell);
}

void mj_card::on_enter() {
    events().listen(*this, mj_change_style, [this] { refresh_stype(); });
    events().listen(*this, mj_change_click, [this](std::optional<int> code) { selection_changed(code); });
}

void mj_card::on_exit() { events().forget(*this); }

void mj_card::selection_changed(std::optional<int> selected) {
    if (isRoundOverCard) return;
    // With nothing selected the optional is empty and equals no code, so the grey is cleared.
    const bool is_twin = card_data > 0 && selected == card_data && type_id != mj_type_id::HandCard;
    if (is_twin)
        setGray();
    else
        clearGray();
}

// ---- in the own hand

void mj_card::stand_up() {
    land();
    is_stand_up = true;
    set_y(size().height / 3);
}

void mj_card::sit_down() {
    land();
    is_stand_up = false;
    set_y(0);
}

bool mj_card::hit_test_new(vec2 window_point) const {
    const vec2 at = from_window(window_point);
    // `stand_up` lifts by a third of the height in the parent's points, but the hit is tested in
    // the tile's own. At height 129 and scale 0.75 the lift of 43 is 57.3 here.
    const float gap = size().height / 3 / scale().y;
    return at.x >= 0 && at.x <= size().width && at.y >= -gap && at.y <= size().height;
}

// ---- moving

void mj_card::put_at(vec2 place) {
    if (flies_to == place) return;
    land();
    set_position(place);
}

void mj_card::land() {
    stop_actions();
    // A stopped sequence does not reach the call at its end that empties `flies_to`, so it is
    // emptied here.
    if (flies_to) set_position(*std::exchange(flies_to, {}));
}

void mj_card::set_out(vec2 start, action way) {
    // The place is read before the tile is moved to its start.
    flies_to = position();
    set_position(start);
    run(sequence(std::move(way), call([this] { flies_to.reset(); })));
}

void mj_card::setFlyCard(vec2 start) {
    if (flies_to) return;
    const vec2 place = position();
    const float height = start.y + flight_height;
    // Only the way across counts: 600 points take 0.2 seconds, and from 1500 on it stays at 0.5.
    const double across = std::min(std::abs(start.x - place.x) / flight_per_tenth * 0.1, 0.5);
    set_out(start, sequence(move_to(0.1, {start.x, height}), move_to(across, {place.x, height}),
                            move_to(0.1, place)));
}

void mj_card::setFlowCard(float rise, bool bounce) {
    if (std::exchange(hasFlowDown, true)) return;
    // `position()` below must be the place in the row, not a point of a flight.
    land();
    const action fall = move_to(0.3, position());
    set_out(position() + vec2{0, rise}, bounce ? fall.eased(ease::bounce_out) : fall);
}

void mj_card::setBrink() { run(blink(4, 8)); }

// ---- marks

void mj_card::setGray() {
    if (tint() != grey) set_color(grey);
}

void mj_card::clearGray() {
    if (tint() != color{}) set_color({});
}

void mj_card::mark_ghost_at(const mark_place& place) {
    put(adopt(std::make_unique<image>("game_mj_im_pi.png"), 0, ghost_tag), place);
}

void mj_card::mark_ghost(bool glowing) {
    const auto place = laiziCard_config(type_id, is_ming);
    // A kind without a place for the mark gets no glow either.
    if (!place) return;
    mark_ghost_at(*place);
    const vec2 middle{size().width / 2, size().height / 2};
    if (glowing)
        api_play_armature_by_name(*this, middle, "kutyrnguang",
                                  {.movement = "kutyrnguang", .loop = true, .z_order = glow_level});
}

void mj_card::mark_ting(bool best) {
    auto arrow = std::make_unique<image>(best ? "game_ting1.png" : "game_ting2.png");
    mark_place place = tingCard_config(is_ming);
    place.at = place.at + over_tile;
    put(adopt(std::move(arrow), 0, ting_tag), place);
}

bool mj_card::has_ghost_mark() const { return child(ghost_tag) != nullptr; }

}  // namespace lumora::mahjong
