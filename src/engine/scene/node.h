// What a scene is made of. A parent owns its children; everybody else holds a handle<> that reads as null
// once the object is gone. Subclasses draw something or answer touches.
#pragma once

#include "engine/drawing/geometry.h"
#include "engine/drawing/unseen_changes.h"

namespace lumora {

class action;
class canvas;
class node;
class running_actions;

// A weak pointer to a node of a known type: null when the node has ended.
template <class T = node>
class handle {
public:
    handle() = default;
    handle(T& target) : target(&target), life(target.life()) {}
    handle(T* target) : handle(target ? handle(*target) : handle()) {}

    T* get() const { return life.expired() ? nullptr : target; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    T* target = nullptr;
    std::weak_ptr<void> life;
};

// A touch as its control sees it. Where a press starts decides who gets the rest of it.
struct touch {
    enum kind {
        began,
        moved,
        ended,
        cancelled
    };  // ended: released inside; cancelled: outside, or taken over

    kind phase;
    vec2 at;  // in the window, design units
    node& target;
    bool broken_off = false;  // a cancel that is no release: the player meant nothing by it
};

class node {
public:
    node();
    virtual ~node();
    node(const node&) = delete;
    node& operator=(const node&) = delete;

    // --- the tree

    node* parent() const { return above; }
    // In drawing order: by z-order, equal ones in order of adding.
    const std::vector<std::unique_ptr<node>>& children() const { return below; }

    // Makes a child in place: auto& title = panel.add<label>("加入房间", 36);
    template <class T, class... Arguments>
    T& add(Arguments&&... arguments) {
        return static_cast<T&>(adopt(std::make_unique<T>(std::forward<Arguments>(arguments)...)));
    }
    // A child added to a running parent enters at once. Negative z-orders lie behind the parent's own
    // picture.
    node& adopt(std::unique_ptr<node> child, int z_order = 0, int tag = 0);

    // Leaves the tree at once: its exit runs, it is drawn, found, touched and told of events no more. The
    // object lives on until the frame's end, so that a node may end itself, its parent or the scene in its
    // own callback. A view may take its time to close.
    virtual void remove();
    void remove_children();

    // Out of the tree, into the caller's hands; its actions go on when it enters again.
    std::unique_ptr<node> take();

    // A copy of the whole branch with names, looks and places, without touch handlers, actions and listeners.
    std::unique_ptr<node> clone() const;

    // Itself or the first below it, depth first.
    node* find(std::string_view name);
    template <class T>
    T* find(std::string_view name) {
        return dynamic_cast<T*>(find(name));
    }
    node* child(int tag) const;
    node* child(std::string_view name) const;

    // Whether it belongs to the running scene.
    bool running() const { return is_running; }

    // --- who it is

    const std::string& name() const;
    void set_name(std::string name);
    int tag() const { return own_tag; }
    void set_tag(int tag) { own_tag = tag; }

    // Free values that the application keeps on a node.
    template <class T>
    void set_value(const std::string& key, T value) {
        keep_value(key, std::move(value));
    }
    bool has_value(const std::string& key) const { return kept_value(key) != nullptr; }
    template <class T>
    T value(const std::string& key, T otherwise = {}) const {
        const T* kept = std::any_cast<T>(kept_value(key));
        return kept ? *kept : otherwise;
    }

    // --- where it is; positions are the parent's, from its lower left

    vec2 position() const { return place; }
    void set_position(vec2 at) {
        place = at;
        changed();
    }
    void set_x(float x) { set_position({x, place.y}); }
    void set_y(float y) { set_position({place.x, y}); }

    extent size() const { return own_size; }
    virtual void set_size(extent size);

    // The point of the node that lies on its position, as a share of its size. The centre for pictures, texts
    // and buttons, the lower left for plain nodes, panels and lists.
    vec2 anchor() const { return own_anchor; }
    void set_anchor(vec2 share);

    vec2 scale() const { return own_scale; }
    void set_scale(vec2 factors);
    void set_scale(float factor) { set_scale({factor, factor}); }

    float rotation() const { return turned; }  // degrees, clockwise
    void set_rotation(float degrees);

    int z_order() const { return depth; }
    void set_z_order(int z_order);
    // Lifts the node and what is below it out of the tree's order: 0 is the tree's own place, higher draws
    // later.
    int global_order() const { return layer; }
    void set_global_order(int order);

    vec2 to_window(vec2 point) const;  // from this node's own space
    vec2 from_window(vec2 point) const;
    rect bounds() const;         // in the parent's space, without rotation
    rect window_bounds() const;  // the upright box around it in the window

    // --- how it looks

    bool visible() const { return is_visible; }
    void set_visible(bool yes);
    bool shown() const;  // visible, and all above it too, and running

    std::uint8_t opacity() const { return own_opacity; }
    void set_opacity(int opacity);  // 0 to 255, clamped
    // Whether children fade and are tinted with it; both are on at first.
    void cascade_opacity(bool yes);
    void cascade_color(bool yes);
    color tint() const { return own_color; }
    void set_color(color tint);

    // --- touches

    using touch_handler = std::function<void(const touch&)>;

    // One handler a node, the later one replaces the earlier. Makes the node touchable.
    void on_touch(touch_handler handler);
    // A node that is made untouchable while it is held gets no release.
    bool touchable() const { return takes_touches; }
    void set_touchable(bool yes);
    // Layers: asked in drawing order, the front one first, with the window's point; yes claims and swallows
    // the touch. Without a claim a touchable node takes what lies within its bounds.
    void set_claim(std::function<bool(vec2)> claims);
    virtual bool hit(vec2 window_point) const;

    // --- time

    // Actions run on hidden nodes too, and die with the node. The number stops one of them.
    using action_id = std::uint64_t;
    action_id run(action what);
    void stop(action_id one);
    void stop_actions();
    bool acting() const;

    // A call after so many seconds that ends with the node.
    action_id after(double seconds, std::function<void()> call);

    // --- for subclasses

    // Entering goes from parent to children, leaving from children to parent.
    virtual void on_enter() {}
    virtual void on_entered() {}  // all of the branch has entered
    virtual void on_exit() {}

    // Draws the node's own picture within (0, 0) to size(); its transform, colour and opacity are applied.
    virtual void draw(canvas&) {}
    // For nodes that clip or redirect what is below them.
    virtual void draw_branch(canvas& on);
    // An empty node of the same kind with the same looks; clone() fills in the rest.
    virtual std::unique_ptr<node> copy() const;
    // The handler's call; controls put their own behaviour in front of it.
    virtual void touched(const touch& what);
    // Shown all that happens to a touch of a node below, before that node hears it. Yes takes the touch over:
    // the node below gets a cancel, and this one the rest, starting with this very move.
    virtual bool takes_over(const touch&) { return false; }
    // Whether what is below can be seen, and so touched, at this point of the window; clipping nodes say no
    // outside.
    virtual bool reveals(vec2) const { return true; }
    // A screen or a dialog, with all that is below it. A double tap stays in the one where it began.
    virtual bool is_screen() const { return false; }

protected:
    // For setters of subclasses: draws anew only if the node can be seen at all.
    void changed() {
        if (unseen_changes::is_noted()) return;  // no need to fetch the node from memory
        if (is_running && is_visible) unseen_changes::note();
    }

private:
    template <class T>
    friend class handle;
    friend class tree;  // the engine's walks: drawing, touching, entering, ordering
    std::weak_ptr<void> life() const;

    // Called by the walks that enter and leave the scene: actions rest outside of it. Both in acting.cpp,
    // with run() and what belongs to it.
    void wake_actions();
    void rest_actions();

    void keep_value(const std::string& key, std::any value);
    const std::any* kept_value(const std::string& key) const;

    // What many nodes don't have, and no frame reads.
    struct rarities;
    rarities& rare();

    // Each drawn frame reads the first of these for every node, so they lie together.
    node* above = nullptr;
    vec2 place;
    extent own_size;
    vec2 own_anchor;
    vec2 own_scale{1, 1};
    float turned = 0;
    color own_color;
    std::uint8_t own_opacity = 255;
    bool is_visible = true;
    bool is_running = false;
    bool takes_touches = false;
    bool fades_children = true;
    bool tints_children = true;
    std::int16_t layer = 0;
    int depth = 0;
    std::vector<std::unique_ptr<node>> below;

    std::uint32_t added = 0;  // keeps equal z-orders in order of adding
    int own_tag = 0;
    std::unique_ptr<rarities> rarely;
};

}  // namespace lumora
