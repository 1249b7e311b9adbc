// Brings the finger to the control where its press started, until it is released, leaves, or a node above
// takes it over. Owned by the screen.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class touches {
public:
    // The control that has the touch from now on, or null.
    node* press(node& scene, vec2 at);
    void drag(vec2 to);
    void release(vec2 at);
    // The window has lost the finger.
    void cancel();

private:
    void ask_those_above(touch::kind phase);
    void tell(touch::kind phase);

    handle<> held;
    vec2 last;
};

}  // namespace lumora
