// The canvas on OpenGL ES 2: gathers what is drawn and hands it over in as few calls as it can, with up to
// eight textures in each. Owned by the window.
#pragma once

#include "engine/drawing/canvas.h"
#include "engine/drawing/gl_texture.h"

namespace lumora {

class gl_canvas final : public canvas {
public:
    // A graphics context is there. The ground is a texture whose upper left pixels are white.
    explicit gl_canvas(gl_texture& ground);
    ~gl_canvas() override;

    // Clears the target, and draws so many units into so many pixels of it; what is left over stays empty.
    void begin(extent units, extent pixels, color ground);
    void finish();

    float pixels_per_unit() const override { return scale; }
    std::uint64_t draw_calls() const { return calls; }  // since begin()

    void picture(texture& from, rect part, rect into) override;
    void letter(texture& from, rect part, rect into, color with) override;
    void fill(rect area, color with) override;
    void polygon(std::span<const vec2> points, color with) override;
    void triangles(texture* from, std::span<const vertex> corners, effect* with) override;
    void picture_with(effect& how, texture& from, rect part, rect into) override;
    void push_clip(rect area) override;
    void pop_clip() override;
    void push_stencil(const std::function<void()>& draw_mask, float threshold, bool inverted) override;
    void pop_stencil() override;

private:
    std::size_t plain_pictures(std::span<const std::unique_ptr<node>> children) override;
    static bool is_plain_picture(const node& any);
    void put_upright(const image& one, const brush& above);

    // As the driver gets it: in units of the window, colour multiplied by alpha.
    struct corner {
        float x, y, u, v;
        color tint;
        std::uint32_t slot;
    };
    // Lower left, lower right, upper left, upper right.
    using quad = std::array<corner, 4>;

    quad& next_quad();
    std::uint8_t slot_of(gl_texture& which);
    std::uint8_t take_slot(gl_texture& which);
    void clipped(std::span<const corner> around);
    void put_fan(std::span<const corner> shape);
    corner map(vec2 at, vec2 uv, color tint, std::uint8_t slot) const;

    void flush();
    void hand_over();
    void draw_quads();
    void use(unsigned program);
    void cover(unsigned how, int where);  // the stencil, over all of the target

    gl_texture& ground;

    static constexpr std::size_t most_quads = 16384;  // what 16-bit indices reach
    std::unique_ptr<quad[]> quads;
    std::size_t count = 0;

    std::array<gl_texture*, 8> slots{};
    std::uint8_t used_slots = 0;
    static inline std::uint64_t batch = 0;  // textures know it, and outlive a canvas

    std::vector<rect> clips;

    int stencil_level = 0;
    float threshold = -1;  // less: everything counts

    float scale = 1;
    std::array<float, 4> projection{};
    std::uint64_t calls = 0;
    unsigned plain = 0, masking = 0;  // programs
    unsigned corner_buffer = 0, index_buffer = 0;
};

}  // namespace lumora
