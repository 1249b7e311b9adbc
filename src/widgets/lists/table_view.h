// A list of any length out of one row of the caller's layout. The row and a node that marks the list's place
// stay hidden; the list lives as long as the node it is on.
#pragma once

#include "engine/controls/scrolling.h"

namespace lumora {

struct table_rows {
    std::function<int()> loading_count_event;
    std::function<void(node& row, int index)>
        loading_data_event;  // from 1; sets everything that the row shows
    std::function<void(int index)> touch_event{};
    std::function<void()> scroll_event{};
};

class table_view : public reuse_list {
public:
    table_view(node& place, node& item, table_rows rows);

    // Asks for everything anew. The list stays where the player has scrolled to, and no press of his meets
    // another row than the one that he has read (refilling.h).
    void reload_data();

protected:
    extent row_size() const;

private:
    void tapped(const touch& row);

    node& item;
    table_rows rows;
};

// In the place that the layout has marked, filled at once.
table_view& add_table_view(node& place, node& item, table_rows rows);

}  // namespace lumora
