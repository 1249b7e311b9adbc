// A call every so many seconds, for count-downs, clocks and watchdogs. Owned by whoever counts; ending the
// timer, also from inside its own call, ends the calls.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class timer {
public:
    // The call gets the seconds since the one before.
    explicit timer(std::function<void(double)> callback, double interval = 1);
    ~timer() { stop(); }
    timer(const timer&) = delete;
    timer& operator=(const timer&) = delete;

    // Starts anew. The first call comes at once, with 0, unless told to wait for one interval.
    void run(bool immediate = true);
    void stop();
    bool running() const { return entry != 0; }

private:
    // Outlives the timer during a call that ends it.
    std::shared_ptr<std::function<void(double)>> callback;
    double interval;
    frame_clock::handle entry = 0;
    std::shared_ptr<int> starts = std::make_shared<int>(0);  // tells a stop inside the immediate call
};

}  // namespace lumora
