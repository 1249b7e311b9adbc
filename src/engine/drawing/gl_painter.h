// Hands a gathered frame to OpenGL ES 2: all of it, or the patches that have changed. Owned by the window.
#pragma once

#include "engine/drawing/damage.h"

namespace lumora {

class gl_painter {
public:
    // A graphics context is there. A driver that draws with the processor pays for each pixel, not for each
    // call.
    explicit gl_painter(bool in_software);
    ~gl_painter();
    gl_painter(const gl_painter&) = delete;

    // Into the middle of a target of so many pixels; what is left over shows the ground.
    void paint(const drawn_frame& frame, extent target);
    void paint(const drawn_frame& frame, extent target, const std::vector<patch>& patches);

private:
    vec2 begin(const drawn_frame& frame, extent target);
    void paint_quads(const drawn_frame& frame, std::span<const std::uint32_t> numbers);
    void gather(const batch& in, const quad& shape);
    void hand_over(const batch& in);
    unsigned program_for(const batch& in);

    bool in_software;
    std::array<float, 4> projection{};
    std::map<std::pair<std::size_t, bool>, unsigned> programs;  // by textures, and whether for masks
    unsigned corner_buffer = 0, index_buffer = 0;

    // Of the next draw call.
    std::vector<quad> quads;
    std::vector<gl_texture*> textures;
};

}  // namespace lumora
