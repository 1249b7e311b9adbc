/*
 * Tests getTipsCard, which adds wild cards to the plain hints and chooses the menu for a turn.
 * Fixed hands pin down which hints come and in what order. After them, next_deal makes random
 * hands and plays, and the last test holds the hints against can_beat, the card comparison,
 * cards_to_raise and a ddz_round that plays them.
 */
#include "doudizhu/rules/turn.h"

#include <gmock/gmock.h>

#include <random>

#include "doudizhu/rules/hand.h"
#include "stand_in/doudizhu/answers.h"
#include "stand_in/doudizhu/round.h"

namespace lumora {
namespace {

using enum card_type;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr int seven = 7;

std::vector<std::string> tips(const char* held, const char* played) {
    std::vector<std::string> found;
    for (const card_bytes& tip : getTipsCard(hand(held), hand(played), seven).tips_cards)
        found.push_back(written(tip));
    return found;
}

TEST(doudizhu_turn, wild_cards_help_after_plain_hints) {
    // Natural pairs come first, then the nines torn from their triple. The seven then completes a
    // soft bomb of nines and, last, a pair with the lone queen.
    EXPECT_THAT(tips("7 3 9 9 9 J J Q K K", "8 8"), ElementsAre("J J", "K K", "9 9", "9 9 9 9*", "Q Q*"));
    EXPECT_THAT(tips("7 3 4 5 6 8 9", "3 4 5 6 7"), ElementsAre("4 5 6 7 8", "5 6 7 8 9"));
    EXPECT_THAT(tips("7 5 6 8 9 2", "3 4 5 6 7"), ElementsAre("5 6 7 8 9"));
    EXPECT_THAT(tips("7 5 6 9 8 8 2 2", "4 4 5 5 6 6"), IsEmpty());
    EXPECT_THAT(tips("7 3 3 4 4 5 6 6", "3 3 4 4 5 5"), ElementsAre("4 4 5 5* 6 6"));
    EXPECT_THAT(tips("7 7 4 5 8 joker", "6 6 6 3"), ElementsAre("8 8* 8* 4", "8 8* 8* 5", "8 8* 8* joker"))
        << "two stand in where nothing else wins";
    EXPECT_THAT(tips("7 7 4 4 5", "A A"), ElementsAre("4 4 4* 4*"));
    EXPECT_THAT(tips("7 7 7 3 joker", "2 2"), ElementsAre("3 3* 3* 3*"));
    EXPECT_THAT(tips("7 7 7 joker", "K K K 3"), ElementsAre("2* 2* 2* joker"));
}

TEST(doudizhu_turn, wild_cards_as_themselves_come_last) {
    EXPECT_THAT(tips("7 3", "5"), ElementsAre("7"));
    EXPECT_THAT(tips("7 7 3 9", "5"), ElementsAre("9", "7"));
    EXPECT_THAT(tips("7 7", "5 5"), ElementsAre("7 7"));
    EXPECT_THAT(tips("7 7 7", "5 5 5"), ElementsAre("7 7 7"));
    EXPECT_THAT(tips("7 7 7 joker", "5 5 5 3"), ElementsAre("7 7 7 joker"));
    // A pair of sevens as themselves is too low for queens, so the two wild cards stand in for
    // each higher rank in turn.
    EXPECT_THAT(tips("7 7 3 4", "Q Q"), ElementsAre("K* K*", "A* A*", "2* 2*"));
    EXPECT_THAT(tips("7 7 7 joker", "Q Q"), ElementsAre("K* K*", "A* A*", "2* 2*"));
}

TEST(doudizhu_turn, bombs) {
    // A real bomb is offered before the soft one, and both beat soft eights. Against four real
    // eights the soft nines do not count, although they are higher.
    EXPECT_THAT(tips("7 9 9 9 J J J J", "8 8 8 8*"), ElementsAre("J J J J", "9 9 9 9*"));
    EXPECT_THAT(tips("7 9 9 9", "8 8 8 8"), IsEmpty()) << "a soft bomb beats no real one";
    EXPECT_THAT(tips("7 7 7 7 3", "A A A A"), ElementsAre("7 7 7 7"));
    EXPECT_THAT(tips("7 9 9 9 joker JOKER", "3 4"), ElementsAre("JOKER joker", "9 9 9 9*"))
        << "an unknown play";
}

TEST(doudizhu_turn, menus) {
    const auto menu = [](const char* held, const char* played) {
        return getTipsCard(hand(held), hand(played), seven).menu;
    };
    EXPECT_EQ(menu("8", "5"), turn_menu::play);
    EXPECT_EQ(menu("4", "5"), turn_menu::cannot_beat);
    EXPECT_EQ(menu("3 3 3 3", "joker JOKER"), turn_menu::cannot_beat);
    EXPECT_EQ(menu("3 3 3 3", ""), turn_menu::cannot_beat);
    EXPECT_EQ(menu("", "3"), turn_menu::cannot_beat);
    EXPECT_EQ(menu("7 7", "8 8"), turn_menu::cannot_beat);
    EXPECT_EQ(menu("7 7", "7* 7*"), turn_menu::play) << "its own rank leaves the choice";
    EXPECT_EQ(menu("7 7", "7* 7* 7*"), turn_menu::cannot_beat);
}

// ---- no hole: the table passes for a player whose hints are empty

struct deal {
    card_bytes hand, played;
    int wild_card;
};

// From few neighbouring ranks, so that much can be made of few cards.
card_bytes small_deck(std::mt19937& random) {
    // Takes 4 to 8 ranks. The highest value is at most 15, the two: with 4 ranks the lowest lies
    // between 3 and 12, and 12 to 15 are Q K A 2.
    const int ranks = 4 + random() % 5, lowest = 3 + random() % (14 - ranks);
    card_bytes deck;
    for (int value = lowest; value < lowest + ranks; ++value)
        for (int suit = 0; suit < 4; ++suit) deck.push_back(suit * 16 + face_worth(value));
    for (const int joker : {small_joker, big_joker})
        if (random() % 2) deck.push_back(joker);
    std::ranges::shuffle(deck, random);
    return deck;
}

// So many equal cards for each of some ranks in a row, and anything beside them.
card_bytes any_play(const card_bytes& deck, int wild_card, std::mt19937& random) {
    // The deck has four suits of each rank, so fours lists each rank once and leaves out the
    // jokers. There are at least four, so the remainders below never divide by zero.
    const card_groups ranks = api_analyse_card_data(deck);
    const std::size_t equal = 1 + random() % 4;
    const std::size_t length = random() % 2 ? 1 : 1 + random() % ranks.fours.size();
    const std::size_t first = random() % (ranks.fours.size() - length + 1);
    card_bytes play;
    for (std::size_t rank = first; rank < first + length; ++rank)
        play.insert(play.end(), ranks.fours[rank].begin(), ranks.fours[rank].begin() + equal);
    // Fours carry 0, 2 or 4 cards and triples carry none, one or two for each rank, so two triples
    // carry 0, 2 or 4. Singles and pairs carry nothing.
    const std::size_t carried = random() % 3 * (equal == 4 ? 2 : equal == 3 ? length : 0);
    for (const int card : deck)
        if (carried > 0 && play.size() < equal * length + carried && !std::ranges::count(play, card))
            play.push_back(card);
    // The front card comes from fours and so is never a joker, which could not be turned into a
    // substitute of a rank.
    if (random() % 4 == 0 && wild_card) play.front() = substitute_base + play.front() % 16;
    return play;
}

deal next_deal(std::mt19937& random) {
    const card_bytes deck = small_deck(random);
    // The wild card is also the first card of the hand below, so a deal with a wild rank has at
    // least one wild card to use. It keeps its suit and is not a bare rank. A joker in front means
    // no wild rank.
    const int wild_card = random() % 4 && deck.front() < small_joker ? deck.front() : 0;
    const std::size_t most = std::min<std::size_t>(deck.size(), random() % 4 ? 8 : 20);
    const card_bytes hand(deck.begin(), deck.begin() + 1 + random() % most);
    // The play comes from a second deck, so the same card may be on both sides.
    return {hand, any_play(small_deck(random), wild_card, random), wild_card};
}

bool dealer_takes(const std::set<int>& raised, const card_bytes& hand, const card_bytes& played,
                  int wild_card) {
    ddz_round round{.seats = {{hand}, {.shown = played}},
                    .wild_card = wild_card,
                    .stage = ddz_round::stages::playing,
                    .turn = 0,
                    .landlord = 0,
                    .standing = 1};
    // Seat 0 answers the cards shown by seat 1, and play gives back something only when it
    // refuses, hence the negation.
    return !round.play(0, {raised.begin(), raised.end()});
}

// Other deals each time with --gtest_shuffle --gtest_repeat=1000.
TEST(doudizhu_turn, finds_an_answer_wherever_there_is_one) {
    std::mt19937 random(testing::UnitTest::GetInstance()->random_seed());
    std::set<std::pair<card_type, bool>> seen;
    for (int round = 0; round < 4000; ++round) {
        const auto [held, played, wild_card] = next_deal(random);
        const card_type type = api_get_type(played, wild_card);
        // Random cards often make no play, so unknown plays are tested only in rounds divisible by
        // 16, at most 250 of the 4000.
        if (type == CT_ERROR && round % 16) continue;
        const bool possible = can_beat(held, played, wild_card);
        const auto tips = getTipsCard(held, played, wild_card).tips_cards;
        seen.emplace(type, possible);

        SCOPED_TRACE(written(held) + " against " + written(played) + ", wild " + card_names[wild_card % 16]);
        // Catches both mistakes, no hint where an answer exists and a hint where none does.
        ASSERT_EQ(!tips.empty(), possible);
        for (const card_bytes& tip : tips) {
            ASSERT_TRUE(api_compare_card(played, tip, wild_card)) << written(tip);
            // raised is a set of cards, so if two cards of the hint fell on the same card in the
            // hand, or one found none, it would be smaller than the hint.
            const auto raised = cards_to_raise(tip, held, wild_card);
            ASSERT_EQ(raised.size(), tip.size()) << written(tip);
            ASSERT_TRUE(dealer_takes(raised, held, played, wild_card)) << written(tip);
        }
    }
    // A type can add two entries, one with an answer and one without. Too few would mean that the
    // deals have stopped reaching some cases.
    EXPECT_GE(seen.size(), 26u) << "nearly every type has been answered and passed";
}

}  // namespace
}  // namespace lumora
