/*
 * Searches a scene for layout flaws and returns them as lines of text. find_flaws() first measures
 * the letters of the labels, then walks the front dialog, or the whole scene where there is none,
 * judging buttons on the way and collecting the texts in sight. A second pass holds each text
 * against the window, its ground, its own bounds and the texts before it. Nodes that move, fade or
 * are scrolled away are left out, so the result depends on the moment of the call.
 */
#include "visit/flaws.h"

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/screen.h"
#include "visit/boxes.h"
#include "visit/strokes.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

// The overhang of opposite sides adds up: with `by` at 12, a box that hangs out 7 on the left and
// 7 on the right sticks out.
bool sticks_out(rect inner, rect outer, float by) {
    const rect inside = shared_by(inner, outer);
    return inside.size.width < inner.size.width - by || inside.size.height < inner.size.height - by;
}

// The box around all letters of each text.
std::map<const node*, rect> ink_of_texts(const node& scene) {
    std::map<const node*, rect> boxes;
    for (const stroke& one : strokes_of(scene))
        if (dynamic_cast<const label*>(one.by)) {
            // The first stroke's own box starts the union, and later strokes of the same label
            // find it there and widen it.
            rect& box = boxes.try_emplace(one.by, one.box).first->second;
            box = around_both(box, one.box);
        }
    return boxes;
}

// What moves or fades is on its way, and what a list has scrolled away is cut off on purpose.
bool stands_in_sight(const node& one, rect box) {
    // A parent can fade or clip its children, so the whole chain up to the root is asked.
    for (const node* at = &one; at; at = at->parent()) {
        // Two opposite corners are tried one unit inside the box, so that a box flush with the
        // edge of a list still counts as seen. One hidden corner is enough to leave it out.
        const bool scrolled_away =
            !at->reveals(box.origin + vec2{1, 1}) || !at->reveals(far_corner(box) - vec2{1, 1});
        if (at->opacity() < 128 || at->name() == "show_vinish_tip" || scrolled_away) return false;
    }
    return one.shown() && !one.acting();
}

// The button or the stretched ground that it is written on.
const image* box_of(const label& text) {
    const auto* ground = dynamic_cast<const image*>(text.parent());
    // A text whose middle lies outside its parent's picture, such as a caption beside an icon, is
    // not measured against that picture.
    const bool holds_it =
        ground && !ground->picture().empty() && ground->window_bounds().contains(visitor::middle_of(text));
    return holds_it ? ground : nullptr;
}

// A bubble, or a card that slides in: a panel that takes touches, and has opened over a text that is not its
// own.
bool covers_on_purpose(const label& front, const label& behind) {
    const auto is_cover = [](const node& one) {
        return one.touchable() && dynamic_cast<const panel*>(&one) && !dynamic_cast<const scroll_view*>(&one);
    };
    const node* cover = front.parent();
    while (cover && !is_cover(*cover)) cover = cover->parent();
    // If the nearest cover above the front text also holds the text behind, both belong to one
    // panel and their overlap is a flaw.
    for (const node* at = &behind; at; at = at->parent())
        if (at == cover) return false;
    return cover != nullptr;
}

// Buttons of one height that stand together are drawn in one size.
bool differ_in_size(const button& one, const button& other) {
    constexpr float apart = 30, a_shade = 0.02f;
    const rect a = one.window_bounds(), b = other.window_bounds(), both = around_both(a, b);
    // Less than 30 units may lie between them in either direction: two buttons 100 wide with a gap
    // of 20 span 220, below 230, while a gap of 40 spans 240.
    const bool stand_together = both.size.width < a.size.width + b.size.width + apart &&
                                both.size.height < a.size.height + b.size.height + apart;
    // The scale each is drawn at: an own height of 80 that fills 72 in the window gives 0.9, and
    // beside a neighbour at 1 that is a flaw.
    const float share = a.size.height / one.size().height, others = b.size.height / other.size().height;
    return stand_together && std::abs(one.size().height - other.size().height) < 1 &&
           std::abs(share - others) > a_shade;
}

std::string named(const label& text) {
    // Only the first line is quoted; without a line break find() gives npos, and substr() keeps
    // the whole text.
    return path_of(text) + " \"" + text.text().substr(0, text.text().find('\n')) + "\"";
}

}  // namespace

std::vector<std::string> find_flaws(const node& scene) {
    const rect window{{}, the_screen().design_size()};
    const node* front = front_dialog(scene);
    const auto ink = ink_of_texts(scene);
    std::vector<std::string> flaws;
    std::vector<std::pair<const label*, rect>> texts;
    std::vector<const button*> buttons;
    each_below(front ? *front : scene, [&](const node& one) {
        const rect box = one.window_bounds();
        const auto* pressed = dynamic_cast<const button*>(&one);
        if (pressed && one.touchable() && stands_in_sight(one, box)) {
            if (sticks_out(box, window, 12)) flaws.push_back(path_of(one) + " lies outside the window");
            for (const button* other : buttons)
                if (differ_in_size(*pressed, *other))
                    flaws.push_back(path_of(one) + " has another size than " + path_of(*other));
            // Added after the comparison, so each pair is judged once and no button meets itself.
            buttons.push_back(pressed);
        }
        if (const auto letters = ink.find(&one);
            letters != ink.end() && stands_in_sight(one, letters->second))
            texts.emplace_back(static_cast<const label*>(&one), letters->second);
    });

    for (auto one = texts.begin(); one != texts.end(); ++one) {
        const auto [text, letters] = *one;
        const image* ground = box_of(*text);
        // The allowance is 2 units at the window, 4 at the ground and 12 at the label's own
        // bounds. A text gets one of these two complaints at most.
        if (sticks_out(letters, window, 2))
            flaws.push_back(named(*text) + " runs out of the window");
        else if ((ground && sticks_out(letters, ground->window_bounds(), 4)) ||
                 sticks_out(letters, text->window_bounds(), 12))
            flaws.push_back(named(*text) + " runs out of its box");
        // Only earlier texts are compared, so a pair is reported once, with the later one taken as
        // the front. Grazing is let pass: a shared strip of 40 by 3 has an area of 120, but is not
        // higher than 5.
        for (auto other = texts.begin(); other != one; ++other)
            if (const rect both = shared_by(letters, other->second);
                area_of(both) > 60 && both.size.height > 5 && !covers_on_purpose(*text, *other->first))
                flaws.push_back(named(*text) + " lies over " + named(*other->first));
    }
    return flaws;
}

}  // namespace lumora
