// The nodes that show a picture, are grounded by one, or are cut by one.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/scene/node.h"

namespace lumora {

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
