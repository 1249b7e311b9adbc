// What goes wrong in an evening, by seed: a link falls, the game's server is slow, silent, says all twice or
// hangs up, somebody leaves the table or wants to dissolve it. Each ends by itself.
#pragma once

#include "stand_in/hall.h"
#include "visit/wander/luck.h"

namespace lumora {

class troubles {
public:
    troubles(stand_in_hall& hall, luck& chance);
    ~troubles();

    void strike_soon();  // while the server has not answered yet

    // The game's link has fallen, and the client has not got back to its table.
    bool keeps_him_away() const;

    int count = 0;                         // so far, of those that can come between a press and its answer
    std::function<void()> on_strike = {};  // before it happens

private:
    void plan(double seconds);
    void strike();
    void cut_link();
    void shut_door(bool silently);
    void mend();
    void somebody_leaves();
    void somebody_applies();
    int somebody() const;
    stand_in_table* table() const;

    stand_in_hall& hall;
    luck& chance;
    frame_clock::handle next = 0, mending = 0;
    std::pair<const stand_in_table*, int> left = {};  // when the link fell, and how often he had entered it
};

}  // namespace lumora
