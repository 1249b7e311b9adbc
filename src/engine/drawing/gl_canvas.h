// The canvas for OpenGL ES 2: gathers what is drawn into as few batches as it can, with up to eight textures
// in each. Owned by the window, which has the frame painted.
#pragma once

#include "engine/drawing/canvas.h"
#include "engine/drawing/drawn_frame.h"

namespace lumora {

class gl_canvas final : public canvas {
public:
    // The ground is a texture whose upper left pixels are white.
    explicit gl_canvas(gl_texture& ground) : ground(ground) {}

    // A frame of so many units, as large as it fits into so many pixels. It holds until the next one begins.
    void begin(extent units, extent pixels, color ground);
    const drawn_frame& finish();

    float pixels_per_unit() const override { return scale; }

    void picture(texture& from, rect part, rect into) override;
    void letter(texture& from, rect part, rect into, color with) override;
    void fill(rect area, color with) override;
    void triangles(texture* from, std::span<const vertex> corners, effect* with) override;
    void picture_with(effect& how, texture& from, rect part, rect into) override;
    void push_clip(rect area) override;
    void pop_clip() override;
    void push_stencil(const std::function<void()>& draw_mask, float threshold, bool inverted) override;
    void pop_stencil() override;

private:
    quad& next_quad();
    std::uint8_t slot_of(gl_texture& which);
    std::uint8_t take_slot(gl_texture& which);
    void clipped(std::span<const corner> around);
    void put_round(gl_texture& from, rect part, rect into);
    void put_fan(std::span<const corner> shape);
    corner map(vec2 at, vec2 uv, color tint, std::uint8_t slot) const;

    void make_room();
    void end_batch();  // its textures keep their slots
    void flush();
    void flush_with(effect& how, gl_texture& from, const texels& part);
    void cover(stencil_use how);  // over all of the target

    gl_texture& ground;

    std::vector<quad> quads;  // never shrinks
    std::size_t count = 0;
    std::size_t room = 0;  // the count at which the batch or the store is full
    drawn_frame drawn;

    batch running;
    std::uint8_t used_slots = 0;
    static inline std::uint64_t batch_number = 0;  // textures know it, and outlive a canvas

    std::vector<rect> clips;
    float scale = 1;
};

}  // namespace lumora
