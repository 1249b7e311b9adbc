/*
 * Cuts a branch by the shape of a second one, the mask, which is owned here and stands outside the
 * list of children.
 */
#include "engine/drawing/canvas.h"
#include "engine/scene/image.h"
#include "engine/scene/tree.h"

namespace lumora {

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
    // The mask goes into the stencil first, and the pop must follow the branch, or later drawing
    // would be cut too.
    on.push_stencil([&] { tree::draw(*cut, on); }, threshold, inverted);
    node::draw_branch(on);
    on.pop_stencil();
}

std::unique_ptr<node> clipping::copy() const {
    auto made = std::make_unique<clipping>();
    if (cut) made->cut = cut->clone();
    made->inverted = inverted;
    made->threshold = threshold;
    return made;
}

}  // namespace lumora
