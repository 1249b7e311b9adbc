/*
 * Draws pictures of which only a share is visible, as a bar or as a sector. Both clamp their share
 * to 0 to 100, start full and call changed() only when the share really differs. The bar reuses
 * image::draw() under clip rectangles, while a partial sector is built from its own triangles.
 */
#include <numbers>

#include "engine/controls/controls.h"
#include "engine/drawing/canvas.h"

namespace lumora {

// --- a bar

loading_bar::loading_bar() = default;
loading_bar::loading_bar(const std::string& picture) : image(picture) {}

void loading_bar::set_percent(float percent) {
    const float before = std::exchange(share, std::clamp(percent, 0.f, 100.f));
    if (share != before) changed();
}

// The near part stays where it is, and the far end, if it has a shape to keep, is moved up to it.
void loading_bar::draw(canvas& on) {
    if (share <= 0) return;
    const auto [width, height] = size();
    const float far_end = corners.right;
    // Both ends stay whole at small shares: a bar 200 wide with ends of 10 shows 20 at 5 percent,
    // not 10. The inner min keeps the lower bound from passing the upper one when the bar is
    // narrower than its ends.
    const float shown = std::clamp(width * share / 100, std::min(width, corners.left + corners.right), width);
    const float near = shown - far_end, away = width - shown;

    on.push_clip({{0, 0}, {near, height}});
    image::draw(on);
    on.pop_clip();
    if (far_end <= 0) return;
    // At 50 percent that bar has shown 100, near 90 and away 100. The shift by -100 brings the far
    // end from 190 to 90, right behind the near part.
    on.adjust({1, 0, 0, 1, -away, 0}, 1);
    on.push_clip({{width - far_end, 0}, {far_end, height}});
    image::draw(on);
    on.pop_clip();
    // adjust() changes the current placement for good, so the shift has to be taken back.
    on.adjust({1, 0, 0, 1, away, 0}, 1);
}

std::unique_ptr<node> loading_bar::copy() const {
    auto made = std::make_unique<loading_bar>();
    made->look_like(*this);
    made->share = share;
    return made;
}

// --- a sector

radial_progress::radial_progress() = default;
radial_progress::radial_progress(const std::string& picture) : image(picture) {}

void radial_progress::set_percent(float percent) {
    const float before = std::exchange(share, std::clamp(percent, 0.f, 100.f));
    if (share != before) changed();
}

namespace {

// Where the hand of a clock that fills the square from −1 to 1 meets its edge; turns from the top, clockwise.
vec2 on_edge(float turns) {
    const float angle = turns * 2 * std::numbers::pi_v<float>;
    const vec2 hand{std::sin(angle), std::cos(angle)};
    // Dividing by the larger part pushes the hand out to the square: 0 turns give (0, 1), 0.125
    // gives (1, 1) and 0.25 gives (1, 0).
    return hand * (1 / std::max(std::abs(hand.x), std::abs(hand.y)));
}

}  // namespace

void radial_progress::draw(canvas& on) {
    if (share >= 100) return image::draw(on);
    if (!what || share <= 0) return;

    std::vector<vec2> edge{on_edge(0)};
    // The square's corners lie at 1/8, 3/8, 5/8 and 7/8 of a turn. Each one passed needs its own
    // point, or a triangle would cut it off; 50 percent gives top, two corners and bottom.
    for (float corner = 0.125f; corner < share / 100; corner += 0.25f) edge.push_back(on_edge(corner));
    edge.push_back(on_edge(share / 100));

    const extent whole = what.from->size();
    // Maps -1 to 1 onto the node and onto the picture's part of its texture. Texture rows count
    // downwards, hence 1 - part.y.
    const auto corner = [&](vec2 at) {
        const vec2 part = (at + vec2{1, 1}) * 0.5f;
        const vec2 pixel =
            what.part.origin + vec2{part.x * what.part.size.width, (1 - part.y) * what.part.size.height};
        return vertex{
            part * vec2{size().width, size().height}, {pixel.x / whole.width, pixel.y / whole.height}, {}};
    };
    std::vector<vertex> corners;
    // Neighbouring edge points form a triangle with the centre, so four points give three
    // triangles.
    for (std::size_t i = 0; i + 1 < edge.size(); ++i)
        for (vec2 at : {vec2{}, edge[i], edge[i + 1]}) corners.push_back(corner(at));
    on.triangles(what.from.get(), corners);
}

std::unique_ptr<node> radial_progress::copy() const {
    auto made = std::make_unique<radial_progress>();
    made->look_like(*this);
    made->share = share;
    return made;
}

}  // namespace lumora
