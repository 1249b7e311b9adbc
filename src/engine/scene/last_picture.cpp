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
bool last_picture::shows(node& scene, node& control, vec2 at) {
    const auto is_used_up = [&](const press& one) {
        return distance(one.at, at) <= reach && (tree::touched_at(scene, one.at) != one.control.get() ||
                                                 !std::ranges::all_of(one.parts, &part::is_as_it_was));
    };
    if (!offered(control, at) || std::ranges::any_of(presses, is_used_up)) return false;
    presses.push_back({at, control, {{control, control.position(), true}}});
    add_parts(control, at, presses.back().parts);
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

void last_picture::add_parts(node& of, vec2 at, std::vector<part>& into) {
    for (const auto& child : of.children()) {
        if (child->window_bounds().contains(at))
            into.push_back({*child, child->position(), child->visible()});
        add_parts(*child, at, into);
    }
}

bool last_picture::part::is_as_it_was() const {
    return what && what->running() && what->position() == place && what->visible() == visible;
}

}  // namespace lumora
