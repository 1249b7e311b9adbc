/*
 * Lays nodes out one after the other inside the scrolled content. Whatever changes the list here
 * ends in arrange(), which gives each item its position and z-order and then sets the content's
 * size. With that the base class brings the offset back within its limits, unless a finger holds
 * the view.
 */
#include "engine/controls/scrolling.h"

namespace lumora {

namespace {

void place_corner(node& one, vec2 lower_left) {
    one.set_position(lower_left + one.anchor() * vec2{one.size().width, one.size().height});
}

}  // namespace

void list_view::set_gap(float units) {
    gap = units;
    arrange();
}

node& list_view::push(std::unique_ptr<node> item) { return insert(std::move(item), items().size()); }

// The z-order is the place in the list, so that the content's children are the items in order.
node& list_view::insert(std::unique_ptr<node> item, std::size_t index) {
    std::vector<node*> behind;
    for (std::size_t i = index; i < items().size(); ++i) behind.push_back(items()[i].get());
    // Last first, so that no two share a z-order on the way: with three items and index 1, the
    // last gets 3, then the middle one 2.
    for (std::size_t i = behind.size(); i-- > 0;) behind[i]->set_z_order(static_cast<int>(index + i + 1));
    node& made = content().adopt(std::move(item), static_cast<int>(index));
    arrange();
    return made;
}

void list_view::clear_items() {
    content().remove_children();
    arrange();
}

void list_view::arrange() {
    // One gap short, as each item adds one: three of 40 with a gap of 10 make 140. With y pointing
    // up, the first then lies at 100.
    float length = items().empty() ? 0 : -gap;
    for (auto& item : items()) length += gap + (sideways() ? item->size().width : item->size().height);

    float at = 0;
    int order = 0;
    for (auto& item : items()) {
        const auto [width, height] = item->size();
        place_corner(*item, sideways() ? vec2{at, 0} : vec2{0, length - at - height});
        at += gap + (sideways() ? width : height);
        item->set_z_order(order++);
    }
    set_content_size(sideways() ? extent{length, size().height} : extent{size().width, length});
}

void list_view::set_size(extent size) {
    scroll_view::set_size(size);
    // Without this check, arrange() would create the content just because the size was set.
    if (has_content()) arrange();
}

std::unique_ptr<node> list_view::copy() const {
    auto made = std::make_unique<list_view>();
    made->look_like(*this);
    made->gap = gap;
    return made;
}

}  // namespace lumora
