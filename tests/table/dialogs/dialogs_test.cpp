// The dialogs that every table opens, over a room that is simply stored.
#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "host/install.h"
#include "table/dialogs/game_cheat_dlg.h"
#include "table/dialogs/game_gps.h"
#include "table/dialogs/game_info_dlg.h"
#include "table/dialogs/game_setting_dlg.h"
#include "table/dialogs/share_screen.h"
#include "table/dialogs/zp_setting.h"
#include "table/events.h"
#include "table/table_state.h"
#include "with_client.h"

namespace lumora {
namespace {

using testing::ElementsAre;

// Opens dialogs on a started client whose own player is user 1. What they tell the rest of the
// program, as box texts or event names, gathers in `told` in the order in which it happened, so
// one comparison checks both content and order.
struct table_dialogs : with_client {
    std::vector<std::string> told;
    // Declared after `told` and therefore destroyed before it, so that no listener outlives the
    // list it writes to.
    std::vector<subscription> heard;

    void SetUp() override {
        with_client::SetUp();
        install_host(client->hooks);
        start();
        for (const char* sheet : {"common", "common2"})
            pictures().load_sheet(std::string("common/sprite_frame/") + sheet + ".plist");
        set_user_info({{"userId", 1}, {"sid", "s"}});
        heard.push_back(
            events().listen(ui_notify_open_msg_box, [this](auto& box) { told.push_back(box.text); }));
    }
    // Any warning left over fails the test. One that provokes a warning on purpose has to clear
    // the list itself.
    void TearDown() override { EXPECT_THAT(warnings, testing::IsEmpty()); }

    // Seats one player for each position text, with ids from 1 and seats from 0, so the first text
    // belongs to the own player. An empty text is a player who shares no position.
    void seat(std::vector<std::string> positions) {
        room_info room{.tableId = 123456, .gameId = GAME_IDS::CDD};
        for (int at = 0; auto& gps : positions)
            room.users.push_back({.userId = at + 1, .position = at, .nickname = "牌友", .gps = gps}), ++at;
        set_room_info(room);
        g_room.max_user_count = int(positions.size());
    }
    // The event is copied into the listener, as its name is read only when it is raised, after
    // note() has returned.
    void note(event<> what) {
        heard.push_back(events().listen(what, [this, what] { told.push_back(what.name); }));
    }
    // For nodes that must exist: the result of find() is dereferenced unchecked. Whether something
    // is gone is asked of scene->find() instead.
    node& at(const std::string& name) { return *scene->find(name); }
    std::string text(const std::string& name) { return scene->find<label>(name)->text(); }
    // Lets 0.3 s go by first, so that a press does not fall into the same moment as the opening of
    // the dialog or the press before it.
    void press(const std::string& name) {
        running.pass(0.3);
        tap(at(name));
    }
};

// The longitude comes first and may reach 180, the latitude 90. "nan" needs a refusal of its own
// kind, since it compares as neither too large nor too small.
TEST(positions, are_two_numbers_on_the_earth) {
    EXPECT_EQ(read_position("114.5,-22").value().latitude, -22);
    for (const char* text : {"", "114", "114,", "114,22,3", "a,b", "181,0", "0,91", "nan,0"})
        EXPECT_FALSE(read_position(text)) << text;
}

TEST_F(table_dialogs, those_who_are_too_near_are_framed_red) {
    using enum gps_state;
    // The second and third are 0.0026 degrees of latitude apart, about 290 m, and both are marked.
    // The first lies a whole degree of longitude away, about 100 km, and the last has no position
    // to measure.
    const std::optional<geo_position> views[] = {{{114, 22}}, {{115, 22}}, {{115, 22.0026}}, {}};
    EXPECT_THAT(measure_distances(views).states, ElementsAre(normal, ex_distance, ex_distance, empty));

    // The first two share a spot, hence 0.00m. 0.0135 degrees of latitude are about 1.5 km to the
    // third. Nobody sits fourth, so the third label has no distance to give.
    seat({"114,22", "114,22", "114,22.0135"});
    open<game_gps>(*scene);
    running.pass(0.6);
    EXPECT_TRUE(at("auto_bg").shown());
    EXPECT_FALSE(at("auto_gps_head_parent_4").shown());
    EXPECT_EQ(text("txt_gps_distance_1"), "0.00m");
    EXPECT_EQ(text("txt_gps_distance_2"), "1.50km");
    EXPECT_EQ(text("txt_gps_distance_3"), "无法计算距离");
    tap({10, 10});
    EXPECT_FALSE(scene->find("game_gps"));
}

TEST_F(table_dialogs, who_shares_no_position_sees_none) {
    // The own player is the one without a position, so the view stays closed to him although the
    // other shares his.
    seat({"", "114,22"});
    open<game_gps>(*scene);
    press("auto_bt_gps");
    running.pass(1);
    EXPECT_TRUE(at("auto_no_open").shown());
    EXPECT_FALSE(at("auto_bg").shown());
    EXPECT_EQ(toast(), "该平台不支持此功能");
}

TEST_F(table_dialogs, the_warning_names_the_players_and_can_be_silenced) {
    bool silenced = false;
    // The names are handed over after opening, so the list has to fill in a dialog that already
    // stands.
    open<game_tips_gps>(*scene, [&] { silenced = true; })->updatePlayers({{gps_warning::ip, "阿海", "小满"}});
    EXPECT_EQ(at("list_view").find<label>("label")->text(), "玩家[阿海]跟[小满]IP距离过近");
    press("bt_cancel");
    EXPECT_TRUE(silenced);
    EXPECT_FALSE(scene->find("game_tips_gps"));
}

TEST_F(table_dialogs, the_rules_name_room_or_level_and_go_with_any_deal) {
    seat({"", ""});
    // These rules describe a coin table, which is named by its level. The empty rules further down
    // fall back on the room number that seat() stored.
    const auto coins = game_rules::parse(R"({"matchType": 1, "tableType": 3})");
    game_info_dlg::toggle(*scene, coins);
    EXPECT_EQ(text("title_1") + text("label_roomid"), "等级:高级场");
    // The second toggle closes what the first opened, so the third opens anew, now with other
    // rules.
    game_info_dlg::toggle(*scene, coins);
    game_info_dlg::toggle(*scene, {});
    EXPECT_EQ(text("title_1") + text("label_roomid"), "房号:123456");
    events().raise(ui_notify_round_begins);
    EXPECT_FALSE(scene->find("game_info_dlg_view"));
}

TEST_F(table_dialogs, the_check_closes_only_when_all_have_passed) {
    seat({"", "", ""});
    open<game_cheat_dlg>(*scene, 3);
    // After 1.4 s the check is still under way and offers no way out. At 4.1 s in all, each of the
    // three users must have passed.
    running.pass(1.4);
    EXPECT_FALSE(at("btn_close").shown());
    running.pass(2.7);
    for (const int user : {1, 2, 3})
        EXPECT_EQ(at("auto_bg").child(user)->find<label>("label_check")->text(), "检测正常");
    press("btn_close");
    EXPECT_FALSE(scene->find("game_cheat_dlg"));
}

TEST_F(table_dialogs, settings_take_effect_at_once) {
    note(ui_notify_check_dismiss);
    auto* shown = open<at_table::setting_view>(*scene, at_table::setting_operation::dissolve);
    press("bt_sound");
    // Music is pressed twice and so ends where it began, at 1, while the single press on sound
    // leaves the effects at 0.
    press("bt_music");
    press("bt_music");
    press("select_voice_2");
    EXPECT_EQ(g_audio->get_effects_volume(), 0);
    EXPECT_EQ(g_audio->get_music_volume(), 1);
    EXPECT_EQ(Get_cur_game_voice_sex(), SOUND_SEX::women);
    EXPECT_FALSE(at("select_voice_1").find("img_select")->shown());
    // The dialog has to outlast this event, or the press on bt_op that follows would find nothing
    // to tell.
    events().raise(frame_notify_close_setting);
    press("bt_op");
    EXPECT_THAT(told, ElementsAre("ui_notify_check_dismiss"));
    EXPECT_TRUE(shown->closing());
}

TEST_F(table_dialogs, the_frames_panel_slides_and_changes_no_table_in_mid_round) {
    seat({"", ""});
    // The table state is shared by the whole program, so it is reset lest an earlier test decide
    // whether a change of room is allowed.
    changeable_table = {};
    note(ui_notify_user_change_room);
    open<zp_setting>(*scene);
    // The tap on the slider lands at its middle, which sets half the volume. The tolerance allows
    // for the width of a pixel or two.
    press("slider_music");
    EXPECT_NEAR(g_audio->get_music_volume(), 0.5, 0.02);
    press("bt_setting_change_room");
    // The same button now meets a dealt round: a box explains the refusal and no second event is
    // raised.
    changeable_table.GAME_STATE = g_game.game_state.dealt;
    press("bt_setting_change_room");
    EXPECT_THAT(told, ElementsAre("ui_notify_user_change_room", "游戏中无法换桌"));
    EXPECT_FALSE(scene->find("zp_setting"));
}

TEST_F(table_dialogs, a_share_locks_for_wechat_and_a_failed_capture_leaves_no_lock) {
    heard.push_back(
        events().listen(ui_notify_lock_screen, [this](auto& lock) { told.push_back(lock.text); }));
    heard.push_back(events().listen(ui_notify_unlock_screen, [this] { told.push_back("unlock"); }));
    const auto picture = folder / "ShareCurScene.png";
    share_screen(*scene);
    running.pass(0.2);
    // Taking the list out with exchange also empties it, so what comes later is not mixed with
    // these three.
    EXPECT_THAT(std::exchange(told, {}),
                ElementsAre("正在跳转分享，请稍等！", "unlock", "正在打开微信,请稍等...."));
    running.pass(1);

    ASSERT_TRUE(std::filesystem::remove(picture));
    // Makes a folder that bears the picture's name, so that the capture can not write its file
    // there.
    write("ShareCurScene.png/in the way", "");
    told.clear();
    share_screen(*scene);
    running.pass(1);
    EXPECT_THAT(told, ElementsAre("正在跳转分享，请稍等！", "unlock", "截屏失败"));
    // The failed capture is wanted here, and TearDown() accepts no warnings.
    warnings.clear();
}

}  // namespace
}  // namespace lumora
