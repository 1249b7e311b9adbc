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

    void table_is_back();  // its record, or another table's, tells what has become of the wish
    void repeat();         // once the table is drawn
    void newcomer_sits();  // some servers had no ear before
    void is_granted(wish_for what);
    void fails();  // it was refused, or nobody has heard it: the table leads on as it stands

private:
    void say();
    void hears_nothing();
    bool is_settled() const;
    wish_for end();

    table_screen& table;
    bool was_bound = false;                    // to a round that ran, when he made it
    bool has_asked_anew = false;               // for the table, on a new link, since nobody had heard him
    std::optional<std::int64_t> coins_before;  // it was said
};

}  // namespace lumora
