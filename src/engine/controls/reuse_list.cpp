/*
 * Shows a long list with few nodes by moving and refilling those that have left the view. reload()
 * asks the source for the sizes and sums them up in `starts`, which holds one number more than
 * there are entries. Each change of offset or size then leads to show_rows(), which frees the rows
 * out of sight and gives them to entries that came into it. New nodes are made only when no free
 * one is left.
 */
#include "engine/controls/scrolling.h"
#include "engine/system/guard.h"

namespace lumora {

namespace {

// With starts of 0, 40, 100 and 150, entry 1 lies at 150 - 100 = 50 above the content's lower
// edge.
vec2 place_of(const std::vector<float>& starts, std::size_t index, bool sideways) {
    return sideways ? vec2{starts[index], 0} : vec2{0, starts.back() - starts[index + 1]};
}

}  // namespace

void reuse_list::set_source(source what) {
    from = std::move(what);
    reload();
}

void reuse_list::reload() {
    if (rows.empty()) content().remove_children();  // those of a list that this one is a copy of
    const std::size_t count = from.count ? from.count() : 0;
    starts.assign(1, 0);
    for (std::size_t i = 0; i < count; ++i) {
        const extent row = from.row_size ? from.row_size(i) : extent{};
        starts.push_back(starts.back() + (sideways() ? row.width : row.height));
    }
    content().set_size(sideways() ? extent{starts.back(), size().height}
                                  : extent{size().width, starts.back()});
    // By number and with copies, because the source's fill runs inside and `rows` may grow if it
    // scrolls the list.
    for (std::size_t at = 0; at < rows.size(); ++at) {
        const auto [shown, index] = rows[at];
        if (index >= count || !shown) {
            rows[at].index = unused;
            continue;
        }
        shown->set_position(place_of(starts, index, sideways()));
        refresh_row(index);
    }
    const vec2 most = greatest_offset();
    // Gets to show_rows() through moved_to(), even if the offset stays the same.
    set_offset({std::min(offset().x, most.x), std::min(offset().y, most.y)});
}

void reuse_list::moved_to(vec2 offset) {
    scroll_view::moved_to(offset);
    show_rows();
}

void reuse_list::set_size(extent size) {
    scroll_view::set_size(size);
    show_rows();
}

// The reference holds only until `rows` grows again.
reuse_list::made_row& reuse_list::free_row() {
    for (auto& row : rows)
        if (row.index == unused && row.shown) return row;
    auto made = from.make_row ? from.make_row() : std::make_unique<node>();
    return rows.emplace_back(made_row{content().adopt(std::move(made))});
}

void reuse_list::show_rows() {
    if (starts.size() < 2) {
        for (auto& row : rows)
            if (row.shown) row.shown->set_visible(false);
        return;
    }
    const float first_seen = sideways() ? offset().x : offset().y;
    const float last_seen = first_seen + (sideways() ? size().width : size().height);
    const auto in_sight = [&](std::size_t index) {
        return starts[index + 1] > first_seen && starts[index] < last_seen;
    };
    // Freed before any are handed out, so that the loop below finds them.
    for (auto& row : rows) {
        if (row.index != unused && !in_sight(row.index)) row.index = unused;
        if (row.index == unused && row.shown) row.shown->set_visible(false);
    }
    // The first entry that ends beyond the upper edge: at 40 in 0, 40, 100, 150 that is entry 1.
    // The search needs `starts` in rising order, so no row size may be negative.
    const auto after_first = std::upper_bound(starts.begin() + 1, starts.end(), first_seen);
    for (auto i = static_cast<std::size_t>(after_first - starts.begin() - 1); i + 1 < starts.size(); ++i) {
        if (!in_sight(i)) break;
        if (row(i)) continue;
        made_row& used = free_row();
        used.index = i;
        // A copy, since `used` would dangle if filling made `rows` grow. The index is set before
        // that, as refresh_row() finds the row by it.
        const handle<> shown = used.shown;
        shown->set_position(place_of(starts, i, sideways()));
        shown->set_visible(true);
        refresh_row(i);
    }
}

void reuse_list::refresh_row(std::size_t index) {
    if (node* shown = row(index); shown && from.fill) guarded("list row", [&] { from.fill(*shown, index); });
}

node* reuse_list::row(std::size_t index) {
    for (auto& row : rows)
        if (row.index == index) return row.shown.get();
    return nullptr;
}

// The handles in `rows` point at this list's own nodes and stay behind. Without `starts` the copy
// places no rows until its reload() is called.
std::unique_ptr<node> reuse_list::copy() const {
    auto made = std::make_unique<reuse_list>();
    made->look_like(*this);
    made->from = from;
    return made;
}

}  // namespace lumora
