// What goes wrong in an evening, by seed: a link falls, the game's server ponders or is slow, somebody leaves
// the table. Each ends by itself.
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

    int count = 0;                         // so far
    std::function<void()> on_strike = {};  // before it happens

private:
    void plan(double seconds);
    void strike();
    void cut_link();
    void somebody_leaves();
    stand_in_table* table() const;

    stand_in_hall& hall;
    luck& chance;
    frame_clock::handle next = 0;
    std::pair<const stand_in_table*, int> left = {};  // when the link fell, and how often he had entered it
};

}  // namespace lumora
