// Plays the small animations that belong to no screen: thrown props, fireworks, the sky of the lobby. Their
// files are registered first (clip::add_file); each belongs to the node that it plays on.
#pragma once

#include "engine/scene/clip.h"

namespace lumora {

struct armature_play {
    std::string movement{};  // empty: the first one
    double speed = 1;
    bool loop = false;
    std::function<void()> done{};
    int z_order = 0;
};

// Goes by itself once it has played; null when no clip of that name is registered.
clip* api_play_armature_by_name(node& parent, vec2 at, const std::string& name, armature_play how = {});

// The way from one place to another, in degrees against the clock from the x axis.
float api_get_rotation_by_pos(vec2 from, vec2 to);

}  // namespace lumora
