/*
 * Takes the stacked cards out of the full set and shuffles the rest with the table's luck. take()
 * hands out a place's stack first, then fills up from the end of the loose cards. It gives fewer
 * than asked when these run out, and a stack is given only once.
 */
#include "stand_in/table/card_pile.h"

namespace lumora {

card_pile::card_pile(std::vector<int> all, card_stack wanted, table_luck& luck)
    : loose(std::move(all)), stacked(std::move(wanted)) {
    for (const auto& [place, cards] : stacked)
        for (int card : cards) {
            const auto found = std::ranges::find(loose, card);
            if (found == loose.end())
                throw std::invalid_argument("no card " + std::to_string(card) + " is left to stack for " +
                                            place);
            loose.erase(found);
        }
    // With 3 cards left, one of the places 0 to 2 changes with place 2, then one of 0 and 1 with
    // place 1.
    for (int left = int(loose.size()); left > 1; --left) std::swap(loose[left - 1], loose[luck.below(left)]);
}

std::vector<int> card_pile::take(const std::string& place, int count) {
    auto taken = std::exchange(stacked[place], {});
    if (std::ssize(taken) > count) throw std::invalid_argument("too many cards are stacked for " + place);
    for (; std::ssize(taken) < count && !loose.empty(); loose.pop_back()) taken.push_back(loose.back());
    return taken;
}

std::vector<int> card_pile::take_rest(const std::string& place) {
    return take(place, int(stacked[place].size() + loose.size()));
}

}  // namespace lumora
