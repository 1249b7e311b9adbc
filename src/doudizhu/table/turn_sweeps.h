// Shows whose turn it is among friends: a gold ring round his head, and a shade that wipes over it while his
// time runs. Where the server counts down instead, it shows nothing. Owned by the course of the game.
#pragma once

#include "table/seats/seat_panels.h"

namespace lumora::ddz {

class turn_sweeps {
public:
    turn_sweeps(seat_panels& seats, bool shown) : seats(seats), shown(shown) {}

    // It is nobody else's turn from now on; -1 is nobody's at all.
    void add_head_ani(int seat);
    void remove_head_ani();

private:
    seat_panels& seats;
    bool shown;
    handle<> sweep;
};

}  // namespace lumora::ddz
