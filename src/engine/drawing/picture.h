// Pictures: textures that are loaded once and shared, and sheets that hold many frames in one. A picture's
// name is looked for among the frames of the loaded sheets first, then as a file.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

// Pixels on the way to the screen. Size is known at once; decoding and upload wait until it is drawn.
class texture {
public:
    virtual ~texture() = default;
    virtual extent size() const = 0;  // in pixels
};

// A part of a texture, in its pixels from the top left.
struct frame {
    std::shared_ptr<texture> from;
    rect part;

    explicit operator bool() const { return from != nullptr; }
};

// The loaded sheets and textures. Owned by the engine.
class picture_store {
public:
    picture_store();
    ~picture_store();

    // Puts the frames of a ".plist" at everybody's disposal; false when it can't be read. Loading again reads
    // anew.
    bool load_sheet(const std::string& path);

    // A frame of a sheet, or a whole file; empty (and logged once) when there is neither.
    frame find(const std::string& name);
    bool has(const std::string& name) const;
    // A file only, even when a sheet has a frame of that name.
    frame file(const std::string& path);
    frame file(const std::string& path, rect part);
    // PNG or JPEG from anywhere, also from a server: its size is read from the header and refused above 4096
    // a side before anything is decoded.
    frame decode(std::string_view bytes);
    // From the top left, colours not multiplied by their alpha.
    frame from_pixels(int width, int height, std::span<const color> pixels);

    // Has other threads decode the files that are open by now, while this one does something else.
    void decode_ahead();

    // Forgets a cached file, so that the next who asks reads it again.
    void drop(const std::string& path);
    void drop_unused();

private:
    struct state;
    std::unique_ptr<state> self;
};

picture_store& pictures();

// A program of our own for one picture: the body of a fragment shader that changes `result`. It has `texel`
// (the picture's colour, alpha apart), `tint` (the node's), `uv` (0 to 1 over the picture, from its top
// left), `second` (the same place of the other picture, when one is set), and its named float uniforms. At
// first, result is texel * tint.
class effect {
public:
    static std::shared_ptr<effect> make(std::string body, std::vector<std::string> uniforms = {});
    virtual ~effect() = default;
    virtual void set(const std::string& uniform, float value) = 0;
    virtual void set_second(frame picture) = 0;
};

// Greys a picture, and masks one by the alpha of another.
// The grey one leaves out the node's own colour and opacity.
std::shared_ptr<effect> grey_effect();
std::shared_ptr<effect> mask_effect(frame mask);

// Cuts a picture to the ellipse that fits into it. Unlike other effects it is made of triangles and needs no
// draw call of its own: a club shows dozens of heads at once.
const std::shared_ptr<effect>& round_effect();

}  // namespace lumora
