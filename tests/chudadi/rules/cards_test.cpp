/*
 * Fixes the rules of the cards themselves: which type a set of cards makes, which of two plays of
 * a type is better, how a hand is ordered for showing and which voice file goes with a play. The
 * plays are written as text and turned into bytes by hand().
 */
#include "chudadi/rules/cards.h"

#include <gtest/gtest.h>

#include "chudadi/rules/hand.h"

namespace lumora::CDD {
namespace {

using enum C_TYPES;

TEST(chudadi_cards, types) {
    // A run may begin with the ace, A to 5, or end with it, 10 to A, but must not go round through
    // it as J Q K A 2 does. The cases just outside each type matter as much as those inside.
    const std::pair<const char*, C_TYPES> cases[] = {
        {"", emUnkoun},
        {"3d", emHighCard},
        {"5d 5s", emOnePair},
        {"5d 6s", emUnkoun},
        {"5d 5s 5h", emSantiao},
        {"5d 5s 5h 5c", emUnkoun},
        {"3d 4c 5h 6s 7d", emStraight},
        {"Ad 2c 3h 4s 5d", emStraight},
        {"2d 3c 4h 5s 6d", emStraight},
        {"10d Jc Qh Ks Ad", emStraight},
        {"Jd Qc Kh As 2d", emUnkoun},
        {"Qd Kc Ah 2s 3d", emUnkoun},
        {"Kd Ac 2h 3s 4d", emUnkoun},
        {"3d 5d 7d 9d Jd", emTonghua},
        {"Jd Qd Kd Ad 2d", emTonghua},
        {"3d 3c 3h 5d 5c", emFullHouse},
        {"3d 3c 5h 5d 6c", emUnkoun},
        {"3d 3c 3h 5d 6c", emUnkoun},
        {"3d 3c 3h 3s 5c", emTieZhi},
        {"Ad 2d 3d 4d 5d", emStraightFlush},
        {"3d 4d 5d 6d 7d 8d", emUnkoun},
    };
    for (const auto& [play, type] : cases) EXPECT_EQ(getCardTypeByCards(hand(play)), type) << play;
    // Two backs are equal bytes, yet they must not count as cards of one rank.
    EXPECT_EQ(getCardTypeByCards({0, 0}), emUnkoun) << "backs are no pair";
}

// Each play beats the ones after it, and none before.
void expect_order(std::initializer_list<const char*> best_first) {
    for (auto better = best_first.begin(); better != best_first.end(); ++better)
        for (auto worse = best_first.begin(); worse != best_first.end(); ++worse) {
            const auto mine = setStrListToData(hand(*better)), played = setStrListToData(hand(*worse));
            // The iterators are compared by their place in the list, so the earlier play has to
            // win. A play also meets itself and must not beat itself.
            EXPECT_EQ(beats(getCardTypeByCards(hand(*better)), mine, played), better < worse)
                << *better << " on " << *worse;
        }
}

TEST(chudadi_cards, which_play_of_a_type_is_the_better) {
    // The 2 ranks highest, then the ace, and 3 is lowest; within a rank spades are above diamonds.
    expect_order({"2s", "2d", "As", "Ad", "3s", "3d"});
    // Between equal pairs the one with the spade wins, even against a heart and a club.
    expect_order({"2d 2c", "6d 6c", "5d 5s", "5c 5h"});
    expect_order({"2d 2c 2h", "3d 3c 3h"});
    expect_order({"As 2s 3d 4h 5d", "Ad 2d 3d 4h 5d",  // the highest straight, by its two
                  "2s 3d 4h 5d 6d", "2d 3d 4h 5d 6d",  // then this
                  "10d Jc Qh Ks As", "10d Jc Qh Ks Ad", "3d 4c 5h 6s 7s", "3d 4c 5h 6s 7h"});
    // Rank goes before suit here: 2 to 6 beats 10 to A although both are spades, and the clubs
    // from the ace beat either.
    expect_order({"Ac 2c 3c 4c 5c", "2s 3s 4s 5s 6s", "10s Js Qs Ks As"});
    expect_order({"3s 5s 7s 9s Js", "8h 10h Qh Kh 2h", "3h 5h 7h 9h Jh"});  // the suit before the cards
    expect_order({"4d 4c 4h 2s 2d", "3d 3c 3h As Ad"});
    // The four decides alone, so a 3 beside the fives beats a 2 beside the fours.
    expect_order({"5d 5c 5h 5s 3d", "4d 4c 4h 4s 2d"});
}

TEST(chudadi_cards, shown_highest_first) {
    const auto shown = [](const char* cards, SORT_TYPE by) {
        return written(sortHoldCardTiles(hand(cards), by));
    };
    EXPECT_EQ(shown("3d 2s Ac Ah", SORT_TYPE::NUMBER), "2s Ah Ac 3d");
    EXPECT_EQ(shown("3d 2s Ac Ah", SORT_TYPE::COLOR), "2s Ah Ac 3d");
    // By number the ace goes before the 3; by colour the spade goes before the diamond, whatever
    // their ranks.
    EXPECT_EQ(shown("3s Ad", SORT_TYPE::NUMBER), "Ad 3s");
    EXPECT_EQ(shown("3s Ad", SORT_TYPE::COLOR), "3s Ad");
    // 50 is 3 * 16 + 2, the 2 of spades, and 3 is the 3 of diamonds. Backs go to the end.
    EXPECT_EQ(sortHoldCardTiles({0, 3, 0, 50}, SORT_TYPE::COLOR), (card_bytes{50, 3, 0, 0}));
}

TEST(chudadi_cards, special_straights_are_shown_in_their_own_order) {
    const auto shown = [](const char* play) {
        // getSpecialSort is given cards already sorted, in which a 2 or an ace stands at the
        // front.
        return written(getSpecialSort(sortHoldCardTiles(hand(play))));
    };
    EXPECT_EQ(shown("Ad 2c 3h 4s 5d"), "5d 4s 3h 2c Ad");
    EXPECT_EQ(shown("2c 3h 4s 5d 6d"), "6d 5d 4s 3h 2c");
    EXPECT_EQ(shown("3h 4s 5d 6d 7d"), "7d 6d 5d 4s 3h");
    // No straight, so the twos stay in front as the sort has left them.
    EXPECT_EQ(shown("2c 2h 3d 3h 3s"), "2h 2c 3s 3h 3d");
}

TEST(chudadi_cards, voices) {
    // The flag chooses between the m and f files. A pair adds a 2 to its face, with T for 10, and
    // a single has its face alone; cards that make no play give no file.
    EXPECT_EQ(playCardTypeSound(hand("10d 10s"), false), "card/c_m_T2.mp3");
    EXPECT_EQ(playCardTypeSound(hand("As"), true), "card/c_f_1.mp3");
    EXPECT_EQ(playCardTypeSound(hand("3d 4d 5d 6d 7d"), true), "card/v_f_w1_07.mp3");
    EXPECT_EQ(playCardTypeSound(hand("3d 4d"), true), "");
    EXPECT_EQ(playCardTypeSound({}, true), "");
}

}  // namespace
}  // namespace lumora::CDD
