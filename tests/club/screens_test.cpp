// What a visit can't say of the club's screens: places, counts of nodes, stored values, and ways in that no
// button has.
#include <gtest/gtest.h>

#include "club/dormant/club_function_view.h"
#include "club/open_club.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/player/stored_settings.h"
#include "engine/controls/scrolling.h"
#include "engine/screen.h"
#include "session/events.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/lobby/lobby.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {
namespace {

// Drives the real screens with scripted visits. hall has to be declared before club, which is
// looked up in it; who comes from the base and exists before both. Tests may alter club before
// enter(), and the screens then load it that way.
struct club_screens : testing::Test, scripted_client {
    stand_in_hall& hall = open_hall(who);
    stand_in_club& club = clubs_of(hall).all.at(12345);

    void enter() { run("lobby\npress bt_clube\nsee panel_floor\nwait 1"); }
    float x_of(const std::string& path) { return who.wait_for(path).position().x; }
    // The cast to a reference throws if the node is of another kind, so a wrong name doesn't go
    // unnoticed.
    scroll_view& grid() { return dynamic_cast<scroll_view&>(who.wait_for("table_scrollview")); }
    // The last club and rule are kept both in stored settings and in g_client. All five are read
    // together, since a place that was forgotten would bring the old club back.
    static std::array<int, 5> last_club() {
        return {user_get_data("last_club_agid", 0), user_get_data(last_agId_key, 0), g_client.last_agId,
                user_get_data(last_ruleId_key, 0), g_client.last_ruleId};
    }
};

TEST_F(club_screens, there_is_one_lobby_whoever_opens_it) {
    enter();
    // The view is asked for twice more, under two different parents, and must still be there only
    // once.
    open_club_view(*the_screen().scene());
    open_club_view(who.wait_for("panel_club"));
    EXPECT_EQ(who.shown("club_view").size(), 1);
}

TEST_F(club_screens, the_last_club_outlasts_the_lobby_but_not_a_removal) {
    enter();
    run("press btn_create club_23456/bt_enter\nvisits 23456\npress club_view/bt_back");
    EXPECT_EQ(last_club(), (std::array{23456, 23456, 23456, 0, 0}));
    // Joining fails on purpose: rule 22 of the third floor is remembered nevertheless.
    run("spoil api/table/quickJoin status 500\npress bt_clube panel_item_floor_3\ngone table_500110\n"
        "press bt_quick_join bt_kown");
    EXPECT_EQ(last_club(), (std::array{23456, 23456, 23456, 22, 22}));
    run("club 23456 kicks\ngone club_view");
    // Being removed clears the stored values and those in memory alike.
    EXPECT_EQ(last_club(), (std::array{0, 0, 0, 0, 0}));
}

TEST_F(club_screens, the_next_player_on_the_phone_is_not_led_to_the_last_ones_club) {
    enter();
    run("press btn_create club_34567/bt_enter\nvisits 34567\npress club_view/bt_back user_info bt_relogin");
    hall.my_id = 1002;
    // The new player is in both clubs, so 34567 would let him in; that 12345 opens shows that the
    // other's last club was forgotten.
    for (const int agId : {12345, 34567}) add_member(clubs_of(hall).all.at(agId), {.userId = hall.my_id});
    run("lobby\npress bt_clube\nvisits 12345");
}

TEST_F(club_screens, a_button_that_is_held_while_the_club_ends_opens_nothing) {
    enter();
    run("press btn_create club_23456/bt_enter\nsee table_500110\nclubless");
    // The place is taken while the button still exists; it is needed again for the release, when
    // the lobby has gone.
    const vec2 finger = visitor::middle_of(who.wait_for("bt_record"));
    // Press and release are done by hand because the push has to arrive between them.
    the_screen().press(finger);
    run("push center 30416 '{\"code\":200}'\nsee title_club");
    the_screen().release(finger);
    run("wait 0.5\ngone club_record");
}

TEST_F(club_screens, quick_join_takes_rule_and_game_from_the_floor_before_its_tables_are_there) {
    enter();
    // The first visit leaves the second floor as the last one. On the next, the tables' answer is
    // held back, so rule 12 and its game can come only from the floor itself. Two presses are
    // expected to make one request.
    run("press panel_item_floor_2\ngone table_500101\npress club_view/bt_back\n"
        "spoil api/room/getRoomTablesNew withheld\nspoil api/table/quickJoin status 500\n"
        "press bt_clube\nsee panel_floor\npress bt_quick_join bt_kown bt_quick_join\n"
        "asked api/table/quickJoin '\"ruleId\":12' '\"gameId\":20000200'\ntimes api/table/quickJoin 1");
}

TEST_F(club_screens, floors_and_buttons_close_up_for_a_member) {
    enter();
    // Buttons stand 88 apart. The member's club below has one button fewer between these two, and
    // the row closes the gap: two steps instead of three.
    EXPECT_EQ(x_of("bt_yaoqing"), x_of("bt_club_gl") - 3 * 88);
    run("press btn_create club_23456/bt_enter\nsee table_500110");
    EXPECT_EQ(x_of("bt_yaoqing"), x_of("bt_club_gl") - 2 * 88);
    EXPECT_EQ(x_of("panel_item_floor_2"), 230);
    EXPECT_EQ(x_of("panel_item_floor_3"), 460);
}

TEST_F(club_screens, the_last_card_can_be_reached_and_a_push_leaves_the_grid_where_it_is) {
    club.tables.resize(5);
    club.rules.push_back({13, 3, club.rules[0].gameId, club.rules[0].gameInfo});
    // Tables that have begun make room for a card of their rule's empty table, which widens the
    // grid beyond the screen.
    for (stand_in_club_table& table : club.tables) table.currentRound = 1;
    enter();
    grid().set_offset(grid().greatest_offset());
    const rect last = who.wait_for("table_500105").window_bounds();
    EXPECT_LE(last.origin.x + last.size.width, 1280);
    // If the grid didn't scroll, the comparison of offsets below would prove nothing.
    ASSERT_GT(grid().offset().x, 0);

    const vec2 before = grid().offset();
    // The handle goes empty when its node is destroyed, so it shows whether a push for 500105
    // rebuilt its neighbour's card too.
    const handle<> untouched = who.wait_for("table_500104");
    run("club 12345 advances 500105\nexpect table_500105/label_round \"2/8局\"\nwait 1");
    EXPECT_EQ(grid().offset(), before);
    EXPECT_TRUE(untouched && untouched->running());
}

TEST_F(club_screens, the_own_entry_comes_first_from_a_later_page_and_rows_are_reused) {
    // Moves the player's own entry from the front to the end, so that it isn't on the first page.
    std::ranges::rotate(club.members, club.members.begin() + 1);
    enter();
    run("press bt_player\nsee member_2001\nwait 1");
    auto& list = dynamic_cast<reuse_list&>(*who.wait_for("member_2001").parent()->parent()->parent());
    run("drag member_2003/label_job by 0,2400\nsee member_2021\nwait 1");
    // Twenty rows of 113 are 2260, less than the 2400 that were dragged.
    EXPECT_EQ(list.offset().y, 20 * 113);
    run("drag member_2023/label_job by 0,2400\nsee member_2044\nwait 1");
    list.set_offset({});
    EXPECT_EQ(list.row(0)->children().front()->name(), "member_1001");
    // Over forty members have been passed by now, with at most six rows built for them.
    EXPECT_LE(list.rows_made(), 6);
}

TEST_F(club_screens, a_remark_belongs_to_the_member_for_whom_it_was_begun) {
    enter();
    run("press bt_player\ntype member_2002/edit_remark \"写给他\"");
    // Scrolling by 1200 carries the row out of sight, so it is reused for another member while the
    // text is unsent. The remark must go once, to 2002, and not show up in the row's new entry.
    dynamic_cast<reuse_list&>(*who.wait_for("member_2001").parent()->parent()->parent())
        .set_offset({0, 1200});
    run("wait 1\ntimes api/room/managerOperate 1\ngone \"写给他\"");
    EXPECT_EQ(club.member(2002)->remark, "写给他");

    // One that the lobby's end cuts short is not sent.
    run("type member_2012/edit_remark \"半\"");
    // Ending the view is not the same as scrolling away: the count of requests stays at 1.
    dynamic_cast<view&>(who.wait_for("club_view")).remove();
    run("gone club_view\ntimes api/room/managerOperate 1");
}

TEST_F(club_screens, the_records_come_back_once_after_a_replay) {
    enter();
    // Coming back from the replay reopens both record windows. They are closed by hand, and two
    // changes of club must not bring them back.
    run("press bt_record row_1/bt_check round_1/bt_play auto_bt_exit club_record_list/bt_close "
        "club_record/bt_close\npress btn_create club_23456/bt_enter\nsee table_500110\n"
        "press btn_create club_12345/bt_enter\nsee table_500101\nwait 1\ngone club_record");
}

TEST_F(club_screens, a_replay_by_code_leads_back_to_the_bare_lobby) {
    std::string keys;
    // The key for 0 is named bt_10, so a code with 305 in it gives bt_3 bt_10 bt_5.
    for (char digit : std::to_string(strangers_round(hall)))
        keys += digit == '0' ? std::string(" bt_10") : std::string(" bt_") + digit;
    enter();
    run("press bt_record row_1/bt_check round_1/bt_play auto_bt_exit bt_other" + keys +
        " bt_ok auto_bt_exit\n"
        "see table_500101\ngone club_record club_record_list\n"
        "press btn_create club_34567/bt_enter\nsee table_500112\ngone club_record");
}

TEST_F(club_screens, the_invitation_needs_its_picture_and_carries_player_and_club) {
    run("lobby");
    // With no address from the server, the build's default is used. The first try still has no
    // picture, and the player is told so.
    g_client.shareUrl.clear();
    the_build().default_share_url = "https://share.test";
    run("press bt_clube\nsee panel_floor\npress bt_quck_invite\nsee \"当前无分享地址配置\"\npress bt_kown");

    std::string link;
    const auto heard =
        events().listen(core_notify_http_response_successful, [&](const http_response& answer) {
            if (answer.event_name == "open_wx_friends") link = answer.response_data["app_url"];
        });
    the_build().club_share_picture_url = hall.web.url("/heads/club.png");
    who.press("bt_quck_invite");
    // The picture is loaded in the background, so the link has to be waited for.
    who.until("the picture has not come", [&] { return !link.empty(); });
    // Only the timestamp's first digit is compared, as the rest changes from run to run.
    EXPECT_TRUE(
        link.starts_with("https://share.test/bexu/shareJoinRoom.html?userId=1001&agId=12345&timestamp=1"))
        << link;
}

TEST_F(club_screens, the_grid_keeps_up_with_an_hour_of_tables_that_come_and_go) {
    enter();
    keep_clubs_astir(hall);
    for (int second = 0; second < 3600; second += 2) running.step(2);
    // Makes sure the hour really took tables away and brought new ones; otherwise equal sets would
    // say little.
    ASSERT_EQ(club.table(500102), nullptr);
    ASSERT_GT(club.tables.back().tableId, 500112);

    std::set<std::string> shown, standing;
    // Cards are gathered while scrolling in steps of 330. The extra step in the bound makes the
    // last stop reach the end of the grid, and the set takes care of cards seen twice.
    for (float x = 0; x < grid().greatest_offset().x + 330; x += 330) {
        grid().set_offset({x, 0});
        for (auto& card : grid().content().children())
            if (card->name().starts_with("table_")) shown.insert(card->name());
    }
    for (const stand_in_club_table& table : club.tables)
        standing.insert("table_" + std::to_string(table.tableId));
    EXPECT_EQ(shown, standing);
    // The tables were fetched once; all later changes must have come by pushes.
    EXPECT_EQ(hall.web.times_asked("/api/room/getRoomTablesNew"), 1);
}

TEST_F(club_screens, the_two_that_nothing_opens_work) {
    enter();
    open<club_function_view>(who.wait_for("panel_club"));
    run("expect bt_left disabled\npress bt_right bt_right\nexpect im_point_3 club_fun_point1.png\n"
        "expect bt_right disabled\npress club_function_view/bt_close\ngone club_function_view");

    std::string number;
    open<club_input_view>(who.wait_for("panel_club"), [&](const std::string& typed) { number = typed; });
    // One press more than the field takes: 21 sevens are typed and 20 arrive.
    for (int key = 0; key < 21; ++key) who.press("bt_7");
    run("press bt_ok\ngone club_input_view");
    EXPECT_EQ(number, std::string(20, '7'));
}

}  // namespace
}  // namespace lumora
