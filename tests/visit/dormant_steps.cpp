/*
 * Offers two steps to a visit: one puts a chosen view straight into the running scene, the other
 * moves a finger piece by piece. Both read their words by position without counting them, so the
 * number in each table entry has to cover the highest index its function uses.
 */
#include "core/views/screen_adapter.h"
#include "doudizhu/dormant/formation_card.h"
#include "engine/screen.h"
#include "launch/dormant/update_download_view.h"
#include "stand_in/table/poker_cards.h"
#include "visit/steps.h"
#include "widgets/dormant/rub_card_layer.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

void open_unreached(visitor&, words given) {
    node& scene = *the_screen().scene();
    if (given[0].text == "RubCardLayer")
        scene.adopt(api_create_rub_card_layer(int(number(given[1]))), 900);
    else if (given[0].text == "update_download_view")
        open<update_download_view>(scene, "https://store.test/app", given[1].text);
    else if (given[0].text == "formation_card")
        open<ddz::formation_card>(scene, cards_named(given[1].text),
                                  ddz::formation_card::requests{[](const card_bytes&) {}, [] {}});
    else
        throw step_failed("no such screen: " + given[0].text);
}

// A press returns at once and lets no time pass; a move or a lift takes a sixtieth of a second.
// Lifting drags to the point first, so "up 100 0" after "down 0 0" still moves by 100 before the
// release.
void move_finger(visitor& who, words given) {
    const vec2 at{winWidth(0.5f) + float(number(given[1])), winHeight(0.5f) + float(number(given[2]))};
    if (given[0].text == "down") return the_screen().press(at);
    the_screen().drag(at);
    if (given[0].text == "up") the_screen().release(at);
    who.pass(1. / 60);
}

}  // namespace

const std::vector<visit_step>& dormant_steps() {
    static const std::vector<visit_step> all = {
        {"unreached",
         "CLASS WHAT          opens a RubCardLayer for a card, a formation_card for nine, or an "
         "update_download_view with a text",
         2, open_unreached},
        {"finger", "down|to|up X Y      one part of a drag, counted from the middle of the screen", 3,
         move_finger},
    };
    return all;
}

}  // namespace lumora
