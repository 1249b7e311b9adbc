/*
 * Tells what a set of cards is as a play and whether it beats another. held_ranks turns the cards
 * into bit masks, one for each number of times a rank can occur; rank_play picks the type from
 * these masks, with the value that decides between equals. refuse_play compares two such results,
 * and api_compare_card joins both stages for callers that hold only cards.
 */
#include "doudizhu/rules/plays.h"

#include <bit>

namespace lumora {

using enum card_type;

namespace {

using ranks = unsigned;  // a bit for each logic value
// Bits 16 and 17 are the jokers, and bit 15 is the two. Runs end at bit 14.
constexpr ranks jokers = 3u << 16, twos_and_jokers = 7u << 15;

// An empty mask gives -1.
int highest(ranks held) { return std::bit_width(held) - 1; }

bool in_a_row(ranks held) {
    const ranks lowest = held & -held;
    // Adding the lowest bit carries through an unbroken run: 0b111000 + 0b1000 = 0b1000000 shares
    // no bit with it. With a gap, 0b101000 + 0b1000 = 0b110000 still shares one.
    return (held & (held + lowest)) == 0 && !(held & twos_and_jokers);
}

// Top of the highest run of that many, 0 for none. One rank alone may be the two.
int highest_run(ranks held, int length) {
    if (length == 1) return highest(held);
    // The window starts with its top at bit 14 and moves down; for length 3 it covers bits 12 to
    // 14 first. Windows that reach below bit 3 match nothing, as held_ranks sets no bit there.
    for (ranks run = ((1u << length) - 1) << (15 - length); run >= 1u << 3; run >>= 1)
        if ((held & run) == run) return highest(run);
    return 0;
}

// Ranks by how often a play holds them, up to four times.
struct held_ranks {
    std::array<ranks, 5> times{};
    int cards = 0;

    explicit held_ranks(const card_bytes& play) {
        std::array<int, 18> counts{};
        for (const int card : play) ++counts[GetLogicValue(card)];
        // Ranks below 3 or held more than four times stay out of cards. The sum then falls short
        // of the play's size, by which rank_play refuses it.
        for (int value = 3; value < 18; ++value)
            if (const int count = counts[value]; count > 0 && count <= 4) {
                times[count] |= 1u << value;
                cards += count;
            }
    }

    int count(int often) const { return std::popcount(times[often]); }
};

card_type bomb_type(const card_bytes& four, int wild_card) {
    // Substitutes count as wild here, so a four is plain with none, all wild with 4 and of the
    // mixed type with 1 to 3.
    const int wild = api_get_laizi_count(four, wild_card);
    return wild == 0 ? CT_BOMB_CARD : wild == 4 ? CT_LAIZI_BOMB : CT_RUAN_BOMB;
}

card_type type_with_four(const card_bytes& play, const held_ranks& held, int wild_card) {
    if (held.count(4) > 1) return CT_ERROR;
    if (play.size() == 4) return bomb_type(play, wild_card);
    // Any two cards will do, a pair included; with eight cards the other four have to be two
    // pairs.
    if (play.size() == 6) return CT_FOUR_LINE_TAKE_ONE;
    return play.size() == 8 && held.count(2) == 2 ? CT_FOUR_LINE_TAKE_TWO : CT_ERROR;
}

// A plane may carry a whole triple, so that its own triples are the highest run of as many as its size asks
// for.
ranked_play with_triples(const held_ranks& held) {
    const int triples = held.count(3), cards = held.cards;
    const ranked_play none{CT_ERROR, cards};
    if (triples > 1 && held.times[3] & twos_and_jokers) return none;

    const int top = highest(held.times[3]);
    if (triples == 1 || in_a_row(held.times[3])) {
        if (cards == triples * 3) return {triples == 1 ? CT_THREE : CT_THREE_LINE, cards, top};
        if (cards == triples * 5 && held.count(2) == triples) return {CT_THREE_LINE_TAKE_TWO, cards, top};
    }
    // For 3, 4, 5 and 7 three times each, 12 cards ask for a run of 3, which gives 5 as the value
    // and leaves the sevens as what is carried. With 3 to 6 the plain run of four has been
    // returned above.
    const int main = cards % 4 == 0 ? highest_run(held.times[3], cards / 4) : 0;
    return main ? ranked_play{CT_THREE_LINE_TAKE_ONE, cards, main} : none;
}

card_type type_of_equals(int count, ranks held) {
    const int length = std::popcount(held);
    if (length == 1) return count == 1 ? CT_SINGLE : CT_DOUBLE;
    // Singles need five in a row, pairs three.
    if (!in_a_row(held) || length < (count == 1 ? 5 : 3)) return CT_ERROR;
    return count == 1 ? CT_SINGLE_LINE : CT_DOUBLE_LINE;
}

}  // namespace

ranked_play rank_play(const card_bytes& play, int wild_card) {
    const held_ranks held(play);
    const int cards = play.size();
    if (cards == 1) return {CT_SINGLE, cards, GetLogicValue(play.front())};
    if (cards == 0 || cards != held.cards) return {CT_ERROR, cards};

    // The rank held most often decides, so fours are looked at before triples, and both before
    // pairs and singles.
    if (held.times[4]) return {type_with_four(play, held, wild_card), cards, highest(held.times[4])};
    if (held.times[3]) return with_triples(held);
    // Has to precede the loop, where two different singles are an error.
    if (cards == 2 && held.times[1] == jokers) return {CT_MISSILE_CARD, cards, highest(jokers)};
    for (const int count : {1, 2})
        if (held.count(count) * count == cards)
            return {type_of_equals(count, held.times[count]), cards, highest(held.times[count])};
    return {CT_ERROR, cards};
}

card_type api_get_type(const card_bytes& play, int wild_card) { return rank_play(play, wild_card).type; }

play_refusal refuse_play(const ranked_play& played, const ranked_play& mine) {
    if (mine.type == CT_ERROR) return play_refusal::no_play;
    const auto bomb = [](card_type type) { return is_bomb(type) ? type : CT_ERROR; };
    // Between different bombs, or a bomb and another play, the order of the card_type values
    // decides and the rank doesn't matter. CT_ERROR stands for no bomb and has to lie below the
    // bombs.
    if (bomb(mine.type) != bomb(played.type))
        return bomb(mine.type) > bomb(played.type) ? play_refusal::none : play_refusal::too_low;
    // Runs of different length don't compare: six in a row can't answer five.
    if (mine.type != played.type || mine.cards != played.cards) return play_refusal::other_type;
    // Equal value is too low.
    return mine.value > played.value ? play_refusal::none : play_refusal::too_low;
}

bool api_compare_card(const card_bytes& played, const card_bytes& mine, int wild_card) {
    return refuse_play(rank_play(played, wild_card), rank_play(mine, wild_card)) == play_refusal::none;
}

}  // namespace lumora
