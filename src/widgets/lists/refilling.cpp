/*
 * Guards the player's presses while a list changes, by comparing what stood where before and
 * after. rearrange notes the window place and identity of each visible row, runs the change, then
 * calls let_rest on rows that now lie where a different one was. refill does its clearing and
 * filling inside rearrange, so it is compared in the same way.
 */
#include "widgets/lists/refilling.h"

#include "engine/scene/text.h"
#include "engine/scene/touches.h"

namespace lumora {

namespace {

struct read_row {
    rect place;
    std::string tells;
};

// The rows of a table_view lie in frames without a name.
const std::string& name_of(const node& row) {
    return row.name().empty() && !row.children().empty() ? name_of(*row.children().back()) : row.name();
}

// "row_7" only counts, "im_item_7" is the layout's own, and in "group_7" somebody else may stand by now.
bool is_told_by_name(const std::string& name) {
    const auto begins = [&](const char* word) { return name.starts_with(word); };
    return !name.empty() && name.back() >= '0' && name.back() <= '9' &&
           std::ranges::none_of(std::array{"row_", "im_item_", "group_"}, begins);
}

void read(const node& branch, std::string& into) {
    // The line breaks keep the pieces apart: "ab" and "c" must not read the same as "a" and "bc".
    into += branch.name() + '\n';
    if (const auto* words = dynamic_cast<const label*>(&branch)) into += words->text() + '\n';
    for (const auto& child : branch.children()) read(*child, into);
}

read_row look_at(const node& row) {
    read_row seen{row.window_bounds(), name_of(row)};
    if (!is_told_by_name(seen.tells)) read(row, seen.tells);
    return seen;
}

std::vector<node*> rows_of(scroll_view& list) {
    std::vector<node*> shown;
    for (const auto& row : list.content().children())
        if (row->visible()) shown.push_back(row.get());
    return shown;
}

vec2 middle_of(const rect& area) { return area.origin + vec2{area.size.width, area.size.height} * 0.5f; }

}  // namespace

void rearrange(scroll_view& list, const std::function<void()>& change) {
    std::vector<read_row> before;
    for (const node* row : rows_of(list)) before.push_back(look_at(*row));
    change();
    for (node* row : rows_of(list)) {
        const read_row now = look_at(*row);
        const auto other = [&](const read_row& one) {
            // The middle decides: of rows 100 high, one shifted by 40 still has it in its own old
            // place, one shifted by 60 has it in its neighbour's.
            return one.place.contains(middle_of(now.place)) && one.tells != now.tells;
        };
        if (std::ranges::any_of(before, other)) let_rest(*row);
    }
}

void refill(list_view& list, const std::function<void()>& fill) {
    rearrange(list, [&] {
        const vec2 before = list.offset();
        list.clear_items();
        fill();
        // Asked only after the filling, since the reach depends on the new rows: from 500, a list
        // that reaches 320 goes to 320.
        const vec2 most = list.greatest_offset();
        list.set_offset({std::min(before.x, most.x), std::min(before.y, most.y)});
    });
}

}  // namespace lumora
