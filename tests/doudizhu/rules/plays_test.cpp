/*
 * Tests the rules for plays from the bottom up: sorting, counting wild cards and grouping equal
 * ranks, then naming the type of a play, comparing two plays and giving the reason for a refusal.
 * Cards are written as words and turned into bytes by hand, which gives equal ranks different
 * suits. The wild rank is passed with each call, and 0 means that there is none.
 */
#include "doudizhu/rules/plays.h"

#include <gmock/gmock.h>

#include "doudizhu/rules/hand.h"

namespace lumora {
namespace {

using enum card_type;

TEST(doudizhu_cards, strongest_first_and_wild_cards_before_them) {
    const card_bytes cards = hand("3 JOKER 7 2 8 7 A");
    EXPECT_EQ(written(api_sort_handcard(cards)), "JOKER 2 A 8 7 7 3");
    EXPECT_EQ(written(api_sort_handcard(cards, 7)), "7 7 JOKER 2 A 8 3");
    // The four bytes leave the same remainder of 7 when divided by 16, so they share a rank and
    // only the byte itself can order them, highest first.
    EXPECT_EQ(api_sort_handcard({7, 55, 87, 23}), (card_bytes{87, 55, 23, 7}))
        << "one order, whatever came in";
}

TEST(doudizhu_cards, wild_cards_and_substitutes) {
    // Counts the natural seven and the substitute 5*. The next call counts only the substitute,
    // since it is not told which rank is wild.
    EXPECT_EQ(api_get_laizi_count(hand("7 5* 5"), 7), 2);
    EXPECT_EQ(api_get_use_laizi_count(hand("7 5* 5")), 1);
    // A back is the byte 0, which must not be mistaken for a wild card when the wild rank is 0 as
    // well.
    EXPECT_EQ(api_get_laizi_count({0, 0, 5}, 0), 0) << "no rank is wild, and backs are no cards";
}

TEST(doudizhu_cards, groups) {
    // The groups hold 3 3 and 5 5 as pairs, 9 9 9 as triple and the fours as four, lowest rank
    // first. The substitute counts as a fifth king.
    const card_groups groups = api_analyse_card_data(hand("joker 3 9 9 4 5 9 5 3 4 4 4 K K K K K*"));
    EXPECT_THAT(groups.singles, testing::ElementsAre(hand("joker")));
    EXPECT_EQ(groups.pairs.size(), 2u);
    EXPECT_EQ(written(groups.pairs.front()), "3 3");
    EXPECT_EQ(written(groups.triples.at(0)), "9 9 9");
    EXPECT_EQ(groups.fours.size(), 1u) << "five kings are in no group";
}

TEST(doudizhu_plays, types) {
    // The number of cards decides how a plane is read. 3 3 3 4 4 4 5 5 5 6 6 6 is four triples in
    // a row and carries nothing, while with 9 9 9 in place of the sixes the twelve cards are three
    // triples that carry three singles. Five triples in a row and a nine make sixteen cards, so
    // four triples carry four. A two belongs to no run, as J Q K A 2 shows.
    const std::pair<const char*, card_type> cases[] = {
        {"", CT_ERROR},
        {"3", CT_SINGLE},
        {"JOKER", CT_SINGLE},
        {"joker JOKER", CT_MISSILE_CARD},
        {"JOKER joker", CT_MISSILE_CARD},
        {"joker 2", CT_ERROR},
        {"joker JOKER 5 5", CT_ERROR},
        {"5 5*", CT_DOUBLE},
        {"9 5", CT_ERROR},
        {"2 2 2", CT_THREE},
        {"3 3 4 4", CT_ERROR},

        {"3 4 5 6 7", CT_SINGLE_LINE},
        {"10 J Q K A", CT_SINGLE_LINE},
        {"3 4 5 6 7 8 9 10 J Q K A", CT_SINGLE_LINE},
        {"J Q K A 2", CT_ERROR},
        {"3 4 5 6", CT_ERROR},
        {"3 4 5 6 8", CT_ERROR},
        {"3 3 4 4 5 5", CT_DOUBLE_LINE},
        {"Q Q K K A A", CT_DOUBLE_LINE},
        {"K K A A 2 2", CT_ERROR},
        {"3 3 4 4 5 5 6", CT_ERROR},

        {"3 3 3 5", CT_THREE_LINE_TAKE_ONE},
        {"2 2 2 3", CT_THREE_LINE_TAKE_ONE},
        {"3 3 3 5 5", CT_THREE_LINE_TAKE_TWO},
        {"3 3 3 5 6", CT_ERROR},
        {"3 3 3 joker JOKER", CT_ERROR},

        {"K K K A A A", CT_THREE_LINE},
        {"A A A 2 2 2", CT_ERROR},
        {"3 3 3 7 7 7", CT_ERROR},
        {"3 3 3 4 4 4 5 5", CT_THREE_LINE_TAKE_ONE},
        {"3 3 3 4 4 4 5 5 6 6", CT_THREE_LINE_TAKE_TWO},
        {"3 3 3 4 4 4 5 5 6 7", CT_ERROR},
        {"3 3 3 4 4 4 5 5 5 6 6 6", CT_THREE_LINE},
        {"3 3 3 4 4 4 5 5 5 9 9 9", CT_THREE_LINE_TAKE_ONE},
        {"3 3 3 7 7 7 8 8 8 9 9 9", CT_THREE_LINE_TAKE_ONE},
        {"2 2 2 3 3 3 4 4 4 5 5 5", CT_ERROR},
        {"3 3 3 4 4 4 7 7 7 8 8 8", CT_ERROR},
        {"3 3 3 4 4 4 5 5 5 6 6 6 9 9 9 8", CT_THREE_LINE_TAKE_ONE},
        {"3 3 3 4 4 4 5 5 5 6 6 6 7 7 7 9", CT_THREE_LINE_TAKE_ONE},
        {"3 3 3 4 4 4 5 5 5 6 6 6 7 7 7", CT_THREE_LINE},

        {"5 5 5 5 joker JOKER", CT_FOUR_LINE_TAKE_ONE},
        {"5 5 5 5 6 6", CT_FOUR_LINE_TAKE_ONE},
        {"5 5 5 5 6 6 7 7", CT_FOUR_LINE_TAKE_TWO},
        {"5 5 5 5 6 6 7 8", CT_ERROR},
        {"5 5 5 5 6", CT_ERROR},
        {"4 4 4 4 5 5 5 5", CT_ERROR},
        {"4 4 4 4 5 5 5 6", CT_ERROR},

        {"7 7 7 7", CT_BOMB_CARD},
        {"7 7 7 7*", CT_RUAN_BOMB},
        {"7* 7* 7* 7*", CT_LAIZI_BOMB},
        {"9 9 9 9", CT_LAIZI_BOMB},  // the nine is wild
        {"7 7 7 7 7*", CT_ERROR},
        {"7 7 7 7 7* 3 4 5 6 8", CT_ERROR},
    };
    for (const auto& [play, type] : cases) EXPECT_EQ(api_get_type(hand(play), 9), type) << play;
    // The same nines are a plain bomb once no rank is wild.
    EXPECT_EQ(api_get_type(hand("9 9 9 9"), 0), CT_BOMB_CARD);
    EXPECT_EQ(api_get_type({0, 0}, 0), CT_ERROR) << "backs are no pair";
}

// Each play beats the ones after it, and none before.
TEST(doudizhu_plays, which_beats_which) {
    const std::vector<const char*> orders[] = {
        {"joker JOKER", "5 5 5 5", "A A A A", "3 3 3 3", "A A A A*", "3 3 3* 3*", "2"},  // the five is wild
        {"JOKER", "joker", "2", "A", "K", "3"},
        {"2 2", "A A", "3 3"},
        {"2 2 2 3", "4 4 4 3", "3 3 3 K"},
        {"5 6 7 8 9", "4 5 6 7 8", "3 4 5 6 7"},
        {"5 5 5 5 3 4", "4 4 4 4 K K", "3 3 3 3 joker JOKER"},
        {"4 4 4 5 5 5 6 6 6 3 7 8", "3 3 3 4 4 4 5 5 5 9 9 9"},  // a carried triple does not count
        {"5 5 5 6 6 6 7 7 7 8 8 8 3 3 3 9", "4 4 4 5 5 5 6 6 6 7 7 7 3 3 3 2",
         "3 3 3 4 4 4 5 5 5 6 6 6 A A A K"},
    };
    // Tries each pair both ways and each play against itself, so a play that beats its equal fails
    // too. The first argument is the play on the table and the second is the one that answers it.
    for (const auto& order : orders)
        for (std::size_t better = 0; better < order.size(); ++better)
            for (std::size_t worse = 0; worse < order.size(); ++worse)
                EXPECT_EQ(api_compare_card(hand(order[worse]), hand(order[better]), 5), better < worse)
                    << order[better] << " on " << order[worse];
}

TEST(doudizhu_plays, a_refused_play_says_why) {
    // The helper takes the player's cards first, but refuse_play wants the play on the table
    // first. No rank is wild here.
    const auto refused = [](const char* mine, const char* played) {
        return refuse_play(rank_play(hand(played), 0), rank_play(hand(mine), 0));
    };
    EXPECT_EQ(refused("4 5", "3"), play_refusal::no_play);
    EXPECT_EQ(refused("7 7 7 5 5", "6 6 6 3"), play_refusal::other_type);
    // Runs of six and five cards have the same type, yet a different length is refused like
    // another type.
    EXPECT_EQ(refused("3 4 5 6 7 8", "3 4 5 6 7"), play_refusal::other_type);
    EXPECT_EQ(refused("4", ""), play_refusal::other_type) << "there is nothing to beat";
    EXPECT_EQ(refused("4 4", "4 4"), play_refusal::too_low);
    // Against a bomb the answer is too_low, not other_type, because a bomb can be beaten across
    // types.
    EXPECT_EQ(refused("2", "3 3 3 3"), play_refusal::too_low);
    EXPECT_EQ(refused("3 3 3 3", "2"), play_refusal::none);
    EXPECT_EQ(refused("3 3 3 3", "4 5"), play_refusal::none) << "a play that is not known";
}

}  // namespace
}  // namespace lumora
