// What no screen reaches still works when it is called.
#include "core/games/catalogue.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "hall/dormant/guide_manager.h"
#include "hall/feature_manager.h"
#include "session/entry/update_manager.h"
#include "session/events.h"
#include "visit/in_the_lobby.h"
#include "widgets/dormant/stencil_view.h"

namespace lumora {
namespace {

// Each test starts with the lobby already open.
struct dormant_in_the_hall : in_the_lobby {
    void SetUp() override { run("lobby"); }
};

TEST_F(dormant_in_the_hall, the_mask_lets_touches_through_to_its_target_alone) {
    node& target = who.wait_for("bt_join_game");
    // The button to create a room lies under the mask, so its press must open nothing. The second
    // press lands one unit inside the target's left edge, which shows that the opening reaches to
    // the edge and not just round the middle.
    open<stencil_view>(lobby(), target);
    who.press(visitor::middle_of(who.wait_for("bt_create_game")));
    who.press(target.window_bounds().origin + vec2{1, 20});
    run("see join_room\ngone CreateRoomDlg");
    g_guide_mgr->remove_guide();
    EXPECT_EQ(count("stencil_view"), 0);
}

TEST_F(dormant_in_the_hall, the_guide_walks_its_steps_only_when_it_is_switched_on) {
    std::vector<int> prompted;
    const auto heard = events().listen(guide_select_coin_level,
                                       [&](const guide_prompt& to) { prompted.push_back(to.step); });
    // While the guide is off, an event still moves the step from 40 to 50, but no prompt goes out.
    g_guide_mgr->set_execute_step(40);
    g_guide_mgr->handle_event(g_guide_event::select_hall_game);
    EXPECT_EQ(g_guide_mgr->current_step(), 50);

    g_guide_mgr->g_guide_open = true;
    // Neither this check nor the event after it fits step 50, so nobody is prompted. The choice of
    // a game does fit: it moves on to 60 and prompts with the new step.
    g_guide_mgr->check("hall_coins_view");
    g_guide_mgr->handle_event(g_guide_event::reward_price);
    EXPECT_THAT(prompted, testing::IsEmpty());
    g_guide_mgr->handle_event(g_guide_event::select_hall_game);
    EXPECT_THAT(prompted, testing::ElementsAre(60));

    // The quick start is what reports step 60. The coins in the server's answer reach the label,
    // and the guide ends there.
    run("server user/updateGuide coin 31000\nspoil api/table/coinjoin withheld\npress bt_quick");
    run("asked user/updateGuide guide=60\nexpect label_coins_count \"31000\"");
    EXPECT_FALSE(g_guide_mgr->is_guide_open());
}

TEST_F(dormant_in_the_hall, a_screen_that_asks_for_the_guide_is_prompted_a_frame_later) {
    std::vector<int> games;
    const auto heard =
        events().listen(guide_select_hall_game, [&](const guide_prompt& to) { games.push_back(to.game_id); });
    g_guide_mgr->g_guide_open = true;
    g_guide_mgr->set_execute_step(50);
    // Step 50 waits for hall_view, so the call for hall_coins_view leads to nothing. The one for
    // hall_view doesn't prompt at once either: the list is still empty until some time has passed,
    // and then holds a single game.
    g_guide_mgr->guideCheckAction(lobby(), "hall_coins_view");
    g_guide_mgr->guideCheckAction(lobby(), "hall_view");
    EXPECT_THAT(games, testing::IsEmpty());
    who.pass(0.1);
    EXPECT_THAT(games, testing::ElementsAre(40000012));
}

TEST_F(dormant_in_the_hall, the_choice_of_a_game_is_passed_on_once_it_has_been_checked) {
    std::vector<std::string> chosen;
    const auto for_a_room = events().listen(ui_notify_select_game,
                                            [&](const selected_game& game) { chosen.push_back(game.info); });
    const auto for_coins = events().listen(
        ui_notify_open_hall_coins_view,
        [&](const game_update_check& game) { chosen.push_back(std::to_string(game.game_id)); });
    // The event carries only the game, so the kind of choice and its text must be set before it is
    // raised.
    const auto check = [](g_game_check_type type, int game) {
        g_update_mgr->set_check_info(type, game, "second tab");
        events().raise(notify_check_game_update, {game});
        EXPECT_EQ(g_client.game_id, game);
    };
    g_guide_mgr->g_guide_open = true;
    g_guide_mgr->set_execute_step(50);
    // A choice for a room is passed on with its text and leaves the guide where it was. A choice
    // for coins is passed on with its game and moves the guide from 50 to 60.
    check(g_game_check_type::select_game, GAME_IDS::CDD);
    EXPECT_EQ(g_guide_mgr->current_step(), 50);
    check(g_game_check_type::select_coin_game, GAME_IDS::CDD_COIN);
    EXPECT_EQ(g_guide_mgr->current_step(), 60);
    EXPECT_THAT(chosen, testing::ElementsAre("second tab", "40000200"));
}

TEST_F(dormant_in_the_hall, answers_that_nothing_asks_for_still_reach_their_screens) {
    answer("request_diamond_event", R"({"diamond":77})");
    run("expect label_diamonds_count \"77\"");

    // The answer to the payment names no balance, so the label can show 31000 only if the client
    // asks the hall for it anew.
    hall().me().coin = 31000;
    answer("get_pay_result", R"({"code":200,"msg":"支付成功"})");
    run("see \"支付成功\"\nexpect label_coins_count \"31000\"\npress bt_kown");

    answer("request_identification_state", R"({"data":true})");
    run("gone im_user_red");

    answer("verify_old_phone_event", "{}");
    run("see login_dialog_view");
    // The number is taken from the answer and kept, and the dialog closes by itself.
    answer("wzq_phone_bind_event", R"({"phone":"13800138000"})");
    run("gone login_dialog_view");
    EXPECT_EQ(get_my_phone(), "13800138000");
}

TEST_F(dormant_in_the_hall, a_card_to_share_gets_its_picture_first_and_needs_a_link) {
    // Has a picture but no link: the picture is still fetched before the message says that the
    // sharing failed.
    const nlohmann::json card = {{"title", "来一局"}, {"img", hall().web.url("/heads/card.png")}};
    answer("request_club_share_friends", nlohmann::json{{"share", card}}.dump());
    run("asked heads/card.png\nsee \"获取分享数据失败\"");
}

TEST_F(dormant_in_the_hall, features_follow_what_a_server_says) {
    feature_manager& features = *g_feature_mgr;
    features.set_feature_state(features_id::wealmall, 1);
    // With a code other than 200 the switches in an answer open nothing.
    answer("hall_task_switch", R"({"code":300,"livenessSwitch":1})");
    EXPECT_FALSE(features.is_feature_open(features_id::wealmall) ||
                 features.is_feature_open(features_id::active));
    answer("hall_task_switch", R"({"code":200,"livenessSwitch":1,"luckyTaskSwitch":1})");
    EXPECT_TRUE(features.is_feature_open(features_id::active));
    EXPECT_FALSE(features.is_feature_open(features_id::dzp));

    // The outer key is the game. Its result is 1, the value under 1003, not the 0 under 7.
    answer("request_game_icon_visible", R"({"10000100":{"1003":1,"7":0}})");
    EXPECT_EQ(features.get_game_icon_visible(10000100), 1);

    // Before the answer there is nothing at all, which tests as false; after it, a game that it
    // didn't name gets an empty list.
    EXPECT_FALSE(features.get_enable_join_coin_by_gameId(5));
    answer("enable_join_coin_event",
           R"({"data":[{"gameId":5,"secondBaseScore":30,"secondMinCoin":900,"maRate":4}]})");
    // The coins of the second level are 900 + 30 * 4 = 1020.
    EXPECT_EQ(features.get_enable_join_coin_by_gameId(5, true)->at(1).coins, 1020);
    EXPECT_TRUE(features.get_enable_join_coin_by_gameId(6)->empty());

    // The borders matter: joining starts just after 10, not at it. At 20, where joining ends and
    // the award starts, the award wins, and it still holds at 30, where cancelling starts. At 40
    // all is over.
    for (auto [now, state] : {std::pair{10, 0}, {11, 1}, {20, 2}, {30, 2}, {31, 3}, {40, 0}})
        EXPECT_EQ(read_contest_state({{"curTime", now},
                                      {"joinStartTime", 10},
                                      {"joinEndTime", 20},
                                      {"awardStartTime", 20},
                                      {"awardEndTime", 30},
                                      {"cancelStartTime", 30},
                                      {"cancelEndTime", 40}}),
                  state);
}

using dormant_on_a_phone = in_the_lobby;

// Uses the plain fixture, because the other would have opened the lobby before the device could be
// changed. The fixture puts the profile back at the end.
TEST_F(dormant_on_a_phone, a_replays_code_goes_to_a_chat) {
    the_profile().device = platform::android;
    run(R"(hall
           phone
           press auto_check_agree auto_bt_wx_login
           answer weixin_login token-code
           see hall_view)");
    // The code arrives as a number with a fraction and must appear in the text without one.
    answer("battle_record_share_event", R"({"playBackCode":100234.0})");
    run("asks weixinShareFromText "
        "玩家【晚风】分享了一个回放码:100234,"
        "在大厅点击进入战绩页面，然后点击查看回放按钮，输入回放码点击确定后即可查看。");
}

}  // namespace
}  // namespace lumora
