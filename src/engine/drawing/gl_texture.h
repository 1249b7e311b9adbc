// Textures as the graphics driver has them. Uploaded when first drawn; they outlive the window, and are
// uploaded again for the next.
#pragma once

#include <future>

#include "engine/drawing/bitmap.h"
#include "engine/drawing/picture.h"
#include "engine/system/census.h"

namespace lumora {

constexpr int widest_texture = 2048;  // what every phone takes

// The edges of a part, as shares of the whole from its top left.
struct texels {
    float left, top, right, bottom;
};

class gl_texture : public texture {
public:
    explicit gl_texture(extent pixels) : pixels(pixels), per_pixel{1 / pixels.width, 1 / pixels.height} {}
    ~gl_texture() override;

    extent size() const override { return pixels; }
    texels texels_of(const rect& part) const {
        const float left = part.origin.x * per_pixel.x, top = part.origin.y * per_pixel.y;
        return {left, top, left + part.size.width * per_pixel.x, top + part.size.height * per_pixel.y};
    }

    // To the driver's active unit.
    void bind();

    // No other texture has it, nor this one once its pixels mean something else.
    std::uint64_t serial() const { return own_serial; }
    // Whether nothing shows through this part; no, where that is not known.
    virtual bool is_opaque(const texels&) const { return false; }

protected:
    void renew() { own_serial = ++serials; }

    // Both with the texture bound: all of it for a new context, and what has changed since.
    virtual void upload() = 0;
    virtual void refresh() {}

private:
    friend class gl_canvas;

    extent pixels;
    vec2 per_pixel;

    counted<&census::textures> one_more;
    static inline std::uint64_t serials = 0;
    std::uint64_t own_serial = ++serials;

    unsigned id = 0;
    unsigned context = 0;  // the one that knows the id

    // Where the running batch has it.
    std::uint64_t batch = 0;
    std::uint8_t slot = 0;
};

// A picture that is decoded when it is first drawn, and then forgotten here.
class picture_texture final : public gl_texture {
public:
    using decoder = std::function<bitmap()>;
    picture_texture(extent pixels, decoder decode) : gl_texture(pixels), decode(std::move(decode)) {}

    bool is_opaque(const texels& part) const override;
    bitmap decoded() const { return decode(); }  // anew with each call
    void decode_ahead();                         // on another thread, for the next upload

private:
    void upload() override;
    bitmap prepare();
    void note_opaque_blocks(const bitmap& picture);

    decoder decode;
    std::future<bitmap> ahead;
    int width = 0, height = 0;  // as uploaded
    std::vector<bool> opaque_blocks;
};

// Counts the contexts of this process; 0 while there is none.
unsigned current_context();
void set_current_context(bool there);

}  // namespace lumora
