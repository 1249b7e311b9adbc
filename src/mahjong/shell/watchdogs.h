// Asks for the table anew when what should come does not: no answer to the player's move, no move of another
// for long, or a long stay in the background. Never twice at a time. Owned by the table.
#pragma once

#include "core/app/timer.h"

namespace lumora::mahjong {

class watchdogs {
public:
    // After each move that the player sends.
    void startCheckWaitForSeverBack();
    void stopCheckWaitForSeverBack();

    // After each move that gives somebody the turn; timed rooms move on by themselves.
    void startCheckLongTimeSeverBack(bool my_turn);

    void play_goes_on();  // a discard, a deal or a result has come: nothing is awaited
    void came_to_foreground();
    void player_is_back(int userId);
    void table_is_back();  // tells the player, unless he had no need to notice
    void termination();    // it is left, or gone

    bool ignores_locks() const { return isLongTimeRecenectIng; }  // that re-entry is silent

private:
    bool asks_already() const;
    void answer_is_late();
    void table_is_silent();

    timer own_action{[this](double) { answer_is_late(); }, 2};
    timer idle_table{[this](double) { table_is_silent(); }, 25};

    // Who has asked.
    bool isOpDelayTips = false;
    bool isLongTimeRecenectIng = false;
};

}  // namespace lumora::mahjong
