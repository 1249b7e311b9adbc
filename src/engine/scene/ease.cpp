/*
 * Turns the share of time gone by into the share of the way done, with 0 and 1 as the ends of
 * both.
 */
#include <numbers>

#include "engine/scene/action.h"

namespace lumora::ease {

float cubic_in(float share) { return share * share * share; }
float cubic_out(float share) { return 1 - cubic_in(1 - share); }

float exponential_in_out(float share) {
    // The curve itself gives about 0.0005 at 0, so the ends are set apart.
    if (share <= 0 || share >= 1) return std::clamp(share, 0.f, 1.f);
    return share < 0.5f ? std::exp2(20 * share - 10) / 2 : 1 - std::exp2(10 - 20 * share) / 2;
}

// Falls like a ball: parabolas that touch 1, each half as wide as the one before.
float bounce_out(float share) {
    constexpr float steep = 7.5625f, unit = 1 / 2.75f;
    if (share < unit) return steep * share * share;
    // For 0.5 the second parabola holds: `way` is about -0.045, and the result 0.0156 + 0.75,
    // about 0.766.
    const float centre = share < 2 * unit ? 1.5f : share < 2.5f * unit ? 2.25f : 2.625f;
    const float low = share < 2 * unit ? 0.75f : share < 2.5f * unit ? 0.9375f : 0.984375f;
    const float way = share - centre * unit;
    return steep * way * way + low;
}

std::function<float(float)> elastic_out(float period) {
    return [period](float share) {
        if (share <= 0 || share >= 1) return std::clamp(share, 0.f, 1.f);
        // The shift by a quarter period starts the sine at -1, so the curve leaves from 0.
        // `period` must not be 0.
        const float swing = (share - period / 4) * 2 * std::numbers::pi_v<float> / period;
        return std::exp2(-10 * share) * std::sin(swing) + 1;
    };
}

}  // namespace lumora::ease
