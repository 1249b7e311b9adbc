/*
 * Works out where the cards of a hand stand and keeps them as children of a box. fitted shrinks a
 * row_shape to the room and may break it into two rows; place_in_row turns that shape into a
 * position for one index; lay_out_cards empties the box and fills it by these positions. The box
 * owns the cards, so pointers to them hold only until it is next cleared.
 */
#include "table/cards/card_rows.h"

#include "core/views/display_levels.h"
#include "engine/scene/touches.h"

namespace lumora {

namespace {

constexpr float index_height = 88;      // rank and suit, from the upper edge of a large card
constexpr float worth_a_break = 1.15f;  // a straight reads better in one row

bool shows_wild(int card, int laizi) {
    return laizi > 0 && (card > substitute_base || GetLogicValue(card) == GetLogicValue(laizi));
}

}  // namespace

vec2 place_in_row(const row_shape& shape, float box_width, int index, int count) {
    // Without a row_length all cards share one row, and count must then be at least 1, as the
    // index is divided by it.
    const int length = shape.row_length > 0 ? shape.row_length : count;
    const float gaps = float(std::min(length, count) - 1);
    const float last = get_cur_zp_size(shape.viewid).width * (shape.nominal_width ? 1 : shape.scale);
    // The step narrows only when the row would pass widest: 17 cards of width 100 at step 40 in
    // 500 get (500 - 100) / 16 = 25. A single card has no gap to divide by.
    const float step =
        shape.widest > 0 && gaps > 0 ? std::min(shape.step, (shape.widest - last) / gaps) : shape.step;

    const float spare = box_width - (step * gaps + last);
    // Taken from a full row, so a shorter last row starts at the same left edge.
    const float left = shape.alignment == align::left    ? 0
                       : shape.alignment == align::right ? spare
                                                         : spare / 2;
    return shape.offset + vec2{left + step * float(index % length), shape.row_step * float(index / length)};
}

row_shape fitted(row_shape shape, int count, extent room) {
    const extent card = get_cur_zp_size();
    const auto length_of = [&](int rows) { return (count + rows - 1) / rows; };
    const auto height_of = [&](int rows) { return card.height + index_height * float(rows - 1); };
    const auto share_of = [&](int rows) {
        const float width = shape.step * float(std::max(length_of(rows) - 1, 0)) + card.width * shape.scale;
        // Capped at 1: cards shrink to fit but never grow.
        return std::min({1.f, room.width / width, room.height / (height_of(rows) * shape.scale)});
    };
    // If one row needs a share of 0.8, two must reach more than 0.92 to be chosen.
    const int rows = share_of(2) > worth_a_break * share_of(1) ? 2 : 1;
    const float share = share_of(rows);

    shape.scale *= share;
    shape.step *= share;
    shape.row_length = length_of(rows);
    // Negative, as rows go downwards; each leaves the index strip of the row above it uncovered.
    shape.row_step = -index_height * shape.scale;
    // Centres the block and gives the lower edge of its top row. With room 300, card height 200,
    // two rows and scale 1 that is (300 + 288) / 2 - 200 = 94; the second row stands at 6, which
    // leaves 6 free above and below.
    shape.offset.y = (room.height + height_of(rows) * shape.scale) / 2 - card.height * shape.scale;
    return shape;
}

std::vector<zp_card*> lay_out_cards(node& box, const card_bytes& cards, const row_shape& shape, int laizi) {
    clear_box(box);
    std::vector<zp_card*> laid;
    for (const int byte : cards) {
        const int index = int(laid.size());
        // A card that lies face down is made with large_cards, whatever the shape's viewid.
        zp_card& card = add_card(box, byte, index, byte ? shape.viewid : large_cards,
                                 shows_wild(byte, laizi) ? laizi : 0);
        card.set_scale(shape.scale);
        card.set_position(place_in_row(shape, box.size().width, index, int(cards.size())));
        laid.push_back(&card);
    }
    return laid;
}

zp_card& add_card(node& box, int card, int index, int viewid, int laizi) {
    static const int card_level = game_show_level("mj_layout").value();
    auto made = std::make_unique<zp_card>(card, viewid, laizi);
    made->set_anchor({0, 0});
    // A higher index lies on top, so each card covers part of the one before it.
    return static_cast<zp_card&>(box.adopt(std::move(made), card_level + 1 + index));
}

std::vector<zp_card*> cards_in(const node& box) {
    std::vector<zp_card*> cards;
    // Other children of the box are passed over.
    for (const auto& child : box.children())
        if (auto* card = dynamic_cast<zp_card*>(child.get())) cards.push_back(card);
    return cards;
}

void reface_cards(node& box, const card_bytes& faces) {
    const auto cards = cards_in(box);
    // Stops at the shorter list: surplus cards keep their faces, and surplus faces are ignored.
    for (std::size_t i = 0; i < std::min(cards.size(), faces.size()); ++i) cards[i]->refresh_view(faces[i]);
}

void clear_box(node& box) {
    box.stop_actions();
    box.remove_children();
    let_rest(box, 0);
}

}  // namespace lumora
