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

    int count = 0;            // so far
    std::string latest = {};  // in words

private:
    void plan(double seconds);
    void strike();
    void somebody_leaves();

    stand_in_hall& hall;
    luck& chance;
    frame_clock::handle next = 0;
};

}  // namespace lumora
