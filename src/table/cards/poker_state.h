// The phases of a table and its players at Dou Dizhu and Chu Dadi, as their servers number them. The table's
// frame and its game compare the room's state with them.
#pragma once

namespace lumora {

namespace poker_state {
enum : int {
    wait = 0,
    ready = 1,
    callscore = 2,  // calling the landlord
    opencard = 3,
    game = 4,
    free = 5,      // between rounds
    invalid = 40,  // no server sends it: the connection is lost
    over = 50,
    limit = 70,
};
}

}  // namespace lumora
