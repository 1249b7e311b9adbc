#include "engine/scene/tree.h"

#include <numbers>

#include "engine/system/guard.h"

namespace lumora {

namespace {

std::vector<std::unique_ptr<node>>& removed_nodes() {
    static std::vector<std::unique_ptr<node>> all;
    return all;
}

constexpr color white;

}  // namespace

// --- entering, leaving, ending

void tree::enter(node& root) {
    root.is_running = true;
    root.wake_actions();
    handle<> self(root);
    guarded("enter", [&] { root.on_enter(); });
    // Whoever is added while the others enter has entered by itself.
    std::vector<handle<>> inside;
    if (self)
        for (auto& child : root.below)
            if (!child->is_running) inside.emplace_back(*child);
    for (auto& child : inside)
        if (self && root.is_running && child && child->above == &root && !child->is_running) enter(*child);
    if (self && root.is_running) guarded("entered", [&] { root.on_entered(); });
}

void tree::leave(node& root) {
    std::vector<handle<>> inside;
    for (auto& child : root.below) inside.emplace_back(*child);
    for (auto& child : inside)
        if (child && child->above == &root && child->is_running) leave(*child);
    root.is_running = false;
    root.rest_actions();
    guarded("exit", [&] { root.on_exit(); });
}

void tree::bury(std::unique_ptr<node> removed) {
    if (removed) removed_nodes().push_back(std::move(removed));
}

void tree::sweep() {
    // Ending one may remove others.
    while (!removed_nodes().empty()) {
        auto ending = std::exchange(removed_nodes(), {});
        ending.clear();
    }
}

// --- places

transform tree::local(const node& of) {
    vec2 factor = of.own_scale;
    float a = factor.x, b = 0, c = 0, d = factor.y;
    if (of.turned != 0) {
        float angle = of.turned * std::numbers::pi_v<float> / 180;
        float cosine = std::cos(angle), sine = std::sin(angle);
        a = cosine * factor.x;
        b = -sine * factor.x;
        c = sine * factor.y;
        d = cosine * factor.y;
    }
    float x = of.own_anchor.x * of.own_size.width, y = of.own_anchor.y * of.own_size.height;
    return {a, b, c, d, of.place.x - a * x - c * y, of.place.y - b * x - d * y};
}

transform tree::in_window(const node& of) {
    transform map = local(of);
    for (const node* one = of.above; one; one = one->above) map = local(*one) * map;
    return map;
}

// --- drawing

inline void tree::dip(const node& branch, const canvas::brush& above, canvas::brush& into) {
    into.by = &branch;
    into.place = above.place * local(branch);
    into.tint = into.below = above.below;
    color own = branch.own_color;
    own.a = branch.own_opacity;
    if (own == white) return;
    into.tint = above.below * own;
    if (!branch.tints_children) own.r = own.g = own.b = 255;
    if (!branch.fades_children) own.a = 255;
    into.below = above.below * own;
}

void tree::draw(node& branch, canvas& on) {
    if (!branch.is_visible) return;
    if (branch.layer != 0) {
        on.later.push_back({branch.layer, &branch, on.now});
        return;
    }
    const canvas::brush before = on.now;
    dip(branch, before, on.now);
    branch.draw_branch(on);
    on.now = before;
}

void tree::draw_children(std::span<const std::unique_ptr<node>> children, canvas& on) {
    for (const auto& child : children) draw(*child, on);
}

void node::draw_branch(canvas& on) {
    const auto front = std::ranges::find_if(below, [](auto& child) { return child->depth >= 0; });
    tree::draw_children({below.begin(), front}, on);
    draw(on);
    tree::draw_children({front, below.end()}, on);
}

void tree::draw_scene(node& root, canvas& on) {
    draw(root, on);
    while (!on.later.empty()) {  // some have others below them
        const auto next = std::ranges::min_element(on.later, {}, &canvas::lifted::order);
        const canvas::lifted one = *next;
        on.later.erase(next);
        const canvas::brush before = on.now;
        dip(*one.which, one.as, on.now);
        one.which->draw_branch(on);
        on.now = before;
    }
}

// --- order and touches

bool tree::in_front(const node& one, const node& other) {
    auto path = [](const node& to) {
        std::vector<const node*> way;
        for (const node* at = &to; at; at = at->above) way.push_back(at);
        std::reverse(way.begin(), way.end());
        return way;
    };
    auto layer_of = [](const std::vector<const node*>& way) {
        int layer = 0;
        for (const node* at : way)
            if (at->layer != 0) layer = at->layer;
        return layer;
    };
    auto one_way = path(one), other_way = path(other);
    if (int a = layer_of(one_way), b = layer_of(other_way); a != b) return a > b;

    auto [a, b] = std::mismatch(one_way.begin(), one_way.end(), other_way.begin(), other_way.end());
    if (a == one_way.end()) return b != other_way.end() && (*b)->depth < 0;
    if (b == other_way.end()) return (*a)->depth >= 0;
    return std::pair((*a)->depth, (*a)->added) > std::pair((*b)->depth, (*b)->added);
}

void tree::collect_touched(node& branch, vec2 at, int layer, layered& into) {
    if (!branch.is_visible) return;
    if (branch.layer != 0) layer = branch.layer;
    const bool reveals = branch.reveals(at);
    auto child = branch.below.begin();
    for (; child != branch.below.end() && (*child)->depth < 0; ++child)
        if (reveals) collect_touched(**child, at, layer, into);
    if (branch.takes_touches) into.emplace_back(layer, &branch);
    for (; child != branch.below.end(); ++child)
        if (reveals) collect_touched(**child, at, layer, into);
}

node* tree::touched_at(node& root, vec2 window_point) {
    layered all;
    collect_touched(root, window_point, 0, all);
    std::ranges::stable_sort(all, {}, &layered::value_type::first);
    for (const auto& [layer, one] : std::views::reverse(all))
        if (one->running() && one->hit(window_point)) return one;
    return nullptr;
}

}  // namespace lumora
