// One frame as the canvas has gathered it, before anything has reached the graphics driver. Whole like this,
// it can be compared with the frame before, so that only what has changed is painted.
#pragma once

#include "engine/drawing/gl_program.h"
#include "engine/drawing/gl_texture.h"

namespace lumora {

// As the driver gets it: in units of the window, colour multiplied by alpha.
struct corner {
    float x, y, u, v;
    color tint;
    std::uint32_t slot;  // of its batch's textures
};

// Lower left, lower right, upper left, upper right.
using quad = std::array<corner, 4>;

// The stencil holds, for each pixel, the number of masks that let it through.
struct stencil_use {
    enum { tests, raises, lowers } how = tests;  // the latter two paint nothing
    int level = 0;                               // only pixels at this one count
    float threshold = -1;                        // nor those that are no more opaque

    bool any() const { return how != tests || level > 0; }
};

// What goes out in one draw call.
struct batch {
    static constexpr std::size_t most_quads = 16384;  // what 16-bit indices reach
    static constexpr std::size_t most_textures = 8;

    std::size_t first = 0, end = 0;  // of the frame's quads
    std::array<gl_texture*, most_textures> textures{};
    stencil_use stencil;
    std::optional<effect_use> effect;
};

struct drawn_frame {
    extent units;
    extent pixels;  // that those fill
    color ground;
    std::span<const quad> quads;
    std::vector<batch> batches;
};

}  // namespace lumora
