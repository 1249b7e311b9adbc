/*
 * Tests the hints that api_get_tips_cards finds in a hand against a played hand. Their order
 * matters: cards that stand alone come before those torn from larger groups, and bombs and the
 * rocket come last. The wild rank and the number of substitutes default to 0, which leaves plain
 * cards only.
 */
#include "doudizhu/rules/tips.h"

#include <gmock/gmock.h>

#include "doudizhu/rules/hand.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> tips(const char* held, const char* played, int wild_card = 0, int substitutes = 0) {
    std::vector<std::string> found;
    for (const card_bytes& tip : api_get_tips_cards(hand(held), hand(played), wild_card, substitutes))
        found.push_back(written(tip));
    return found;
}

TEST(doudizhu_tips, singles_tear_the_rocket_last) {
    EXPECT_THAT(tips("3 9 9 JOKER joker", "5"), ElementsAre("9", "joker", "JOKER", "JOKER joker"));
    // The 8 stands alone, the 7 comes from a pair and the 6 from a triple, so the higher card
    // comes first. The four fives are kept whole as a bomb.
    EXPECT_THAT(tips("8 7 7 6 6 6 5 5 5 5", "3"), ElementsAre("8", "7", "6", "5 5 5 5"));
}

TEST(doudizhu_tips, pairs_and_triples) {
    EXPECT_THAT(tips("8 8 6 6 6 4 4", "3 3"), ElementsAre("4 4", "8 8", "6 6"));
    EXPECT_THAT(tips("8 8 8 6 6 6 4 4", "3 3 3"), ElementsAre("6 6 6", "8 8 8"));
}

TEST(doudizhu_tips, runs) {
    // The two equal lines differ in which five they use, since written leaves out the suits.
    EXPECT_THAT(tips("5 5 6 7 8 9", "3 4 5 6 7"), ElementsAre("5 6 7 8 9", "5 6 7 8 9"));
    EXPECT_THAT(tips("10 J Q K A", "9 10 J Q K"), ElementsAre("10 J Q K A"));
    EXPECT_THAT(tips("J Q K A 2", "3 4 5 6 7"), IsEmpty());
    EXPECT_THAT(tips("5 5 6 6 7 7 8 8 8", "3 3 4 4 5 5"), ElementsAre("5 5 6 6 7 7", "6 6 7 7 8 8"));
    EXPECT_THAT(tips("6 6 6 7 7 7 3 4", "3 3 3 4 4 4"), ElementsAre("6 6 6 7 7 7"));
}

TEST(doudizhu_tips, wings) {
    EXPECT_THAT(tips("6 6 6 8 8 8 3 4 4", "5 5 5 2"),
                ElementsAre("6 6 6 3", "6 6 6 4", "6 6 6 8", "8 8 8 3", "8 8 8 4", "8 8 8 6"));
    EXPECT_THAT(tips("6 6 6 8 8 8 3 4 4", "5 5 5 2 2"),
                ElementsAre("6 6 6 4 4", "6 6 6 8 8", "8 8 8 4 4", "8 8 8 6 6"));
    // The three equal lines with 3 8 carry a different eight each, torn from the triple outside
    // the plane.
    EXPECT_THAT(tips("6 6 6 7 7 7 8 8 8 3 4", "3 3 3 4 4 4 5 9"),
                ElementsAre("6 6 6 7 7 7 3 4", "6 6 6 7 7 7 3 8", "6 6 6 7 7 7 3 8", "6 6 6 7 7 7 3 8",
                            "7 7 7 8 8 8 3 4", "7 7 7 8 8 8 3 6", "7 7 7 8 8 8 3 6", "7 7 7 8 8 8 3 6"));
    EXPECT_THAT(tips("9 9 9 9 3 5", "6 6 6 6 4 7"), ElementsAre("9 9 9 9 3 5", "9 9 9 9"));
    EXPECT_THAT(tips("9 9 9 9 3 3 5 5 5", "6 6 6 6 4 4 7 7"), ElementsAre("9 9 9 9 3 3 5 5", "9 9 9 9"));
}

TEST(doudizhu_tips, wings_that_make_another_play_give_way_to_the_next) {
    // Three triples with the fourth as wings would be a plane of four that carries nothing, so
    // they cannot answer. With nines in the hand, the wings 7 7 9 avoid that.
    EXPECT_THAT(tips("4 4 4 5 5 5 6 6 6 7 7 7", "3 3 3 4 4 4 5 5 5 8 9 10"), IsEmpty());
    EXPECT_THAT(tips("4 4 4 5 5 5 6 6 6 7 7 7 9 9 9", "3 3 3 4 4 4 5 5 5 8 9 10"),
                testing::Contains("4 4 4 5 5 5 6 6 6 7 7 9"));
}

TEST(doudizhu_tips, planes_that_carry_a_triple_can_be_answered) {
    EXPECT_THAT(tips("4 4 4 5 5 5 6 6 6 3 7 8", "3 3 3 4 4 4 5 5 5 9 9 9"),
                ElementsAre("4 4 4 5 5 5 6 6 6 3 7 8"));
}

TEST(doudizhu_tips, triples_with_a_gap_are_no_body_for_a_plane) {
    // The threes do not join the jacks, so J to A is the body, and the four wings are the 4 and
    // the torn threes.
    EXPECT_THAT(tips("3 3 3 J J J Q Q Q K K K A A A 4", "7 7 7 8 8 8 9 9 9 10 10 10 5 5 6 6"),
                ElementsAre("J J J Q Q Q K K K A A A 4 3 3 3"));
}

TEST(doudizhu_tips, bombs_and_the_rocket) {
    const char* held = "3 3 3 3 8 8 8 8 joker JOKER";
    EXPECT_THAT(tips(held, "5 5 5 5"), ElementsAre("8 8 8 8", "JOKER joker"));
    EXPECT_THAT(tips(held, "5 6"), ElementsAre("3 3 3 3", "8 8 8 8", "JOKER joker")) << "an unknown play";
    EXPECT_THAT(tips(held, ""), IsEmpty());
    EXPECT_THAT(tips("joker JOKER", "3 4 5 6 7"), ElementsAre("JOKER joker"));
    // When substitutes are asked for, a hint without one is not given, so even the rocket is left
    // out.
    EXPECT_THAT(tips("joker JOKER", "3 4 5 6 7", 0, 1), IsEmpty());
}

TEST(doudizhu_tips, with_a_wild_rank) {
    EXPECT_THAT(tips("7 7 9", "5", 7), ElementsAre("9"));
    EXPECT_THAT(tips("7 5 5 9", "3 3 3", 7), IsEmpty());
    EXPECT_THAT(tips("5* 5 5 9", "3 3 3", 7, 1), ElementsAre("5 5 5*"));
    EXPECT_THAT(tips("8* 5", "3", 7, 1), IsEmpty()) << "alone it is no eight";
    EXPECT_THAT(tips("8* 8* 5", "3 3", 7, 2), ElementsAre("8* 8*")) << "but two of them are a pair";
    // The wild fives may only be a bomb here, not the body of a four with wings.
    EXPECT_THAT(tips("5 5 5 5 3 4", "J J J J 3 4", 5), ElementsAre("5 5 5 5"))
        << "a bomb, but no higher four";
}

}  // namespace
}  // namespace lumora
