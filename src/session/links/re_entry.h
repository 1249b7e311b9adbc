// The wait for the running table, from the moment it is asked for anew until any answer ends it: after a lost
// link, a long absence, or because a watchdog has barked. Owned by the game's connection, which hands it what
// the server says.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/timer.h"
#include "session/events.h"
#include "session/messages/game_messages.h"

namespace lumora {

class re_entry {
public:
    enum class by { same_link, new_link };

    void ask();                                            // on a link that has just been made anew
    void request_table_again(int lock = lock_look::seen);  // on one that stands
    // The lock stays until the answer, or for its own time.
    void wait_under_lock() { visible_lock.run(false); }
    bool waits_under_lock() const { return visible_lock.running(); }

    // A table that was asked for before the player's last move is older than what he sees: it is asked for
    // once more.
    void player_moves() { is_outdated = re_entering; }

    // Locks the screen, lets the moves pass that have piled up, and asks; not once the final result is in.
    void after_long_absence(by link);
    // That lock is neither replaced nor lifted, until the answer comes or play is seen to go on.
    bool keeps_its_lock() const { return reconnect_loading; }
    void play_goes_on() { reconnect_loading = false; }

    void end();  // nothing is awaited any more, and no attempt made

    void frame_comes();  // before anybody hears it
    void hear_json(int command, const nlohmann::json& answer);
    void hear_message(const game_message& message);
    bool takes_refusal(const game_message& message);  // true: it is nobody else's

private:
    void stale_moves_are_through();
    void ask_on_new_link();
    void table_is_back();
    void table_is_gone(const std::string& why = "");

    bool re_entering = false;  // asked, and not answered yet
    bool is_outdated = false;  // and by now the answer is, too
    bool is_ours = false;      // what is heard now; else the log-in or the hall makes a table of it
    bool reconnect_loading = false;
    by way = by::same_link;
    timer reconnect_delay{[this](double) { stale_moves_are_through(); }, 0.1};
    timer patience{[this](double) { ask_on_new_link(); }, 5};
    timer visible_lock{[this](double) { visible_lock.stop(); }, 5};
};

}  // namespace lumora
