/*
 * Looks at the hall's day every five seconds; each look arms the next with the day of that moment,
 * so one change is reported once.
 */
#include "core/views/new_day.h"

#include "core/player/hall_day.h"
#include "engine/scene/node.h"

namespace lumora {

void on_new_day(node& screen, std::function<void()> begun) {
    constexpr double seconds_between_looks = 5;
    screen.after(seconds_between_looks, [&screen, begun = std::move(begun), before = hall_day()] {
        if (hall_day() != before) begun();
        on_new_day(screen, begun);
    });
}

}  // namespace lumora
