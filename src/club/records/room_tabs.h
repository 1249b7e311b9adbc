// The two tabs that list rooms: the player's own of a day, under his totals, and the whole club's. Each room
// leads to its rounds. Owned by the records dialog.
#pragma once

#include "club/events.h"
#include "club/records/record_rows.h"

namespace lumora {

class room_tabs {
public:
    room_tabs(tabbed_dialog& dialog, int day);

    void load_mine();
    void load_rooms();

private:
    void show_totals(const std::optional<club_records>& totals);
    void fill_mine(node& row, const room_record& room, int number);
    void fill_room(node& row, const room_record& room, int number);
    void open_room(const room_record& room, std::optional<int> queryId);
    void open_members_room(const room_record& room);

    tabbed_dialog& dialog;
    record_query asked;
    record_rows<room_record> mine, rooms;
};

}  // namespace lumora
