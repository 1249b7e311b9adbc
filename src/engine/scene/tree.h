// The engine's walks over nodes: entering and leaving, drawing order, touches, and freeing what was removed.
// Nothing but the engine calls them; screens use node.h alone.
#pragma once

#include "engine/drawing/canvas.h"
#include "engine/scene/node.h"

namespace lumora {

struct node::rarities {
    std::string name;
    std::map<std::string, std::any> values;
    touch_handler on_touched;
    std::function<bool(vec2)> claim;
    std::shared_ptr<running_actions> actions;  // null until the first
    std::shared_ptr<void> alive;
    bool listens = false;  // to events
};

class tree {
public:
    // A branch joins the running scene, or leaves it.
    static void enter(node& root);
    static void leave(node& root);

    // Keeps a removed object until sweep(), at the frame's end.
    static void bury(std::unique_ptr<node> removed);
    static void sweep();

    // Draws a whole scene: nodes with a global order after all others.
    static void draw_scene(node& root, canvas& on);
    // Draws a node and what is below it, with its own place and colour applied. Nodes that draw below
    // themselves in an order or a frame of their own call it for each child.
    static void draw(node& branch, canvas& on);

    // Whether one is drawn later than the other; both in the running scene.
    static bool in_front(const node& one, const node& other);

    // The front node that a press at this place belongs to, or null.
    static node* touched_at(node& root, vec2 window_point);
    // Layers that claim touches by a rule of their own keep them to the end.
    static bool released_inside(const node& control, vec2 window_point);

    // Its end ends what listens on its behalf.
    static void set_listens(node& owner) { owner.rare().listens = true; }

    // Place of a node in its parent, and in the window.
    static transform local(const node& of);
    static transform in_window(const node& of);

private:
    using layered = std::vector<std::pair<int, node*>>;
    static void collect_touched(node& branch, vec2 at, int layer, layered& into);
    // Takes up the brush for a node, coming from its parent's.
    static void dip(const node& branch, const canvas::brush& above, canvas::brush& into);
    static void draw_children(std::span<const std::unique_ptr<node>> children, canvas& on);
    friend class node;
};

}  // namespace lumora
