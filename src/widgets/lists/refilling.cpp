#include "widgets/lists/refilling.h"

#include "core/views/unasked.h"
#include "engine/scene/text.h"

namespace lumora {

namespace {

bool is_figure(char letter) { return letter >= '0' && letter <= '9'; }

struct read_row {
    rect place;
    std::string tells;
};

// The rows of a table_view lie in frames without a name.
const std::string& name_of(const node& row) {
    return row.name().empty() && !row.children().empty() ? name_of(*row.children().back()) : row.name();
}

// As in "goods_7". "row_7" only counts, and "im_item_7" is the layout's own.
bool holds_id(const std::string& name) {
    return !name.empty() && is_figure(name.back()) && !name.starts_with("row_") &&
           !name.starts_with("im_item");
}

// What is known by its id is the same whatever is left of it, but no longer under another name or price.
std::string words_of(const label& shown, bool is_known) {
    constexpr std::array always_count = {"label_name", "label_id", "label_price"};
    std::string words = shown.text();
    if (is_known && std::ranges::count(always_count, shown.name()) == 0) std::erase_if(words, is_figure);
    return words;
}

void read(const node& branch, bool is_known, std::string& into) {
    into += branch.name() + '\n';
    if (branch.touchable() && !branch.visible()) into += "can't be pressed\n";
    if (const auto* shown = dynamic_cast<const label*>(&branch)) into += words_of(*shown, is_known) + '\n';
    for (const auto& child : branch.children()) read(*child, is_known, into);
}

read_row look_at(const node& row) {
    read_row seen{row.window_bounds(), {}};
    read(row, holds_id(name_of(row)), seen.tells);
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
            return one.place.contains(middle_of(now.place)) && one.tells != now.tells;
        };
        if (std::ranges::any_of(before, other)) let_eyes_follow(*row);
    }
}

void refill(list_view& list, const std::function<void()>& fill) {
    rearrange(list, [&] {
        const vec2 before = list.offset();
        list.clear_items();
        fill();
        const vec2 most = list.greatest_offset();
        list.set_offset({std::min(before.x, most.x), std::min(before.y, most.y)});
    });
}

}  // namespace lumora
