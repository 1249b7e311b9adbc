// Something that a second press must not ask again: on a slow link it would count for the next turn, or undo
// what the first has done. It is free once the server has answered, or when its time is up.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class asked_once {
public:
    // False while it is on its way; else it is from now on.
    bool begins() {
        constexpr double patience = 5;  // seconds, as long as a request locks the screen
        const double now = the_clock().now();
        if (now < until) return false;
        until = now + patience;
        return true;
    }
    void is_answered() { until = 0; }

private:
    double until = 0;  // on the clock
};

}  // namespace lumora
