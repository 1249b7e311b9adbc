// A moment as screens show it, in the phone's own time zone.
#pragma once

#include "engine/system/clock.h"

namespace lumora {

// `form` as strftime knows it: "%H:%M". Seconds count from 1970; without them it is now.
inline std::string time_text(const char* form, std::int64_t seconds = std::int64_t(the_world().wall())) {
    const std::tm local = the_world().local(seconds);
    char text[64];
    return {text, std::strftime(text, sizeof text, form, &local)};
}

}  // namespace lumora
