// Lets something happen once in so many seconds, whatever became of the last time.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class press_guard {
public:
    // It happens now, and then rests; false, and it doesn't, while it still rests from the last time.
    bool begin(double rest_seconds) {
        if (the_clock().now() < free_from) return false;
        free_from = the_clock().now() + rest_seconds;
        return true;
    }

private:
    double free_from = 0;
};

}  // namespace lumora
