// Which card stands where in a floor's grid, and what a push changes there. Knows no node.
#pragma once

#include "club/protocol/club_records.h"

namespace lumora {

struct floor_cards {
    // Column by column, the upper row first. A cell may stay empty.
    std::vector<std::optional<club_table_record>> cells;
    // The last one that got the card of an empty table.
    std::optional<club_rule_record> offered_rule;
};

// Waiting tables, then full ones, then those in play; a rule that has none unstarted gets an empty table in
// the upper row.
floor_cards order_cards(club_tables floor);

// Replaces the table, takes it away when it has closed, or adds it if it belongs to this floor.
void apply_table_push(club_tables& floor, const club_table_record& pushed);

}  // namespace lumora
