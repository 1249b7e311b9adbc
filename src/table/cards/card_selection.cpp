/*
 * Turns the touches that the hand's box hears into cards that stand or sit. Each finger has its
 * own record in `swipes`, begun at the press, filled while it moves, and taken out when it lifts
 * or is broken off. While a swipe goes on, the cards it crosses are only shaded; what stands
 * changes at its lift, in one pass over the box that also takes the shade away. The choice is
 * stored nowhere but in the cards themselves.
 */
#include "table/cards/card_selection.h"

#include "engine/scene/touches.h"
#include "engine/screen.h"

namespace lumora {

namespace {

constexpr std::size_t longest_swipe = 16;  // cards
constexpr float least_swipe = 12;          // less than shows of any card in a fan

bool is_inselect(int card, const card_bytes& list) { return std::ranges::find(list, card) != list.end(); }

}  // namespace

bool is_tap(vec2 pressed, vec2 released) { return distance(pressed, released) <= least_swipe; }

void card_selection::register_handcard_touch(listener after_touch) {
    hear_each_finger(box);
    box.on_touch([this, after_touch = std::move(after_touch)](const touch& what) {
        const vec2 at = box.from_window(what.at);
        if (what.phase == touch::began) return press(at);
        if (what.phase == touch::moved) return move_select_card(at);
        if (what.broken_off) return forget_swipe();
        move_select_card(at);
        const bool beside =
            !swipe_heard().is_move && !card_at(at);  // before a card moves from under the finger
        on_select(at);
        if (after_touch) after_touch(what, beside);
    });
}

card_selection::swipe& card_selection::swipe_heard() { return swipes[the_screen().heard_finger().number]; }

void card_selection::press(vec2 at) { swipe_heard() = {at}; }

// A quick finger is seen at a few places only; it has crossed all that lies between them.
void card_selection::move_select_card(vec2 at) {
    swipe& by = swipe_heard();
    // Until the finger swipes, `finger` stays where it pressed, so slow drift adds up and is
    // measured from there. Once `is_move` is set, short steps count too.
    if (!by.is_move && is_tap(by.finger, at)) return;
    by.is_move = true;
    const vec2 from = std::exchange(by.finger, at);
    const float way = distance(from, at);
    // A move from 0 to 30 tests the points 0, 12 and 24, and the line below adds the end. With no
    // way gone the loop doesn't run, so nothing is divided by zero.
    for (float gone = 0; gone < way; gone += least_swipe) cross(by, from + (at - from) * (gone / way));
    cross(by, at);
}

void card_selection::cross(swipe& by, vec2 point) {
    zp_card* card = card_at(point);
    if (!card) return;
    // The limit holds for sitting cards only; a standing one is still noted, so that it can be
    // lowered.
    if (!card->is_stand_up() && by.move_select_value.size() >= longest_swipe) return;
    card_bytes& crossed = card->is_stand_up() ? by.move_chong_value : by.move_select_value;
    if (is_inselect(card->get_data(), crossed)) return;
    crossed.push_back(card->get_data());
    card->set_shaded(true);
}

void card_selection::on_select(vec2 at) {
    // Extracting ends the finger's record, yet keeps it alive in `lifted` until the swipe has been
    // evaluated.
    const auto lifted = swipes.extract(the_screen().heard_finger().number);
    if (lifted && lifted.mapped().is_move) return end_swipe(lifted.mapped());
    zp_card* card = card_at(at);
    if (!card) return;
    if (card->is_stand_up())
        card->sit_down();
    else
        card->stand_up();
}

void card_selection::end_swipe(const swipe& by) {
    card_bytes chosen = api_huadong_card(by.move_select_value);
    // What stood stays chosen unless the swipe crossed it. With 3 and 5 standing, a swipe over 5,
    // 6 and 7 offers 6 and 7 to `api_huadong_card`, keeps 3 and drops 5.
    for (const int card : getSelectCards())
        if (!is_inselect(card, by.move_chong_value)) chosen.push_back(card);
    raise_only(chosen);
}

void card_selection::forget_swipe() {
    if (swipes.erase(the_screen().heard_finger().number)) raise_only(getSelectCards());
}

card_bytes raised_in(const node& box) {
    card_bytes chosen;
    for (const zp_card* card : cards_in(box))
        if (card->is_stand_up()) chosen.push_back(card->get_data());
    return chosen;
}

void card_selection::select_cards(const card_bytes& chosen) {
    let_rest(box, 0);  // a thumb that still lies there has no say in it
    raise_only(chosen);
}

void card_selection::raise_only(const card_bytes& chosen) {
    for (zp_card* card : cards_in(box)) {
        card->set_shaded(false);
        // Cards are matched by their byte, so a chosen byte that isn't in the hand has no effect,
        // and a back that stands is lowered.
        if (!card->face_down() && is_inselect(card->get_data(), chosen))
            card->stand_up();
        else if (card->is_stand_up())
            card->sit_down();
    }
}

// Only the card on top counts.
zp_card* card_selection::card_at(vec2 point) const {
    const auto cards = cards_in(box);
    const auto top =
        std::find_if(cards.rbegin(), cards.rend(), [&](auto* card) { return card->hit_test(point); });
    // A back on top gives null; the search doesn't go on to a face below it.
    return top == cards.rend() || (*top)->face_down() ? nullptr : *top;
}

}  // namespace lumora
