/*
 * Draws a picture, whole or in nine pieces, to which panels add a coloured ground and a clip
 * around the branch. Setters that alter the look store a value and call changed(), and drawing
 * reads the stored state afresh. Copies take over only what these classes add, since node::clone()
 * fills in size, place and children.
 */
#include "engine/scene/image.h"
#include "engine/drawing/canvas.h"
#include "engine/scene/tree.h"

namespace lumora {

namespace {

// Where a nine-slice is cut on one way, in the picture and in the node.
struct cuts {
    std::array<float, 4> in_picture, in_node;
};

// A node smaller than its corners shrinks them.
cuts cut(float whole, float stretched, float before, float behind) {
    // With corners of 20 and 20 on a node 30 wide, `fits` is 0.75 and the cuts lie at 0, 15, 15
    // and 30. The lower bound avoids a division by 0 where there are no corners.
    const float fits = std::min(1.f, stretched / std::max(before + behind, 1e-3f));
    return {{0, before, whole - behind, whole}, {0, before * fits, stretched - behind * fits, stretched}};
}

}  // namespace

image::image() { set_anchor({0.5f, 0.5f}); }
image::image(const std::string& picture) : image() { show_picture(picture); }

bool image::show_picture(const std::string& name, bool keep_size) {
    show_frame(name.empty() ? frame{} : pictures().find(name), keep_size);
    // Set after show_frame(), which clears the name, and kept even when no picture was found.
    shown_name = name;
    return bool(what);
}

void image::show_frame(frame picture, bool keep_size) {
    what = std::move(picture);
    shown_name.clear();
    if (what && !keep_size) set_size(what.part.size);
    changed();
}

bool image::show_part(const std::string& path, rect part, bool keep_size) {
    show_frame(pictures().file(path, part), keep_size);
    shown_name = path;
    return bool(what);
}

void image::set_nine_slice(nine_slice around) {
    corners = around;
    changed();
}

void image::set_flipped(bool horizontally, bool vertically) {
    flipped_x = horizontally;
    flipped_y = vertically;
    changed();
}

void image::set_effect(std::shared_ptr<effect> with) {
    how = std::move(with);
    changed();
}

void image::draw(canvas& on) {
    if (!what) return;
    const auto [width, height] = size();
    const auto put = [&](rect part, rect into) {
        // Mirrors within the node by a negative width: on a node 100 wide, a piece from 0 to 20
        // starts at 100 and is -20 wide.
        if (flipped_x) into = {{width - into.origin.x, into.origin.y}, {-into.size.width, into.size.height}};
        if (flipped_y) into = {{into.origin.x, height - into.origin.y}, {into.size.width, -into.size.height}};
        if (how)
            on.picture_with(*how, *what.from, part, into);
        else
            on.picture(*what.from, part, into);
    };
    if (corners.left + corners.right + corners.top + corners.bottom == 0) return put(what.part, {{}, size()});

    const cuts across = cut(what.part.size.width, width, corners.left, corners.right);
    const cuts up = cut(what.part.size.height, height, corners.bottom, corners.top);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const extent part{across.in_picture[column + 1] - across.in_picture[column],
                              up.in_picture[row + 1] - up.in_picture[row]};
            const extent into{across.in_node[column + 1] - across.in_node[column],
                              up.in_node[row + 1] - up.in_node[row]};
            // Corners that fill the node or the picture leave a middle piece of no size.
            if (part.width <= 0 || part.height <= 0 || into.width <= 0 || into.height <= 0) continue;
            // Rows count from the bottom, but the picture is measured from the top: in a part 60
            // high with a bottom corner of 10, row 0 starts at 50.
            const vec2 from{across.in_picture[column], what.part.size.height - up.in_picture[row + 1]};
            put({what.part.origin + from, part}, {{across.in_node[column], up.in_node[row]}, into});
        }
}

std::unique_ptr<node> image::copy() const {
    auto made = std::make_unique<image>();
    made->look_like(*this);
    return made;
}

// --- panel

panel::panel() { set_anchor({}); }

panel::panel(extent size, color with) : panel() {
    ground = with;
    set_size(size);
}

void panel::set_ground(color with) {
    ground = with;
    changed();
}

void panel::set_clipping(bool yes) {
    clips = yes;
    changed();
}

void panel::set_follow(bool yes) { children_follow = yes; }

bool panel::reveals(vec2 window_point) const {
    return !clips || rect{{}, size()}.contains(from_window(window_point));
}

void panel::draw(canvas& on) {
    if (ground.a) on.fill({{}, size()}, ground);
    image::draw(on);
}

void panel::draw_branch(canvas& on) {
    // `clips` is read again after the branch, so it must not change while drawing, or push and pop
    // no longer pair.
    if (clips) on.push_clip({{}, size()});
    image::draw_branch(on);
    if (clips) on.pop_clip();
}

std::unique_ptr<node> panel::copy() const {
    auto made = std::make_unique<panel>();
    made->look_like(*this);
    return made;
}

}  // namespace lumora
