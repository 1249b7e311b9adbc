/*
 * Walks a player through the ways into a room and checks both what the servers were asked and what
 * he sees: the keypad, the create form, the coin icons, a quick join, a kept wish, a club's form
 * and another game after a finished one. The steps that the tests repeat, such as joining,
 * checking the seat and leaving, sit in way_to_a_seat. What the servers heard gathers in hall(),
 * so a test that reads the first entry empties the list beforehand. A test that seats the player
 * several times leaves the room in between.
 */
#include "session/entry/room_entry.h"

#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/wire/read_json.h"
#include "create_room/create_room_dlg.h"
#include "create_room/events.h"
#include "hall/dormant/unused_ways.h"
#include "hall/events.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "stand_in/lobby/lobby.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

using nlohmann::json;
using std::to_string;
using namespace GAME_IDS;

struct way_to_a_seat : in_the_lobby {
    // Types 123456 and runs `then` in the same script, so its first step follows the last digit
    // directly.
    void join(const std::string& then = "") {
        run("press bt_join_game bt_1 bt_2 bt_3 bt_4 bt_5 bt_6\n" + then);
    }

    // The view is awaited first, because the three checks after it read the client's state at once
    // and do not wait.
    void expect_seat_in(int game) {
        run("see game_view");
        EXPECT_EQ(g_client.game_id, game);
        EXPECT_EQ(g_net->get_proto_type(), gt::getProtoType(game));
        EXPECT_TRUE(get_mine_sitting_state());
    }

    // As if the room had ended.
    void leave() {
        // The client goes to the hall before the room disappears from the server. The exchange
        // sets my_room to 0 and hands the old number to erase, so no number of a vanished room is
        // left behind.
        g_notifyer->replace_app_scene(app_state::hall);
        who.pass(0.1);
        hall().rooms.erase(std::exchange(hall().my_room, 0));
        run("lobby");
    }

    void expect_nothing_left() {
        EXPECT_EQ(count("loading"), 0);
        // A link that is down is not enough: one that is still to be kept up could come back after
        // the failure.
        EXPECT_NE(g_net->is_connect(), link_flag::up);
        EXPECT_FALSE(g_net->is_kept_up());
    }

    // The game server lets everybody in, and then says this to whatever he asks.
    void game_says(std::function<void(socket_guest&)> reply) {
        hall().game.receive("/websocket", [reply](const std::shared_ptr<socket_guest>& guest) {
            // Both handlers are set because some games talk in text frames and others in binary
            // ones. They hold a plain pointer to the guest, since a shared one inside his own
            // handlers would keep him alive for ever.
            guest->on_text = guest->on_binary = [reply, at = guest.get()](const std::string&) { reply(*at); };
        });
    }

    // Searches from the newest request backwards. The path starts with a slash and must have been
    // asked at least once.
    json last_asked(const std::string& path) {
        const auto& all = hall().web.asked();
        return entry_asked(
            *std::find_if(all.rbegin(), all.rend(), [&](auto& one) { return one.path == path; }));
    }
};

TEST_F(way_to_a_seat, leads_into_each_room_card_game_for_the_cards_that_its_panel_names) {
    run("owns diamond 40\nlobby");
    int tab = 0;
    for (const int game : gt::getAllGameIDs()) {
        run("press bt_create_game");
        // The count rises inside the condition, so it keeps step with the list of games even when
        // a tab takes no touch and is not pressed.
        if (who.find("tab_" + to_string(++tab))->touchable()) run("press tab_" + to_string(tab));
        run("expect select_round_2/label_fangka \"2)\"\npress select_round_2 btn_create");
        expect_seat_in(game);
        EXPECT_EQ(hall().rooms.at(hall().my_room).price, 2);
        leave();
    }
    // Read after the loop, so this is the request for the last game in the list.
    const json request = last_asked("/api/table/create");
    EXPECT_EQ(request["gameInfo"], json::parse(R"({"gpsLimit":0,"disableSticker":0,"ipLimit":0,"payType":0,
        "gameType":2,"round":1,"wanfa":0,"maxBomb":0,"hasLaizi":0})"));
    // The club form does send these three, so a room made from the hall must be free of them.
    for (const char* of_clubs : {"slotId", "agId", "ruleId"}) EXPECT_FALSE(request.contains(of_clubs));
}

// Dou Dizhu comes after a game that talks in protocol buffers.
TEST_F(way_to_a_seat, leads_into_each_coin_game_by_a_json_frame_that_names_it) {
    run("lobby");
    int icon = 0;
    for (const int game : gt::getCoinAllGameIDs()) {
        // Emptied for each game, so that at(0) is the first frame of this entry and not of the one
        // before.
        hall().told_to_game.clear();
        run("press btn_icon_" + to_string(++icon) + " panel_cards/item_c_2");
        expect_seat_in(game);
        EXPECT_EQ(
            hall().told_to_game.at(0),
            json({{"cmd", 20006},
                  {"data", {{"sid", hall().sid()}, {"gameId", game}, {"gameNo", to_string(game) + "_1"}}}}));
        leave();
    }
}

TEST_F(way_to_a_seat, a_quick_join_finds_a_table_or_has_one_made) {
    run("lobby");
    // The same answer is given with and without its gameId. With it the client sends JOIN_TABLE to
    // the game server, without it CREATE_TABLE.
    for (const bool found : {true, false}) {
        json told = sent_to(hall(), open_room(hall(), {.gameId = CDD, .bots_come = false}));
        if (!found) told.erase("gameId");
        hall().web.answer("/api/table/quickJoin", told);
        hall().requests.clear();
        api_join_room_check({{"gameId", CDD}}, g_game_check_type::quick_join_club_game);
        expect_seat_in(CDD);
        EXPECT_EQ(hall().requests.at(0).cmd, found ? "JOIN_TABLE" : "CREATE_TABLE");
        leave();
    }
    // No answer comes at all now, and the box has to appear within the 12 allowed.
    run("spoil api/table/quickJoin withheld");
    api_join_room_check({{"gameId", CDD}}, g_game_check_type::quick_join_club_game);
    run("patience 12\nsee \"加入房间过程失败，请重试！\"");
}

TEST_F(way_to_a_seat, a_game_that_talks_json_is_joined_and_created_by_its_own_frames) {
    // The exchange takes the frames and leaves an empty list, so the second call sees just its own
    // entry. Joining and creating carry the same data and differ in the command: 2002 for table
    // 222222, 2000 for table 333333.
    const auto expect_entry_by = [this](int command, int table) {
        expect_seat_in(DDZ_COIN);
        EXPECT_EQ(get_room_info().tableId, table);
        EXPECT_EQ(
            std::exchange(hall().told_to_game, {}).at(0),
            json({{"cmd", command}, {"data", {{"sid", hall().sid()}, {"tableId", table}, {"gps", ""}}}}));
    };
    std::vector<std::string> closed;
    // Each listener notes its name, so the final check shows that joining closed the keypad alone
    // and creating the form alone, in that order.
    const auto keypad = events().listen(ui_notify_join_succes, [&] { closed.push_back("keypad"); });
    const auto form = events().listen(ui_notify_create_succes, [&] { closed.push_back("form"); });
    run("lobby");
    open_room(hall(), {.tableId = 222222, .gameId = DDZ_COIN, .bots_come = false});
    run("press bt_join_game bt_2 bt_2 bt_2 bt_2 bt_2 bt_2");
    expect_entry_by(2002, 222222);
    leave();

    // The room exists on the game server before the web server's answer names it, as the client
    // goes there straight after the answer.
    auto& made = open_room(hall(), {.tableId = 333333, .gameId = DDZ_COIN, .bots_come = false});
    hall().web.answer("/api/table/create", sent_to(hall(), made));
    api_join_room_check({{"gameId", DDZ_COIN}}, g_game_check_type::create_game);
    expect_entry_by(2000, 333333);
    EXPECT_THAT(closed, testing::ElementsAre("keypad", "form"));
}

TEST_F(way_to_a_seat, is_not_barred_by_an_error_of_0) {
    // The flag starts as false and is shared by all copies of the handler, so just the first
    // message is answered by this frame. The error of 0 stands beside a list of users and has to
    // be read as success.
    game_says([answered = std::make_shared<bool>()](auto& guest) {
        const json seated = json::parse(R"({"error":0,"users":[{"userId":1001,"position":0}]})");
        if (!std::exchange(*answered, true)) guest.send_text(socket_frame(2033, seated));
    });
    run("lobby");
    join();
    expect_seat_in(HZGMJ);
}

TEST_F(way_to_a_seat, however_it_fails_nothing_stays_and_the_next_try_works) {
    // Gives back a function instead of acting at once, so each failure is set up when its turn in
    // the loop comes. The arguments are captured by value because they are gone by then.
    const auto says = [this](int command, json data) {
        return [=, this] { game_says([=](auto& guest) { guest.send_text(socket_frame(command, data)); }); };
    };
    const auto refuses = [this](const char* error) {
        return [=, this] {
            game_says([=](auto& guest) { guest.send_binary(to_binary(HZGMJ, {"JOIN_TABLE", {}, error})); });
        };
    };
    const auto step = [this](const char* line) { return [=, this] { run(line); }; };
    // Each failure is paired with the text that the player must read. They run from the web
    // server's answer, through the link, to refusals in binary and in text frames.
    const std::pair<std::function<void()>, std::string> failures[] = {
        {step("spoil api/table/join status 502"), "erro:join_room_event"},
        {[this] {
             run(R"(spoil api/table/join body '{"code":200,"tableId":123456,"gameId":10000100}')");
             who.announce("api/table/join gives no addr");
         },
         "连接游戏服务器失败"},
        {step("link game refuses"), "连接游戏服务器失败"},
        {[this] { game_says([](auto&) {}); }, "链接游戏内服务器超时"},
        {[this] { game_says([](auto& guest) { guest.drop(); }); }, "链接游戏内服务器超时"},
        {[this] {
             // The count is shared between connections. The first message costs the player his
             // link, and what he asks after coming back is answered with a failed re-entry.
             game_says([asked = std::make_shared<int>()](auto& guest) {
                 if ((*asked)++ == 0) return guest.drop();  // and then he isn't there
                 guest.send_text(
                     socket_frame(ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_FAILED, json::object()));
             });
         },
         "加入房间过程失败，请重试！"},
        {refuses("TABLE_NO_POSITION_ERROR"), "此房间已经人满！"},
        {refuses("LEAGUE_COIN_NO_ENOUGH"), "体力不足！！！"},
        {refuses("ENOUGH_ERROR"), "加入房间过程失败，请重试！"},
        {says(2001, {{"code", 500}, {"msg", "房间已解散"}}), "房间已解散"},
        {says(2003, {{"code", 500}, {"msg", "同一网络不能同桌"}}), "同一网络不能同桌"},
        {says(20007, {{"code", 500}, {"msg", "场次已满"}}), "场次已满"},
        {says(2033, {{"error", "gone"}}), "加入房间过程失败，请重试！"},
    };
    run("lobby\npatience 15");
    for (const auto& [spoil, text] : failures) {
        SCOPED_TRACE(text);
        spoil();
        join("see \"" + text + "\"\nwait 0.1");
        // Checked while the box is still open: the failure itself has to clear up, not the press
        // on its button.
        expect_nothing_left();
        run("wait 11\nsee \"" + text + "\"\npress bt_kown");  // no time-out takes its place
        // Undoes every kind of failure, whichever was used. serve_tables puts back the game
        // server's own handlers, which game_says had replaced.
        run("spoil api/table/join sound\nlink game back");
        serve_tables(hall());
        // The number is still on the keypad, so pressing its button is the whole second try.
        run("press join_room/bt_ok");
        expect_seat_in(HZGMJ);
        leave();
        // leave() erased the room, and the next failure needs table 123456 again.
        open_room(hall(), {.tableId = 123456, .gameId = HZGMJ});
    }
}

TEST_F(way_to_a_seat, a_slow_server_is_awaited_under_a_lock_that_says_so) {
    run("lobby");
    // The link opens but nothing is ever said on it, so the waiting text has to last until the
    // time-out.
    game_says([](auto&) {});
    const std::string waits = "see \"正在连接游戏服务器\"\n";
    // The text must still be there after 8, and the time-out must follow within 4 more.
    join(waits + "wait 8\n" + waits + "patience 4\nsee \"链接游戏内服务器超时\"");
}

TEST_F(way_to_a_seat, a_player_who_still_sits_is_led_back_to_his_table) {
    run("lobby");
    // He types 123456 but is listed as a user of 654321, so he is offered the table where he sits.
    open_room(hall(), {.tableId = 654321, .gameId = DDZ_COIN, .users = {1001}, .bots_come = false});
    join("see \"您还在房间654321中\"\npress msg_box/bt_ok");
    expect_seat_in(DDZ_COIN);
    EXPECT_EQ(get_room_info().tableId, 654321);
}

TEST_F(way_to_a_seat, a_table_that_ends_before_he_is_back_says_so) {
    run("lobby");
    for (const int game : {HZGMJ, DDZ_COIN}) {
        open_room(hall(), {.tableId = 654321, .gameId = game, .users = {1001}, .bots_come = false});
        join("see \"您还在房间654321中\"");
        // The table goes while the question is still open, so agreeing to it leads to a room that
        // no longer exists.
        hall().rooms.erase(654321);
        // Changed on the server alone. The label can show the new sum just if the client asks for
        // it again.
        hall().me().coin -= 300;  // his round was played to its end without him
        run("press msg_box/bt_ok\nsee \"上局游戏已结束！\"\nwait 0.1");
        run("expect label_coins_count \"" + to_string(hall().me().coin) + "\"");
        expect_nothing_left();
        // Closes the keypad too, so the second game starts from the bare lobby.
        run("press bt_kown join_room/bt_close");
    }
}

TEST_F(way_to_a_seat, a_wish_that_was_kept_is_carried_out_when_its_game_has_been_checked) {
    run("lobby");
    check_fk_game(HZGMJ);
    run("see CreateRoomDlg\nlobby");
    // The wish must be in place before the event is raised, since the event carries the game alone
    // and the table number comes from here.
    g_update_mgr->set_check_info(g_game_check_type::join_game, HZGMJ, R"({"tableId":123456})");
    events().raise(notify_check_game_update, {HZGMJ});
    run("asked api/table/join clientVersion hcVersion 123456");
    expect_seat_in(HZGMJ);
}

TEST_F(way_to_a_seat, a_coin_match_can_be_asked_for_in_protocol_buffers) {
    run("lobby");
    play_game_with_pb(lobby(), TDH_COIN);
    expect_seat_in(TDH_COIN);
    // Looked for among the requests, whereas the JSON frames of the coin icons are found in
    // told_to_game.
    EXPECT_EQ(hall().requests.at(0).cmd, "JOIN_TABLE");
}

TEST_F(way_to_a_seat, the_club_form_saves_a_floors_rule) {
    // The answer is held back so that the loading lock is still up when it is looked for.
    run("lobby\nspoil api/room/changeRule withheld");
    open<CreateRoomDlg>(lobby(), WCMJ, club_floor_rule{.agId = 77, .ruleId = 5, .slotId = 2});
    run("expect tab_6 disabled\ngone tab_8 panel_robote\npress btn_create\nasked api/room/changeRule "
        "sid=\nsee loading");
    // The rule's slotId 2, agId 77 and ruleId 5 come back at the top level, and agId once more
    // inside gameInfo. The payType is 2 here, against 0 for a room made from the hall.
    EXPECT_EQ(last_asked("/api/room/changeRule"),
              json::parse(R"({"gameId":10000600,"slotId":2,"agId":77,"ruleId":5,
        "gameInfo":{"gpsLimit":0,"disableSticker":0,"ipLimit":0,"payType":2,"gameType":2,"agId":77,"round":1,
                    "peopleNum":0,"maMode":4,"maLocationType":0,"auto":0,"autoReady":0,"robotUserNum":0}})"));
}

// ---- another game with the same players

struct playing_again : way_to_a_seat {
    // A room of one round is over after `play 1`. The wider patience is for that round, and 15
    // then holds for the steps that follow.
    void finish_a_room() { run("table CDD rounds 1\npatience 60\nplay 1\npatience 15"); }
};

TEST_F(playing_again, by_ones_own_wish_and_by_an_invitation) {
    finish_a_room();
    g_notifyer->enter_again_state();
    game_again();
    who.until("no new table", [] { return g_client.CURRENT_SCENE == app_state::game; });
    EXPECT_NE(get_room_info().tableId, 123456);

    // Empties the seats on the server and marks the game as over in the client, so that the player
    // is free to follow the invitation to table 222222.
    hall().rooms.at(hall().my_room).users.clear();
    changeable_table.g_game_over = true;
    open_room(hall(), {.tableId = 222222, .gameId = CDD});
    run(R"(wait 0.1
           push center 30437 {"tableId":222222}
           press msg_box/bt_ok)");
    who.until("not at the host's table", [] { return get_room_info().tableId == 222222; });
}

struct mishap {
    const char* name;
    const char* step;
    const char* told;
};

void PrintTo(const mishap& what, std::ostream* to) { *to << what.name; }

struct failing_again : playing_again, testing::WithParamInterface<mishap> {};

// Each mishap is set up after the first room is finished, so it strikes the second entry alone.
TEST_P(failing_again, shows_a_box_that_leads_to_the_hall) {
    finish_a_room();
    run(GetParam().step);
    g_notifyer->enter_again_state();
    game_again();
    run(std::string("see \"") + GetParam().told + "\"\nwait 0.1");
    // The scene has not changed yet while the box is open; its button is what leads to the hall.
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::again);
    expect_nothing_left();
    run("press bt_kown\nsee hall_view");
}

// The first four fail at the web server. The last gets its room and fails at the game server, so
// its text is the one for a silent link.
INSTANTIATE_TEST_SUITE_P(
    in_every_way, failing_again,
    testing::Values(mishap{"no_answer", "spoil api/table/create withheld", "加入房间过程失败"},
                    mishap{"empty_answer", "spoil api/table/create body ''", "加入房间过程失败"},
                    mishap{"too_few_coins", "server api/table/create code 4001 msg 金币不足", "金币不足"},
                    mishap{"a_toast", "server api/table/create code 468 msg 操作太快", "操作太快"},
                    mishap{"silent_game_server", "link game silent", "链接游戏内服务器超时"}));

}  // namespace
}  // namespace lumora
