// Asks for the table anew when what should come does not: no answer to the player's move, no move of another
// for long, or a long stay in the background. Never twice at a time, and silently where nothing need be
// wrong: then no lock shows, and what the player has open stays. Owned by the table.
#pragma once

#include "core/app/timer.h"

namespace lumora::mahjong {

class watchdogs {
public:
    // After each move that the player sends. What answers an offer may have to wait for other players.
    enum class waits_for { server, players };
    void startCheckWaitForSeverBack(waits_for answer);
    void stopCheckWaitForSeverBack();

    // After each move that gives somebody the turn; timed rooms move on by themselves. While the player is to
    // act, it is he who takes long.
    void startCheckLongTimeSeverBack(bool player_is_to_act);

    void play_goes_on();  // a discard, a deal or a result has come: nothing is awaited
    void came_to_foreground();
    void player_is_back(int userId);
    void table_is_back(bool player_is_to_act);  // tells him, unless he had no need to notice
    void termination();                         // it is left, or gone

    bool hides_lock();                                 // asked for each; that of a lost link ends the silence
    bool returns_unseen() const { return is_silent; }  // until table_is_back()

private:
    bool asks_already() const;
    void answer_is_late();
    void table_is_silent();
    void ask(bool silently);

    timer own_action{[this](double) { answer_is_late(); }, 2};
    timer idle_table{[this](double) { table_is_silent(); }, 25};
    waits_for awaited = waits_for::server;

    bool isOpDelayTips = false;  // it has asked because of the own action
    bool is_silent = false;
    bool isLongTimeRecenectIng = false;  // so until the server has seen the player back
};

}  // namespace lumora::mahjong
