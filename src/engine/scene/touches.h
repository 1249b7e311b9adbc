// Brings the finger to the control where its press started, until it is released, leaves, or a node above
// takes it over. Owned by the screen.
#pragma once

#include "engine/scene/node.h"
#include "engine/system/clock.h"

namespace lumora {

class touches {
public:
    ~touches();

    // `control` is what lies under the finger, or null. One that the player hasn't meant hears nothing, but a
    // list that runs still stops.
    void press(node* control, vec2 at, bool is_meant = true);
    void drag(vec2 to);
    void release(vec2 at);
    // The window has lost the finger.
    void break_off();

    // Whether a press would be the second half of a double tap, on a screen that the player has not seen yet:
    // the first half has opened or uncovered it.
    bool strays(const node* control, vec2 at) const;

private:
    void ask_those_above(touch::kind phase);
    void tell(touch::kind phase, bool broken_off = false);
    void await_second_tap();

    handle<> held;
    vec2 last;
    bool is_down = false;                // on a control, which may be gone by now
    handle<> pressed_in;                 // the screen of the last press
    frame_clock::handle second_tap = 0;  // runs while one may come
};

}  // namespace lumora
