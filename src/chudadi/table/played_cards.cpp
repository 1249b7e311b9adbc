/*
 * Lays out a seat's play in its box and, when the play is fresh, lets the cards enter by a
 * movement chosen from their type. The layout comes first, because the entrances and the word both
 * start from the finished places. A pass empties the same box before it puts its picture there.
 */
#include "chudadi/table/played_cards.h"

#include "chudadi/rules/cards.h"
#include "core/views/display_levels.h"
#include "engine/scene/action.h"
#include "engine/scene/clip.h"

namespace lumora::cdd {

using CDD::C_TYPES;

namespace {

constexpr float way_in = 100;
constexpr int word_level = 999;

// A type without a word gives null, and show_out_cards then leaves the word out. That is so for
// emSantiao, though it has an entrance of its own.
const char* word_of(C_TYPES type) {
    switch (type) {
        case C_TYPES::emFullHouse: return "fulao";
        case C_TYPES::emTieZhi: return "sitiao";
        case C_TYPES::emStraight: return "she";
        case C_TYPES::emTonghua: return "tonghua";
        case C_TYPES::emStraightFlush: return "tonghuashun";
        default: return nullptr;
    }
}

float towards_seat(int panel) {
    if (panel == own_panel) return 0;
    return panel == left_panel ? -80 : 50;
}

void showCardTypeAni(node& box, const char* word, vec2 middle) {
    auto made = clip::from_file("game_res/game_old/20000200/animation/CCD_paixing.json");
    // Without the clip the cards simply lie there with no word.
    if (!made) return;
    made->set_name(word);
    made->set_position(middle + vec2{50, 25});
    made->play(word);
    box.adopt(std::move(made), word_level);
}

// The cards settle one after another: with five of them the waits run from 0.2 to 0.4 seconds, and
// the last is at rest after 0.5.
void ripple(const std::vector<zp_card*>& cards, float scale) {
    for (double delay = 0.2; auto* card : cards) {
        card->set_scale(scale + 0.2f);
        card->run(sequence(wait(delay), scale_to(0.1, scale)));
        delay += 0.05;
    }
}

void grow(const std::vector<zp_card*>& cards, float from, float scale, double seconds) {
    for (zp_card* card : cards) {
        card->set_scale(from);
        card->run(scale_to(seconds, scale));
    }
}

void showOutCardAniType(int panel, const std::vector<zp_card*>& cards, C_TYPES type, float scale) {
    if (type == C_TYPES::emStraightFlush || type == C_TYPES::emTieZhi) return ripple(cards, scale);
    if (type == C_TYPES::emFullHouse || type == C_TYPES::emSantiao) return grow(cards, 0, scale, 0.2);
    // One card takes 0.06 seconds, five take 0.3. Growing and flying get the same time, so they
    // end together.
    const double seconds = 0.06 * double(cards.size());
    grow(cards, 0.5f, scale, seconds);
    fly_in(cards, panel, seconds);
}

}  // namespace

void fly_in(const std::vector<zp_card*>& cards, int panel, double seconds) {
    if (cards.empty()) return;
    // Taken before the loop moves a card. At the sides all cards start from this one point, 100
    // before the first card on the left and 100 past the last card otherwise, and spread out on
    // their way.
    const vec2 from_side = panel == left_panel ? cards.front()->position() - vec2{way_in, 0}
                                               : cards.back()->position() + vec2{way_in, 0};
    for (zp_card* card : cards) {
        const vec2 place = card->position();
        card->set_position(panel == own_panel ? place - vec2{0, way_in} : from_side);
        card->run(move_to(seconds, place));
    }
}

row_shape played_cards::shape(int panel) const {
    const bool own = panel == own_panel;
    const float scale = own ? 0.733f : 0.666f;
    // At the live table the own step is 0.733 * 0.45, about 0.33 of card_width; for the other
    // seats it is 0.666 * 0.4, about 0.27.
    return {.scale = scale,
            .step = card_width * scale * (own ? style.own_spacing : 0.4f),
            .alignment = own                   ? align::centre
                         : panel == left_panel ? align::left
                                               : align::right,
            .nominal_width = true};
}

void played_cards::show_out_cards(int panel, const card_bytes& bytes, bool enters) {
    node& on = box(panel);
    const auto cards = lay_out_cards(on, bytes, shape(panel));
    if (cards.empty()) return;

    const C_TYPES type = CDD::getCardTypeByCards(bytes);
    const vec2 middle = (cards.front()->position() + cards.back()->position()) * 0.5f;
    // The words are string literals, so the bare pointer still holds when the delayed call runs.
    if (const char* word = word_of(type))
        on.after(style.word_after, [&on, word, middle] { showCardTypeAni(on, word, middle); });
    if (enters) showOutCardAniType(panel, cards, type, shape(panel).scale);
}

void played_cards::play_buchu_ani(int panel) {
    node& on = box(panel);
    clear_box(on);
    node& word =
        on.adopt(std::make_unique<image>("landloard_img_buchu.png"), game_show_level("niuniu_ani").value());
    word.set_name("im_pass");
    word.set_position(
        {on.size().width / 2 + (style.pass_near_seat ? towards_seat(panel) : 0), on.size().height / 2});
    word.set_scale(2);
    word.run(scale_to(0.2, 1));
}

void played_cards::clear_all() {
    for (const int panel : all_panels) clear(panel);
}

}  // namespace lumora::cdd
