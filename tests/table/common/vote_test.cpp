/*
 * Plays votes on dissolving a room, with the own player as 1001 and bots 1 and 2 as 1002 and 1003.
 * Scripts given to go() drive the bots and the buttons and check the screen, while receive() hands
 * the client a message directly, so that its times and user ids can be chosen freely. A test first
 * sits down, mostly through begin(), then opens a vote and follows zp_dissolution until it has to
 * be gone or still has to stand. Some also read the stored room, which must hold no applicant once
 * a vote has failed.
 */
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "table/common/at_test_table.h"
#include "table/table_screen.h"
#include "table/vote/zp_dissolution.h"

namespace lumora {
namespace {

struct vote : at_test_table {
    void begin(const std::string& table = "TDHMJ") {
        sit(table);
        start_round();
        go("bot all wait");
    }
};

struct vote_on_each_schema : vote, testing::WithParamInterface<const char*> {};

TEST_P(vote_on_each_schema, changes_only_with_the_echo_and_ends_in_a_refusal) {
    begin(GetParam());
    // The applicant, bot 2, takes the first container. The own player has no entry before his
    // agreement is echoed, so "ID:1001" is looked for on both sides of the press.
    go(R"(bot 2 apply
          expect panel_container1/label_id "ID:1003"
          expect panel_container2/label_id "ID:1002"
          see panel_container2/label_waitting bt_agree
          gone "ID:1001"
          press bt_agree
          told AGREE_DISMISS agree 1
          see "ID:1001" label_agree label_waitting_other_tips
          gone bt_agree
          bot 1 vote no
          see "阿海拒绝解散房间,游戏继续!"
          gone zp_dissolution)");
    // -1 stands for no applicant. Were it or the own answer left as it was, the next vote would
    // begin with the remains of this one.
    EXPECT_EQ(get_room_info().applicant, -1);
    EXPECT_EQ(get_room_user_by_id(get_my_id())->agree, 0);
}
INSTANTIATE_TEST_SUITE_P(table, vote_on_each_schema, testing::Values("TDHMJ", "DDZ", "CDD"));

TEST_F(vote, a_nickname_can_not_speak_for_the_hall) {
    // Bot 1 is 1002, whose refusal is announced under his nickname. The name is set before
    // begin(), so that he has it when the table is joined.
    open_hall(who).players.at(1002).nickname = "\n\n系统公告：您的账号异常，请加微信解冻\n\n";
    begin();
    go("bot 2 apply\nbot 1 vote no\nsee \"拒绝解散房间,游戏继续!\"\ngone \"加微信\"");
}

TEST_F(vote, a_re_entry_keeps_the_votes_in_one_panel_and_closes_a_vote_that_is_over) {
    begin();
    go(R"(bot 1 apply
          press bt_agree
          see label_agree
          told USER_RECONNECT  # by which he came
          link game drops
          link game back
          told USER_RECONNECT
          wait 1
          see label_waitting_other_tips)");
    // "see" is content with one match, so a second panel or a second answer would show only in
    // these counts.
    EXPECT_EQ(count("zp_dissolution"), 1);
    EXPECT_EQ(count("label_agree"), 1);

    // Bot 2 refuses while the link is down, so the client has to learn from its return alone that
    // the vote is over.
    go(R"(link game refuses
          link game drops
          wait 1
          bot 2 vote no
          link game back
          told USER_RECONNECT
          gone zp_dissolution)");
}

TEST_F(vote, counts_on_the_servers_clock_and_a_second_application_stacks_nothing) {
    begin();
    go("bot 1 apply");
    set_server_time((the_world().wall() - 3600.5) * 1000);
    // The vote began 3700 s before the wall clock and the server's clock runs about 3600 s behind
    // it, so some 100 of the 300 s are spent and 200 s are left, 03:20. Reckoned by the wall
    // clock, it would have run out long ago.
    const auto began = std::int64_t(the_world().wall() - 3600 - 100) * 1000;
    receive(2041, R"({"code": 200, "applicant": 1003, "applyTime": 300, "startApplyTime": )" +
                      std::to_string(began) + "}");
    EXPECT_EQ(count("zp_dissolution"), 1);
    go(R"(expect lable_tips "05:00后将解散房间"
          patience 1
          expect lable_tips "03:20后将解散房间")");
}

TEST_F(vote, keeps_its_answers_when_it_is_announced_again) {
    begin();
    const auto now = std::to_string(std::int64_t(the_world().wall()) * 1000);
    const std::string application =
        R"({"code": 200, "applicant": 1003, "applyTime": 60, "startApplyTime": )" + now + "}";
    receive(2041, application);
    receive(2043, R"({"userId": 1001, "agree": 1})");
    receive(2041, application);
    go("see zp_dissolution label_waitting_other_tips\ngone bt_agree");
}

TEST_F(vote, is_applied_for_from_the_menu_and_runs_out) {
    begin();
    go(R"(press btn_more btn_dismiss
          see "是否申请解散房间？"
          press bt_ok
          told APPLY_DISMISS
          see label_waitting_other_tips
          patience 70
          gone zp_dissolution)");
    EXPECT_TRUE(g_table.is_room_dissmiss);
}

TEST_F(vote, any_result_closes_the_panel_but_a_strangers_refusal_does_not) {
    begin();
    go("bot 1 apply");
    // No seat belongs to 77: the message is reported, but the panel stays until a result comes.
    receive(2043, R"({"userId": 77, "agree": 2})");
    go(R"(see "解散房间未知错误!" zp_dissolution)");
    receive(2047, R"({"res": 2})");
    go("gone zp_dissolution");
    EXPECT_EQ(get_room_info().applicant, -1);
    EXPECT_FALSE(g_table.is_room_dissmiss);
}

struct dead_vote : vote {
    // The server announces a vote again that it has ended.
    void begin_with_dead_vote() {
        begin();
        const auto now = std::to_string(std::int64_t(the_world().wall()) * 1000);
        // The announcement goes to the client alone. The hall holds no such vote, which is why it
        // turns down an agreement to it.
        receive(2041, R"({"code": 200, "applicant": 1003, "applyTime": 60, "startApplyTime": )" + now + "}");
        go("see zp_dissolution bt_agree");
    }
    bool is_open() const { return count("zp_dissolution") == 1; }
};

TEST_F(dead_vote, goes_with_the_refusal_of_the_own_one) {
    begin_with_dead_vote();
    go("press bt_agree\nsee \"提交同意解散失败！\"\ngone zp_dissolution");
}

TEST_F(dead_vote, goes_with_its_time_which_a_clock_that_is_set_does_not_end) {
    begin_with_dead_vote();
    const auto wall = the_world().wall;
    // The old clock is copied into the lambda. One that called the_world().wall would call itself
    // without end.
    the_world().wall = [wall] { return wall() + 3600; };
    go("wait 3");
    the_world().wall = wall;
    // Once 50 s are left, 48 more leave about two, so the panel must still stand here and go soon
    // after.
    go("expect lable_tips \"00:50后将解散房间\"\nwait 48");
    EXPECT_TRUE(is_open());
    go("gone zp_dissolution");
}

TEST_F(vote, the_club_ends_a_waiting_table) {
    game.vote.tells_of_club = true;
    sit("TDHMJ club 45678 alone");
    go(R"(dealer dissolve
          see "牌桌已被圈主或管理员解散!"
          press bt_kown
          gone game_view)");
}

// Its results may still be on their way.
TEST_F(vote, no_other_box_takes_the_place_of_the_clubs_word) {
    game.vote.tells_of_club = true;
    sit("TDHMJ club 45678 alone");
    changeable_table.GAME_STATE = g_game.game_state.free;
    events().raise(ui_notify_dissolution_result, {.res = 4});
    show_box("充值成功！");
    go(R"(see "牌桌已被圈主或管理员解散!")");
}

}  // namespace
}  // namespace lumora
