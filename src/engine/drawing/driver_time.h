// The processor time that the frame loop has spent inside the graphics driver, so that a benchmark can tell
// it from the client's own. Without a graphics card it is most of all there is.
#pragma once

#include <ctime>

namespace lumora {

inline double driver_seconds = 0;

// Used so far by this thread or process, whatever else the machine does.
inline double processor_seconds(clockid_t whose = CLOCK_THREAD_CPUTIME_ID) {
    timespec used;
    clock_gettime(whose, &used);
    return double(used.tv_sec) + double(used.tv_nsec) * 1e-9;
}

template <int Sign>
struct booked_time {
    booked_time() { driver_seconds -= Sign * processor_seconds(); }
    ~booked_time() { driver_seconds += Sign * processor_seconds(); }
    booked_time(const booked_time&) = delete;
};

using in_the_driver = booked_time<1>;
using our_own_work = booked_time<-1>;  // inside of the other

}  // namespace lumora
