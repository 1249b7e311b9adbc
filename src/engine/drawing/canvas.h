// Where nodes draw themselves. Gathers quads of many textures into few draw calls; nothing reaches the
// graphics driver before it has to. Made by the engine for each drawn frame, in design units of the window.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

class effect;
class node;
class texture;

// Maps a node's own space into the window: x' = a x + c y + tx, y' = b x + d y + ty.
struct transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    vec2 operator()(vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    transform operator*(const transform& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    transform inverse() const;
    rect around(rect area) const;  // the upright box around it
};

// One corner: place in the window, place in the texture (0 to 1, from its top left), colour not
// premultiplied.
struct vertex {
    vec2 at;
    vec2 uv;
    color tint;
};

class canvas {
public:
    virtual ~canvas() = default;

    // The state in which a node's draw() is called.
    const transform& place() const { return now.place; }
    color tint() const { return now.tint; }
    // For draw_branch(): shows the node and what is below it moved or fainter, until it is drawn.
    void adjust(const transform& own, float opacity);
    // For what is made to fit the window's pixels, such as letters.
    virtual float pixels_per_unit() const = 0;

    // A rectangle in the node's own space, filled by a part of a texture given in its pixels from the top
    // left. A negative width or height mirrors it.
    virtual void picture(texture& from, rect part, rect into) = 0;
    // The same in this very colour, whatever the node's own is; for outlines and shadows of letters.
    virtual void letter(texture& from, rect part, rect into, color with) = 0;
    virtual void fill(rect area, color with) = 0;
    // Triangles of the node's own making, three corners each, in its own space; effect may be null.
    virtual void triangles(texture* from, std::span<const vertex> corners, effect* with = nullptr) = 0;

    // A picture drawn by a program of its own.
    virtual void picture_with(effect& how, texture& from, rect part, rect into) = 0;

    // What follows is drawn only within the rectangle (own space; its upright box if it is turned) until the
    // matching pop.
    virtual void push_clip(rect area) = 0;
    virtual void pop_clip() = 0;
    // What follows is drawn only where the mask drew something more opaque than the threshold, or only where
    // not.
    virtual void push_stencil(const std::function<void()>& draw_mask, float threshold, bool inverted) = 0;
    virtual void pop_stencil() = 0;

protected:
    friend class tree;  // sets the brush for each node

    struct brush {
        const node* by = nullptr;  // whose turn it is
        transform place;
        color tint;   // the node's own, with what it has from above
        color below;  // what its children have from above
    };
    brush now;

    // Nodes with a global order, which wait for their turn.
    struct lifted {
        int order;
        node* which;
        brush as;
    };
    std::vector<lifted> later;
};

}  // namespace lumora
