// The two tabs of the records that only the owner has: the room cards spent day by day, and who has cleaned
// whose ranking. Owned by the records dialog.
#pragma once

#include "club/events.h"
#include "club/records/record_rows.h"

namespace lumora {

class owner_tabs {
public:
    explicit owner_tabs(tabbed_dialog& dialog);

    void load_consumption();
    void load_cleanings();

private:
    void take_consumption(const club_consumption& told);
    void fill_day(node& row, const club_consume_row& day, int number);
    void fill_cleaning(node& row, const club_cleaning& entry, int number);

    tabbed_dialog& dialog;
    const int agId;
    record_rows<club_consume_row> days;
    record_rows<club_cleaning> cleanings;
};

}  // namespace lumora
