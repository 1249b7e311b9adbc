/*
 * Counts, sorts and groups cards by logic value, as groundwork for telling plays apart. is_wild
 * settles for counting and sorting alike which cards are wild, and api_analyse_card_data relies on
 * api_sort_handcard to put equal ranks side by side.
 */
#include "doudizhu/rules/cards.h"

namespace lumora {

bool is_wild(int card, int wild_card) {
    const int rank = GetLogicValue(wild_card);
    // Without the test for 0, a card of logic value 0 would pass as wild whenever no rank is.
    return rank != 0 && GetLogicValue(card) == rank;
}

int count_wild(const card_bytes& hand, int wild_card) {
    return std::ranges::count_if(hand, [=](int card) { return is_wild(card, wild_card); });
}

int api_get_laizi_count(const card_bytes& cards, int wild_card) {
    return std::ranges::count_if(
        cards, [=](int card) { return card > substitute_base || is_wild(card, wild_card); });
}

int api_get_use_laizi_count(const card_bytes& cards) {
    return std::ranges::count_if(cards, [](int card) { return card > substitute_base; });
}

// Of one rank the higher byte comes first: substitutes before natural cards, and the same hints each time.
card_bytes api_sort_handcard(card_bytes hand, int laizi_first) {
    std::ranges::sort(hand, std::greater(), [=](int card) {
        // In descending order true comes before false, so wild cards lead.
        return std::tuple(is_wild(card, laizi_first), GetLogicValue(card), card);
    });
    return hand;
}

card_groups api_analyse_card_data(const card_bytes& cards) {
    const card_bytes sorted = api_sort_handcard(cards);
    card_groups groups;
    const std::array by_count{&groups.singles, &groups.pairs, &groups.triples, &groups.fours};
    for (auto card = sorted.rbegin(); card != sorted.rend();) {
        const int rank = GetLogicValue(*card);
        const auto next =
            std::find_if(card, sorted.rend(), [=](int other) { return GetLogicValue(other) != rank; });
        // A pair goes to by_count[1]. The limit of 4 keeps the index inside the array, and cards
        // of logic value 0 are dropped.
        if (const auto count = next - card; rank != 0 && count <= 4)
            by_count[count - 1]->emplace_back(card, next);
        card = next;
    }
    return groups;
}

}  // namespace lumora
