/*
 * Checks what CardData offers from a hand: the combinations of each type, the hints that answer a
 * play, the cards that stay bright and the walk of the type buttons. Cards go in and come out as
 * text, so the order of the hints is compared along with their cards. The hand is set first with
 * setTipsData, then the play to beat with setCompareTipsData, and the hints are asked for after
 * that. The last test holds the hints against a search through every choice of cards in random
 * deals.
 */
#include "chudadi/rules/card_data.h"

#include <gmock/gmock.h>

#include <random>

#include "chudadi/rules/hand.h"

namespace lumora::CDD {
namespace {

using enum C_TYPES;
using testing::ElementsAre;
using testing::IsEmpty;

using texts = std::vector<std::string>;

// A type that the hand does not have gives an empty list, whether or not the map has an entry for
// it.
texts of_type(const combinations& all, C_TYPES type) {
    texts found;
    if (const auto list = all.find(type); list != all.end())
        for (const combination& each : list->second)
            found.push_back(written(setDataListToStr(each.zhuCards)));
    return found;
}

// What the button goes through, once round.
texts tips(CardData& data) {
    texts found;
    while (const auto next = data.getNextCanOutCards()) {
        // The hints go round without end, so the first one coming up again marks a full round.
        if (!found.empty() && found.front() == written(*next)) break;
        found.push_back(written(*next));
    }
    return found;
}

texts tips(const char* held, const char* played, bool is_last_card = false) {
    CardData data;
    data.setTipsData(hand(held));
    data.setCompareTipsData(hand(played), is_last_card);
    return tips(data);
}

TEST(chudadi_hints, combinations_of_a_hand) {
    CardData data;
    const auto& all = data.setTipsData(hand("3d 3c 3h 3s 4d 5d 6d 7d 8c 9h 9s Ad 2s"));
    EXPECT_THAT(of_type(all, emOnePair),
                ElementsAre("3d 3c", "3d 3h", "3d 3s", "3c 3h", "3c 3s", "3h 3s", "9h 9s"));
    // Four threes hold four different triples, but one is enough as a hint, while all six of their
    // pairs are listed above.
    EXPECT_THAT(of_type(all, emSantiao), ElementsAre("3d 3c 3h"));
    // The run from 3 to 7 is missing, as its diamonds make the straight flush checked below. The
    // last two runs contain the 2 and keep the finder's order, not a sorted one.
    EXPECT_THAT(of_type(all, emStraight), ElementsAre("4d 5d 6d 7d 8c", "5d 6d 7d 8c 9h", "5d 6d 7d 8c 9s",
                                                      "3d 4d 5d 6d 2s", "3d 4d Ad 2s 5d"));
    // Six diamonds allow six choices of five. One is the straight flush, and of the others these
    // two are offered.
    EXPECT_THAT(of_type(all, emTonghua), ElementsAre("3d 4d 5d 6d Ad", "4d 5d 6d 7d Ad"));
    EXPECT_THAT(of_type(all, emFullHouse), ElementsAre("3d 3c 3h 9h 9s"));
    // Each single card serves once as the fifth; the two nines are left out because that would
    // tear their pair.
    EXPECT_THAT(of_type(all, emTieZhi),
                ElementsAre("3d 3c 3h 3s 4d", "3d 3c 3h 3s 5d", "3d 3c 3h 3s 6d", "3d 3c 3h 3s 7d",
                            "3d 3c 3h 3s 8c", "3d 3c 3h 3s Ad", "3d 3c 3h 3s 2s"));
    EXPECT_THAT(of_type(all, emStraightFlush), ElementsAre("3d 4d 5d 6d 7d"));
}

TEST(chudadi_hints, pairs_and_triples_are_torn_only_when_there_is_nothing_else) {
    CardData data;
    const auto& all = data.setTipsData(hand("3d 3c 3h 3s 5d 5c 5h 5s 7c 7h 7s 9c 9h"));
    // No card here stands alone, so each four has to borrow its fifth card from the other four.
    EXPECT_THAT(of_type(all, emTieZhi), ElementsAre("3d 3c 3h 3s 5d", "5d 5c 5h 5s 3d"));
    // For each triple the nines come first, being the one true pair; the pairs torn from a four or
    // a triple follow.
    EXPECT_THAT(of_type(all, emFullHouse), ElementsAre("3d 3c 3h 9c 9h", "3d 3c 3h 5d 5c", "3d 3c 3h 7c 7h",
                                                       "5d 5c 5h 9c 9h", "5d 5c 5h 3d 3c", "5d 5c 5h 7c 7h",
                                                       "7c 7h 7s 9c 9h", "7c 7h 7s 3d 3c", "7c 7h 7s 5d 5c"));
}

TEST(chudadi_hints, flushes_of_a_long_suit) {
    CardData data;
    // Seven spades allow 21 choices of five and eight allow 56, so the finder offers a selection.
    // Only its size is fixed here.
    EXPECT_EQ(of_type(data.setTipsData(hand("3s 4s 5s 7s 9s Js Ks")), emTonghua).size(), 6u);
    EXPECT_EQ(of_type(data.setTipsData(hand("3s 4s 5s 7s 9s Js Ks 2s")), emTonghua).size(), 10u);
}

TEST(chudadi_hints, answer_a_straight_by_straights_then_by_higher_types) {
    // Straights come first and rise: topped by 8d, by 8c, then the one with the 2. Flushes and the
    // full house follow. The player's own 3 to 7 is no answer, since 7d is below 7c.
    EXPECT_THAT(tips("3d 4c 5h 6s 7d 8c 8d 10d Qd Kd Kc Ks 2h", "3c 4d 5d 6d 7c"),
                ElementsAre("4c 5h 6s 7d 8d", "4c 5h 6s 7d 8c", "3d 4c 5h 6s 2h",     //
                            "3d 7d 8d 10d Qd", "3d 7d 8d 10d Kd", "7d 8d 10d Qd Kd",  //
                            "Kd Kc Ks 8d 8c"));
}

TEST(chudadi_hints, a_straight_that_wins_needs_no_straight_flush) {
    // With 4c to spare a plain straight wins and is offered before the straight flush. The next
    // hand lacks 4c, so the straight flush is all it has.
    EXPECT_THAT(tips("4d 4c 5d 6d 7d 8d Ks", "3c 4h 5c 6c 7c"),
                ElementsAre("4c 5d 6d 7d 8d", "4d 5d 6d 7d 8d"));
    EXPECT_THAT(tips("4d 5d 6d 7d 8d Ks", "3c 4h 5c 6c 7c"), ElementsAre("4d 5d 6d 7d 8d"));
}

TEST(chudadi_hints, answer_an_ace_straight_by_the_higher_two) {
    // A straight from ace to 5 is measured by its 2: 2s beats 2h, but 2d, the only 2 in the next
    // hand, does not.
    EXPECT_THAT(tips("Ad 2d 2s 3d 4h 5s", "Ac 2h 3c 4c 5h"), ElementsAre("3d 4h Ad 2s 5s"));
    EXPECT_THAT(tips("Ad 2d 3d 4h 5s", "Ac 2h 3c 4c 5h"), IsEmpty());
}

TEST(chudadi_hints, singles) {
    // With nothing to beat, the single cards are offered in rising order and the pair of fives is
    // not.
    EXPECT_THAT(tips("5s 3d 5d", ""), ElementsAre("3d", "5d", "5s"));
    EXPECT_THAT(tips("5s 3d 5d", "", true), ElementsAre("5s")) << "the next seat would go out on a lower one";
    EXPECT_THAT(tips("10s 3d Jd Kd", "9c"), ElementsAre("10s", "Jd", "Kd"));
    EXPECT_THAT(tips("10s 3d Jd Kd", "9c", true), ElementsAre("Kd"));
    EXPECT_THAT(tips("8s 3d", "9c", true), IsEmpty());
}

TEST(chudadi_hints, the_first_lead_has_the_diamond_3) {
    CardData data;
    data.setTipsData(hand("3d 3s 5d 9c"));
    data.setCompareTipsData({});
    // Narrows the hints already found, so it has to come after the play is set; 3s, 5d and 9c drop
    // out.
    data.keep_tips_with(diamond_3);
    EXPECT_THAT(tips(data), ElementsAre("3d"));
}

std::string lit(const char* held, const char* played) {
    CardData data;
    data.setTipsData(hand(held));
    data.setCompareTipsData(hand(played));
    const auto& cards = data.getAllCanOutCards();
    return written(sortHoldCardTiles({cards.begin(), cards.end()}));
}

TEST(chudadi_hints, cards_that_take_part_stay_bright) {
    EXPECT_EQ(lit("3d 9h 9s 10d", "8d 8c"), "9s 9h");
    EXPECT_EQ(lit("3d 9h 9s 10d", "Ad Ac"), "") << "all are greyed";
    EXPECT_EQ(lit("3d 9d 9c 9h 9s", "7d 7c 7h"), "9s 9h 9c 9d") << "any three of them win";
    EXPECT_EQ(lit("4d 4s 5c 6h 7d 8c 8s Kd", "3c 4c 5d 6d 8h"), "Kd 8s 8c 7d 6h 5c 4s 4d")
        << "no play: a free lead";
    // 8s beats 8h and 8c does not, so 8c turns grey. Either 4 can begin the run, so both stay
    // bright.
    EXPECT_EQ(lit("4d 4s 5c 6h 7d 8c 8s Kd", "4c 5d 6d 7c 8h"), "8s 7d 6h 5c 4s 4d")
        << "only the top card is fixed";
    // Each triple wins with a pair out of the other one, and the king fits into neither play.
    EXPECT_EQ(lit("5d 5c 5h 6d 6c 6s Kd", "4c 4d 4s 3c 3d"), "6s 6c 6d 5h 5c 5d");
    EXPECT_EQ(lit("5d 5c 5h 5s 6d Kd", "4c 4d 4s 3c 3d"), "Kd 6d 5s 5h 5c 5d") << "anything completes four";
}

TEST(chudadi_hints, buttons_go_round_and_start_over) {
    CardData data;
    data.setTipsData(hand("3d 3c 4d 4c 6d 6c 6h"));
    EXPECT_EQ(written(*data.getNextTipsData(emSantiao)), "6d 6c 6h");
    EXPECT_EQ(written(*data.getNextTipsData(emSantiao)), "6d 6c 6h");
    EXPECT_EQ(written(*data.getNextTipsData(emOnePair)), "3d 3c");
    EXPECT_EQ(written(*data.getNextTipsData(emOnePair)), "4d 4c");
    EXPECT_FALSE(data.getNextTipsData(emTieZhi));
    EXPECT_EQ(written(*data.getNextTipsData(emOnePair)), "3d 3c") << "after another type";
    // The pair shown last was 3d 3c, so without this reset the next would be 4d 4c.
    data.setMyTurnCompareType(emOnePair);
    EXPECT_EQ(written(*data.getNextTipsData(emOnePair)), "3d 3c");
    data.setTipsData(hand("4d 4c"));
    EXPECT_EQ(written(*data.getNextTipsData(emOnePair)), "4d 4c");
}

TEST(chudadi_hints, a_hand_of_backs_has_none) {
    CardData data;
    // Byte 0 is a back. Thirteen equal bytes must not be taken for pairs or fours.
    EXPECT_THAT(data.setTipsData(card_bytes(13, 0)), IsEmpty());
    data.setCompareTipsData(hand("3d"));
    EXPECT_FALSE(data.getNextCanOutCards());
}

// ---- no hole: the table passes for a player whose hints are empty

bool answers(const card_bytes& mine, const card_bytes& played) {
    const C_TYPES my_type = getCardTypeByCards(mine), type = getCardTypeByCards(played);
    // A higher type answers a lower one only among the plays of five cards, which begin at
    // emStraight; a pair never answers a single.
    if (my_type != type) return type >= emStraight && my_type > type;
    return beats(type, setStrListToData(mine), setStrListToData(played));
}

// Calls with each choice of that many cards until one is wanted.
bool any_choice(const card_bytes& from, std::size_t count,
                const std::function<bool(const card_bytes&)>& wanted, card_bytes chosen = {},
                std::size_t start = 0) {
    if (chosen.size() == count) return wanted(chosen);
    // Going on from at + 1 tries each set once: a, b and c taken by twos give ab, ac and bc. The
    // card is taken back after each attempt, so the next one starts from the same choice.
    for (std::size_t at = start; at < from.size(); ++at) {
        chosen.push_back(from[at]);
        if (any_choice(from, count, wanted, chosen, at + 1)) return true;
        chosen.pop_back();
    }
    return false;
}

struct deal {
    card_bytes hand, played;
};

// From few ranks as from all, since straights and fours are rare among thirteen; the play is of a type drawn
// first.
deal next_deal(std::mt19937& random) {
    card_bytes deck;
    // Six to thirteen ranks make a deck of 24 to 52 cards, and 24 is just enough for the 10 held
    // here and the 14 from which the play is drawn.
    for (int face = 6 + random() % 8; face > 0; --face)
        for (int suit = 0; suit < 4; ++suit) deck.push_back(suit * 16 + face);
    std::ranges::shuffle(deck, random);
    deal dealt{{deck.begin(), deck.begin() + 10}, {}};

    const auto type = static_cast<C_TYPES>(1 + random() % 8);
    // The three types below emStraight have the number of their cards as their value: 1, 2 and 3.
    const std::size_t count = type < emStraight ? static_cast<int>(type) : 5;
    // If the 14 cards hold no play of the type drawn, played stays empty and the test skips the
    // deal.
    any_choice({deck.begin() + 10, deck.begin() + 24}, count, [&](const card_bytes& choice) {
        if (getCardTypeByCards(choice) == type) dealt.played = choice;
        return !dealt.played.empty();
    });
    return dealt;
}

// Other deals each time with --gtest_shuffle --gtest_repeat=1000.
TEST(chudadi_hints, find_an_answer_wherever_there_is_one) {
    // Taken from the test run, so the same seed deals the same hands again.
    std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());
    int found = 0, passed = 0;
    for (int round = 0; round < 2000; ++round) {
        const auto [held, played] = next_deal(random);
        if (played.empty()) continue;
        CardData data;
        data.setTipsData(held);
        data.setCompareTipsData(played);
        const auto hints = tips(data);
        for (const std::string& hint : hints) {
            EXPECT_TRUE(answers(hand(hint), played)) << hint << " on " << written(played);
            for (const int card : hand(hint)) EXPECT_THAT(held, testing::Contains(card));
        }
        const bool possible = any_choice(held, played.size(),
                                         [&](const card_bytes& choice) { return answers(choice, played); });
        // Hints must be empty exactly when the full search finds no answer; either way round would
        // be a wrong pass or a wrong offer.
        ASSERT_EQ(hints.empty(), !possible) << written(held) << " against " << written(played);
        const auto& bright = data.getAllCanOutCards();
        // Looks for a winning play with at least one grey card in it; finding one would mean that
        // the hand hides a move the player has.
        const auto takes_grey = [&](const card_bytes& choice) {
            return std::ranges::any_of(choice, [&](int card) { return !bright.contains(card); });
        };
        ASSERT_FALSE(any_choice(
            held, played.size(),
            [&](const card_bytes& choice) { return takes_grey(choice) && answers(choice, played); }))
            << written(held) << " against " << written(played);
        ++(possible ? found : passed);
    }
    // Deals with and without an answer both have to turn up often, or the checks above would prove
    // little. Skipped deals count for neither.
    EXPECT_GT(found, 200);
    EXPECT_GT(passed, 200);
}

}  // namespace
}  // namespace lumora::CDD
