#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/sound/sound.h"
#include "engine/system/census.h"
#include "engine/system/clock.h"
#include "session/links/network.h"
#include "stand_in/hall.h"
#include "table/common/at_test_table.h"
#include "table/table_screen.h"
#include "visit/steps.h"

namespace lumora {
namespace {

using nlohmann::json;

struct table_frame : at_test_table {
    // Raises an empty answer directly on the event bus, so the client can be made to hear a
    // command even while the link is refused, dropped or silent. The default sender is the game
    // server; the center must be named.
    void hear(int command, server_kind from = server_kind::game) {
        json nothing = json::object();
        events().raise(core_notify_ws_response, {command, nothing, from});
    }
    // The lock is judged by its node: as long as something called "loading" is on the screen, the
    // table counts as locked.
    bool locked() const { return screen().find("loading"); }
    // Counts over all requests that the hall has kept for this visitor, not just the latest. A
    // test that wants to know what one step caused must take the number before it and compare, as
    // with entries + 1 below.
    long sent(const std::string& cmd) {
        return std::ranges::count(open_hall(who).requests, cmd, &table_message::cmd);
    }
};

// ---- locks and refusals

TEST_F(table_frame, only_an_answer_unlocks_and_none_while_the_link_is_lost) {
    sit("DDZ_COIN alone");
    // The long lock keeps the timer out of the test, so what removes it within these few lines
    // must be one of the answers. The three routine commands and the center's 30400 leave it; the
    // center's 30499 lifts it.
    lock_screen(100);
    for (int routine : {10000, 20011, 2081}) hear(routine);
    hear(30400, server_kind::center);
    EXPECT_TRUE(locked());
    hear(30499, server_kind::center);
    EXPECT_FALSE(locked());

    // The same 30499 that has just unlocked the screen must now be without effect, because this
    // lock stands for the lost link. A failed web request may show its words, yet it must not
    // unlock either.
    go("link game refuses\nlink game drops\nsee loading");
    hear(30499, server_kind::center);
    json words = "服务器开小差了";
    events().raise(core_notify_http_response_failed, {"any_request", words});
    EXPECT_TRUE(locked());
    go(R"(see "服务器开小差了")");
}

TEST_F(table_frame, refusals_float_or_stand_in_a_box_that_may_lead_to_a_re_entry) {
    sit("CDD");
    // Sends the refusal through the binary encoding and back, so that the listeners get a message
    // as the reader builds it. The event carries only a pointer, and the local message has to live
    // until raise returns.
    const auto refuse = [&](const char* error) {
        const auto message = read_game_message(to_binary(g_client.game_id, {"SEND_DIS_CARD", {}, error}));
        events().raise(core_notify_ws_response_pb, {"", &*message});
    };
    // The text floats by: it is seen, no box comes with it, and it is gone without a press.
    refuse("DISCARD_ERROR");
    go(R"(see "出牌与规则不符，请重新选择"
          gone msg_box
          gone "出牌与规则不符")");
    // Taken before the second refusal, since sitting down may already have asked for entries.
    // Pressing the button of the box must then add exactly one.
    const long entries = sent("USER_RECONNECT");
    refuse("USER_NOT_HAVE_CARD");
    go("press bt_kown\nwait 3");
    EXPECT_EQ(sent("USER_RECONNECT"), entries + 1);
}

TEST_F(table_frame, a_ready_that_the_deal_has_crossed_is_refused_without_a_word) {
    sit("TDHMJ");
    // The round has to run before the refusal arrives; that order is the crossing under test. The
    // player is in the deal by then, and a box would only stand in front of his cards.
    start_round();
    const table_message refusal{"SEND_USER_READY", {}, "USER_REARY_ERROR"};
    const auto message = read_game_message(to_binary(g_client.game_id, refusal));
    events().raise(core_notify_ws_response_pb, {"", &*message});
    EXPECT_EQ(count("msg_box"), 0);
}

TEST_F(table_frame, what_comes_in_a_bunch_with_the_room_waits_for_the_view) {
    sit("DDZ_COIN alone");
    // The two scene changes follow each other without any time passing, so the table is entered
    // again but its view has not opened yet. Frames raised now must be kept back and not lost.
    g_notifyer->replace_app_scene(app_state::hall);
    g_notifyer->replace_app_scene(app_state::game);
    std::vector<int> heard;
    const auto noting = events().listen(notify_frame_game_json,
                                        [&](ws_response& frame) { heard.push_back(frame.event_name); });
    json accepted{{"code", 200}};
    for (int command : {2500, 2009}) events().raise(core_notify_ws_response, {command, accepted});
    EXPECT_TRUE(heard.empty());

    go("see game_start_ani");
    // More frames may follow these two, so the list is cut to its head. If fewer than two had
    // come, resize would fill up with zeros and the comparison would fail.
    heard.resize(2);
    EXPECT_THAT(heard, testing::ElementsAre(2500, 2009));
    // The accepted 2009 must also have had its effect on the table and not merely have been passed
    // on.
    EXPECT_FALSE(table_waits());
}

TEST_F(table_frame, a_vote_that_ends_in_that_bunch_leaves_no_panel) {
    sit("TDHMJ");
    // The room record itself says that 1002 has applied, so a view built from it alone would have
    // a vote to show. The 2047 that waits behind the view has to take that away again.
    get_room_info().state = mahjong_phases.dealt;
    get_room_info().applicant = 1002;
    g_notifyer->replace_app_scene(app_state::hall);
    g_notifyer->replace_app_scene(app_state::game);
    json refused{{"res", 2}};
    events().raise(core_notify_ws_response, {2047, refused});
    go("see game_view\nwait 0.2");
    EXPECT_EQ(count("zp_dissolution"), 0);
}

TEST_F(table_frame, notices_cross_together_and_jackpots_one_after_another) {
    sit("DDZ_COIN alone");
    // The notice is one text with its fields divided by #: the first becomes the name “阿海” and the
    // second the "500金币". The next notice has a name only, and the third push has no notice at
    // all; neither may upset the row.
    receive(2401, R"({"moduleId": 1, "notice": "阿海#500#AAA#1#2"})");
    receive(2401, R"({"moduleId": 1, "notice": "小满"})");
    receive(2401, R"({"moduleId": 0})");
    go(R"(push center 30435 '{"notice": "今晚维护"}'
          see "马上停服维护" "今晚维护" "“阿海”" "在高级场获得" "豹子牌型，奖励" "500金币")");
    // The center's notice and the first jackpot are on the screen together, while the second
    // jackpot has to wait until the first has crossed.
    EXPECT_FALSE(who.sees_text("“小满”"));
    go(R"(wait 10
          see "“小满”"
          gone "“阿海”" "今晚维护")");
}

TEST_F(table_frame, a_player_who_is_thrown_out_goes_to_the_log_in) {
    sit("TDHMJ");
    receive(21003, "{}");
    go("press bt_kown\nsee login_view");
}

TEST_F(table_frame, no_later_box_replaces_the_only_way_out) {
    sit("TDHMJ alone");
    // The first box holds the only way out of the table. A second one may cover it but must not
    // take its place, so both stand and the button in front is pressed by position; the name
    // bt_kown would fit either.
    go(R"(push game 2047 '{"res": 1}'
          wait 0.5)");
    show_box("网络开小差");
    go(R"(wait 1
          press 640,212  # the button of the box in front
          gone "网络开小差"
          see bt_kown)");
}

TEST_F(table_frame, whom_a_server_shuts_out_sees_no_other_box) {
    for (const auto& [push, why] : {std::pair("game 21003 {}", "你被系统强制下线，请联系客服！"),
                                    {"center 30436 {}", "该账号已在其他地方登录！"}}) {
        // Each round of the loop needs a fresh table, because the one before ended in the log in.
        // Here the later box must not appear even in front: the reason stays readable, and the one
        // button leads out.
        sit("TDHMJ alone");
        go(std::string("push ") + push + "\nwait 0.5");
        show_box("网络开小差");
        go(std::string("wait 0.5\nsee '") + why + "'\npress bt_kown\nsee login_view");
    }
}

// ---- the frame's own buttons

TEST_F(table_frame, runs_a_private_room_on_json_frames) {
    sit("DDZ_COIN gameType=2 matchType=0 alone");
    // The buttons depend on who created the room, and init_room_info works that out again from the
    // record. Without the call the row would still be that of a guest.
    g_room.current_table_creator = get_my_id();
    screen().init_room_info();
    go("see auto_bt_start auto_bt_solution auto_bt_invite\ngone auto_bt_quit");
    receive(2005, R"({"userId": 77, "position": 1})");
    go("see auto_user_portrait_2/im_ready");

    // The accepted 2009 starts the round: the buttons of the waiting room and the ready marks go.
    // The banker is noted in the table record although no banker mark is drawn here.
    receive(2009, R"({"code": 200, "zhuangPos": 1, "state": 2})");
    go("gone auto_bt_start auto_bt_solution im_ready im_banker");
    EXPECT_EQ(g_room.current_table_Banker, 1);
    // The ready button comes about three seconds after the result: it is still missing at 2.5 and
    // there at 3.1.
    receive(2015, R"({"state": 5})");
    go("wait 2.5");
    EXPECT_EQ(count("auto_bt_ready"), 0);
    go("wait 0.6");
    EXPECT_EQ(count("auto_bt_ready"), 1);

    // The same result, but with a 2017 behind it. The button that was due after three seconds must
    // then not come, and four seconds are enough to see that.
    receive(2009, R"({"code": 200, "zhuangPos": 0, "state": 2})");
    receive(2015, R"({"state": 5})");
    receive(2017, "{}");
    go("wait 4");
    EXPECT_EQ(count("auto_bt_ready"), 0);
}

TEST_F(table_frame, the_owner_gives_up_his_room_by_leaving_it) {
    sit("DDZ_COIN gameType=2 matchType=0 alone");
    g_room.current_table_creator = get_my_id();
    screen().init_room_info();
    // The request goes out only after the box is confirmed. It is the plain USER_QUIT and no vote,
    // so APPLY_DISMISS must not have been sent.
    go(R"(press auto_bt_solution
          see "确定解散房间吗？"
          told no USER_QUIT
          press msg_box/bt_ok
          told USER_QUIT
          told no APPLY_DISMISS
          gone game_view)");
}

TEST_F(table_frame, offers_to_get_ready_to_who_is_not) {
    sit("DDZ_COIN alone");
    go("gone auto_bt_ready");
    // Sitting down has already made the player ready, so his state is put back by hand, and
    // update_user_state has to bring the button from it.
    set_room_all_users_state(poker_state::wait);
    screen().update_user_state();
    go("press auto_bt_ready\ngone auto_bt_ready");
}

TEST_F(table_frame, a_coin_rooms_ready_push_brings_the_whole_table) {
    sit("DDZ_COIN alone");
    int told = 0;
    const auto counting = events().listen(ui_notify_show_game_info, [&] { ++told; });
    // A refused push shows its words and stops there: the game info is not announced, and the
    // table stays as it was.
    receive(2107, R"({"code": 500, "msg": "房间已关闭"})");
    go(R"(see "房间已关闭"
          press bt_kown)");
    EXPECT_EQ(told, 0);

    // Both buttons are put into the state opposite to the one expected below, so the accepted push
    // has to switch them itself.
    screen().show_part("auto_bt_change");
    screen().show_part("auto_bt_quit", false);
    // The player sits at position 2 here, so position 0 is the next seat round a table of three
    // and falls on panel 2, while the empty position 1 leaves panel 3 without a portrait. Parsing
    // and dumping turns the literal into one line of text.
    receive(2107,
            json::parse(
                R"({"code": 200, "tableId": 7, "state": "ready", "gameInfo": {"gameType": 0, "matchType": 1},
                      "users": [{"userId": 77, "position": 0, "nickname": "新来的"},
                                {"userId": 1001, "position": 2, "state": 1, "coin": 800}]})")
                .dump());
    go(R"(expect auto_user_portrait_2/label_name "新来的"
          see auto_bt_quit
          gone auto_bt_ready auto_bt_change auto_user_portrait_3)");
    EXPECT_EQ(g_table.GAME_STATE, poker_state::ready);
    EXPECT_EQ(get_my_coin(), 800);
    EXPECT_EQ(told, 1);
}

TEST_F(table_frame, a_build_with_all_diagnostics_shows_its_version) {
    the_build().DEBUG = 2;
    sit("DDZ_COIN alone");
    EXPECT_THAT(who.text_of(*who.find("debug_version")), testing::EndsWith(Launcher::getGameVersion()));
}

TEST_F(table_frame, asks_before_leaving) {
    sit("DDZ_COIN alone");
    go(R"(press auto_bt_quit
          see "是否要退出游戏?"
          press bt_ok
          gone game_view loading)");
}

// ---- coin matches

struct coin_table : table_frame, testing::WithParamInterface<const char*> {};

TEST_P(coin_table, matches_starts_and_takes_its_fee_once) {
    come_to(GetParam() + std::string(" pace 1"));
    go("see loading_match auto_user_portrait_2");
    // The portrait of the opponent exists, as the step before has found it, but it is kept at
    // opacity 0 while the matching is shown.
    EXPECT_EQ(screen().seats().panel(2)->opacity(), 0);
    go("see game_start_ani/user_head_2\ngone loading_match");
    // During the opening animation its own heads stand in for the portraits, so even the player's
    // panel is hidden.
    EXPECT_EQ(screen().seats().panel(1)->opacity(), 0);
    go(R"(see "本局消费:"
          gone game_start_ani img_use_coin im_ready
          check)");
    // The animation works on the panels themselves. Both opacity and scale must be back at their
    // full values, or a portrait would stay dim or shrunken for the whole round.
    for (int panel : {1, 2}) {
        EXPECT_EQ(screen().seats().panel(panel)->opacity(), 255);
        EXPECT_EQ(screen().seats().panel(panel)->scale(), (vec2{1, 1}));
    }
    // The fee must be missing from the account and from the seat alike; if only one of them had
    // paid, or one had paid twice, the two would differ.
    EXPECT_EQ(get_my_coin(), get_room_user_by_id(get_my_id())->coin);
    screen().begin_round();  // nobody has called, and the cards are dealt anew
    EXPECT_EQ(count("img_use_coin"), 0);
}

TEST_P(coin_table, portraits_come_back_when_the_deal_was_missed) {
    come_to(GetParam() + std::string(" pace 1"));
    // The match is made while the client is cut off, so the animation that would have shown the
    // hidden portraits never runs. The re-entry has to bring them back instead.
    go(R"(see loading_match
          link game refuses
          link game drops
          wait 9
          link game back
          wait 8
          gone loading loading_match
          check)");
    EXPECT_EQ(screen().seats().panel(2)->opacity(), 255);
}

TEST_P(coin_table, is_changed_and_the_player_gets_ready_there) {
    sit(GetParam() + std::string(" alone"));
    // Copied as a number, because the record it comes from is filled anew by the change.
    const int first = get_room_info().tableId;
    const long readies = sent("USER_READY");
    events().raise(ui_notify_user_change_room);
    go("wait 0.2");
    EXPECT_NE(get_room_info().tableId, first);
    EXPECT_EQ(sent("USER_READY"), readies + 1);
    go("see loading_match\ngone loading");
}
INSTANTIATE_TEST_SUITE_P(table, coin_table, testing::Values("TDH_COIN", "CDD_COIN", "DDZ_COIN"));

TEST_F(table_frame, the_players_of_the_next_table_stay_unseen_before_the_ready_is_answered) {
    sit("TDH_COIN");
    start_round();
    // With a silent server the ready that follows the change gets no answer, which holds the table
    // in the state to be checked. The players in the table's list and a later newcomer must both
    // stay hidden in it.
    go("link game silent");
    changeable_table.wish = wish_for::other_table;
    json table = json::parse(R"({"tableId": 7, "state": 0, "gameInfo": {"matchType": 1, "peopleNum": 1},
        "users": [{"userId": 1001, "position": 0}, {"userId": 77, "position": 1, "nickname": "新来的"}]})");
    events().raise(core_notify_ws_response, {20007, table});
    EXPECT_EQ(screen().seats().panel(2)->opacity(), 0);
    json newcomer{{"userId", 78}, {"position", 2}};
    events().raise(core_notify_ws_response, {2005, newcomer});
    for (int panel : {2, 3}) EXPECT_EQ(screen().seats().panel(panel)->opacity(), 0);
}

TEST_F(table_frame, a_refused_change_keeps_the_table_and_says_why) {
    sit("DDZ_COIN alone");
    receive(20007, R"({"code": 500, "msg": "没有空桌"})");
    go(R"(see "没有空桌"
          press bt_kown)");
    EXPECT_EQ(get_room_info().tableId, 123456);

    // Once a round runs, the wish to change is turned down with a text.
    screen().begin_round();
    events().raise(ui_notify_user_change_room);
    go(R"(see "游戏中无法换桌")");

    // This refusal leaves no way to stay: its button sends USER_QUIT and closes the table. It is
    // pressed by position, as two boxes stand at once.
    receive(20005, R"({"code": 3090, "msg": "金币太少"})");
    go("wait 1\npress 640,212\ntold USER_QUIT\ngone game_view");  // in front of the other
}

TEST_F(table_frame, too_few_coins_end_the_matching) {
    sit("DDZ_COIN alone");
    // The refused ready takes the matching away and gives the button back, so the player can try
    // again after buying coins.
    receive(2007, R"({"code": 3006})");
    go(R"(see "金币可以继续游戏，请前往商城充值！" auto_bt_ready
          gone loading_match)");
}

TEST_F(table_frame, the_shortfall_is_named_once_the_hall_knows_the_levels) {
    sit("TDH_COIN ma=0 alone");
    // The level's least sum comes from the hall's web answer. With 500 wanted and 200 in hand the
    // box names 500 - 200 = 300.
    json levels{{"data", {{{"gameId", g_client.game_id}, {"firstMinCoin", 500}}}}};
    events().raise(core_notify_http_response_successful, {"enable_join_coin_event", levels});
    go("bot 0 coins 200");
    events().raise(ui_notify_coin_not_enough);
    go(R"(see "金币不足，还缺少300金币可以继续游戏，请前往商城充值！"
          press bt_kown
          see mall_view)");

    // 500 - 900 would be negative, so the text leaves the number out and does not speak of a
    // shortfall of -400.
    go("bot 0 coins 900");  // more than the level wants, as far as the client knows
    events().raise(ui_notify_coin_not_enough);
    go(R"(see "金币不足， 金币可以继续游戏")");
}

// After a change of table he says once more that he is ready, with the first newcomer.
TEST_F(table_frame, a_newcomer_readies_only_who_has_asked_for_it) {
    sit("DDZ_COIN alone");
    // Counts the readies that one newcomer brings forth. The 2005 is handled before the second
    // count, so the difference belongs to this push alone.
    const auto readies_with_newcomer = [&](int user) {
        const long before = sent("USER_READY");
        receive(2005, R"({"position": 1, "userId": )" + std::to_string(user) + "}");
        return sent("USER_READY") - before;
    };
    const auto change_table = [&] {
        events().raise(ui_notify_user_change_room);
        // The pause lets the change be answered and the first ready go out, so that one is already
        // in the count taken before the newcomer.
        go("wait 0.2");
    };
    EXPECT_EQ(readies_with_newcomer(75), 0) << "he has not changed";
    change_table();
    EXPECT_EQ(readies_with_newcomer(76), 1);
    // The repeat is used up by the first newcomer; a second one must not bring another.
    EXPECT_EQ(readies_with_newcomer(77), 0);

    change_table();
    // State 0 makes the player one who is not ready any more, and the client must not say
    // otherwise in his name.
    update_room_userId_gamestate(get_my_id(), 0);
    EXPECT_EQ(readies_with_newcomer(78), 0) << "he has not said so again";

    change_table();
    screen().begin_round();
    // A result that is still open also holds the repeat back, for the player has not yet gone on
    // to the next round.
    hold_round_result(1);
    EXPECT_EQ(readies_with_newcomer(79), 0);
}

TEST_F(table_frame, a_rounds_result_that_is_said_again_is_not_heard) {
    int results = 0;
    const auto counting = events().listen(notify_frame_game_json, [&](ws_response& frame) {
        // Holds the result as a game would, so that the frame has a pending one when the next push
        // arrives.
        if (frame.event_name == 2015) hold_round_result(++results);
    });
    sit("DDZ_COIN alone");
    // A round is begun before each push, so a new round alone does not make an old result new. The
    // count of rounds decides: 2 is heard, 2 again is not, 4 is, which makes two.
    for (const char* result : {R"({"currTimes": 2})", R"({"currTimes": 2})", R"({"currTimes": 4})"}) {
        screen().begin_round();
        receive(2015, result);
    }
    EXPECT_EQ(results, 2);
}

TEST_F(table_frame, nor_is_a_binary_one) {
    int results = 0;
    sit("CDD");
    const auto counting = events().listen(notify_frame_game_message, [&](const game_message* message) {
        if (message->cmd == game_command::other) hold_round_result(++results);
    });
    const std::string result = R"(dealer push SEND_PUSH_ROUND_RESULT '{"users": [{"userId": 1001}]}')";
    // No round begins between the two pushes, and the first result is still held when its twin
    // arrives.
    for (int time = 0; time < 2; ++time) go(result + "\nwait 0.1");
    EXPECT_EQ(results, 1);
}

TEST_F(table_frame, nothing_outlives_its_table) {
    sit("DDZ_COIN alone");
    // All three belong to the table that is left: the wish, the round's result and the final one.
    // The results must be gone on leaving; the wish is looked at after the next table has begun.
    changeable_table.wish = wish_for::other_table;
    hold_round_result(1);
    hold_final_result(1, 0, 0);
    g_notifyer->quit_game_state();
    EXPECT_FALSE(round_result_pending());
    EXPECT_FALSE(g_table.g_game_over);
    begin_table();
    EXPECT_EQ(g_table.wish, wish_for::nothing);
}

TEST_F(table_frame, a_room_that_seemed_to_be_over_may_speak_on) {
    sit("CDD");
    // Brings the box up from the room's state on a re-entry, then enters again, since a second
    // re-entry must neither remove it nor stop it from coming back.
    const auto seems_over = [&] {
        start_round();
        get_room_info().state = poker_state::over;
        events().raise(ui_notify_reconnect_scene);
        go("see \"游戏已结束！\"");
        events().raise(ui_notify_reconnect_scene);  // the link blinks once more
        go("wait 1\nsee \"游戏已结束！\"");
    };
    seems_over();
    // Either sign of life takes the box away: a round that begins, or a final result that arrives
    // after all.
    screen().begin_round();
    go("gone \"游戏已结束！\"");
    seems_over();
    hold_final_result(1, 0, 0);
    go("gone \"游戏已结束！\"");
}

// ---- whatever goes on

const std::string busy_table = "bot 1 say 1\nbot 2 throw 4 1\nbot 1 speak 2\nbot 2 apply\n";

TEST_P(on_each_carrier, lost_links_double_nothing) {
    sit(GetParam());
    start_round();
    go("bot all wait");
    // One cut is the measure for the next, because a re-entry may rightly leave other nodes than
    // the first sitting did. The vote is ended and the waits let clips and throws run out, so what
    // still differs has been doubled.
    const auto cut_and_settle = [&] {
        go(busy_table + "link game drops\nwait 4\nbot 1 vote no\npress bt_kown\nwait 6");
        return std::tuple(alive.nodes, alive.listeners, alive.timers);
    };
    const auto first = cut_and_settle();
    EXPECT_EQ(cut_and_settle(), first);
}

TEST_P(on_each_carrier, leaving_in_the_thick_of_it_leaves_no_timer_sound_or_lock) {
    // Shortly after leaving, only looping or muted sounds may still play and no lock may stand.
    // After five more seconds the listeners and timers are counted; nodes are left out.
    const auto what_is_left = [&] {
        go("wait 0.1");
        for (const auto& sound : sounds().playing())
            EXPECT_TRUE(sound.looping || sound.volume == 0) << sound.file;
        EXPECT_EQ(count("loading"), 0);
        go("wait 5");
        return std::pair(alive.listeners, alive.timers);
    };
    sit(GetParam());
    start_round();
    go("bot all wait\n" + busy_table);
    // Far longer than the test waits, so a lock that leaving does not lift would be found.
    lock_screen(100);
    hooks().hall = [](state_parts&, node&) {};  // the lobby has timers and sounds of its own
    g_notifyer->quit_game_state();
    const auto after_a_busy_table = what_is_left();

    // The count after the busy table is the measure: a table whose view never opened must leave
    // just as many listeners and timers.
    g_notifyer->replace_app_scene(app_state::game);  // and left before its view has opened
    g_notifyer->replace_app_scene(app_state::hall);
    EXPECT_EQ(what_is_left(), after_a_busy_table);
}

// ---- the probe

struct probe : table_frame {
    std::vector<int> ticks;
    // Kept as a member so that the listening lasts beyond the function that starts it.
    subscription counting;

    // From here on only the test answers.
    void deafen_server() {
        go("link game silent");
        events().raise(ui_notify_reconnect_scene);
        counting = events().listen(ui_notify_net_tick, [this](const net_tick& tick) {
            // Rounded to the nearest 50, as frames do not fall on exact times: 367 + 25 = 392,
            // which is 7 whole fifties and gives 350.
            ticks.push_back((tick.delay + 25) / 50 * 50);
            // The server is silent, so the test raises a frame of its own on each tick. It does
            // not count as the probe's answer: the time goes on to 2000 all the same.
            hear(10000);
        });
    }
};

TEST_F(probe, shows_the_answers_time_and_counts_on_without_one) {
    sit("CDD");
    deafen_server();
    who.pass(0.35);
    // This event is the answer, 0.35 seconds after the probe, and gives the 350. The next probe
    // gets none, so its time grows by whole seconds and the picture falls from wifi_ico2 to
    // wifi_ico1.
    events().raise(ui_notify_net_delay);
    go("wait 0.7\nsee wifi_ico2\ngone wifi_ico3\nwait 2\nsee wifi_ico1");
    EXPECT_THAT(ticks, testing::ElementsAre(350, 1000, 2000));
}

TEST_F(probe, is_repeated_after_three_silent_seconds_where_the_game_wants_it) {
    game.device.repeats_lost_probe = true;
    sit("TDHMJ");
    deafen_server();
    who.pass(4.1);
    // After 3000 the count starts again at 1000, which shows that a new probe went out at the
    // third second.
    EXPECT_THAT(ticks, testing::ElementsAre(1000, 2000, 3000, 1000));
}

TEST_F(probe, one_a_second_however_often_the_table_is_rebuilt_and_none_after_leaving) {
    sit("DDZ");
    for (int again = 0; again < 3; ++again) events().raise(ui_notify_reconnect_scene);
    // Half a second moves the count away from the moment of sending, so exactly five probes fall
    // into the next five seconds. A timer left over from a rebuilt table would add its own.
    go("wait 0.5");
    const long before = sent("DELAY_CHECK");
    go("wait 5");
    EXPECT_EQ(sent("DELAY_CHECK"), before + 5);

    g_notifyer->quit_game_state();
    // From here on a single tick fails the test.
    counting = events().listen(ui_notify_net_tick, [] { ADD_FAILURE(); });
    go("wait 3");
}

}  // namespace
}  // namespace lumora
