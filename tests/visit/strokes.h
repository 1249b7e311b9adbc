// A frame as the list of all that is drawn in it, from back to front: who drew it, where, and how much it
// hides at each point.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/drawing/canvas.h"

namespace lumora {

struct stroke {
    const node* by = nullptr;
    rect box;           // in the window, before any clip
    rect clip;          // in the window
    float opacity = 1;  // 0 to 1

    // A picture or a letter: its part of the texture, and the way from the window into the unit square.
    texture* from = nullptr;
    rect part;
    transform into_picture;
    // Else a convex shape, in the window.
    std::vector<vec2> corners;
};

std::vector<stroke> strokes_of(const node& scene);

// Keeps the pictures that it has decoded, and so must not outlive the frame of its strokes.
class stroke_reader {
public:
    // 0 where all shows through, 1 where nothing does. A letter fills its box.
    float opacity_at(const stroke& one, vec2 in_window);

private:
    float picture_at(const stroke& one, vec2 in_window);

    std::map<const texture*, bitmap> decoded;
};

}  // namespace lumora
