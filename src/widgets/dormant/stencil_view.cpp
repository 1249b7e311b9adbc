/*
 * Lays a dark veil with a hole over the screen and an animated hand beside the hole, both placed
 * by converting the target's position to window coordinates and back into this view's. The guide's
 * closing event removes the view.
 */
#include "widgets/dormant/stencil_view.h"

#include "engine/scene/clip.h"
#include "engine/scene/image.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr const char* hand_file = "common/animation/anim/ydszdh.json";

}  // namespace

void stencil_view::opened() {
    // The target may have gone before the view opens, and both placements below need its parent.
    if (!target || !target->parent()) return remove();
    listen(ui_notify_close_guide, [this] { remove(); });
    add_veil();
    add_hand();
}

void stencil_view::uninit() {
    view::uninit();
    clip::drop_file(hand_file);
}

// The hole has the target's shape; what passes is its whole box.
void stencil_view::add_veil() {
    auto shape = target->clone();
    const node& above = *target->parent();
    shape->set_position(from_window(above.to_window(target->position())));
    // The difference of the two converted points is the scale that the parent has in the window: a
    // parent at 0.5 and a target at 2 give 1.
    shape->set_scale(target->scale() * (above.to_window({1, 1}) - above.to_window({0, 0})));

    auto& cut = root_node().add<clipping>();
    cut.set_inverted(true);
    cut.set_threshold(0.5f);
    cut.set_mask(std::move(shape));
    auto& veil = cut.add<panel>(root_node().size(), color{0, 0, 0, 150});
    // The veil takes touches outside the target's box, and all of them once the target has gone.
    veil.set_claim([target = target](vec2 at) { return !target || !target->window_bounds().contains(at); });
    veil.set_touchable(true);
}

void stencil_view::add_hand() {
    auto hand = clip::from_file(hand_file);
    if (!hand) return;
    const vec2 beside{hand->size().width / 2, -hand->size().height / 2};
    hand->set_position(from_window(target->parent()->to_window(target->position())) + beside);
    hand->play("", true);
    root_node().adopt(std::move(hand), 9999);
}

}  // namespace lumora
