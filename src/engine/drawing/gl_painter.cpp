/*
 * Paints a finished frame: walks its batches, gathers their quads again into draw calls and hands
 * these to OpenGL. The constructor binds the two buffers and sets blending and attributes once,
 * and later calls count on that state. Both ways of painting set the viewport, clear and go
 * through paint_quads, one for the whole frame, the other for each patch within a scissor.
 * Programs are built when first needed and kept until the end.
 */
#include "engine/drawing/gl_painter.h"

#include <GLES2/gl2.h>

#include <bit>

#include "engine/drawing/driver_time.h"

namespace lumora {

namespace {

constexpr float large = 128 * 128;  // square units

// Half the cross product of the diagonals. A quad of 200 by 100 has (200, 100) and (-200, 100), so
// 40000 / 2 = 20000, which is above large.
float area_of(const quad& shape) {
    const vec2 one{shape[3].x - shape[0].x, shape[3].y - shape[0].y},
        other{shape[2].x - shape[1].x, shape[2].y - shape[1].y};
    return std::abs(one.x * other.y - one.y * other.x) / 2;
}

void set_stencil(const stencil_use& use) {
    if (use.any())
        glEnable(GL_STENCIL_TEST);
    else
        glDisable(GL_STENCIL_TEST);
    const bool paints = use.how == stencil_use::tests;
    glColorMask(paints, paints, paints, paints);
    // A pixel that a mask has raised or lowered no longer equals the level, so overlapping quads
    // of the mask count once.
    glStencilFunc(GL_EQUAL, use.level, 0xff);
    glStencilOp(GL_KEEP, GL_KEEP, paints ? GL_KEEP : use.how == stencil_use::raises ? GL_INCR : GL_DECR);
}

void clear(const drawn_frame& frame, bool colours) {
    const bool masks = std::ranges::any_of(frame.batches, [](const batch& in) { return in.stencil.any(); });
    // glClear heeds the colour mask, which the batch painted last may have switched off.
    set_stencil({});
    glClear((colours ? GL_COLOR_BUFFER_BIT : 0) | (masks ? GL_STENCIL_BUFFER_BIT : 0));
}

void set_attribute(unsigned which, int values, unsigned kind, bool share, std::size_t offset) {
    glEnableVertexAttribArray(which);
    glVertexAttribPointer(which, values, kind, share, sizeof(corner), reinterpret_cast<const void*>(offset));
}

}  // namespace

gl_painter::gl_painter(bool in_software) : in_software(in_software) {
    std::vector<std::uint16_t> indices;
    indices.reserve(batch::most_quads * 6);
    // The quad at first = 4 gets 4, 5, 6, 6, 5, 7. Indices have 16 bits, so most_quads must not
    // exceed 16384.
    for (std::size_t first = 0; first < batch::most_quads * 4; first += 4)
        for (int corner : {0, 1, 2, 2, 1, 3}) indices.push_back(std::uint16_t(first + corner));
    glGenBuffers(1, &index_buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, index_buffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof indices[0], indices.data(), GL_STATIC_DRAW);
    glGenBuffers(1, &corner_buffer);
    // Must be bound before the attributes are set, as they remember the buffer; hand_over later
    // fills it without binding it again.
    glBindBuffer(GL_ARRAY_BUFFER, corner_buffer);
    set_attribute(attribute_at, 2, GL_FLOAT, false, offsetof(corner, x));
    set_attribute(attribute_uv, 2, GL_FLOAT, false, offsetof(corner, u));
    set_attribute(attribute_tint, 4, GL_UNSIGNED_BYTE, true, offsetof(corner, tint));
    set_attribute(attribute_slot, 1, GL_UNSIGNED_BYTE, false, offsetof(corner, slot));
    glEnable(GL_BLEND);
    // GL_ONE, because colours arrive multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

gl_painter::~gl_painter() {
    for (const auto& [kind, program] : programs) glDeleteProgram(program);
    glDeleteBuffers(1, &corner_buffer);
    glDeleteBuffers(1, &index_buffer);
}

// Tells where the frame's lower left lies in the target.
vec2 gl_painter::begin(const drawn_frame& frame, extent target) {
    const vec2 origin{std::floor((target.width - frame.pixels.width) / 2),
                      std::floor((target.height - frame.pixels.height) / 2)};
    glViewport(int(origin.x), int(origin.y), int(frame.pixels.width), int(frame.pixels.height));
    // Scale and shift to the driver's range of -1 to 1: with 1000 units, x = 250 gives 0.5 - 1 =
    // -0.5.
    projection = {2 / frame.units.width, 2 / frame.units.height, -1, -1};
    const color with = frame.ground;
    glClearColor(with.r / 255.f, with.g / 255.f, with.b / 255.f, with.a / 255.f);
    return origin;
}

void gl_painter::paint(const drawn_frame& frame, extent target) {
    begin(frame, target);
    clear(frame, true);
    std::vector<std::uint32_t> all(frame.quads.size());
    std::iota(all.begin(), all.end(), 0);
    paint_quads(frame, all);
}

void gl_painter::paint(const drawn_frame& frame, extent target, const std::vector<patch>& patches) {
    const vec2 origin = begin(frame, target);
    constexpr int side = damage::tile_side;
    for (const patch& each : patches) {
        const tile_box& box = each.tiles;
        // One that is all of the frame takes the margins along.
        const bool is_all = box.left == 0 && box.bottom == 0 && box.right * side >= frame.pixels.width &&
                            box.top * side >= frame.pixels.height;
        if (is_all)
            glDisable(GL_SCISSOR_TEST);
        else
            glEnable(GL_SCISSOR_TEST);
        glScissor(int(origin.x) + box.left * side, int(origin.y) + box.bottom * side,
                  (box.right - box.left) * side, (box.top - box.bottom) * side);
        // Margins lie outside the viewport, where no quad reaches, so a patch that is all of the
        // frame clears them even when it is covered.
        clear(frame, !each.covered || (is_all && target != frame.pixels));
        paint_quads(frame, each.quads);
    }
    // The scissor bounds glClear too, so the other paint needs it off.
    glDisable(GL_SCISSOR_TEST);
}

// In software each pixel pays for all textures of its call, so there a large picture goes alone.
void gl_painter::paint_quads(const drawn_frame& frame, std::span<const std::uint32_t> numbers) {
    // Runs on across the batches, so the numbers must ascend: with batches ending at 10 and 25, 3
    // goes to the first, 12 and 20 to the second.
    auto next = numbers.begin();
    for (const batch& in : frame.batches) {
        bool alone = false;
        for (; next != numbers.end() && *next < in.end; ++next) {
            const quad& shape = frame.quads[*next];
            const bool is_large = in_software && area_of(shape) > large;
            const bool same_texture = textures.size() == 1 && textures[0] == in.textures[shape[0].slot];
            // Quads with the large one's texture may still join it. Small A, large B, small B,
            // small C become three calls: A, both B, C.
            if ((is_large || alone) && !same_texture) hand_over(in);
            alone = is_large || (alone && same_texture);
            gather(in, shape);
        }
        hand_over(in);
    }
}

// A call binds only the textures that it shows.
void gl_painter::gather(const batch& in, const quad& shape) {
    gl_texture* from = in.textures[shape[0].slot];
    const auto slot = std::uint32_t(std::ranges::find(textures, from) - textures.begin());
    if (slot == textures.size()) textures.push_back(from);
    // Changes the copy alone, since another patch may need the frame's quad with its old slot.
    for (corner& each : quads.emplace_back(shape)) each.slot = slot;
}

void gl_painter::hand_over(const batch& in) {
    if (quads.empty()) return;
    const in_the_driver meanwhile;
    const unsigned program = program_for(in);
    glUseProgram(program);
    glUniform4fv(glGetUniformLocation(program, "projection"), 1, projection.data());
    if (in.effect) in.effect->prepare();
    if (in.stencil.threshold >= 0)
        glUniform1f(glGetUniformLocation(program, "threshold"), in.stencil.threshold);
    set_stencil(in.stencil);
    for (unsigned unit = GL_TEXTURE0; gl_texture * each : textures) {
        glActiveTexture(unit++);
        each->bind();
    }
    glBufferData(GL_ARRAY_BUFFER, quads.size() * sizeof(quad), quads.data(), GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, int(quads.size() * 6), GL_UNSIGNED_SHORT, nullptr);
    quads.clear();
    textures.clear();
}

unsigned gl_painter::program_for(const batch& in) {
    if (in.effect) return in.effect->program;
    // Rounding up keeps the programs few: three textures take the one for four.
    const std::size_t units = std::bit_ceil(textures.size());
    const bool masks = in.stencil.threshold >= 0;
    const auto [found, is_new] = programs.try_emplace({units, masks});
    if (is_new) {
        found->second = build_program(batch_shader(int(units), masks));
        // Samplers are set for the program in use, which keeps them, so once is enough.
        glUseProgram(found->second);
        for (int i = 0; i < int(units); ++i)
            glUniform1i(glGetUniformLocation(found->second, ("t" + std::to_string(i)).c_str()), i);
    }
    return found->second;
}

}  // namespace lumora
