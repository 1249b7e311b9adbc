// Work on many files that would hold up a frame, in portions of a few milliseconds, one a frame.
#pragma once

#include "engine/clock.h"

namespace lumora {

// The step returns whether there is another one.
inline void in_portions(const std::function<bool()>& step) {
    constexpr double portion = 0.008;
    const double until = the_world().monotonic() + portion;
    while (step())
        if (the_world().monotonic() > until) {
            the_clock().after(0, [step] { in_portions(step); });
            return;
        }
}

}  // namespace lumora
