// What day it is at the hall, whose rewards and records count by it: the phone's clock may be wrong, or far
// from home.
#pragma once

#include "core/player/user_record.h"
#include "engine/system/clock.h"

namespace lumora {

// Counted from 1970-01-01, a Thursday.
inline std::int64_t hall_day() {
    constexpr std::int64_t east_of_greenwich = 8 * 3600, day = 24 * 3600;
    return (std::int64_t(the_world().wall() - get_server_time()) + east_of_greenwich) / day;
}

}  // namespace lumora
