// What a table will do later. It follows the clock, can be halted while a test compares the screen with the
// table, or is run through at once. Owned by the table; what is still due ends with it.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

class agenda {
public:
    using entry = std::uint64_t;  // 0 is none

    agenda() = default;
    agenda(const agenda&) = delete;
    ~agenda() { clear(); }

    entry after(double seconds, std::function<void()> call);
    void cancel(entry one);
    void clear();

    // What falls due during a halt is done when it ends.
    void halt(bool yes);
    // All of it, and all that it brings about, in its order and without the clock.
    void run_out();

private:
    struct task {
        double due;
        std::function<void()> call;
        frame_clock::handle alarm;  // none: overdue
    };

    void ring(entry one);
    void run(entry one);

    std::map<entry, task> tasks;
    entry last = 0;
    double ahead = 0;  // seconds by which run_out() has left the clock behind
    bool halted = false;
};

}  // namespace lumora
