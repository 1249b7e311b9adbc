/*
 * Checks how awards and tickets turn from server text and numbers into what a player sees, and how
 * the answer about the red packet and the news of a win are passed on. The first two are plain
 * functions; the rest goes through events, with the fixture supplying the web answers. The profile
 * and the common data are shared state, so the order of steps within a test matters.
 */
#include "session/web/awards.h"

#include <gmock/gmock.h>

#include "core/app/profile.h"
#include "core/wire/amount.h"
#include "session/events.h"
#include "session/web/common_data.h"
#include "session/with_hall.h"

namespace lumora {

// Both helpers stand in lumora itself because argument-dependent lookup, by which gtest compares
// and prints awards inside a vector, doesn't look into the unnamed namespace.
static bool operator==(const award& a, const award& b) { return a.type == b.type && a.num == b.num; }
static void PrintTo(const award& one, std::ostream* out) { *out << one.type << "," << one.num; }

namespace {

TEST(award_strings, are_read_in_their_order_whatever_they_lack) {
    // '#' parts the awards and ',' the type from the number. A missing or unreadable number gives
    // 0, an unreadable type -1, and a third part is ignored. The extremes of 64 bits are cut to
    // largest_amount on either side of zero.
    const std::pair<const char*, std::vector<award>> cases[] = {
        {"", {}},
        {"0,10#1,5000", {{0, 10}, {1, 5000}}},
        {"2,150", {{2, 150}}},
        {"1", {{1, 0}}},
        {"1,20,5", {{1, 20}}},
        {"x,3#2,y", {{-1, 3}, {2, 0}}},
        {"1,9223372036854775807#0,-9223372036854775808", {{1, largest_amount}, {0, -largest_amount}}},
    };
    for (auto& [text, won] : cases) EXPECT_EQ(gt::getAwardDataByStr(text), won) << text;
}

TEST(tickets, are_money_but_not_for_stores_that_review) {
    // Tickets count in hundredths: 150 is 1.50, and 5 needs its zero filled in to become 0.05.
    EXPECT_EQ(gt::getMyTicketToMoney(150), "1.50元");
    EXPECT_EQ(gt::getMyTicketToMoney(5), "0.05元");
    the_profile().isReviewVersion = true;
    EXPECT_EQ(gt::getMyTicketToMoney(150), "150");
    // Puts the shared profile back to its defaults, or later tests would run as a review version.
    the_profile() = {};
}

struct common_answers : with_hall {};

TEST_F(common_answers, tell_how_far_the_next_red_packet_is) {
    note(ui_notify_redpacket_num_suc, [](auto&) { return "progress"; });
    note(ui_notify_redpacket_num_fail, [](auto&) { return "no progress"; });

    const std::string path = "/api/redPacket/getRedPacketInfoByPlayGame";
    hall.web.answer(path, {{"code", 200}, {"data", {{"maxNum", 8}, {"playNum", 3}, {"isOver", 0}}}});
    gt::requestHbAwardData();
    // The answer arrives as time passes, so hb_data is looked at after the wait. Three of eight
    // games are played, which leaves 5.
    wait(0.5);
    ASSERT_TRUE(comonData->hb_data);
    EXPECT_EQ(comonData->hb_data->maxNum - comonData->hb_data->playNum, 5);

    // The failed answer must raise its own event and leave the earlier progress in place.
    hall.web.answer(path, {{"code", 500}, {"msg", "稍后再试"}});
    gt::requestHbAwardData();
    wait(0.5);
    EXPECT_TRUE(comonData->hb_data);  // what was known stays
    EXPECT_THAT(told, testing::ElementsAre("progress", "no progress"));
}

TEST_F(common_answers, let_what_was_won_fly_over_any_scene) {
    std::vector<award> flying;
    // The hook takes the place of the animation and keeps the gifts it was given. No wait follows
    // the raise, so the hook has to be called within it.
    client->hooks.open.reward_ani = [&](node&, const granted& won) { flying = won.gifts; };
    events().raise(ui_notify_show_awardani, {.gifts = {{good_type::jb, 5000}}});
    EXPECT_EQ(flying, (std::vector<award>{{good_type::jb, 5000}}));
}

}  // namespace
}  // namespace lumora
