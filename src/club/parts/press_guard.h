// Lets something happen once in so many seconds, whatever became of the last time.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class press_guard {
public:
    // Whether it may happen now; then it counts as having happened.
    bool admits(double rest_seconds) {
        if (the_clock().now() < free_from) return false;
        free_from = the_clock().now() + rest_seconds;
        return true;
    }

private:
    double free_from = 0;
};

}  // namespace lumora
