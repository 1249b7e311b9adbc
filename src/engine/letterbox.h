// How the units lie in the middle of a window, between bars where its shape is another. The window is counted
// from its top left.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

struct letterbox {
    letterbox(extent units, extent window)
        : units(units),
          scale(std::min(window.width / units.width, window.height / units.height)),
          left((window.width - units.width * scale) / 2),
          top((window.height - units.height * scale) / 2) {}

    vec2 in_units(float x, float y) const { return {(x - left) / scale, units.height - (y - top) / scale}; }
    rect in_window(rect area) const {
        return {
            {left + area.origin.x * scale, top + (units.height - area.origin.y - area.size.height) * scale},
            {area.size.width * scale, area.size.height * scale}};
    }

    extent units;
    float scale, left, top;
};

}  // namespace lumora
