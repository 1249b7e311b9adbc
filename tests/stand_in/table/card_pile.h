// The cards or tiles of one deal: those that a test has stacked go where it wants them, and the seed gives
// the rest. A dealer makes one for each deal.
#pragma once

#include <random>

#include "stand_in/table/room.h"

namespace lumora {

// The same seed gives the same game with every standard library.
class table_luck {
public:
    explicit table_luck(unsigned seed) : source(seed) {}
    int below(int count) { return int(source() % unsigned(count)); }

private:
    std::mt19937 source;
};

class card_pile {
public:
    // Throws when the stack names a card more often than the game has it.
    card_pile(std::vector<int> all, card_stack stacked, table_luck& luck);

    // What was stacked for that place or seat, then others up to the count.
    std::vector<int> take(const std::string& place, int count);
    std::vector<int> take(int seat, int count) { return take(std::to_string(seat), count); }
    std::vector<int> take_rest(const std::string& place);

private:
    std::vector<int> loose;
    card_stack stacked;
};

}  // namespace lumora
