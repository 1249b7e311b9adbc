// Brings the finger to the control where its press started, until it is released, leaves, or a node above
// takes it over. Owned by the screen.
#pragma once

#include "engine/scene/node.h"
#include "engine/system/clock.h"

namespace lumora {

// What stands for something else from now on hears no press for so many seconds, nor one that began before. A
// list can still be pulled by it.
void let_rest(node& changed, double seconds);
// Whether it and all that it lies in have been heard by the player's finger since then, by the clock.
bool rested_since(const node& control, double moment);

class touches {
public:
    ~touches();

    // `control` is what lies under the finger, or null.
    void press(node* control, vec2 at);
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
    double pressed_at = 0;  // by the clock
    vec2 last;
    bool is_down = false;                // on a control, which may be gone by now
    handle<> pressed_in;                 // the screen of the last press
    frame_clock::handle second_tap = 0;  // runs while one may come
};

}  // namespace lumora
