// How a visit names, presses and reads the cards of one game. Each game has a file beside this one, and a
// line in games.cpp. Everything is read from the nodes on screen and done by a finger: nothing here asks the
// client's model or sends for it. The truth is the table's snapshot_with_play(), or what its dealer tells.
#pragma once

#include "stand_in/table/table.h"
#include "visit/script.h"
#include "visit/sight.h"
#include "visit/visitor.h"

namespace lumora {

class game_at_table {
public:
    virtual ~game_at_table() = default;

    // ---- naming. Both throw step_failed for what means nothing.

    virtual std::vector<int> cards(const std::string& word) const = 0;         // a word may name several
    virtual table_message move(std::span<const script_word> words) const = 0;  // after `bot SEAT move`

    // ---- reading. The first thing on screen that is not as the table has it, in words; empty when all is
    // so. Asked in every frame until it is, while the table stands still.

    // Names and scores on the seats' panels.
    virtual std::string seats_differ(const visitor& who, const stand_in_table& table) const;
    // During a round: cards, counts, whose turn, what is offered, and that nothing hidden shows.
    virtual std::string play_differs(const visitor& who, const stand_in_table& table) const = 0;

    // ---- pressing. Both may wait and fail as any step does; after a cut of the link they begin anew.

    // Makes the move that the dealer has chosen for the client's seat. `check` has just passed.
    virtual void make(visitor& who, const stand_in_table& table, const table_message& move) const = 0;
    // No round runs and the client is not ready: presses one thing that leads on (a result's button, ready or
    // start), or nothing when there is nothing yet.
    virtual void go_on(visitor& who) const = 0;
    // Out of trusteeship.
    virtual void take_over(visitor& who) const { who.press("bt_cancel_auto"); }

    // ---- what must stay in sight. From the screen alone, so that replays and pushed states are judged too.

    virtual bool has_to_decide(const visitor&) const { return false; }
    // Here the scores and all buttons. A game adds the tile or play that he answers, his cards and the clock.
    virtual std::vector<needed> needed_in_sight(const visitor& who) const;

    // ---- where a seat is on screen

    static int view_of(const stand_in_table& table, int seat);  // 1 at the bottom, counterclockwise
    // Of four panels, three players have 1, 2 and 4, and two have 1 and 3.
    virtual int panel_of(const stand_in_table& table, int seat) const;
};

const game_at_table& game_at(const stand_in_table& table);
const game_at_table* game_on_screen();  // whose table or replay shows; null elsewhere

// Empty when the node shows and reads so.
std::string text_differs(const visitor& who, const std::string& path, const std::string& truth);

// The first of these that shows and that a finger reaches now; null where none does.
const node* first_reached(const visitor& who, std::initializer_list<const char*> paths);
bool press_any(visitor& who, std::initializer_list<const char*> paths);

}  // namespace lumora
