/*
 * Opens cards and boxes that are shown over the lobby, a table or a replay, and checks them
 * through a scripted client. run() takes lines of a script that press, wait, look for nodes by
 * name and count requests to the server, while the C++ around it raises events, opens views
 * directly and collects what their callbacks report. Script and code act on the same client, so
 * their order matters: a screen has to be up before a view is opened on it.
 */
#include <gtest/gtest.h>

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/views/resources.h"
#include "engine/screen.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"
#include "widgets/dormant/spare_boxes.h"
#include "widgets/dormant/user_cards.h"
#include "widgets/events.h"

namespace lumora {
namespace {

struct spare_screens : testing::Test, scripted_client {
    node& lobby() {
        run("lobby");
        return dynamic_cast<view&>(who.wait_for("hall_view")).root_node();
    }
    std::string head() { return dynamic_cast<image&>(who.wait_for("label_user_ico")).picture(); }
    std::string name_on_panel(int number) {
        return visitor::text_of(who.wait_for("auto_user_portrait_" + std::to_string(number) + "/label_name"));
    }
};

TEST_F(spare_screens, a_table_without_props_opens_the_plain_card_of_a_seat) {
    run("table HZGMJ\nbot all sit\ncheck");
    // Without an address the card must show its substitute text instead of an empty label.
    get_room_user_by_viewid(2)->ip.clear();
    g_client.game_id = GAME_IDS::XIANGQI;
    events().raise(notify_frame_show_user_info, {2});
    // The same spot is pressed twice. Right after the card has opened the press must not close it;
    // after the waits below it does. A press on the card's own name leaves it open too.
    who.press(vec2{20, 20});
    run("expect label_user_name \"" + name_on_panel(2) +
        "\"\nexpect label_user_ip \"无法获得ip\"\n"
        "wait 2\npress label_user_name\nwait 0.5\nsee user_info_view\ntimes user/getPos 0");
    EXPECT_NE(head(), HEAD_COMMON_URL);
    run("press 20,20\ngone user_info_view");
}

TEST_F(spare_screens, a_replay_opens_the_card_of_whoever_its_panel_shows) {
    run("replay P2MJ");
    const std::string opposite = name_on_panel(3);
    events().raise(notify_frame_show_user_info, {3});
    run("expect label_user_name \"" + opposite + "\"");
    events().raise(frame_notify_close_user_info);
    run("gone user_info_view");
}

TEST_F(spare_screens, a_free_seat_shows_oneself_without_a_picture) {
    // Nobody sits at seat 3 in the lobby, so the card falls back to the player's own id, 1001. The
    // wait gives a picture time to arrive, and the common one must still be there.
    open<user_info_view>(lobby(), 3);
    run("expect label_user_id \"1001\"\nwait 2");
    EXPECT_EQ(head(), HEAD_COMMON_URL);
}

TEST_F(spare_screens, the_card_of_a_friend_takes_only_the_answer_about_him) {
    node& root = lobby();
    // This card is removed at once, and a second later it must not have asked the server anything.
    open<common_user_info_view>(root, 1001, "晚风")->remove();
    // The server is set to speak of 1003 whoever is asked about. The card of 1002 therefore gets
    // an answer about somebody else and must stay undecided, with neither button shown, while the
    // card of 1003 takes it.
    run("wait 1\ntimes user/findOtherUserInfo 0\nserver user/findOtherUserInfo toUserId 1003 result 1");
    auto* other = open<common_user_info_view>(root, 1002, "阿海");
    auto* meant = open<common_user_info_view>(root, 1003, "小满");
    run("asked user/findOtherUserInfo toUserId=1002\nwait 1\ngone bt_add_freind bt_remove_freind");
    EXPECT_EQ(other->is_freind, std::nullopt);
    EXPECT_EQ(meant->is_freind, true);
}

TEST_F(spare_screens, the_payment_box_answers_once_and_gives_way_to_the_next_box) {
    node& root = lobby();
    std::string answers;
    open<msg_box_pay>(
        root, msgbox_type::confirm, 1200, [&] { answers += "yes"; }, [&] { answers += "no"; });
    // A confirm box has bt_ok and bt_cancel but no bt_kown, and a know box has it the other way
    // round. Each press adds one word to answers, so noyes also proves that no box answered twice.
    run("expect label_num \"1200\"\ngone bt_kown\npress msg_box/bt_cancel\ngone msg_box");
    open<msg_box_pay>(root, msgbox_type::know, 5, [&] { answers += "yes"; });
    run("gone msg_box/bt_ok\npress bt_kown\ngone msg_box");
    EXPECT_EQ(answers, "noyes");

    // This box has no callbacks; it must still make room when an ordinary box is asked for.
    open<msg_box_pay>(root, msgbox_type::know, 5);
    events().raise(ui_notify_open_msg_box, {.text = "别的事"});
    run("see \"别的事\"\ngone label_num");
}

TEST_F(spare_screens, the_word_on_real_names_tells_once_that_it_has_left_however_it_does) {
    int left = 0;
    node& screen = lobby().add<node>();
    open<msg_box_realname>(screen)->setCloseBack([&] { ++left; });
    run("press msg_box_realname/bt_ok\ngone msg_box_realname");
    EXPECT_EQ(left, 1);
    open<msg_box_realname>(screen)->setCloseBack([&] { ++left; });
    // Here the box goes because its parent is removed, not by a button, and the callback must run
    // all the same.
    screen.remove();
    EXPECT_EQ(left, 2);
}

TEST_F(spare_screens, who_refuses_the_privacy_terms_ends_the_app) {
    std::string deeds;
    open<msg_privacy>(lobby(), [&] { deeds += "agreed"; });
    // The hook is replaced after the box has opened, so it has to be looked up at the press. As
    // this exit returns, the box is still there and can be agreed to afterwards.
    hooks().phone.exit = [&] { deeds += "ended "; };
    run("press msg_privacy/bt_cancel msg_privacy/bt_ok\ngone msg_privacy");
    EXPECT_EQ(deeds, "ended agreed");
}

}  // namespace
}  // namespace lumora
