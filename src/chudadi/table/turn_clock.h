// Whose turn it is and how long it lasts: the ring on his portrait and the seconds beside it. It only shows;
// nothing is sent when the time is up. Owned by the table's view.
#pragma once

#include "chudadi/panels.h"
#include "core/app/timer.h"
#include "table/table_screen.h"

namespace lumora::cdd {

class turn_clock {
public:
    explicit turn_clock(table_screen& table);

    void turnTime(int panel);
    void setCurOpTime(int seconds);      // as the server counts them; a running clock goes on from there
    void remove();                       // stops it, and hides ring and seconds
    void forget_turn() { on_turn = 0; }  // once removed: a time that the server pushes is then nobody's

private:
    void tick();
    void show_seconds();
    void removeOpTimer();
    label& face(int panel) const { return seat_node<label>(table, "turn_time_", panel); }

    table_screen& table;
    timer ticking;
    int on_turn = 0;  // the panel whose clock ran last
    int seconds_left = 0;
};

}  // namespace lumora::cdd
