// Reckoning with upright boxes.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

inline float area_of(rect box) { return box.size.width * box.size.height; }
inline vec2 far_corner(rect box) { return box.origin + vec2{box.size.width, box.size.height}; }
// A corner `most` that lies before `least` gives a side of 0, not a negative one.
inline rect between(vec2 least, vec2 most) {
    return {least, {std::max(0.f, most.x - least.x), std::max(0.f, most.y - least.y)}};
}

// Boxes apart share an area of 0: from 0 to 10 and from 15 to 20, the width is max(0, 10 - 15) =
// 0.
inline rect shared_by(rect a, rect b) {
    return between({std::max(a.origin.x, b.origin.x), std::max(a.origin.y, b.origin.y)},
                   {std::min(far_corner(a).x, far_corner(b).x), std::min(far_corner(a).y, far_corner(b).y)});
}

// The smallest box that holds both, including the gap between them.
inline rect around_both(rect a, rect b) {
    return between({std::min(a.origin.x, b.origin.x), std::min(a.origin.y, b.origin.y)},
                   {std::max(far_corner(a).x, far_corner(b).x), std::max(far_corner(a).y, far_corner(b).y)});
}

}  // namespace lumora
