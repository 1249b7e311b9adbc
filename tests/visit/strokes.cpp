/*
 * Plays the part of a canvas for one drawing of a scene and notes each call as a stroke instead of
 * painting it; a reader then tells how much a stroke hides at a point of the window. The recorder
 * takes local coordinates into the window through the current place and keeps a stack of clips of
 * its own. What comes out is either a textured rectangle or a convex shape with corners, and the
 * reader tells the two apart by `from`.
 */
#include "visit/strokes.h"

#include "engine/drawing/gl_texture.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"
#include "visit/boxes.h"

namespace lumora {

namespace {

class recorder final : public canvas {
public:
    std::vector<stroke> strokes;

private:
    // Begins with the whole design area, so that `clips.back()` has a value before anything is
    // pushed.
    std::vector<rect> clips{{{}, the_screen().design_size()}};

    // The reference holds only until the next stroke is added, as the vector may then move: fill
    // it in at once. An alpha of 51 becomes an opacity of 0.2.
    stroke& add(rect box, color with) {
        return strokes.emplace_back(
            stroke{.by = now.by, .box = box, .clip = clips.back(), .opacity = float(with.a) / 255});
    }
    void letter(texture& from, rect part, rect into, color with) override {
        // Takes the unit square onto `into`. With the place before it and the whole inverted, a
        // point of the window becomes its share of the picture's width and height, also where the
        // picture is turned or scaled.
        const transform square{into.size.width, 0, 0, into.size.height, into.origin.x, into.origin.y};
        stroke& made = add(place().around(into), with);
        made.from = &from;
        made.part = part;
        made.into_picture = (place() * square).inverse();
    }
    void polygon(std::span<const vec2> points, color with) {
        // The box starts as a point at the first corner and grows with the others, so `points`
        // must not be empty. Starting from an empty rect would stretch it to the window's origin.
        stroke& made = add({place()(points[0]), {}}, with * tint());
        for (const vec2 point : points) {
            made.corners.push_back(place()(point));
            made.box = around_both(made.box, {made.corners.back(), {}});
        }
    }

    float pixels_per_unit() const override { return 1; }
    void picture(texture& from, rect part, rect into) override { letter(from, part, into, tint()); }
    void picture_with(effect&, texture& from, rect part, rect into) override { picture(from, part, into); }
    void fill(rect area, color with) override {
        const vec2 least = area.origin, most = far_corner(area);
        // Corners go round the edge, since `lies_within` takes neighbours in the list as the ends
        // of an edge.
        polygon(std::array{least, vec2{most.x, least.y}, most, vec2{least.x, most.y}}, with);
    }
    void triangles(texture*, std::span<const vertex> all, effect*) override {
        // Three vertices make one shape, in the colour of the first; one or two left over at the
        // end are skipped.
        for (std::size_t i = 0; i + 2 < all.size(); i += 3)
            polygon(std::array{all[i].at, all[i + 1].at, all[i + 2].at}, all[i].tint);
    }
    // Joined with the clip below it, so that a stroke needs to keep only the top one.
    void push_clip(rect area) override { clips.push_back(shared_by(clips.back(), place().around(area))); }
    void pop_clip() override { clips.pop_back(); }
    void push_stencil(const std::function<void()>&, float, bool) override {}
    void pop_stencil() override {}
};

// The sign of the cross product tells on which side of an edge the point lies; inside a convex
// shape it never changes, whichever way the corners run. For a square from (0,0) to (2,2), the
// point (3,1) gives 2 at the first edge and -2 at the second, so it is outside. On an edge the
// turn is 0, which counts as inside.
bool lies_within(const std::vector<vec2>& corners, vec2 point) {
    bool left_of_one = false, right_of_one = false;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const vec2 edge = corners[(i + 1) % corners.size()] - corners[i], way = point - corners[i];
        const float turn = edge.x * way.y - edge.y * way.x;
        left_of_one |= turn > 0;
        right_of_one |= turn < 0;
    }
    return !(left_of_one && right_of_one);
}

}  // namespace

std::vector<stroke> strokes_of(const node& scene) {
    recorder all;
    tree::draw_scene(const_cast<node&>(scene), all);
    // A member is not moved out by a plain return, which would copy the list.
    return std::move(all.strokes);
}

float stroke_reader::opacity_at(const stroke& one, vec2 in_window) {
    // Only the box is asked here; whoever wants the clip respected has to look at `one.clip` too.
    if (!one.box.contains(in_window)) return 0;
    return one.opacity * (one.from ? picture_at(one, in_window) : float(lies_within(one.corners, in_window)));
}

float stroke_reader::picture_at(const stroke& one, vec2 in_window) {
    const vec2 share = one.into_picture(in_window);
    // A turned picture covers less than the box around it, so a point in the box may still miss
    // it.
    if (!rect{{}, {1, 1}}.contains(share)) return 0;
    const auto* source = dynamic_cast<const picture_texture*>(one.from);
    if (!source) return 1;
    const auto [kept, is_new] = decoded.try_emplace(source);
    // Decoded at the first question and kept, as many points are asked of the same texture.
    if (is_new) kept->second = source->decoded();
    const bitmap& picture = kept->second;
    if (!picture) return 0;
    // Shares count from the bottom, rows of pixels from the top. In a part of 8 by 8 at (16,0),
    // the share (0.25,0.75) is the texel (18,2). The clamp below catches a share of 1, which would
    // be one past the edge.
    const vec2 texel =
        one.part.origin + vec2{share.x * one.part.size.width, (1 - share.y) * one.part.size.height};
    const int x = std::clamp(int(texel.x), 0, picture.width - 1),
              y = std::clamp(int(texel.y), 0, picture.height - 1);
    return float(picture.pixels[std::size_t(y * picture.width + x)].a) / 255;
}

}  // namespace lumora
