/*
 * Ranks, sorts and compares rows of three cards, and searches a nine-card hand for its best
 * layouts. The rest leans on strength_of(), which puts a row into its showing order and turns it
 * into numbers that compare from left to right. The verdict compares the three strengths, the
 * search tries every split into three rows and keeps those the verdict accepts, and the
 * recommendation sorts these by worth. Nothing is stored between calls.
 */
#include "doudizhu/dormant/nine_cards.h"

#include <bit>

namespace lumora::ddz {

namespace {

constexpr int ace = 14;
constexpr std::size_t most_recommended = 5;

int suit_of(int card) { return card >> 4; }
int rank_of(int card) {
    // The low four bits are the rank, except that 1 becomes 14 so that an ace beats a king: 0x05
    // gives 5 and 0x01 gives 14. Jokers count on from 15.
    return card % 16 == 1 ? ace : card >= small_joker ? card - small_joker + ace + 1 : card % 16;
}
bool is_red(int card) { return card == big_joker || suit_of(card) == 0 || suit_of(card) == 2; }

bool has_ranks(const card_bytes& row, std::initializer_list<int> ranks) {
    return std::ranges::equal(row, ranks, {}, rank_of);
}

// Of three cards in their row's order.
int type_of(const card_bytes& row) {
    // Needs exactly three cards, already ordered by calc_common_card_type_for_way().
    const int top = rank_of(row[0]);
    const bool in_a_row =
        (top <= ace && has_ranks(row, {top, top - 1, top - 2})) || has_ranks(row, {3, 2, ace});
    const bool one_suit = std::ranges::count(row, suit_of(row[0]), suit_of) == way_cards_num;
    if (in_a_row) return one_suit ? cards_type::straight_flush : cards_type::straight;
    if (one_suit) return cards_type::flush;
    // In row order equal cards stand together at the front, so comparing the first with the last,
    // then with the second, is enough.
    return top == rank_of(row[2])   ? cards_type::triple
           : top == rank_of(row[1]) ? cards_type::pair
                                    : cards_type::high_card;
}

// Suits only part rows that are equal in all else.
std::array<int, 5> strength_of(const card_bytes& cards) {
    const card_bytes row = calc_common_card_type_for_way(cards);
    // Arrays compare element by element, so type decides first, then the ranks, then the suit of
    // the leading card. The cards 0x0D, 0x05, 0x15 become 0x15, 0x05, 0x0D and give {pair, 5, 5,
    // 13, 1}.
    return {type_of(row), rank_of(row[0]), rank_of(row[1]), rank_of(row[2]), suit_of(row[0])};
}

// The cards of the hand whose places are set in the mask.
card_bytes chosen(const card_bytes& hand, unsigned mask) {
    card_bytes cards;
    for (std::size_t at = 0; at < hand.size(); ++at)
        if (mask >> at & 1) cards.push_back(hand[at]);
    return cards;
}

std::vector<unsigned> choices(std::size_t of, int count) {
    std::vector<unsigned> masks;
    // Tries every subset and keeps those of the right size: nine cards taken three at a time give
    // 84 masks. Asking for more cards than there are gives none.
    for (unsigned mask = 0; mask < 1u << of; ++mask)
        if (std::popcount(mask) == count) masks.push_back(mask);
    return masks;
}

std::vector<arrangement> legal_arrangements(const card_bytes& hand) {
    std::vector<arrangement> found;
    const auto rows = choices(hand.size(), way_cards_num);
    for (const unsigned head : rows)
        for (const unsigned middle : rows) {
            // A card cannot lie in two rows. Of the 84 × 84 pairs, 84 × 20 = 1680 remain, and the
            // tail row gets the three cards left over.
            if (head & middle) continue;
            const three_rows laid{chosen(hand, head), chosen(hand, middle), chosen(hand, ~(head | middle))};
            if (const verdict judged = calc_special_card_type_for_combination(laid); judged.is_legal)
                found.push_back({laid,
                                 {strength_of(laid[0])[0], strength_of(laid[1])[0], strength_of(laid[2])[0]},
                                 !judged.sepcial_type.empty()});
        }
    return found;
}

}  // namespace

card_bytes sort_card_by_max(card_bytes hand) {
    // Equal ranks are ordered by the card byte, so the higher suit comes first and the order does
    // not depend on the input.
    std::ranges::sort(hand, std::greater{}, [](int card) { return std::pair(rank_of(card), card); });
    return hand;
}

card_bytes calc_common_card_type_for_way(const card_bytes& cards) {
    card_bytes row = sort_card_by_max(cards);
    // Two cases differ from plain descending order: ace-3-2 becomes 3-2-ace, and a pair below its
    // odd card moves to the front, so K-5-5 becomes 5-5-K. Shorter rows are only sorted.
    if (row.size() == way_cards_num && (has_ranks(row, {ace, 3, 2}) || (rank_of(row[0]) > rank_of(row[1]) &&
                                                                        rank_of(row[1]) == rank_of(row[2]))))
        std::ranges::rotate(row, row.begin() + 1);
    return row;
}

std::array<std::vector<card_bytes>, cards_type::count> calc_all_common_card_type(const card_bytes& hand) {
    std::array<std::vector<card_bytes>, cards_type::count> held;
    const card_bytes sorted = sort_card_by_max(hand);
    // Three cards of one rank yield three pairs here as well as one triple below.
    for (const unsigned mask : choices(sorted.size(), 2))
        if (const card_bytes two = chosen(sorted, mask); rank_of(two[0]) == rank_of(two[1]))
            held[cards_type::pair].push_back(two);
    for (const unsigned mask : choices(sorted.size(), way_cards_num))
        if (const card_bytes three = chosen(sorted, mask); strength_of(three)[0] > cards_type::pair)
            held[strength_of(three)[0]].push_back(three);
    return held;
}

std::vector<arrangement> calc_recommend_card_type(const card_bytes& hand, bool head_counts_double) {
    if (hand.size() != way_count * way_cards_num) return {};
    const auto worth = [head_counts_double](const arrangement& one) {
        const auto& [head, middle, tail] = one.card_type;
        // A special layout beats any plain one; then comes the sum of the types, then the tail row
        // and the middle row. Pair, flush and triple add up to 1 + 3 + 4 = 8, or 9 when the head
        // row counts double.
        return std::tuple(one.special, head * (head_counts_double ? 2 : 1) + middle + tail,
                          strength_of(one.combination[2]), strength_of(one.combination[1]));
    };
    auto all = legal_arrangements(hand);
    std::ranges::stable_sort(all, std::greater{}, worth);

    std::vector<arrangement> best;
    for (const arrangement& one : all)
        if (best.size() < most_recommended &&
            !std::ranges::count(best, one.card_type, &arrangement::card_type))
            best.push_back(one);
    return best;
}

verdict calc_special_card_type_for_combination(const three_rows& rows) {
    // Both comparisons are strict, so two rows of equal strength are not legal.
    verdict judged{strength_of(rows[0]) < strength_of(rows[1]) && strength_of(rows[1]) < strength_of(rows[2]),
                   {}};
    // A layout that is not legal gets no special types, whatever its cards are.
    if (!judged.is_legal) return judged;

    int red = 0, straights = 0;
    for (const card_bytes& row : rows) {
        const int type = strength_of(row)[0];
        red += int(std::ranges::count_if(row, is_red));
        straights += type == cards_type::straight || type == cards_type::straight_flush;
    }
    // All red and all black exclude each other, but three straights can be added to either, so two
    // types may be listed.
    if (red == way_count * way_cards_num) judged.sepcial_type.push_back(special_cardtype::all_red);
    if (red == 0) judged.sepcial_type.push_back(special_cardtype::all_black);
    if (straights == way_count) judged.sepcial_type.push_back(special_cardtype::three_straights);
    return judged;
}

}  // namespace lumora::ddz
