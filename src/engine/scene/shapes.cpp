/*
 * Cuts polygons into convex pieces and clips a branch by a mask. The cutting happens once, when a
 * polygon is added, so a frame only hands finished pieces to the canvas. A mask is kept apart from
 * the children and drawn into the stencil just before the branch that it cuts.
 */
#include "engine/drawing/canvas.h"
#include "engine/scene/picture.h"
#include "engine/scene/tree.h"

namespace lumora {

namespace {

// Twice the triangle's area, positive when a, b, c run counterclockwise with y upwards: (0, 0),
// (1, 0), (0, 1) gives 1. Zero means that they lie on one line.
float turn(vec2 a, vec2 b, vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

float area(const std::vector<vec2>& points) {
    float sum = 0;
    for (std::size_t i = 0; i < points.size(); ++i)
        sum += turn({}, points[i], points[(i + 1) % points.size()]);
    return sum;
}

// Whether the corner can be cut off without touching another.
bool is_ear(const std::vector<vec2>& points, std::size_t at) {
    const vec2 a = points[(at + points.size() - 1) % points.size()], b = points[at],
               c = points[(at + 1) % points.size()];
    if (turn(a, b, c) <= 0) return false;
    return std::none_of(points.begin(), points.end(), [&](vec2 p) {
        return p != a && p != b && p != c && turn(a, b, p) >= 0 && turn(b, c, p) >= 0 && turn(c, a, p) >= 0;
    });
}

// Convex pieces of any polygon that does not cross itself.
std::vector<std::vector<vec2>> pieces(std::vector<vec2> points) {
    // The tests below count on counterclockwise order; clockwise, the corners that stick out would
    // pass for hollow ones.
    if (area(points) < 0) std::reverse(points.begin(), points.end());
    bool convex = true;
    for (std::size_t i = 0; i < points.size(); ++i)
        convex &= turn(points[i], points[(i + 1) % points.size()], points[(i + 2) % points.size()]) >= 0;
    if (convex) return {std::move(points)};

    std::vector<std::vector<vec2>> all;
    // A round takes away one point, so the loop ends: an L of six corners gives three triangles
    // here and a fourth from what is left.
    while (points.size() > 3) {
        std::size_t at = 0;
        while (at < points.size() && !is_ear(points, at)) ++at;
        if (at == points.size()) at = 0;  // crosses itself: as good as it gets
        all.push_back(
            {points[(at + points.size() - 1) % points.size()], points[at], points[(at + 1) % points.size()]});
        points.erase(points.begin() + std::ptrdiff_t(at));
    }
    all.push_back(std::move(points));
    return all;
}

}  // namespace

void drawing::clear() {
    shapes.clear();
    changed();
}

void drawing::polygon(std::vector<vec2> points, color with) {
    if (points.size() < 3) return;
    for (auto& piece : pieces(std::move(points))) shapes.push_back({std::move(piece), with});
    changed();
}

void drawing::draw(canvas& on) {
    for (auto& one : shapes) on.polygon(one.points, one.with);
}

std::unique_ptr<node> drawing::copy() const {
    auto made = std::make_unique<drawing>();
    made->shapes = shapes;
    return made;
}

// --- clipping

void clipping::set_mask(std::unique_ptr<node> mask) {
    cut = std::move(mask);
    changed();
}

void clipping::set_inverted(bool yes) {
    inverted = yes;
    changed();
}

void clipping::set_threshold(float alpha) {
    threshold = alpha;
    changed();
}

void clipping::draw_branch(canvas& on) {
    if (!cut) return node::draw_branch(on);
    // Push and pop belong together, or the mask would go on cutting what is drawn after this
    // branch.
    on.push_stencil([&] { tree::draw(*cut, on); }, threshold, inverted);
    node::draw_branch(on);
    on.pop_stencil();
}

std::unique_ptr<node> clipping::copy() const {
    auto made = std::make_unique<clipping>();
    // The mask is not among the children, so it has to be cloned here.
    if (cut) made->cut = cut->clone();
    made->inverted = inverted;
    made->threshold = threshold;
    return made;
}

}  // namespace lumora
