/*
 * Keeps a tree in which each parent owns its children, sorted by depth and, at equal depth, by the
 * order in which they were added. Leaving a running tree may set off code that changes the tree
 * itself, so handles are taken before and asked after. What few nodes need, such as names, touch
 * handlers and life tokens, is made at first use, and readers must allow for its absence.
 */
#include "engine/scene/node.h"

#include "engine/scene/events.h"
#include "engine/scene/tree.h"
#include "engine/system/census.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

std::uint32_t next_added = 0;

}  // namespace

node::node() { ++alive.nodes; }

node::~node() {
    --alive.nodes;
    if (!rarely) return;
    // Expires what life() gave out before the listeners are ended, so that nothing set off there
    // finds this node alive.
    rarely->alive.reset();
    if (rarely->listens) dispatcher::owner_ended(*this);
}

node::rarities& node::rare() {
    if (!rarely) rarely = std::make_unique<rarities>();
    return *rarely;
}

std::weak_ptr<void> node::life() const {
    auto& kept = const_cast<node*>(this)->rare().alive;
    if (!kept) kept = std::make_shared<char>();
    return kept;
}

// --- the tree

node& node::adopt(std::unique_ptr<node> child, int z_order, int tag) {
    node& made = *child;
    made.above = this;
    made.depth = z_order;
    made.added = ++next_added;
    if (tag != 0) made.own_tag = tag;
    // Searches from the end, so a new child goes after its equals: depth 0 among 0, 0, 5 lands
    // third.
    auto place = below.end();
    while (place != below.begin() && (*std::prev(place))->depth > z_order) --place;
    below.insert(place, std::move(child));
    // Comes after the insert, so that the child is in its place when it enters.
    if (is_running) {
        tree::enter(made);
        changed();
    }
    return made;
}

std::unique_ptr<node> node::take() {
    if (!above) return nullptr;
    if (is_running) {
        // Leaving may destroy this node, and then no member may be read; the handle tells.
        handle<> self(*this);
        tree::leave(*this);
        unseen_changes::note();
        if (!self || !above) return nullptr;  // its exit removed it from elsewhere
    }
    auto& beside = above->below;
    const auto place = std::ranges::find(beside, this, &std::unique_ptr<node>::get);
    std::unique_ptr<node> taken = std::move(*place);
    beside.erase(place);
    above = nullptr;
    return taken;
}

void node::remove() { tree::bury(take()); }

void node::remove_children() {
    // From the last one on: an exit may remove others, or add some that are to stay out of this.
    std::vector<handle<>> all;
    for (auto& child : below) all.emplace_back(*child);
    // A child that has ended, or has moved to another parent meanwhile, is left alone.
    for (auto& child : all)
        if (child && child->above == this) child->remove();
}

std::unique_ptr<node> node::copy() const { return std::make_unique<node>(); }

std::unique_ptr<node> node::clone() const {
    // copy() makes the right class with its own fields, and the rest is filled in here. Touch
    // handlers, claims and listeners are not carried over by this method.
    std::unique_ptr<node> made = copy();
    made->set_size(own_size);
    made->place = place;
    made->own_anchor = own_anchor;
    made->own_scale = own_scale;
    made->turned = turned;
    made->layer = layer;
    made->own_tag = own_tag;
    made->own_color = own_color;
    made->own_opacity = own_opacity;
    made->is_visible = is_visible;
    made->takes_touches = takes_touches;
    made->fades_children = fades_children;
    made->tints_children = tints_children;
    if (rarely) {
        made->rare().name = rarely->name;
        made->rare().values = rarely->values;
    }
    // The depth is passed because adopt() sets it anew. Equals keep their order, as they are
    // adopted in turn.
    for (auto& child : below) made->adopt(child->clone(), child->depth);
    return made;
}

node* node::find(std::string_view wanted) {
    if (name() == wanted) return this;
    // Depth first, so a match deep in an earlier child comes before one directly in a later child.
    for (auto& child : below)
        if (node* found = child->find(wanted)) return found;
    return nullptr;
}

node* node::child(int wanted) const {
    for (auto& one : below)
        if (one->own_tag == wanted) return one.get();
    return nullptr;
}

node* node::child(std::string_view wanted) const {
    for (auto& one : below)
        if (one->name() == wanted) return one.get();
    return nullptr;
}

const std::string& node::name() const {
    static const std::string none;
    return rarely ? rarely->name : none;
}

void node::set_name(std::string name) { rare().name = std::move(name); }

void node::keep_value(const std::string& key, std::any value) { rare().values[key] = std::move(value); }

const std::any* node::kept_value(const std::string& key) const {
    if (!rarely) return nullptr;
    auto found = rarely->values.find(key);
    return found == rarely->values.end() ? nullptr : &found->second;
}

// --- where it is

void node::set_size(extent size) {
    own_size = size;
    changed();
}

void node::set_anchor(vec2 share) {
    own_anchor = share;
    changed();
}

void node::set_scale(vec2 factors) {
    own_scale = factors;
    changed();
}

void node::set_rotation(float degrees) {
    turned = degrees;
    changed();
}

void node::set_z_order(int z_order) {
    if (z_order == depth) return;
    depth = z_order;
    if (!above) return;
    // `added` tells equals apart, so they keep their order though the sort is not stable, just as
    // adopt() would place them.
    std::ranges::sort(above->below, {}, [](auto& one) { return std::pair(one->depth, one->added); });
    changed();
}

void node::set_global_order(int order) {
    layer = std::int16_t(std::max(order, 0));
    changed();
}

vec2 node::to_window(vec2 point) const { return tree::in_window(*this)(point); }
vec2 node::from_window(vec2 point) const { return tree::in_window(*this).inverse()(point); }

rect node::bounds() const {
    extent scaled{own_size.width * own_scale.x, own_size.height * own_scale.y};
    // In the parent's measure, without rotation. With width 100, scale -1, anchor 0.5 and place 0
    // the corner comes to 50, and the next lines move it to -50, so that the rectangle has a
    // positive width.
    vec2 corner = place - vec2{scaled.width, scaled.height} * own_anchor;
    if (scaled.width < 0) corner.x += scaled.width;
    if (scaled.height < 0) corner.y += scaled.height;
    return {corner, {std::abs(scaled.width), std::abs(scaled.height)}};
}

rect node::window_bounds() const { return tree::in_window(*this).around({{}, own_size}); }

// --- how it looks

void node::set_visible(bool yes) {
    if (yes == is_visible) return;
    is_visible = yes;
    if (is_running) unseen_changes::note();
}

bool node::shown() const {
    // One hidden ancestor is enough to hide it.
    for (const node* one = this; one; one = one->above)
        if (!one->is_visible) return false;
    return is_running;
}

void node::set_opacity(int opacity) {
    own_opacity = std::uint8_t(std::clamp(opacity, 0, 255));
    changed();
}

void node::cascade_opacity(bool yes) {
    fades_children = yes;
    changed();
}

void node::cascade_color(bool yes) {
    tints_children = yes;
    changed();
}

void node::set_color(color tint) {
    own_color = tint;
    changed();
}

// --- touches

void node::on_touch(touch_handler handler) {
    rare().on_touched = std::move(handler);
    // Set even when the handler is empty: touched() then does nothing, and set_touchable(false) is
    // what turns touches off.
    takes_touches = true;
}

void node::set_touchable(bool yes) { takes_touches = yes; }

void node::set_claim(std::function<bool(vec2)> claims) {
    rare().claim = std::move(claims);
    takes_touches = true;
}

bool node::hit(vec2 window_point) const {
    // A claim takes the place of the rectangle. It is copied so that it may be replaced during its
    // own call, and without an answer the touch counts as a miss.
    if (rarely && rarely->claim) {
        bool claimed = false;
        guarded("touch claim", [&, claim = rarely->claim] { claimed = claim(window_point); });
        return claimed;
    }
    return rect{{}, own_size}.contains(from_window(window_point));
}

// A node with a claim counts a release anywhere as inside, without asking the claim again.
bool tree::released_inside(const node& control, vec2 window_point) {
    return (control.rarely && control.rarely->claim) || control.hit(window_point);
}

void node::touched(const touch& what) {
    if (!rarely || !rarely->on_touched) return;
    touch_handler call = rarely->on_touched;  // it may be replaced meanwhile
    call(what);
}

}  // namespace lumora
