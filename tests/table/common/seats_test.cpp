#include "core/app/client.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "table/common/at_test_table.h"
#include "table/dialogs/game_gps.h"
#include "table/table_screen.h"

namespace lumora {
namespace {

using seats = at_test_table;

TEST_P(on_each_carrier, players_come_go_away_and_leave_on_their_own_panels) {
    sit(GetParam() + std::string(" alone"));
    // Absence has two signs, away and offline, that share one mark, and coming back must clear it.
    // Only a real leave takes the portrait away. The last steps turn it round: the player himself
    // goes away for a second and must report both the going and the return.
    go(R"(gone auto_user_portrait_2
          bot 1 wait
          bot 1 sit
          check
          bot 1 away
          see auto_user_portrait_2/im_offline
          bot 1 back
          gone im_offline
          bot 1 offline
          see auto_user_portrait_2/im_offline
          bot 1 leave
          gone auto_user_portrait_2
          away 1
          told USER_ONBACK leaveState 1
          told USER_ONBACK leaveState 0)");
}

struct seating {
    const char* table;
    // The panel of each view in order, so view 3 is found at index 2.
    std::vector<int> panels;

    // Lets the test framework print the table's words for a parameter instead of its bytes.
    friend void PrintTo(const seating& one, std::ostream* to) { *to << one.table; }
};
struct seatings : at_test_table, testing::WithParamInterface<seating> {};

// Checks both directions: which of the four panels carry a portrait, and that each of those panels
// leads back to its view. With {1, 2, 4} panel 3 stays empty and panel 4 belongs to view 3; with
// {1, 3} panel 3 belongs to view 2.
TEST_P(seatings, fold_onto_the_panels_and_back) {
    sit(GetParam().table);
    go("check");
    for (int panel = 1; panel <= 4; ++panel)
        EXPECT_EQ(count("auto_user_portrait_" + std::to_string(panel)),
                  std::ranges::count(GetParam().panels, panel));
    for (int view_id = 1; view_id <= std::ssize(GetParam().panels); ++view_id)
        EXPECT_EQ(GetViewIdByRotationID(GetParam().panels[view_id - 1]), view_id);
}
INSTANTIATE_TEST_SUITE_P(table, seatings,
                         testing::Values(seating{"TDHMJ peopleNum=2 seat 1", {1, 3}},
                                         seating{"CDD peopleNum=0 seat 2", {1, 2, 4}},
                                         seating{"TDHMJ peopleNum=1 watching pace 100", {1, 2, 3, 4}}));

TEST_F(seats, a_watcher_can_neither_talk_nor_get_ready) {
    game.seats.watchers_open_cards = false;
    sit("TDHMJ watching");
    // The link is cut as well, because the re-entry builds the controls again and must not give a
    // watcher those of a player.
    go(R"(see "观战中"
          gone auto_bt_voice auto_bt_chatting_1 auto_bt_ready auto_bt_invite
          press auto_user_portrait_2
          see "观战状态下禁止查看哦~"
          link game drops
          link game back
          wait 8
          gone auto_bt_voice auto_bt_chatting_1 user_info_panel)");
}

TEST_F(seats, ready_marks_give_way_to_the_banker_and_trusteeship_shows) {
    sit("TDHMJ");
    EXPECT_EQ(count("im_ready"), 3);
    // The banker is named before the round starts, and his mark takes over as the ready marks go.
    set_current_table_Banker(1);
    start_round();
    go(R"(gone im_ready
          see auto_user_portrait_2/im_banker
          dealer push SEND_AUTO_STATE '{"userId": 1001, "isAuto": true}'
          see auto_user_portrait_1/im_tuoguan
          press 100,60
          see "请先取消托管！"
          press bt_kown bt_cancel_auto
          told CANCEL_AUTO)");
    // The end of a game clears the mask and the mark by this event alone, without a push from the
    // server.
    events().raise(ui_notify_gameend_cancelauto);
    go("gone auto_auto_mask im_tuoguan");
}

TEST_F(seats, who_leaves_under_a_result_stays_until_it_closes_and_the_final_one_waits) {
    int finals = 0;
    sit("CDD");
    const auto counting = events().listen(ui_notify_game_round_over, [&] { ++finals; });
    // While the result is open, a player who leaves is only marked as offline. The final result is
    // noted but not announced, so finals stays at 0.
    hold_round_result(1);
    go("bot 2 leave\nsee auto_user_portrait_3/im_offline");
    hold_final_result(2, 45678, 3);
    EXPECT_EQ(finals, 0);

    // Closed twice on purpose: the first call lets the leaver go and announces the final result,
    // and the second finds nothing to do, so finals must be 1 and not 2.
    close_round_result();
    close_round_result();
    EXPECT_EQ(finals, 1);
    EXPECT_EQ(count("auto_user_portrait_3"), 0);
    EXPECT_EQ(g_client.last_agId, 45678);
}

TEST_F(seats, a_newcomer_takes_the_seat_of_one_whom_a_result_still_lists) {
    sit("CDD");
    hold_round_result(1);
    go("bot 2 leave");
    receive(2005, R"({"userId": 77, "position": 2, "nickname": "新来的"})");
    go(R"(expect auto_user_portrait_3/label_name "新来的")");
    // Three sat down and one came. The one who left stays in the list for the open result,
    // although his panel already shows the newcomer, which makes four.
    EXPECT_EQ(get_room_users_info().size(), 4);
}

TEST_F(seats, the_club_tip_shows_once_and_goes_with_the_deal) {
    sit("TDHMJ club 45678 alone");
    // The re-entry builds the table again, and a second tip on top of the first would show as a
    // count of 2.
    go("told USER_READY\nlink game drops\nlink game back\nwait 8");
    EXPECT_EQ(count("club_tip"), 1);
    screen().begin_round();
    EXPECT_EQ(count("club_tip"), 0);
}

TEST_F(seats, the_frames_club_tip_names_what_the_room_would_cost) {
    sit("DDZ_COIN gameType=2 club 45678 alone");
    go(R"(see "15分钟房间未开始游戏，系统强制解散房间，不扣金币！！")");
}

TEST_F(seats, the_huawei_store_allows_no_invitation_by_wechat) {
    game.seats.invites_by_wechat = true;
    sit("TDHMJ alone");
    go("see auto_bt_invite");
    // The store is changed while the table is open, so it takes the next arrival to have the
    // buttons laid out anew. With the invitation gone, the ready button has to move into the
    // middle.
    the_profile().ChannleAppID = C_ID::huawei;
    go("bot 1 sit\ngone auto_bt_invite");
    EXPECT_EQ(who.middle_of(*who.find("auto_bt_ready")).x, 640);
}

TEST_F(seats, a_warning_of_who_sits_together_goes_with_the_deal) {
    sit("TDHMJ gpsLimit=1");
    EXPECT_EQ(count("game_tips_gps"), 0);
    // The warning does not come up by itself here, so the test opens it. A player's leaving must
    // not close it; the deal must.
    open<game_tips_gps>(screen().root_node(), nullptr);
    go("bot 1 leave\nsee game_tips_gps");
    screen().begin_round();
    go("gone game_tips_gps");
}

TEST_F(seats, a_purchase_shows_on_the_seat_and_reaches_the_account) {
    sit("DDZ_COIN alone");
    // 123456 is 12.3456 times ten thousand, shown as 12.35万 with two rounded decimals. Position 0
    // is the player's own seat, so his account must follow too.
    receive(20053, R"({"position": 0, "coin": 123456})");
    go(R"(expect auto_user_portrait_1/label_score "12.35万")");
    EXPECT_EQ(get_my_coin(), 123456);
    // A push with league coins only must touch neither the label nor the account of this coin
    // room.
    receive(20053, R"({"position": 0, "leagueCoin": 7})");
    go(R"(expect auto_user_portrait_1/label_score "12.35万")");
    EXPECT_EQ(get_my_coin(), 123456);
}

TEST_F(seats, a_purchase_leaves_the_score_of_a_room_that_is_played_for_points) {
    sit("DDZ alone");
    // The label takes totalScore and not coin, so the later purchase of 500 must leave the 12
    // standing.
    receive(2005, R"({"userId": 1002, "position": 1, "totalScore": 12, "coin": 3})");
    receive(20053, R"({"position": 1, "coin": 500})");
    go(R"(expect auto_user_portrait_2/label_score "12")");
}

TEST_F(seats, a_game_with_its_own_seats_knows_no_league_coins) {
    sit("DDZ matchType=2 alone");
    // League coins are sent along both times, with the arrival and with the purchase, and the
    // label must keep to the score in either case.
    receive(2005, R"({"userId": 1002, "position": 1, "totalScore": 12, "leagueCoin": 7})");
    go(R"(expect auto_user_portrait_2/label_score "12")");
    receive(20053, R"({"position": 1, "coin": 500, "leagueCoin": 7})");
    go(R"(expect auto_user_portrait_2/label_score "12")");
}

TEST_F(seats, pushes_about_strangers_and_impossible_seats_change_nothing) {
    sit("DDZ");
    // The whole panel written out as text, so any change at all would show, not only those in the
    // nodes that one thinks of.
    const std::string before = who.tree(&screen().get("panel_ui"));
    // Each row has one thing wrong: a user or seat that is not at this table, or a refusal code.
    // In the 2061 rows with msgcode 1, 2 and 4 the user's number stands in len, where 1002 is a
    // known one, so these fail by another value, such as a duration of 0, 4 or 1.5. The msgcode 3
    // row has a known userId, but its buff is no base64.
    const std::pair<int, const char*> pushes[] = {
        {2005, R"({"userId": 77, "position": 3})"},
        {2005, R"({"userId": 77, "position": -1})"},
        {2005, R"({"userId": 77, "position": 0})"},  // the player's own
        {2007, R"({"code": 200, "userId": 77, "coin": 5})"},
        {2031, R"({"userId": 77, "onLine": 1})"},
        {2045, R"({"userId": 77})"},
        {2043, R"({"userId": 77, "agree": 1})"},
        {20013, R"({"userId": 77, "isAuto": true})"},
        {20053, R"({"position": 9, "coin": 1})"},
        {2061, R"({"code": 200, "msgcode": 1, "len": 77, "duration": 1, "chairID": 1})"},
        {2061, R"({"code": 500, "msgcode": 1, "len": 1002, "duration": 1, "chairID": 1})"},
        {2061, R"({"code": 200, "msgcode": 1, "len": 1002, "duration": 0, "chairID": 1})"},
        {2061, R"({"code": 200, "msgcode": 1, "len": 1002, "duration": 4, "chairID": 1})"},
        {2061, R"({"code": 200, "msgcode": 1, "len": 1002, "duration": 1.5, "chairID": 1})"},
        {2061, R"({"code": 200, "msgcode": 2, "len": 1002, "duration": 10})"},
        {2061, R"({"code": 200, "msgcode": 4, "len": 1002, "duration": 14, "toUserId": 1001})"},
        {2061, R"({"code": 200, "msgcode": 4, "len": 1002, "duration": 2, "toUserId": 77})"},
        {2061, R"({"code": 200, "msgcode": 3, "len": 4, "userId": 1002, "buff": "????"})"},
        {2009, R"({"code": 500, "zhuangPos": 1})"}};
    // The picture is compared after each push, so a failure names the row that caused it.
    for (const auto& [command, push] : pushes) {
        receive(command, push);
        EXPECT_EQ(who.tree(&screen().get("panel_ui")), before) << push;
    }
    // The panels could look right while a stranger had slipped into the list. The table must also
    // still be waiting, as the refused 2009 may not start a round.
    EXPECT_EQ(get_room_users_info().size(), 3);
    EXPECT_TRUE(table_waits());
}

TEST_F(seats, the_owner_who_leaves_dissolves_the_room) {
    sit("CDD seat 1");
    go(R"(dealer push SEND_USER_QUIT '{"userId": 1002, "isOwnerQuit": true}'
          see "房主已经解散了房间"
          press bt_kown
          gone game_view)");
}

}  // namespace
}  // namespace lumora
