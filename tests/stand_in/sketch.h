// The few shapes that the stand-in hall draws its own pictures with. Pixels, from the top left.
#pragma once

#include "engine/drawing/bitmap.h"
#include "stand_in/server.h"

namespace lumora {

class sketch {
public:
    sketch(int width, int height, color ground = {0, 0, 0, 0});

    void sky(color above, color below);  // all of the picture
    void box(vec2 middle, extent size, float corner, color with, float degrees = 0);
    void disc(vec2 middle, float radius, color with) { box(middle, {2 * radius, 2 * radius}, radius, with); }

    web_reply as_png() const;

private:
    bitmap drawn;
};

}  // namespace lumora
