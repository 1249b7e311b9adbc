/*
 * Inverts placements and layers a node's own placement and opacity onto the canvas's current
 * state.
 */
#include "engine/canvas.h"

namespace lumora {

transform transform::inverse() const {
    float area = a * d - b * c;
    if (area == 0) {  // flattened to nothing: no point lies in it
        // NaN compares false with every number, so a test whether a mapped point lies between two
        // edges fails.
        constexpr float nowhere = std::numeric_limits<float>::quiet_NaN();
        return {0, 0, 0, 0, nowhere, nowhere};
    }
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

void canvas::adjust(const transform& own, float opacity) {
    now.place = now.place * own;
    // Opacities multiply: an alpha of 200 at 0.5 becomes 100, and an opacity of 1 changes nothing.
    for (color* each : {&now.tint, &now.below})
        each->a = static_cast<std::uint8_t>(std::lround(static_cast<float>(each->a) * opacity));
}

}  // namespace lumora
