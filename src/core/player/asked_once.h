// Something that a second press must not ask again: on a slow link it would count for the next turn, or undo
// what the first has done. It is free once the server has answered, or when its time is up.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class asked_once {
public:
    // False while it isn't free; else it is asked now. Its usual time is that of a request that locks the
    // screen.
    bool begins(double seconds = 5) {
        const double now = the_clock().now();
        if (now < until) return false;
        until = now + seconds;
        return true;
    }
    void is_answered() { until = 0; }

private:
    double until = 0;  // on the clock
};

}  // namespace lumora
