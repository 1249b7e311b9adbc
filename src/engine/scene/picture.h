// Pictures: textures that are loaded once and shared, sheets that hold many frames in one, and the node that
// shows one of them. A picture's name is looked for among the frames of the loaded sheets first, then as a
// file.
#pragma once

#include "engine/scene/node.h"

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

class image : public node {
public:
    image();
    explicit image(const std::string& picture);

    // Takes the picture's own size unless told to keep the node's. False when there is no such picture: then
    // the node shows nothing.
    bool show_picture(const std::string& name, bool keep_size = false);
    void show_frame(frame what, bool keep_size = false);
    // A rectangle of a file, in pixels from its top left.
    bool show_part(const std::string& path, rect part, bool keep_size = false);
    const std::string& picture() const { return shown_name; }

    // Corners of so many pixels keep their shape when the node is stretched. One value serves all sides.
    struct nine_slice {
        float left = 0, top = 0, right = 0, bottom = 0;
    };
    void set_nine_slice(nine_slice corners);
    void set_flipped(bool horizontally, bool vertically);

    void set_effect(std::shared_ptr<effect> how);

    void draw(canvas& on) override;
    std::unique_ptr<node> copy() const override;

protected:
    // For copies of subclasses.
    void look_like(const image& other) {
        what = other.what;
        shown_name = other.shown_name;
        corners = other.corners;
        flipped_x = other.flipped_x;
        flipped_y = other.flipped_y;
        how = other.how;
    }

    frame what;
    std::string shown_name;
    nine_slice corners;
    bool flipped_x = false, flipped_y = false;
    std::shared_ptr<effect> how;
};

// A container that may have a coloured ground or a picture, and may cut off what sticks out.
class panel : public image {
public:
    panel();
    explicit panel(extent size, color ground = {0, 0, 0, 0});

    void set_ground(color with);
    void set_clipping(bool yes);
    // Whether children placed relative to the panel follow its size; on at first.
    void set_follow(bool yes);
    bool follows() const { return children_follow; }

    void draw(canvas& on) override;
    void draw_branch(canvas& on) override;
    bool reveals(vec2 window_point) const override;
    std::unique_ptr<node> copy() const override;

protected:
    void look_like(const panel& other) {
        image::look_like(other);
        ground = other.ground;
        clips = other.clips;
        children_follow = other.children_follow;
    }

private:
    color ground{0, 0, 0, 0};
    bool clips = false;
    bool children_follow = true;
};

// Shows what is below it only where its mask shows something, or only where not.
class clipping : public node {
public:
    void set_mask(std::unique_ptr<node> mask);
    node* mask() const { return cut.get(); }
    void set_inverted(bool yes);
    void set_threshold(float alpha);  // 0 to 1: how opaque the mask must be to count

    void draw_branch(canvas& on) override;
    std::unique_ptr<node> copy() const override;

private:
    std::unique_ptr<node> cut;
    bool inverted = false;
    float threshold = 0;
};

}  // namespace lumora
