// The row of a club's floors above its tables: each with its game and rule, or with a plus for the owner.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

using rules_by_floor = std::map<int, club_rule_record>;

std::string floor_button_name(int floor);

// Without `empty_floors` those that have a rule close up from the left.
void draw_floor_bar(club_screen& lobby, const rules_by_floor& rules, int marked_floor, bool empty_floors);

}  // namespace lumora
