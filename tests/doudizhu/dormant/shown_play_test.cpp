/*
 * Checks how raw cards are shown when sevens are wild. api_get_card_type gives the type and one
 * way to show the cards, and api_get_card_types gives the different ways in order, with a star on
 * each wild card that stands in. The last test checks that a step number of a replay is read
 * through the configuration of its table.
 */
#include "doudizhu/dormant/shown_play.h"

#include <gmock/gmock.h>

#include "doudizhu/game_config.h"
#include "doudizhu/rules/hand.h"

namespace lumora {
namespace {

using enum card_type;

// With 10 J Q K the wild seven could be a nine or an ace, and the ace is shown. It cannot become a
// joker, so "7 joker" is no play and its cards come back unchanged.
TEST(doudizhu_shown_play, wild_cards_take_the_highest_place_that_makes_a_play) {
    const std::tuple<const char*, card_type, const char*> cases[] = {
        {"7 7 7 7", CT_LAIZI_BOMB, "7 7 7 7"},
        {"5 7 5 7", CT_RUAN_BOMB, "5* 5* 5 5"},
        {"7 5 5 8", CT_THREE_LINE_TAKE_ONE, "5* 8 5 5"},
        {"7 10 J Q K", CT_SINGLE_LINE, "A* K Q J 10"},
        {"7 7 joker A", CT_THREE_LINE_TAKE_ONE, "A* A* joker A"},
        {"7 7", CT_DOUBLE, "7 7"},
        {"7 joker", CT_ERROR, "7 joker"},
        {"3 4 5 6 8", CT_ERROR, "3 4 5 6 8"},
    };
    for (const auto& [raw, type, shown] : cases) {
        const shown_play found = api_get_card_type(hand(raw), 7);
        EXPECT_EQ(found.type, type) << raw;
        EXPECT_EQ(written(found.cards), shown);
    }
}

TEST(doudizhu_shown_play, all_ways_to_play_the_same_cards) {
    const auto ways = [](const char* raw) {
        std::vector<std::string> found;
        for (const shown_play& each : api_get_card_types(hand(raw), 7)) found.push_back(written(each.cards));
        return found;
    };
    EXPECT_THAT(ways("7 4 5 6 8"), testing::ElementsAre("7* 8 6 5 4"));
    EXPECT_THAT(ways("7 4 5 6 3"), testing::ElementsAre("7* 6 5 4 3"));
    EXPECT_THAT(ways("7 9 9 5 5"), testing::ElementsAre("9* 9 9 5 5", "5* 9 9 5 5"));
    EXPECT_THAT(ways("7 7 9 3"), testing::ElementsAre("9* 9* 9 3", "3* 3* 9 3")) << "it is no soft bomb";
    EXPECT_THAT(ways("7 7 8 9 10"), testing::ElementsAre("Q* J* 10 9 8", "J* 7* 10 9 8")) << "and no more";
}

// The same number means different steps: 6 is yaobuqi in a card room but gameend in a coin match.
// Numbers outside the list, on either side, give nullopt.
TEST(doudizhu_config, steps_of_a_replay_differ_by_table) {
    EXPECT_EQ(ddz_room_card.step(6), ddz_step::yaobuqi);
    EXPECT_EQ(ddz_room_card.step(7), ddz_step::gameend);
    EXPECT_EQ(ddz_coin_match.step(6), ddz_step::gameend);
    EXPECT_EQ(ddz_coin_match.step(7), ddz_step::trusteeship);
    EXPECT_EQ(ddz_room_card.step(8), std::nullopt);
    EXPECT_EQ(ddz_room_card.step(-1), std::nullopt);
}

}  // namespace
}  // namespace lumora
