#include "engine/scene/last_picture.h"

#include "engine/scene/tree.h"

namespace lumora {

namespace {

constexpr float reach = 30;  // of a finger that means the same place, and of what moves meanwhile

bool is_near(rect area, vec2 at) {
    area.origin = area.origin - vec2{reach, reach};
    area.size = {area.size.width + 2 * reach, area.size.height + 2 * reach};
    return area.contains(at);
}

}  // namespace

last_picture::last_picture(node& scene) {
    for (node* one : tree::touchable(scene)) touchable.push_back({*one, one->window_bounds()});
}

// A press that has changed what lies there has used it up: the next one raises no card again, nor does it
// reach what was uncovered. One that hasn't, as on a keypad, counts as often as it comes.
bool last_picture::shows(node& scene, const node& control, vec2 at) {
    const auto changed = [&](const press& one) {
        return distance(one.at, at) <= reach && look(scene, one.at) != one.seen;
    };
    if (!offered(control, at) || std::ranges::any_of(presses, changed)) return false;
    presses.push_back({at, look(scene, at)});
    return true;
}

bool last_picture::offered(const node& control, vec2 at) const {
    const auto is_it = [&](const place& one) { return one.control.get() == &control; };
    const auto found = std::ranges::find_if(touchable, is_it);
    if (found == touchable.end() || !is_near(found->area, at)) return false;
    return std::none_of(found, touchable.end(), [&](const place& before) {
        return before.area.contains(at) && !(before.control && before.control->shown());
    });
}

last_picture::sight last_picture::look(node& scene, vec2 at) {
    sight seen;
    if (const node* control = tree::touched_at(scene, at)) {
        seen.emplace_back(control, control->window_bounds().origin);
        add_below(*control, at, seen);
    }
    return seen;
}

void last_picture::add_below(const node& above, vec2 at, sight& into) {
    for (const auto& child : above.children()) {
        if (!child->visible()) continue;
        const rect area = child->window_bounds();
        if (area.contains(at)) into.emplace_back(child.get(), area.origin);
        add_below(*child, at, into);
    }
}

}  // namespace lumora
