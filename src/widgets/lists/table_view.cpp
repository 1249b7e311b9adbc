/*
 * Makes a list out of one hidden item by handing reuse_list the callbacks that count, size, make
 * and fill its rows. Filling stamps a row with its index from 1, and a touch reads that stamp
 * back, so a row that is filled again for another place reports the new one.
 */
#include "widgets/lists/table_view.h"

#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

constexpr float gap = 3;
constexpr const char* row_index = "index";

// What the list moves and what its owner fills: the copy lies at the foot of its row.
std::unique_ptr<node> make_row(const node& item) {
    auto row = std::make_unique<node>();
    auto copy = item.clone();
    copy->set_visible(true);
    copy->set_anchor({0, 0});
    copy->set_position({0, 0});
    // The fill callback finds the copy again with child(1), so the two must agree.
    row->adopt(std::move(copy), 1, 1);
    return row;
}

}  // namespace

table_view::table_view(node& place, node& item, table_rows given)
    : reuse_list(place.size()), item(item), rows(std::move(given)) {
    place.set_visible(false);
    item.set_visible(false);
    const rect area = place.bounds();
    set_position(area.origin);
    if (rows.scroll_event) on_scroll(rows.scroll_event);
    // A missing count callback or a negative count gives an empty list.
    set_source(
        {.count = [this] { return rows.loading_count_event ? std::max(0, rows.loading_count_event()) : 0; },
         .row_size = [this](std::size_t) { return row_size(); },
         .make_row =
             [this] {
                 auto row = make_row(this->item);
                 if (rows.touch_event) row->on_touch([this](const touch& what) { tapped(what); });
                 return row;
             },
         .fill =
             [this](node& row, std::size_t index) {
                 row.set_size(row_size());
                 row.set_value(row_index, int(index) + 1);
                 if (rows.loading_data_event) rows.loading_data_event(*row.child(1), int(index) + 1);
             }});
}

void table_view::reload_data() {
    rearrange(*this, [this] { reload(); });
}

// An item 80 high gets a row of 83, and the 3 stay free above the copy.
extent table_view::row_size() const { return {size().width, item.size().height + gap}; }

void table_view::tapped(const touch& row) {
    // touch_event needs no test here, because rows get this handler only if it was set when they
    // were made.
    if (row.phase == touch::ended) rows.touch_event(row.target.value<int>(row_index));
}

table_view& add_table_view(node& place, node& item, table_rows rows) {
    // The place must already have a parent, which becomes the list's parent too.
    return place.parent()->add<table_view>(place, item, std::move(rows));
}

}  // namespace lumora
