/*
 * Checks when the robots chat in the name of other players. RobotMgr is fed with game starts,
 * draws, turn times and overheard chats, and its answers come back as
 * ui_notify_user_chatting_robote events, which the fixture collects while the tests let time pass
 * by hand. Chance is replaced by fixed values, so that each answer can be foretold. One test at
 * the end runs whole tables through a scripted client instead.
 */
#include <gmock/gmock.h>

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "engine/system/settings.h"
#include "mahjong/robots/robot_manager.h"
#include "table/events.h"
#include "visit/scripted_client.h"
#include "with_client.h"

namespace lumora::mahjong {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

constexpr int me = 1, human = 2;

// A coin table of four, at which every draw of chance gives its least: all rolls succeed.
struct scripted_chat : with_client {
    std::vector<table_chat> shown;
    subscription heard;

    void SetUp() override {
        with_client::SetUp();
        install_robots(client->hooks, 8);
        start();
        the_world().random = [] { return 0u; };
        heard = events().listen(ui_notify_user_chatting_robote,
                                [this](table_chat& chat) { shown.push_back(chat); });
        set_user_info({{"userId", me}});
        RobotMgr->isOpen = true;
        sit();
    }

    void sit() {
        room_info room;
        for (int seat = 0; seat < 4; ++seat) room.users.push_back({.userId = seat + 1, .position = seat});
        set_room_info(room);
    }

    // Empties the list as it returns it, so each call yields only what was shown since the one
    // before; tests also call it just to discard chatter.
    std::vector<table_chat> within(double seconds) {
        running.pass(seconds);
        return std::exchange(shown, {});
    }

    void draws(int count) {
        while (count--) RobotMgr->addStep();
    }

    void throws(int from, int at, int prop = 3) {
        RobotMgr->hear_chat({.msgcode = chat_kind::prop,
                             .userId = from,
                             .duration = double(prop),
                             .toUserId = at,
                             .buff = {}});
    }
};

TEST_F(scripted_chat, greets_in_every_other_game_and_is_answered_in_turn) {
    for (const bool greets : {true, false, true}) {
        RobotMgr->initGameStart();
        draws(2);
        EXPECT_THAT(within(1.9), IsEmpty());
        // One speaker in each span of two seconds, or none at all in a game without a greeting:
        // the bool serves as the size, 1 or 0.
        for (int speaker = 0; speaker < 3; ++speaker) EXPECT_THAT(within(2), SizeIs(greets));
        within(5);
    }
    EXPECT_EQ(settings().integer("CHECK_FIRST_GREET_INDEX"), 2);
}

TEST_F(scripted_chat, a_prayer_comes_once_a_game_and_is_for_oneself) {
    RobotMgr->initGameStart();
    // What the first 24 draws bring is thrown away; the 60 after them must yield one prayer and
    // nothing else.
    draws(24);
    within(10);
    draws(60);
    const auto prayers = within(10);
    ASSERT_THAT(prayers, SizeIs(1));
    EXPECT_EQ(prayers[0].duration, 10);
    EXPECT_EQ(prayers[0].toUserId, prayers[0].userId);
}

TEST_F(scripted_chat, a_prop_is_thrown_back_until_the_seat_tires_of_it) {
    // User 3 answers the first two throws and lets the third pass.
    for (const int answers : {1, 1, 0}) {
        throws(me, 3);
        const auto back = within(6);
        ASSERT_THAT(back, SizeIs(answers));
        for (const table_chat& chat : back)
            EXPECT_EQ(std::pair(chat.userId, chat.toUserId), std::pair(3, me));
    }
    throws(me, 4, 10);  // a prayer
    throws(4, me);
    // Neither a prayer nor a throw at the own seat is answered.
    EXPECT_THAT(within(6), IsEmpty());
}

TEST_F(scripted_chat, who_has_chatted_by_hand_is_never_spoken_for_again) {
    throws(me, human);
    // The answer to the first throw is still pending here and must be dropped. The silence belongs
    // to the player and outlasts the new table laid below.
    throws(human, me);  // before the answer is due
    EXPECT_THAT(within(6), IsEmpty());
    sit();  // the next table
    throws(me, human);
    EXPECT_THAT(within(6), IsEmpty());
}

TEST_F(scripted_chat, nothing_is_shown_by_or_thrown_at_who_has_left) {
    // Covers both directions: 3 would answer a player who has gone, and 4, who would answer me,
    // has gone himself.
    throws(human, 3);
    remove_room_users_info(human);
    throws(me, 4);
    remove_room_users_info(4);
    EXPECT_THAT(within(6), IsEmpty());
}

TEST_F(scripted_chat, a_slow_player_is_urged_once_a_turn_and_thrice_a_game) {
    RobotMgr->initGameStart();
    // The fourth turn stays silent, as three have used up the game. Within a turn 7 is too early,
    // 6 brings three voices, a second 6 adds none, and the empty time ends the turn.
    for (const int voices : {3, 3, 3, 0}) {
        RobotMgr->setMyTurnTime(7);
        EXPECT_THAT(within(7), IsEmpty());
        RobotMgr->setMyTurnTime(6);
        EXPECT_THAT(within(7), SizeIs(voices));
        RobotMgr->setMyTurnTime(6);
        EXPECT_THAT(within(7), IsEmpty());
        RobotMgr->setMyTurnTime({});
    }
}

TEST_F(scripted_chat, a_roll_that_meets_its_chance_fails) {
    RobotPlayer seat(2, 3, 8);
    const auto roll = [](int value) {
        // Turns a roll from 1 to 100 into the 32-bit number behind it: 69 becomes 0.685 of the
        // range. The half keeps it clear of the borders, where rounding could tip it to the next
        // roll.
        the_world().random = [=] { return std::uint32_t((value - 0.5) / 100 * 0x1p32); };
    };
    roll(69);
    EXPECT_TRUE(seat.checkAutoQiDao());
    EXPECT_TRUE(seat.checkAutoQiDao());
    EXPECT_THAT(within(5), SizeIs(1));  // the second fell into the rest after the first
    roll(70);
    EXPECT_FALSE(seat.checkAutoQiDao());
}

TEST(scripted_chat_at_a_table, shows_in_coin_matches_alone_and_sends_nothing) {
    for (const auto& [game, chats] : {std::pair{"HZG_COIN", true}, {"HZGMJ", false}}) {
        scripted_client client;
        int shown = 0;
        const auto heard = events().listen(ui_notify_user_chatting_robote, [&] { ++shown; });
        // The script also checks that no MESSAGE goes out, so the chats stay on this screen.
        client.run(std::string("table ") + game + " guiMode=0\nplay 1\ntold no MESSAGE");
        EXPECT_EQ(shown > 0, chats) << game;
    }
}

}  // namespace
}  // namespace lumora::mahjong
