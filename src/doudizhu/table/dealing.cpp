/*
 * Animates a deal into the hand boxes of the felt, then puts the own hand in order and tells the
 * caller. start() first cancels whatever ran before, locks the own hand against touches and picks
 * one of two ways: a flight to each seat, or for two a middle row that parts into two hands. Both
 * end in the same closure, which sorts, unlocks and calls back. Timers and the middle row hang on
 * one stage node, so that cancel() can drop them together.
 */
#include "doudizhu/table/dealing.h"

#include "core/player/room_users.h"
#include "doudizhu/table/window_fit.h"
#include "engine/scene/action.h"
#include "table/cards/card_deal.h"

namespace lumora::ddz {

namespace {

constexpr row_shape own_dealt{.step = 63.75f, .alignment = align::centre};

// The deal for two.
constexpr double row_lies = 0.5, each_card = 0.1, ends_for_two = 2;
constexpr float row_scale = 0.666f, row_step = 49.95f, own_scale = 0.866f;
constexpr float rises = 200, drops = 225;
constexpr int above_buttons = 2;  // on a tablet the row reaches those at the sides

// In window coordinates. The card with index cards_dealt / 2 lies at the centre, and its right
// neighbour 49.95 * scale_to_fit() further on.
vec2 middle_of_row(int index) {
    return {winWidth(0.5) + float(index - cards_dealt / 2) * row_step * scale_to_fit(), winHeight(0.5)};
}

// Empty when the deal has no entry for the own seat, so callers must not index it unchecked.
card_bytes my_cards(const round_deal& deal) {
    const auto mine = std::ranges::find(deal.users, g_room.my_seat_pos, &seat_cards::position);
    return mine != deal.users.end() ? mine->handCards : card_bytes{};
}

zp_card& add_to_row(node& box, int card, int index) {
    zp_card& added = add_card(box, card, index);
    added.set_anchor({0.5f, 0.5f});
    added.set_scale(row_scale);
    added.set_position(box.from_window(middle_of_row(index)));
    return added;
}

// Starts as a back on the middle row and shows turns_to only after it has risen; 0 leaves it a
// back. Card 3 waits 0.3 s and has arrived at 0.4 s. The action runs on the card itself, so the
// captured reference lasts as long as it needs to.
void deal_upwards(node& box, int index, int turns_to) {
    zp_card& card = add_to_row(box, 0, index);
    card.run(sequence(wait(each_card * index), move_by(each_card, {0, rises / scale_to_fit()}),
                      call([&card, turns_to] { card.refresh_view(turns_to); })));
}

// Stays hidden until its turn, then falls from 225 to 0 in the box without moving sideways. Half
// the scaled width is taken off x, so that the card is centred on its place in the row.
void deal_downwards(node& box, int index, int face) {
    zp_card& card = add_card(box, face, index);
    card.set_scale(own_scale);
    card.set_position({box.from_window(middle_of_row(index)).x - card.size().width * own_scale / 2, drops});
    card.set_visible(false);
    card.run(sequence(wait(each_card * index), show(), move_to(each_card, {card.position().x, 0})));
}

}  // namespace

// An open card of 0 must be ruled out first: hidden hands hold zeros, and the search would take
// one of them for the holder.
int first_caller(const round_deal& deal) {
    if (!isSpecialMode() || !deal.piaoPai) return deal.zhuangPos;
    const auto holds_it = [&](const seat_cards& seat) {
        return std::ranges::count(seat.handCards, deal.piaoPai) > 0;
    };
    const auto holder = std::ranges::find_if(deal.users, holds_it);
    return holder != deal.users.end() ? holder->position : deal.zhuangPos;
}

dealing::dealing(node& root, const ddz_config& config, felt& cloth)
    : config(config), cloth(cloth), stage(root.adopt(std::make_unique<node>(), above_buttons)) {
    stage.set_name("layer_deal");
}

void dealing::start(const round_deal& deal, std::function<void()> ended) {
    // Before the hand is locked, since cancel() unlocks it.
    cancel();
    // A card that was raised on its way would lie flat once it has landed, and count as raised.
    cloth.hand_box(place::own).set_touchable(false);
    // The own cards are copied, as the deal may be gone when this runs. The cards already lying
    // there get new faces in sorted order, and touches return before the caller hears of it.
    auto sort = [this, mine = my_cards(deal), ended = std::move(ended)] {
        node& hand = cloth.hand_box(place::own);
        reface_cards(hand, cloth.in_hand_order(mine));
        hand.set_touchable(true);
        ended();
    };
    if (isSpecialMode())
        send_card_two(deal, std::move(sort));
    else
        send_card(deal, std::move(sort));
}

void dealing::cancel() {
    clear_box(stage);
    cloth.hand_box(place::own).set_touchable(true);
}

void dealing::send_card(const round_deal& deal, std::function<void()> sort) {
    card_deal flight{.cards_each = cards_dealt};
    for (const seat_cards& seat : deal.users) {
        const int at = cloth.place_of(seat.position);
        if (at == place::own)
            flight.seats.push_back({cloth.hand_box(at), seat.handCards, own_dealt});
        else  // face down, whatever the deal names
            flight.seats.push_back({cloth.hand_box(at), {}, cloth.pile_shape(at), cloth.count_label(at)});
    }
    // At 0 the sort hangs on the flight's landing, at a positive value on a timer of the stage. It
    // is copied here because the line for the timer moves it.
    if (config.deal_ends_at == 0) flight.landed = sort;
    deal_cards(flight);
    // After the cards: when one late frame has to do it all, it does so in this order.
    if (config.deal_ends_at > 0) stage.after(config.deal_ends_at, std::move(sort));
}

void dealing::send_card_two(const round_deal& deal, std::function<void()> sort) {
    show_middle_row(deal);
    // Both times count from now: the row parts at 0.5 s, and the sort follows at 2 s, which is 1.5
    // s after the parting.
    stage.after(row_lies, [this, deal] { part_middle_row(deal); });
    stage.after(ends_for_two, std::move(sort));
}

void dealing::show_middle_row(const round_deal& deal) {
    for (int index = 0; index < cards_dealt; ++index)
        add_to_row(stage, index == deal.piaoPaiPosition ? deal.piaoPai : 0, index)
            .set_scale(row_scale * scale_to_fit());
}

void dealing::part_middle_row(const round_deal& deal) {
    // Only the row's cards go; the sort that still waits on the stage has to survive.
    stage.remove_children();
    const bool he_calls = first_caller(deal) != g_room.my_seat_pos;
    const card_bytes mine = my_cards(deal);
    for (int index = 0; index < cards_dealt; ++index) {
        // The other hand turns up one card at most, the open one, and only if its owner calls
        // first. Otherwise it is all backs.
        deal_upwards(cloth.hand_box(place::right), index,
                     he_calls && index == deal.piaoPaiPosition ? deal.piaoPai : 0);
        if (index < std::ssize(mine)) deal_downwards(cloth.hand_box(place::own), index, mine[index]);
    }
}

}  // namespace lumora::ddz
