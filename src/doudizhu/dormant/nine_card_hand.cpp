/*
 * Turns touches on the hand's layer into taps, swipes and drags. A press starts a timer: if it
 * runs out on the same card, a copy comes loose and the drag is reported to the screen; leaving
 * the card first makes it a swipe that toggles the cards it crosses. cur_cards is the record of
 * what the hand holds, while the selection lives in the card nodes themselves, so laying the cards
 * out anew ends it.
 */
#include "doudizhu/dormant/nine_card_hand.h"

#include "doudizhu/dormant/card_frames.h"
#include "engine/scene/action.h"

namespace lumora::ddz {

namespace {

constexpr row_shape hand_row{.scale = nine_card_scale, .step = 114};
constexpr double comes_loose_after = 0.65;
constexpr int above_hand = 300;

}  // namespace

zp_card& lift_card(node& layer, int card, vec2 window_point, int z_order, float from, float to) {
    auto& copy = static_cast<zp_card&>(layer.adopt(std::make_unique<zp_card>(card), z_order));
    copy.set_name("dragged_card");
    copy.set_position(layer.from_window(window_point));
    copy.set_scale(from);
    // Set to its starting scale first, the copy then springs to the final one in 0.8 seconds.
    copy.run(scale_to(0.8, to).eased(ease::elastic_out(0.3f)));
    return copy;
}

nine_card_hand::nine_card_hand(node& layer_card, card_bytes dealt, gestures told)
    : layer_card(layer_card), cur_cards(std::move(dealt)), told(std::move(told)) {
    layer_card.on_touch([this](const touch& what) {
        // The timer in press() fires without a touch of its own, so the latest point is kept for
        // it.
        cur_point = what.at;
        if (what.phase == touch::began)
            press(what.at);
        else if (what.phase == touch::moved)
            move(what.at);
        else
            release(what.at);
    });
}

zp_card* nine_card_hand::node_of(int card) const {
    const auto lying = cards_in(layer_card);
    const auto found = std::ranges::find(lying, card, &zp_card::get_data);
    return found != lying.end() ? *found : nullptr;
}

void nine_card_hand::add(int card) {
    // Zero stands for an empty frame, and a card already listed is not added twice.
    if (card && !std::ranges::count(cur_cards, card)) cur_cards.push_back(card);
}

void nine_card_hand::refresh_hand_card() {
    cur_cards = sort_card_by_max(cur_cards);
    lay_out_cards(layer_card, cur_cards, hand_row);
    layer_card.set_visible(!cur_cards.empty());
}

// ---- the selection

void nine_card_hand::select(const card_bytes& chosen) {
    // The whole selection is replaced: a raised card that is not among the chosen sits down.
    for (zp_card* card : cards_in(layer_card)) {
        if (std::ranges::count(chosen, card->get_data()))
            card->stand_up();
        else
            card->sit_down();
    }
}

bool nine_card_hand::may_rise(const zp_card& card) const {
    // A raised card passes so that it can be lowered again; another may rise only while fewer than
    // three stand.
    return card.is_stand_up() || selected().size() < way_cards_num;
}

void nine_card_hand::toggle(zp_card* card) {
    if (!card || !may_rise(*card)) return;
    if (card->is_stand_up())
        card->sit_down();
    else
        card->stand_up();
}

zp_card* nine_card_hand::card_at(vec2 window_point) const {
    for (zp_card* card : cards_in(layer_card))
        if (card->hit_test(layer_card.from_window(window_point))) return card;  // they don't overlap
    return nullptr;
}

// ---- the finger

void nine_card_hand::press(vec2 at) {
    zp_card* card = card_at(at);
    // This also bars the drag: with three cards raised, a fourth can be neither raised nor pulled
    // loose.
    if (!card || !may_rise(*card)) return;
    press_card = card;
    told.pressed(true);
    press_timer = layer_card.after(comes_loose_after, [this] { begin_drag(cur_point); });
}

void nine_card_hand::begin_drag(vec2 at) {
    if (!press_card) return;
    // The original is only hidden and stays in cur_cards, so a refused drop just has to show it
    // again.
    press_card->set_visible(false);
    move_hand_card = lift_card(layer_card, press_card->get_data(), at, above_hand, 1, 1.1f);
}

void nine_card_hand::move(vec2 at) {
    if (move_hand_card) {
        move_hand_card->set_position(layer_card.from_window(at));
        return told.dragged(at);
    }
    zp_card* card = card_at(at);
    // Leaving the pressed card stops the timer, so a swipe cannot turn into a drag halfway.
    if (card != press_card.get()) end_press();
    // Many moves arrive over the same card; without this test it would go up and down with each of
    // them.
    if (!card || card == last_select_card.get()) return;
    toggle(card);
    last_select_card = card;
    // Tells release() that the toggling is done, since a second toggle there would undo the last
    // card.
    is_move = true;
}

void nine_card_hand::end_press() {
    layer_card.stop(press_timer);
    press_card = {};
}

void nine_card_hand::release(vec2 at) {
    // The handle is copied before end_press() clears it, as the card may have to be shown again
    // below.
    const handle<zp_card> held = press_card, copy = std::exchange(move_hand_card, {});
    const bool swiped = std::exchange(is_move, false);
    last_select_card = {};
    end_press();
    told.pressed(false);
    if (!copy) return toggle(swiped ? nullptr : card_at(at));

    copy->remove();
    // On a yes the screen has already moved the card and laid the hand out anew, so nothing is
    // left to restore.
    if (told.dropped(copy->get_data(), at) || !held) return;
    held->set_visible(true);
    held->sit_down();
}

}  // namespace lumora::ddz
