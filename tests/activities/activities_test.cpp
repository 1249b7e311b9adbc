/*
 * Plays through the activities of the lobby: red packets, tasks, the wheel, the union and the ways
 * of sharing. Apart from a plain check of the task order, the tests feed script lines such as
 * press, see and gone to the client, then compare what a script can't express. Tests about sharing
 * or web pages switch to Android before they enter the lobby and read the page and the calls that
 * the scripted phone has recorded.
 */
#include "stand_in/activities/activities.h"
#include "activities/packets/red_packet_dialog.h"
#include "activities/rewards/tasks.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "engine/system/files.h"
#include "stand_in/scripted_phone.h"
#include "visit/in_the_lobby.h"
#include "widgets/lists/paged_list.h"

namespace lumora {
namespace {

using nlohmann::json;

TEST(tasks, come_claimable_first_then_unfinished_then_claimed) {
    json data;
    // The wanted order is 1, 0, 2, so a plain sort by number would fail in either direction.
    for (const int state : {2, 0, 1, 0, 1}) data["dayTasks"].push_back({{"state", state}});
    std::vector<int> states;
    for (auto& task : read_task_lists(data).dayTasks) states.push_back(task.state);
    EXPECT_THAT(states, testing::ElementsAre(1, 1, 0, 0, 2));
}

struct activities : in_the_lobby {
    node& lobby() { return the<view>("hall_view").root_node(); }

    scripted_phone& on_android() {
        the_profile().device = platform::android;
        run("phone weixin_install 0");
        return who.companion<scripted_phone>();
    }
};

TEST_F(activities, each_red_packet_takes_its_own_answer) {
    offer_new_user_packet(hall(), hall().players.at(1002));
    run("packet\nlogin\nsee InviteRedpacketDlg");
    // Opened on top of the new player's packet, so that two packets wait at once and the press has
    // to be answered by the one it names.
    open<RedpacketAwardDlg>(lobby(), hall().ledger<stand_in_packets>().ready);
    run("press RedpacketAwardDlg/btn_get\nsee '188红包券'\ngone RedpacketAwardDlg\nsee InviteRedpacketDlg");
    EXPECT_EQ(who.shown("reward_view").size(), 1u);
    // The packet that was not pressed is still held with its id.
    EXPECT_TRUE(has(get_my_newRedPacket().value(), "redPacketId"));
}

TEST_F(activities, the_teaser_waits_behind_what_the_new_players_packet_held) {
    offer_new_user_packet(hall(), hall().players.at(1002));
    run("login\npress InviteRedpacketDlg/btn_get\nsee ActivityRedpacket\npress reward_view/bt_reward");
    run("books 12 20000 1700\npress ActivityRedpacket/bt_close\nsee ActivityDlg");
}

TEST_F(activities, rounds_advance_the_tasks_and_bring_the_next_packet) {
    // The mark has to be gone before the rounds begin, or seeing it afterwards would prove
    // nothing.
    run("packet\nlobby\nsee img_hb_finish\npress img_hb_btn btn_get bt_reward\ngone img_hb_finish");
    for (int round = 0; round < 3; ++round) hall().round_played(true);
    run("see img_hb_finish\npress bt_task\nsee task_3/bt_lingqu");
}

TEST_F(activities, the_hidden_cheat_panel_moves_nothing) {
    run("lobby\npress bt_not_cheat");
    // Both nodes are read again after the panel is closed, so the test relies on the panel being
    // kept and not destroyed.
    const node &line = the("img_line"), &icon = the("CheatDlg/img_icon");
    EXPECT_TRUE(line.acting() && icon.acting());
    run("press CheatDlg/btn_close");
    EXPECT_FALSE(line.acting() || icon.acting());
}

TEST_F(activities, the_wheel_rests_in_the_middle_of_a_field) {
    run("lobby\ndialog LuckWheel");
    for (int spin = 0; spin < 4; ++spin) {
        run("press luck_wheel_btn\nwait 5.5");
        // A field is 30 degrees wide and its middle lies at 15: a rotation of 735 is 24 fields and
        // 15 degrees. The comparison is exact, so a wheel that stops a little off fails.
        EXPECT_EQ(std::fmod(the("luck_wheel_bg").rotation(), 30.f), 15);
    }
}

TEST_F(activities, a_new_page_of_members_starts_at_the_top) {
    run("lobby\ndialog AlianceMain\npress tab_3\nsee person_3001\nwait 1");
    auto& list = *list_in<paged_list>(the("layer_3"));
    pull_beyond_end(list);
    // The offset is 1695, which puts the first of the new members at the top edge of the list.
    EXPECT_EQ(list.offset().y, 15 * 113);

    // With the pull above these make four, yet three requests are all that may have gone out:
    // pulling on past the last page asks for nothing.
    for (int pull = 0; pull < 3; ++pull) pull_beyond_end(list);
    run("see person_3040\ntimes api/union/getUnderLineMember 3");
}

TEST_F(activities, the_agreement_lies_over_its_tab_alone) {
    const auto& phone = on_android();
    run("lobby\ndialog AlianceMain\npress tab_6");
    EXPECT_THAT(phone.page.url, testing::EndsWith("/pages/promotion"));
    run("press tab_1");
    EXPECT_EQ(phone.page.url, "");
    // The page is left in two ways, by another tab and by closing the whole dialog, and each has
    // to take it down.
    run("press tab_6 AlianceMain/bt_close");
    EXPECT_EQ(phone.page.url, "");
}

TEST_F(activities, pages_that_the_entry_does_not_name_are_those_of_the_build) {
    run("browser\nlobby");
    // Cleared once the lobby is up, so that the pages have only the defaults of the build to go
    // to.
    g_client.PromotionUrl = g_client.ReportUrl = "";
    the_build().default_promotion_url = "https://lumora.example/terms";
    the_build().default_report_url = "https://lumora.example/complaints";
    run("press bt_ggame bt_report\nshows /complaints\npress ReportDlg/btn_close");
    run("dialog AlianceMain\npress tab_6\nshows /terms");
}

TEST_F(activities, a_name_card_that_cannot_be_photographed_says_so_and_goes) {
    on_android();
    run("lobby\ndialog AlianceMain");
    // A folder with something in it takes the name of the picture, so the file can't be written
    // there, nor the folder removed by a simple delete.
    std::filesystem::create_directories(files().writable() / "contact_share_1001_1.png" / "in_the_way");
    run("warns contact_share\npress tab_5 bt_img_share\nsee '截屏失败'\ngone AlianceShare loading");
}

TEST_F(activities, the_hidden_button_of_the_lobby_leads_into_the_union) {
    run("lobby\ngone bt_invite bt_spread");
    node& hidden = *lobby().find("bt_invite");
    // The test shows the button itself and moves it by 90, so that the press does not land on
    // bt_f_invite.
    hidden.set_position(the("bt_f_invite").position() + vec2{0, 90});
    hidden.set_visible(true);
    run("press bt_invite\ntype bg_edit_verify_phone '1002'\npress AlianceBind/bt_ok bt_kown");
    run("gone bt_invite\nsee bt_spread");
}

TEST_F(activities, a_double_tap_shares_a_picture_once) {
    const auto& phone = on_android();
    run("lobby");
    // Half a second of delay keeps the first share waiting while the second tap lands on the bare
    // point 704,58.
    hall().entry.spoil("/marble_lagoon/qrcode.json", {.delay = 0.5});
    run("press bt_share 704,58\nwait 3");
    EXPECT_EQ(phone.asked("weixinShareFromScreen"), 1);
    run("press bt_task task_4/btn_task 1036,250\nwait 3");
    // The phone counts over the whole test, so 2 means one more share for the second pair of taps.
    EXPECT_EQ(phone.asked("weixinShareFromScreen"), 2);
}

TEST_F(activities, the_invitation_links_to_the_players_own_page) {
    const auto& phone = on_android();
    the_build().invite_share_picture_url = hall().web.url("/pictures/goods/present-0.png");
    run("lobby\npress bt_f_invite\nsee '共邀请'\npress InviteFriendDlg/bt_f_invite\nasks "
        "weixinShareFromInternet");
    EXPECT_EQ(phone.argument("weixinShareFromInternet", 0), "晚风邀请你玩Lumora麻将，下载领200张红包券！");
    // The last two digits of the timestamp are left open, which allows for the seconds the test
    // itself takes.
    EXPECT_THAT(
        phone.argument("weixinShareFromInternet", 3),
        testing::ContainsRegex("/pages/bexu/userInvite.html\\?userId=1001&timestamp=17900000[0-9][0-9]$"));
}

}  // namespace
}  // namespace lumora
