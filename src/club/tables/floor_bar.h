// The row of a club's floors above its tables: each with its game and rule, or with a plus for the owner.
// The quick join and his two buttons are for the floor that is marked.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

using rules_by_floor = std::map<int, club_rule_record>;

class floor_bar {
public:
    struct presses {
        std::function<void(int floor)> tap, edit, remove;
    };
    floor_bar(club_screen& lobby, const presses& heard);

    // For who doesn't keep the floors, those that have a rule close up from the left.
    void draw(const rules_by_floor& rules, int to_mark, bool keeps_floors);

private:
    club_screen& lobby;
    int marked_floor = FLOOR_MAIN;
};

}  // namespace lumora
