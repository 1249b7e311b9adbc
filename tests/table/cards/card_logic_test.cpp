/*
 * Checks the rules on bare card bytes, with no client or screen: the strength of a byte, which
 * cards a swipe raises, and how a server's list is read. A byte is 16 times the colour plus the
 * face. The swipe tests write their hands as strengths, which `cards` turns into bytes, and
 * compare whole hands, so the order of the cards counts too.
 */
#include "table/cards/card_logic.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "table/cards/recorded_hands.h"

namespace lumora {
namespace {

TEST(card_logic, strength_of_a_byte) {
    for (const int colour : {0, 16, 32, 48, 80}) {  // 80: a wild card in another's place
        for (int face = 3; face <= 13; ++face) EXPECT_EQ(GetLogicValue(colour + face), face);
        EXPECT_EQ(GetLogicValue(colour + 1), 14);
        EXPECT_EQ(GetLogicValue(colour + 2), 15);
    }
    EXPECT_EQ(GetLogicValue(78), 16);
    EXPECT_EQ(GetLogicValue(79), 17);
}

TEST(card_logic, what_is_no_card_equals_no_card) {
    // Faces 0, 14 and 15 exist in no suit (62 is 48 + 14), and from 64 to 79 just the jokers 78
    // and 79 are cards.
    for (const int byte : {-1, 0, 14, 15, 16, 48, 62, 64, 65, 77, 80, 94, 255})
        EXPECT_EQ(GetLogicValue(byte), 0) << byte;
}

// Cards of mixed colours, by logic value.
std::vector<int> cards(std::initializer_list<int> values) {
    std::vector<int> bytes;
    for (const int value : values) {
        // The colour changes with each card, so that equal values become different bytes: 7, 7 in
        // the fifth and sixth places give 7 and 23. An ace in the second place is 16 + 14 - 13 =
        // 17.
        const int colour = 16 * (bytes.size() % 4);
        bytes.push_back(value > 15 ? value + 62 : colour + (value > 13 ? value - 13 : value));
    }
    return bytes;
}

TEST(card_logic, swiping_raises_one_card_for_each_value_of_a_straight) {
    const auto seven = cards({3, 4, 5, 6, 7, 7});
    EXPECT_EQ(api_huadong_card(seven), std::vector(seven.begin(), seven.begin() + 5))
        << "the first seven crossed";
    const auto downwards = cards({16, 14, 13, 12, 11, 10});
    EXPECT_EQ(api_huadong_card(downwards), std::vector(downwards.begin() + 1, downwards.end()))
        << "the joker stays";
    const auto up_to_two = cards({10, 11, 12, 13, 14, 15});
    EXPECT_EQ(api_huadong_card(up_to_two), std::vector(up_to_two.begin(), up_to_two.end() - 1));
    EXPECT_EQ(api_huadong_card(cards({3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 15, 16, 17})).size(), 12u);
    // The straight from 3 to 7 has five of the nine cards, just over half; five of ten, as in the
    // next test, aren't enough.
    EXPECT_EQ(api_huadong_card(cards({3, 4, 5, 6, 7, 9, 9, 13, 15})).size(), 5u) << "five of nine";
}

TEST(card_logic, swiping_raises_all_where_no_straight_is_meant) {
    for (const auto& all : {cards({3, 4, 5, 6, 7}),                      // so few are meant one by one
                            cards({15, 15, 3, 4, 5, 5}),                 // none there
                            cards({11, 12, 13, 14, 15, 3}),              // none passes the ace
                            cards({3, 4, 5, 6, 7, 9, 10, 11, 12, 13})})  // half of them would stay
        EXPECT_EQ(api_huadong_card(all), all);
}

TEST(cards_of_a_server, are_read_however_their_numbers_are_written) {
    const auto step = nlohmann::json::parse(R"({"handCards": ["3", 4.0, 5, "x", 300, -5, "0"]})");
    // 300 and -5 fit no byte and "x" is no number, so they are left out; "0" stays as a card.
    EXPECT_EQ(read_cards(step, "handCards"), (card_bytes{3, 4, 5, 0}));
}

}  // namespace
}  // namespace lumora
