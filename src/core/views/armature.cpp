/*
 * Starts a registered clip on a parent node, which owns it from then on, and computes angles
 * between points.
 */
#include "core/views/armature.h"

#include <numbers>

namespace lumora {

clip* api_play_armature_by_name(node& parent, vec2 at, const std::string& name, armature_play how) {
    auto made = clip::make(name);
    if (!made) return nullptr;
    clip& playing = *made;
    playing.set_name(name);
    playing.set_position(at);
    playing.set_speed(how.speed);
    // A looping clip never calls `done`.
    if (how.done && !how.loop) playing.on_cycle(std::move(how.done));
    parent.adopt(std::move(made), how.z_order);
    playing.play(how.movement, how.loop);
    return &playing;
}

float api_get_rotation_by_pos(vec2 from, vec2 to) {
    // From (0, 0) to (0, 10) gives 90; results lie between -180 and 180.
    return std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
}

}  // namespace lumora
