// The connection that tells a player of orders, clubs, mail and his account.
#include "core/games/catalogue.h"
#include "core/player/table_values.h"
#include "session/links/commands.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace CENTER_SERVER_PROTO;

struct center_link : with_hall {
    void SetUp() override {
        with_hall::SetUp();
        note(ui_notify_center_reconnect_successful, [](auto&) { return "back"; });
    }

    // The connection comes first and told is emptied last, so that a test sees only what happens
    // once the player is in the hall.
    void enter_hall() {
        g_push_net->ws_connect();
        wait(0);
        g_notifyer->replace_app_scene(app_state::hall);
        told.clear();
    }

    // The wait of no time lets the frame be handled, so callers can check its effects on the next
    // line.
    void push(int command, const json& data) {
        hall.push_from_center(command, data);
        wait(0);
    }

    // The paths of all attempts to connect, oldest first. Each ends in the session that was used,
    // which shows whether a later attempt took a newer one.
    std::vector<std::string> sessions() const {
        std::vector<std::string> paths;
        for (auto& each : hall.center.asked()) paths.push_back(each.path);
        return paths;
    }
};

TEST_F(center_link, is_tried_every_five_seconds_from_the_log_in_on) {
    hall.center.spoil("/client/", {.status = 503});
    g_push_net->ws_connect();
    // Three attempts in 14 seconds fit 0, 5 and 10. Once the fault is lifted the fourth succeeds,
    // and the rest of the 30 seconds must bring no fifth.
    wait(14);
    EXPECT_EQ(hall.center.asked().size(), 3u);
    hall.center.spoil("/client/");
    wait(30);
    EXPECT_EQ(hall.center.asked().size(), 4u);
    EXPECT_EQ(g_push_net->is_connect(), link_flag::up);
    // The first connection is not a return, so "back" is told only after the drop below.
    EXPECT_THAT(told, IsEmpty());

    hall.center.drop_all();  // while the player still waits for his table
    wait(6);
    EXPECT_EQ(g_push_net->is_connect(), link_flag::up);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
    EXPECT_THAT(told, ElementsAre("back"));
}

TEST_F(center_link, may_take_longer_to_come_about_than_the_time_between_two_attempts) {
    // Seven seconds are more than the five between attempts. A count of one shows that the pending
    // attempt is neither given up nor doubled.
    hall.center.spoil("/client/", {.delay = 7});
    g_push_net->ws_connect();
    wait(8);
    EXPECT_EQ(g_push_net->is_connect(), link_flag::up);
    EXPECT_EQ(hall.center.asked().size(), 1u);
}

TEST_F(center_link, ends_with_the_log_out_whatever_it_is_doing) {
    // Once with a link that stands, and once with an attempt that gets no answer and is still
    // pending at the log-out.
    for (bool reachable : {true, false}) {
        hall.center.spoil("/client/", reachable ? web_fault{} : web_fault{.withheld = true});
        enter_hall();
        g_notifyer->quit_to_login();
        // Counted after the log-out: 30 seconds would have room for several more attempts, and
        // none may come.
        const auto before = hall.center.asked().size();
        wait(30);
        EXPECT_EQ(hall.center.asked().size(), before);
        EXPECT_THAT(hall.center.guests(), IsEmpty());
    }
}

TEST_F(center_link, comes_back_after_eleven_silent_seconds_with_the_session_of_the_moment) {
    enter_hall();
    hall.heartbeats = false;
    // Ten seconds between beats stay just below the limit of eleven, so in five rounds the link is
    // not taken for lost.
    for (int i = 0; i < 5; ++i) {
        push(MSG_HEART_BEAT_CENTER_PUSH, json::object());
        wait(10);
        EXPECT_THAT(told, IsEmpty());
    }

    // Changed while the link stands: the old path keeps the old sid, and only the next connection
    // can show the new one.
    get_user_info_ref()["sid"] = "another";
    push(MSG_HEART_BEAT_CENTER_PUSH, json::object());
    // The last beat is at 0 and the club push at 8. At 10 the link still stands, and at 15 there
    // is a second session. Had the push counted as life, the silence would have lasted until 19
    // and the list at 15 would hold one path.
    wait(8);
    push(MSG_UPDATE_CLUB_PASS_PUSH, json::object());  // only the beat is life
    wait(10 - 8);
    EXPECT_EQ(sessions().size(), 1u);
    wait(15 - 10);
    // The hall sends no beats of its own here, so the new link needs this one before "back" is
    // told.
    push(MSG_HEART_BEAT_CENTER_PUSH, json::object());
    EXPECT_THAT(take_told(), ElementsAre("back"));
    EXPECT_THAT(sessions(), ElementsAre("/client/" + hall.sid(), "/client/another"));
}

TEST_F(center_link, is_back_with_its_first_beat_and_not_when_it_is_let_in) {
    enter_hall();
    // With this greeting the attempts go on, more than five in a minute, and none of them counts
    // as being back.
    hall.center.greet(greeting::goodbye);
    hall.center.drop_all();
    wait(60);
    EXPECT_GT(hall.center.asked().size(), 5u);
    EXPECT_THAT(told, IsEmpty());
    hall.center.greet(greeting::of_route);
    wait(15);
    EXPECT_THAT(told, ElementsAre("back"));
}

TEST_F(center_link, is_told_of_clubs_without_a_lock) {
    enter_hall();
    // show_ani steers the client only: it is taken out of the data before sending, and the value 2
    // locks nothing.
    g_push_net->ws_request(MSG_ENTER_CLUB_REQ, {{"agId", 7}, {"show_ani", 2}});
    wait(0);
    EXPECT_THAT(hall.told_to_center, ElementsAre(json{{"cmd", 30401}, {"data", {{"agId", 7}}}}));
    EXPECT_THAT(told, IsEmpty());
}

TEST_F(center_link, a_log_in_elsewhere_closes_both_connections) {
    enter_hall();
    sit_down(GAME_IDS::HZGMJ);
    // Puts the game's link in the middle of its attempts, so that the log-out has to end a pending
    // reconnection as well as the standing center link.
    hall.game.refuse(true);
    hall.game.drop_all();
    wait(3);  // the game's link is being tried again
    push(MSG_CENTER_QUIT_LOGIN, json::object());
    EXPECT_THAT(told, Contains("box 该账号已在其他地方登录！"));
    // The server lets players in again, so only the client's own giving up can explain that no
    // guest comes within 40 seconds.
    hall.game.refuse(false);
    wait(40);
    EXPECT_THAT(hall.game.guests(), IsEmpty());
    EXPECT_THAT(hall.center.guests(), IsEmpty());
    // The links are closed at once, but the scene changes only when the player confirms the box.
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
    box->confirm();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
}

TEST_F(center_link, pushes_become_events_and_boxes) {
    // Each event is turned into a short text, so that a row below can name events and boxes in one
    // list and in their order.
    note(ui_notify_platform, [](auto& push) { return "pay " + push.dump(); });
    note(ui_notify_club_table_update, [](auto&) { return "club"; });
    note(ui_notify_league_table_update, [](auto&) { return "league"; });
    note(ui_notify_order_of_goods, [](auto& goods) { return "goods " + goods.dump(); });
    note(ui_notify_refresh_club_notice_succes, [](auto& notice) { return "notice " + notice; });
    note(ui_notify_set_club_name_success, [](auto& name) { return "name " + name; });
    note(ui_notify_show_apply_tips, [](auto&) { return "apply"; });
    note(ui_notify_hide_apply_tips, [](auto&) { return "applied"; });
    note(ui_notify_friend_search_success, [](auto&) { return "found"; });
    note(ui_notify_friend_reqadd_success, [](auto&) { return "added"; });
    note(core_notify_http_response_successful, [](auto& answer) { return answer.event_name; });
    enter_hall();

    // Each row gives a command, its data and the exact texts it leads to. Mostly code 200 raises
    // events and another code shows a box. A gameInfo that is text instead of an object counts as
    // a club, even with matchType 2. A paid order without goodids is passed on as null, but an
    // answer without a code is a failure.
    struct {
        int command;
        json data;
        std::vector<std::string> tells;
    } cases[] = {
        {MSG_ORDER_NUMBER_ACK, {{"code", 200}}, {"unlock", R"(pay {"code":200})"}},
        {MSG_ORDER_NUMBER_ACK, {{"code", 17}, {"msg", "没货"}}, {"unlock", "box 17没货"}},
        {MSG_QUERY_ORDER_STATE_ACK, {{"code", 1}, {"content", "未支付"}}, {"box 未支付"}},
        {MSG_QUERY_ORDER_ACK, {{"code", 200}, {"goodids", {1, 2}}}, {"goods [1,2]"}},
        {MSG_QUERY_ORDER_ACK, {{"code", 200}}, {"goods null"}},
        {MSG_QUERY_ORDER_ACK, json::object(), {"box 您充值失败！"}},
        {MSG_UPDATE_CLUB_INFO_PUSH, {{"gameInfo", {{"matchType", 2}}}}, {"league"}},
        {MSG_UPDATE_CLUB_INFO_PUSH, {{"gameInfo", {{"matchType", 1}}}}, {"club"}},
        {MSG_UPDATE_CLUB_INFO_PUSH, {{"gameInfo", "{\"matchType\":2}"}}, {"club"}},
        {MSG_UPDATE_CLUB_INFO_PUSH, json::object(), {"club"}},
        {MSG_UPDATE_CLUB_APPLY_PUSH, json::object(), {"apply", "applied"}},
        {MSG_CLUB_UPDATE_NOTICE_PUSH,
         {{"code", 200}, {"notice", "n"}, {"name", "x"}},
         {"notice n", "name x"}},
        {MSG_CLUB_UPDATE_NOTICE_PUSH, {{"code", 1}}, {}},
        {MSG_FRIEND_ADD_FRIEND_ACT, {{"code", 200}, {"type", 0}}, {"found"}},
        {MSG_FRIEND_ADD_FRIEND_ACT, {{"code", 200}, {"type", 1}}, {"added"}},
        {MSG_FRIEND_ADD_FRIEND_ACT, {{"code", 1}, {"msg", "满了"}}, {"box 满了"}},
        {MSG_PUSH_CLUB_ORDER, {{"code", 200}, {"diamond", 30}}, {"box 恭喜你成功充值30房卡!"}},
        {MSG_PUSH_NEW_MAIL, json::object(), {"recv_new_mail_event"}},
        {HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH, json::object(), {}},
    };
    for (auto& each : cases) {
        // take_told empties the list, so that no row sees what an earlier one told.
        push(each.command, each.data);
        EXPECT_EQ(take_told(), each.tells) << each.command << each.data;
    }
}

TEST_F(center_link, an_order_that_is_paid_asks_for_the_balances_and_closes_the_shop_on_ok) {
    note(ui_notify_tovu_close_mall, [](auto& paid) { return "close " + std::to_string(paid.moneynum); });
    note(ui_notify_order_state_ack, [](auto& paid) { return "order " + std::to_string(paid.goodId); });
    enter_hall();
    // addedCount comes as text and must reach the event as a number: "60" becomes 60.
    push(MSG_QUERY_ORDER_STATE_ACK,
         {{"code", 200}, {"content", "充值成功"}, {"addedCount", "60"}, {"goodclass", 1}, {"goodId", 7}});
    // The balances are asked for as soon as the push arrives; the two events wait for the box to
    // be confirmed.
    EXPECT_EQ(hall.web.asked().back().path, "/user/getUserInfo");
    EXPECT_THAT(take_told(), ElementsAre("box 充值成功"));
    box->confirm();
    EXPECT_THAT(take_told(), ElementsAre("close 60", "order 7"));
}

TEST_F(center_link, an_invitation_to_play_again_waits_until_the_game_is_over) {
    enter_hall();
    sit_down(GAME_IDS::HZGMJ);
    push(MSG_PUSH_INVITE_NEW_TABLE, {{"tableId", "123456"}});
    EXPECT_THAT(told, IsEmpty());

    // The same push, sent twice, differs only in this flag: during the game it tells nothing,
    // afterwards it opens the box.
    changeable_table.g_game_over = true;
    push(MSG_PUSH_INVITE_NEW_TABLE, {{"tableId", "123456"}});
    ASSERT_THAT(take_told(), ElementsAre("box 上一局的玩家邀请您再来一局，是否应战？"));
    note(ui_notify_no_again, [](auto&) { return "declined"; });
    box->cancel();
    EXPECT_THAT(take_told(), ElementsAre("declined"));

    // The same box is used again after its cancel, which tries both answers with one invitation.
    box->confirm();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::again);
    EXPECT_THAT(hall.web.asked(),
                testing::Each(testing::Field(&web_question::path, testing::Ne("/api/table/join"))))
        << "the old seat still counts";
    // The seat has to be given up first: USER_QUIT goes to the game server, and only then is the
    // web API asked to join. The tableId came as text and is sent as the number 123456.
    wait(1);
    EXPECT_EQ(hall.requests.back().cmd, "USER_QUIT");
    const auto& asked = hall.web.asked().back();
    EXPECT_EQ(asked.path, "/api/table/join");
    EXPECT_EQ(json::parse(asked.query.at("data")), (json{{"sid", hall.sid()},
                                                         {"tableId", 123456},
                                                         {"clientVersion", "0"},
                                                         {"gps", ""},
                                                         {"hcVersion", "2.3.1"}}));
}

// He was on the way to another table when he was invited: that link is no longer waited for.
TEST_F(center_link, an_invitation_counts_at_once_or_never) {
    enter_hall();
    // A link is begun without a seat, so there is nothing to quit, and it has to be closed before
    // the join.
    g_net->ws_connect(hall.game_server());
    wait(0);
    push(MSG_PUSH_INVITE_NEW_TABLE, {{"tableId", 123456}});
    box->confirm();
    wait(1);
    EXPECT_EQ(hall.web.asked().back().path, "/api/table/join");
    EXPECT_THAT(hall.game.guests(), IsEmpty());
}

TEST_F(center_link, neither_server_speaks_for_the_other) {
    enter_hall();
    sit_down(GAME_IDS::DDZ_COIN);
    // Each command arrives on the wrong link: two of the center's through the game, one of the
    // game's through the center. Were they sorted by number alone, the first would end the session
    // and the last would cost the seat.
    hall.push_from_game(MSG_CENTER_QUIT_LOGIN, {{"msg", "您的账号在别处登录"}});
    hall.push_from_game(MSG_QUERY_ORDER_STATE_ACK, {{"state", 1}});
    hall.push_from_center(ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_FAILED, json::object());
    wait(1);
    EXPECT_THAT(told, IsEmpty());
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
}

}  // namespace
}  // namespace lumora
