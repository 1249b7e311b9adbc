// What no screen reaches still works when it is called.
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "hall/dormant/battle_look_up.h"
#include "hall/dormant/guide_manager.h"
#include "hall/dormant/name_and_head.h"
#include "hall/dormant/task_iphone_view.h"
#include "hall/feature_manager.h"
#include "hall/in_the_lobby.h"
#include "widgets/dormant/stencil_view.h"

namespace lumora {
namespace {

struct dormant_in_the_hall : in_the_lobby {
    void SetUp() override { run("lobby"); }
};

TEST_F(dormant_in_the_hall, the_replay_keypad_takes_nine_digits) {
    open<battle_look_up>(lobby());
    run(R"(press battle_look_up/bt_ok
           see "请输入回放码!"
           press bt_kown bt_1 bt_2 bt_3 bt_4 bt_5 bt_6 bt_7 bt_8 bt_10 bt_9
           see "回放码最多只输入9位数字!"
           press bt_kown battle_look_up/bt_ok
           asked api/record/getRecordPlayBack playBackCode=123456780
           press bt_kown battle_look_up/bt_close
           gone battle_look_up)");
}

TEST_F(dormant_in_the_hall, name_and_head_can_be_chosen) {
    open<hall_userinfo_editname>(lobby());
    run(R"(press btn_create
           see "请输入昵称"
           type text_input "一二三四五六七八"
           expect text_input "一二三四五六七"
           press btn_create
           expect btn_create disabled
           press bt_close)");
    open<hall_changehead_view>(lobby());
    run("see head_1/im_select\npress head_14\nsee head_14/im_select\ngone head_1/im_select");
}

TEST_F(dormant_in_the_hall, the_phone_task_counts_down_and_binds) {
    open<task_iphone_view>(lobby());
    run(R"(server task/sendMsg
           server task/bindPhone
           type im_phone "138"
           press bt_getcode bt_kown
           expect im_phone ""
           type im_phone "13800138000"
           press bt_getcode
           expect label_time "60"
           expect bt_getcode disabled
           press bt_kown
           wait 60
           expect bt_getcode enabled
           type im_code "4711"
           press bt_bangding
           asked task/bindPhone phone=13800138000 msgCode=4711
           see "恭喜您绑定成功！！！"
           gone task_iphone_view)");
}

TEST_F(dormant_in_the_hall, the_mask_lets_touches_through_to_its_target_alone) {
    node& target = who.wait_for("bt_join_game");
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
    g_guide_mgr->set_execute_step(40);
    g_guide_mgr->handle_event(g_guide_event::select_hall_game);
    EXPECT_EQ(g_guide_mgr->current_step(), 50);

    g_guide_mgr->g_guide_open = true;
    g_guide_mgr->check("hall_coins_view");
    g_guide_mgr->handle_event(g_guide_event::reward_price);
    EXPECT_THAT(prompted, testing::IsEmpty());
    g_guide_mgr->handle_event(g_guide_event::select_hall_game);
    EXPECT_THAT(prompted, testing::ElementsAre(60));

    run("server user/updateGuide coin 31000\nspoil api/table/coinjoin withheld\npress bt_quick");
    run("asked user/updateGuide guide=60\nexpect label_coins_count \"31000\"");
    EXPECT_FALSE(g_guide_mgr->is_guide_open());
}

TEST_F(dormant_in_the_hall, features_follow_what_a_server_says) {
    feature_manager& features = *g_feature_mgr;
    features.set_feature_state(features_id::wealmall, 1);
    answer("hall_task_switch", R"({"code":300,"livenessSwitch":1})");
    EXPECT_FALSE(features.is_feature_open(features_id::wealmall) ||
                 features.is_feature_open(features_id::active));
    answer("hall_task_switch", R"({"code":200,"livenessSwitch":1,"luckyTaskSwitch":1})");
    EXPECT_TRUE(features.is_feature_open(features_id::active));
    EXPECT_FALSE(features.is_feature_open(features_id::dzp));

    answer("request_game_icon_visible", R"({"10000100":{"1003":1,"7":0}})");
    EXPECT_EQ(features.get_game_icon_visible(10000100), 1);

    EXPECT_FALSE(features.get_enable_join_coin_by_gameId(5));
    answer("enable_join_coin_event",
           R"({"data":[{"gameId":5,"secondBaseScore":30,"secondMinCoin":900,"maRate":4}]})");
    EXPECT_EQ(features.get_enable_join_coin_by_gameId(5, true)->at(1).coins, 1020);
    EXPECT_TRUE(features.get_enable_join_coin_by_gameId(6)->empty());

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

}  // namespace
}  // namespace lumora
