/*
 * Turns a wheel to a random field, with its button locked until the wheel rests, so that no two
 * turns overlap.
 */
#include "activities/dormant/luck_wheel.h"

#include "engine/scene/action.h"

namespace lumora {

void LuckWheel::opened() {
    on_press("btn_close", [this] { remove(); });
    on_press("luck_wheel_btn", [this] { start(); });
}

void LuckWheel::start() {
    constexpr int fields = 12, field = 360 / fields, run_up = 5 * 360;
    // The middle of a field: a draw of 3 gives 15 + 30 * 3 = 105 degrees.
    const int stop = field / 2 + field * random_between(1, fields);

    node& wheel = get("luck_wheel_bg");
    const auto rest = [this, &wheel, stop] {
        wheel.set_rotation(float(stop % 360));
        get("luck_wheel_btn").set_touchable(true);
    };
    get("luck_wheel_btn").set_touchable(false);
    // Less the present angle, so a wheel at 45 with stop 105 turns 1800 + 105 - 45 = 1860.
    wheel.run(sequence(rotate_by(5, float(run_up + stop) - wheel.rotation()).eased(ease::exponential_in_out),
                       call(rest)));
}

}  // namespace lumora
