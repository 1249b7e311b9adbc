#include "visit/flaws.h"

#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "engine/drawing/canvas.h"
#include "engine/scene/tree.h"
#include "engine/system/screen.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

float area_of(rect box) { return box.size.width * box.size.height; }
vec2 far_corner(rect box) { return box.origin + vec2{box.size.width, box.size.height}; }
rect between(vec2 least, vec2 most) {
    return {least, {std::max(0.f, most.x - least.x), std::max(0.f, most.y - least.y)}};
}

rect shared_by(rect a, rect b) {
    return between({std::max(a.origin.x, b.origin.x), std::max(a.origin.y, b.origin.y)},
                   {std::min(far_corner(a).x, far_corner(b).x), std::min(far_corner(a).y, far_corner(b).y)});
}

bool sticks_out(rect inner, rect outer, float by) {
    const rect inside = shared_by(inner, outer);
    return inside.size.width < inner.size.width - by || inside.size.height < inner.size.height - by;
}

// Keeps the box around all letters that are drawn on it.
class ink final : public canvas {
public:
    std::optional<rect> box;

    float pixels_per_unit() const override { return 1; }
    void letter(texture&, rect, rect into, color) override {
        const rect one = place().around(into), all = box.value_or(one);
        box = between(
            {std::min(one.origin.x, all.origin.x), std::min(one.origin.y, all.origin.y)},
            {std::max(far_corner(one).x, far_corner(all).x), std::max(far_corner(one).y, far_corner(all).y)});
    }

private:
    void picture(texture&, rect, rect) override {}
    void fill(rect, color) override {}
    void polygon(std::span<const vec2>, color) override {}
    void triangles(texture*, std::span<const vertex>, effect*) override {}
    void picture_with(effect&, texture&, rect, rect) override {}
    void push_clip(rect) override {}
    void pop_clip() override {}
    void push_stencil(const std::function<void()>&, float, bool) override {}
    void pop_stencil() override {}
    std::size_t plain_pictures(std::span<const std::unique_ptr<node>>) override { return 0; }
};

std::optional<rect> ink_of(const label& text) {
    ink letters;
    const_cast<label&>(text).draw(letters);
    return letters.box ? std::optional(tree::in_window(text).around(*letters.box)) : std::nullopt;
}

// What moves or fades is on its way, and what a list has scrolled away is cut off on purpose.
bool stands_in_sight(const node& one, rect box) {
    for (const node* at = &one; at; at = at->parent()) {
        const bool scrolled_away =
            !at->reveals(box.origin + vec2{1, 1}) || !at->reveals(far_corner(box) - vec2{1, 1});
        if (at->opacity() < 128 || at->name() == "show_vinish_tip" || scrolled_away) return false;
    }
    return one.shown() && !one.acting();
}

// The button or the stretched ground that it is written on.
const image* box_of(const label& text) {
    const auto* ground = dynamic_cast<const image*>(text.parent());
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
    for (const node* at = &behind; at; at = at->parent())
        if (at == cover) return false;
    return cover != nullptr;
}

std::string named(const label& text) {
    return path_of(text) + " \"" + text.text().substr(0, text.text().find('\n')) + "\"";
}

}  // namespace

std::vector<std::string> find_flaws(const node& scene) {
    const rect window{{}, the_screen().design_size()};
    const node* front = front_dialog(scene);
    std::vector<std::string> flaws;
    std::vector<std::pair<const label*, rect>> texts;
    each_below(front ? *front : scene, [&](const node& one) {
        const rect box = one.window_bounds();
        if (dynamic_cast<const button*>(&one) && one.touchable() && stands_in_sight(one, box) &&
            sticks_out(box, window, 12))
            flaws.push_back(path_of(one) + " lies outside the window");
        if (const auto* text = dynamic_cast<const label*>(&one); text && one.shown())
            if (const auto letters = ink_of(*text); letters && stands_in_sight(one, *letters))
                texts.emplace_back(text, *letters);
    });

    for (auto one = texts.begin(); one != texts.end(); ++one) {
        const auto [text, letters] = *one;
        const image* ground = box_of(*text);
        if (sticks_out(letters, window, 2))
            flaws.push_back(named(*text) + " runs out of the window");
        else if ((ground && sticks_out(letters, ground->window_bounds(), 4)) ||
                 sticks_out(letters, text->window_bounds(), 12))
            flaws.push_back(named(*text) + " runs out of its box");
        for (auto other = texts.begin(); other != one; ++other)
            if (const rect both = shared_by(letters, other->second);
                area_of(both) > 60 && both.size.height > 5 && !covers_on_purpose(*text, *other->first))
                flaws.push_back(named(*text) + " lies over " + named(*other->first));
    }
    return flaws;
}

}  // namespace lumora
