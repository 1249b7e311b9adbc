#include "engine/drawing/canvas.h"

namespace lumora {

transform transform::inverse() const {
    float area = a * d - b * c;
    if (area == 0) {  // flattened to nothing: no point lies in it
        constexpr float nowhere = std::numeric_limits<float>::quiet_NaN();
        return {0, 0, 0, 0, nowhere, nowhere};
    }
    return {d / area, -b / area, -c / area, a / area, (c * ty - d * tx) / area, (b * tx - a * ty) / area};
}

rect transform::around(rect area) const {
    vec2 least = (*this)(area.origin), most = least;
    for (vec2 corner :
         {vec2{area.size.width, 0}, vec2{0, area.size.height}, vec2{area.size.width, area.size.height}}) {
        const vec2 at = (*this)(area.origin + corner);
        least = {std::min(least.x, at.x), std::min(least.y, at.y)};
        most = {std::max(most.x, at.x), std::max(most.y, at.y)};
    }
    return {least, {most.x - least.x, most.y - least.y}};
}

void canvas::adjust(const transform& own, float opacity) {
    now.place = now.place * own;
    for (color* each : {&now.tint, &now.below})
        each->a = static_cast<std::uint8_t>(std::lround(static_cast<float>(each->a) * opacity));
}

}  // namespace lumora
