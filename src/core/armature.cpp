/*
 * Puts a named clip on a node and starts it; null when there is no such clip.
 */
#include "core/armature.h"

namespace lumora {

clip* api_play_armature_by_name(node& parent, vec2 at, const std::string& name, armature_play how) {
    auto made = clip::make(name);
    if (!made) return nullptr;
    clip& playing = *made;
    playing.set_name(name);
    playing.set_position(at);
    playing.set_speed(how.speed);
    // A looping clip never reports `done`, since its cycles have no last one.
    if (how.done && !how.loop) playing.on_cycle(std::move(how.done));
    parent.adopt(std::move(made), how.z_order);
    playing.play(how.movement, how.loop);
    return &playing;
}

}  // namespace lumora
