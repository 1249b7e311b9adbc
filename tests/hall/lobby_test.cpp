#include "stand_in/lobby/lobby.h"

#include "activities/events.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/player/storage_keys.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/player/way_back.h"
#include "engine/controls/scrolling.h"
#include "engine/screen.h"
#include "engine/sound/sound.h"
#include "hall/coins/coin_levels.h"
#include "hall/dialogs/identification_view.h"
#include "hall/events.h"
#include "session/web/awards.h"
#include "shop/events.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using nlohmann::json;

struct the_lobby : in_the_lobby {
    // Opens a new lobby within the same run, so what the client remembers of its greetings and
    // stored values stays. Half a second passes for answers that aren't held up.
    void come_back() {
        g_notifyer->enter_again_state();
        g_notifyer->replace_app_scene(app_state::hall);
        who.pass(0.5);
    }
};

// ---- what opens by itself

TEST_F(the_lobby, greets_once_a_run_and_shows_an_update_that_it_has_heard_of_by_then) {
    run(R"(login
           press ActivityRedpacket/bt_close ActivityDlg/btn_close)");
    EXPECT_EQ(user_get_data("update_view_last_num", 0), 1);
    EXPECT_EQ(hall().entry.times_asked("/marble_lagoon/uploadLog.json"), 1);
    come_back();
    run("gone ActivityRedpacket ActivityDlg");

    // The fifth lobby after a fetch asks anew, and the document comes before the player's record.
    for (int lobby = 3; lobby <= 5; ++lobby) come_back();
    // Still asked once after five lobbies. The player's record is then held back for a second, so
    // that the new version is known by the time it arrives.
    run(R"(times settings.json 1
           publish settings.json {"updateVersion":2}
           spoil user/getUserInfo late 1)");
    come_back();
    run("times settings.json 2\nsee ActivityRedpacket");
}

TEST_F(the_lobby, shows_an_update_that_it_has_heard_of_too_late_the_next_time) {
    run("lobby");
    for (int lobby = 2; lobby <= 5; ++lobby) come_back();
    run("publish settings.json {\"updateVersion\":2}");
    // Here it is the document that is late, so the player's record comes before it and the lobby
    // greets without the news. The next lobby shows it, and the one after that no longer does.
    hall().entry.spoil("/marble_lagoon/settings.json", {.delay = 1});
    come_back();
    run("times settings.json 2\nwait 1\ngone ActivityRedpacket");
    come_back();
    run("press ActivityRedpacket/bt_close\nsee txt_panel_4\npress ActivityDlg/btn_close");
    come_back();
    run("gone ActivityRedpacket");
}

TEST_F(the_lobby, shows_an_update_that_is_published_after_its_greeting_until_he_has_closed_it) {
    run("lobby\npublish settings.json {\"updateVersion\":2}\nwait 65");
    run("gone ActivityRedpacket");
    // Closing the red packet alone isn't enough. In the first round ActivityDlg is left open, so
    // the whole greeting comes again; in the second it is closed, and only then is the update done
    // with.
    for (const char* next : {"wait 1", "press ActivityDlg/btn_close"}) {
        come_back();
        run("press ActivityRedpacket/bt_close\nsee txt_panel_4");
        run(next);
    }
    come_back();
    run("gone ActivityRedpacket");
}

TEST_F(the_lobby, greets_late_and_once_and_over_nothing_that_he_has_open) {
    // Without the player's record there is no greeting. Once the record can be had, the open
    // join_room holds the greeting back for 130 seconds; it comes after that dialog is closed, and
    // doesn't come a second time.
    run(R"(spoil user/getUserInfo withheld
           login
           wait 12
           press bt_join_game
           spoil user/getUserInfo sound
           wait 130
           gone ActivityRedpacket
           press join_room/bt_close
           patience 70
           press ActivityRedpacket/bt_close ActivityDlg/btn_close
           wait 130
           gone ActivityRedpacket ActivityDlg)");
}

TEST_F(the_lobby, a_dialog_that_leaves_with_it_leads_to_no_other) {
    run("login\nsee ActivityRedpacket");
    // Closing the red packet normally opens ActivityDlg. Here it goes because its lobby goes,
    // which must not count as closing it.
    come_back();
    run("gone ActivityDlg");
}

TEST_F(the_lobby, under_review_the_notices_lead_to_the_real_name) {
    the_profile().isReviewVersion = true;
    // With this flag there is no red packet: ActivityDlg comes at once, and closing it leads to
    // identification_view.
    run(R"(login
           press ActivityDlg/btn_close
           see identification_view
           gone ActivityRedpacket bt_vip_recruit
           expect label_liquan_count "1500")");
    EXPECT_EQ(who.find("bt_not_cheat")->position().y, 265);
}

TEST_F(the_lobby, opens_no_second_red_packet_or_offer_of_free_rooms) {
    run("lobby");
    hall().me().more = {{"roomCount", 0}, {"newRedPacket", {{"redPacketId", "7"}, {"userId", 1002}}}};
    user_storage_data(creator_back_to_hall, 1);
    // The hall gives the same answer both times, with no rooms and a red packet. Each answer gets
    // time to arrive, so the second finds both dialogs open and must not add to them.
    for (int times = 0; times < 2; ++times) request_balances(), who.pass(0.5);
    EXPECT_EQ(count("InviteRedpacketDlg"), 1);
    EXPECT_EQ(count("FreeCreateRommDlg"), 1);
}

TEST_F(the_lobby, the_offer_of_free_rooms_leads_to_the_club_once) {
    run("owns roomCount 0\nlobby");
    user_storage_data(creator_back_to_hall, 1);
    request_balances();
    run("press FreeCreateRommDlg/bt_ok\nsee club_view\ngone FreeCreateRommDlg");
    // Taking the offer resets the stored mark, which is what keeps it from being made again.
    EXPECT_EQ(user_get_data(creator_back_to_hall, 0), 0);
}

// A screen that is left only mutes its tune.
TEST_F(the_lobby, and_the_log_in_each_let_their_music_be_heard) {
    // The volume has to be looked at as well, since a muted tune goes on playing.
    const auto tunes_heard = [] {
        return std::ranges::count_if(sounds().playing(), [](const auto& one) {
            return one.looping && one.volume > 0 && one.file.ends_with("common/audio/music/music_bg.mp3");
        });
    };
    // Exactly one tune after each change: two would mean that the screen before wasn't muted, none
    // that the new one stayed silent.
    for (const char* way : {"hall\nsee login_view", "lobby", "press user_info bt_relogin\nsee login_view"}) {
        run(way);
        who.pass(0.6);
        EXPECT_EQ(tunes_heard(), 1) << way;
    }
}

TEST_F(the_lobby, asks_for_nothing_that_the_stand_in_hall_refuses) {
    std::vector<std::string> failed;
    // Listens before the log in, so that its requests are covered too. The names are kept to tell
    // in a failure which request it was.
    const auto heard = events().listen(core_notify_http_response_failed,
                                       [&](const http_failure& one) { failed.push_back(one.event_name); });
    run(R"(login
           press ActivityRedpacket/bt_close ActivityDlg/btn_close
           wait 12)");
    EXPECT_THAT(failed, testing::IsEmpty());
}

// ---- buttons

TEST_F(the_lobby, one_unread_mail_is_asked_for_and_shown_each_time) {
    run("server api/mail/unreadNum data {\"unreadNum\":1}\nlobby");
    come_back();
    run("expect label_mail_tip \"1\"\nsee im_mail_tip\nserver api/mail/unreadNum data {\"unreadNum\":150}");
    come_back();
    // A count of 150 is held to 99.
    run("expect label_mail_tip \"99\"");
}

TEST_F(the_lobby, the_next_account_does_not_land_in_the_last_ones_club) {
    run("lobby");
    set_last_agId(77);
    run("press user_info bt_relogin\nsee login_view");
    // The club is remembered in two places, in the running client and in storage; the sum looks at
    // both.
    EXPECT_EQ(g_client.last_agId + user_get_data(last_agId_key, 0), 0);
}

// ---- answers

TEST_F(the_lobby, balances_are_told_in_their_order_and_absent_ones_stay) {
    run("lobby");
    std::string order;
    std::vector<subscription> heard;
    for (auto [what, letter] : {std::pair{ui_notify_my_roomCount, 'r'},
                                {ui_notify_update_ticket, 't'},
                                {ui_notify_update_diamond, 'd'},
                                {ui_notify_update_coin, 'c'},
                                {ui_notify_wealmall_recharge_ok, 'w'}})
        heard.push_back(events().listen(what, [&order, letter = letter] { order += letter; }));
    // Data that is no object changes no balance and tells nobody.
    answer("request_coin_event", R"({"data":""})");
    answer("request_coin_event", R"({"data":{"coin":100000,"chargeStatus":1}})");
    // One answer tells all five, even though it names only the coins. The coins are shown in units
    // of ten thousand, 100000 as 10.00, and the diamonds keep their 12.
    EXPECT_EQ(order, "wcdtr");
    run("expect label_coins_count \"10.00万\"\nexpect label_diamonds_count \"12\"");
}

TEST_F(the_lobby, balances_that_the_last_account_asked_for_are_not_the_next_ones) {
    run("lobby\nspoil user/getUserInfo late 2");
    request_balances();
    // By now the request is on its way and its answer is due in two seconds. Later ones are
    // withheld, so that nothing but that old answer could change the 5 coins of the new account.
    run("wait 0.1\nspoil user/getUserInfo withheld");
    set_user_info({{"userId", 1002}, {"sid", "other"}, {"coin", 5}});
    run("wait 3");
    EXPECT_EQ(get_my_coin(), 5);
}

// While record_view is open, an answer about a position is still passed on to listeners, but one
// about a task's reward is dropped.
TEST_F(the_lobby, a_replay_hears_of_positions_and_of_nothing_else) {
    run("lobby\npress bt_battle layer_1/row_1/bt_check row_2/bt_play\nsee record_view");
    int positions = 0, tasks = 0;
    const auto heard = events().listen(ui_notify_update_user_loaction, [&] { ++positions; });
    const auto unheard = events().listen(ui_notify_taskreward_state, [&] { ++tasks; });
    answer("location_response", R"({"data":{"pos":"114,22,湛江"}})");
    answer("request_taskreward_state_event", R"({"data":{}})");
    EXPECT_EQ(positions, 1);
    EXPECT_EQ(tasks, 0);
}

TEST_F(the_lobby, an_answer_without_its_code_proves_no_name) {
    run("lobby");
    // The text is shown as a message, but with no code to confirm it the red mark stays.
    answer("get_identification_event", R"({"data":"核验未通过"})");
    run("see \"核验未通过\" im_user_red");
}

TEST(identity_numbers, are_checked_by_their_bytes) {
    // Only the form is judged: 15 or 18 bytes, digits throughout, with a letter allowed as the
    // last. The same 17 digits pass with X, x or 4 behind them.
    for (const char* sound :
         {"44088119900101123X", "44088119900101123x", "440881199001011234", "44088190010112a"})
        EXPECT_TRUE(is_identity_number(sound)) << sound;
    // The one that ends in a Chinese character has the right length, 15 digits and three bytes of
    // UTF-8, and fails by what those bytes are.
    for (const char* wrong : {"4408811990010112", "4408X1199001011234", "4408811990010112XX",
                              "44088119900101 234", "440881199001011陈", ""})
        EXPECT_FALSE(is_identity_number(wrong)) << wrong;
}

// ---- the coin hall

TEST_F(the_lobby, suggests_the_dearest_open_level_that_the_player_can_afford) {
    run("owns coin 5000\nlobby");
    // The second number is the place in the list. With 5000 coins, a level that asks for exactly
    // 5000 can be afforded, and of two equal ones the earlier is taken. Place 0 is also the answer
    // when no open level can be afforded, as with 6000 closed and 7000 open, and a level that asks
    // for 0 doesn't take over from it.
    const std::pair<std::vector<std::pair<int, int>>, std::size_t> cases[] = {
        {{{0, 1}, {1000, 1}, {10000, 1}}, 1},
        {{{0, 1}, {1000, 0}, {10000, 1}}, 0},
        {{{10, 1}, {5000, 1}, {5000, 1}}, 1},
        {{{6000, 0}, {7000, 1}}, 0},
        {{{6000, 1}, {0, 1}}, 0}};
    for (const auto& [stakes, suggested] : cases) {
        std::vector<stake_level> levels;
        for (auto [least, open] : stakes) levels.push_back({.minCoin = least, .coinSwtisch = open});
        EXPECT_EQ(gt::get_my_level_data(levels), suggested);
    }
    // Rounded to one place, not cut: 99999 becomes 10.0.
    EXPECT_EQ(coin_range_text({.minCoin = 12345, .maxCoin = 99999}), "1.2万-10.0万");
}

TEST_F(the_lobby, stale_levels_show_at_once_and_are_renewed_in_place) {
    const std::string levels = "api/table/getCoinTableInfoList";
    // After 14 seconds the list has been asked for only once. With the 6 below it is some 20
    // seconds old and counts as stale.
    run("lobby\npress btn_icon_1\nwait 14\ntimes " + levels + " 1\npress hall_coins_view/bt_back");
    gt::start_coin_limite(GAME_IDS::HZG_COIN);  // prolongs nothing
    run("wait 6\nspoil " + levels + " late 1\n" + "server " + levels +
        R"( data [{"gameId":30000100,"baseScore":7}])");
    // The new answer takes a second, so at half a second the four old cards have to be there. The
    // first card then changes its score to 7 without shrinking or growing again.
    run("press btn_icon_1\nwait 0.5");
    EXPECT_EQ(count("panel_cards/item_c_4"), 1);
    run("expect panel_cards/item_c_1/label_score \"底分 7\"");
    EXPECT_EQ(who.find("panel_cards/item_c_1")->scale().x, 1);
    run("gone tab_1/act_img btn_icon_1/act_img");
}

TEST_F(the_lobby, a_late_list_of_levels_takes_no_press_away) {
    run(R"(lobby
           press btn_icon_1
           wait 1
           spoil api/table/getCoinTableInfoList late 1)");
    // The answer comes after a second, in the middle of the two seconds that the card is held. If
    // the cards were made anew then, the press would be lost and no game joined.
    gt::requestHallCoinConfig(GAME_IDS::HZG_COIN);
    run("hold panel_cards/item_c_1 2\nasked api/table/coinjoin");
}

// ---- slow links and long lists

TEST_F(the_lobby, a_strangers_coin_game_is_replayed_by_its_code) {
    run("lobby\npress bt_battle btn_coin_look");
    const kept_room& played =
        play_room(hall(), {.gameId = GAME_IDS::DDZ_COIN, .users = {1004}, .totalRound = 1}, 3600);
    const std::string code = std::to_string(played.rounds.at(0).playBackCode);
    // On this pad the zero is the tenth button.
    for (const char digit : code)
        run("press input_common_view/bt_" + (digit == '0' ? "10" : std::string{digit}));
    run("press input_common_view/bt_ok");
    run("asked api/record/getOtherCoinPlayBack isOthers=1 seq=0 currentRound=0 playBackCode=" + code);
    run("see record_view");
    // The game is taken over from the replay, as the player has chosen none here.
    EXPECT_EQ(g_client.game_id, GAME_IDS::DDZ_COIN);
    run("wait 1\npress auto_bt_exit\nsee hall_view");
}

TEST_F(the_lobby, a_list_of_rounds_takes_no_other_rooms) {
    // The first room's rounds are still on their way when its list is closed and the second room's
    // is opened. They arrive during the wait and must neither add rows to the list on the screen
    // nor change its title.
    run(R"(lobby
           press bt_battle
           spoil api/record/getRecordRoundForPage late 3
           press layer_1/row_1/bt_check battle_record_list/bt_close
           spoil api/record/getRecordRoundForPage sound
           press layer_1/row_2/bt_check
           wait 4
           expect battle_record_list/label_title "斗地主"
           gone battle_record_list/row_3)");
}

TEST_F(the_lobby, a_ranking_of_thousands_scrolls_on_a_handful_of_rows) {
    json all = json::array();
    for (int rank = 1; rank <= 5000; ++rank)
        all.push_back({{"userId", 1002}, {"nickname", "牌友"}, {"coin", rank}});
    hall().web.answer("/api/rank/coin", {{"code", 200}, {"data", all}});
    run("lobby\npress ImageRankBg\nsee \"牌友\"");
    // The list is taken to be the last child of the background; should that change, the cast
    // throws and the test fails here.
    auto& list =
        dynamic_cast<reuse_list&>(*who.shown("hall_rank_list_view/auto_bg").at(0)->children().back());
    // Jumps through the whole length, far more than a row at a time. Six rows at most may have
    // been made for 5000 entries, so those that leave the view have to be used again.
    for (float offset = 0; offset < list.greatest_offset().y; offset += 3001) list.set_offset({0, offset});
    EXPECT_LE(list.rows_made(), 6);
}

}  // namespace
}  // namespace lumora
