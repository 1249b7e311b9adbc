/*
 * Keeps at most one clock entry per timer, replacing it on each run.
 */
#include "core/app/timer.h"

namespace lumora {

timer::timer(std::function<void(double)> callback, double interval)
    : callback(std::make_shared<std::function<void(double)>>(std::move(callback))), interval(interval) {}

void timer::run(bool immediate) {
    stop();
    if (!*callback) return;

    if (immediate) {
        std::weak_ptr<int> alive = starts;
        const int started = *starts;
        auto call = callback;
        (*call)(0);
        // The call may have ended or restarted this timer; going on would touch a dead object or
        // add a second entry.
        if (alive.expired() || *starts != started) return;
    }
    entry = the_clock().every(interval, [call = callback](double seconds) { (*call)(seconds); });
}

void timer::stop() {
    ++*starts;
    if (entry) the_clock().cancel(std::exchange(entry, 0));
}

}  // namespace lumora
