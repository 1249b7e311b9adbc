// The fourteen things that players throw at each other. Each plays on the layer that it is given and goes by
// itself.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

inline constexpr int prop_count = 14;

struct prop_way {
    vec2 from, to;  // the two heads, on the layer
    int target_panel;
    // The layer lies behind the seats, so what lands on the head plays once more on `front`, cut to `face`.
    node* front;
    rect face;  // in the window
};

void load_face_anim_res();
void clear_face_anim_res();
void show_prop(node& layer, int index, prop_way way);
void clear_props(node& layer);

}  // namespace lumora
