// What the player has asked for at his table, from the press until it is answered: the next round, another
// table, or his way out. There is one such wish, and the last counts. A lost link takes none away: when he is
// back it is said again, as long as it means the same, and else he is told. Owned by the table's screen.
#pragma once

#include "core/player/table_values.h"

namespace lumora {

class table_screen;

class open_wish {
public:
    explicit open_wish(table_screen& table);

    void make(wish_for what, double said_after = 0);  // seconds

    // Its record, or another table's, tells what has become of the wish.
    void table_is_back(bool missed_round);
    void repeat();  // once the table is drawn
    void newcomer_sits();
    void is_heard();      // 准备: in a coin match he wishes for the deal from now on
    void is_put_back();   // and isn't ready any more: his search ends, and he presses himself
    void round_begins();  // which ends a search
    void fails();         // it was refused, or nobody has heard it: the table leads on as it stands

private:
    void say();
    void hears_nothing();
    bool is_settled() const;
    bool is_search() const;
    wish_for end();

    table_screen& table;
    bool was_bound = false;       // to a round that ran, when he made it
    bool has_asked_anew = false;  // for the table, on a new link, since nobody had heard him
    bool awaits_newcomer;  // at a table that he has changed to: he says 准备 again with the first one
};

}  // namespace lumora
