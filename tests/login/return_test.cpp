// What becomes of a player who had left a running table and logs in again.
#include "core/games/catalogue.h"
#include "host/events.h"
#include "login/install.h"
#include "session/with_hall.h"
#include "stand_in/game_frames.h"

namespace lumora {
namespace {

// Runs each test once for each game listed at the end. Before the login, SetUp tells the hall that
// the player belongs to table 123456 and gives that table the game under test; log_in then leads
// wherever the answers of the hall and the table send him.
struct returns : with_hall, testing::WithParamInterface<int> {
    void install_more(module_hooks& hooks) override { install_login(hooks); }

    void SetUp() override {
        with_hall::SetUp();
        hall.my_room = 123456;
        hall.my_game = hall.rooms.at(123456).gameId = GetParam();
    }

    void log_in() {
        events().raise(bridge_notify_wx_response, {.token_win32 = "guest"});
        wait(1);
    }

    // The server answers the request for the table with this, whatever the game.
    void let_table_say(const std::string& message, int command, const nlohmann::json& data) {
        // Has to be set before log_in. A game may ask in binary or in text, and gets its answer in
        // the same form.
        hall.game.receive("/websocket", [=](const std::shared_ptr<socket_guest>& guest) {
            // A plain pointer, as a shared one held by the guest's own handlers would keep it
            // alive for ever.
            auto* there = guest.get();
            guest->on_binary = [=](const std::string&) { there->send_binary(message); };
            guest->on_text = [=](const std::string&) { there->send_text(socket_frame(command, data)); };
        });
    }
};

TEST_P(returns, lead_to_the_own_seat) {
    log_in();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
    EXPECT_EQ(g_client.game_src_id, game_folder_of(GetParam()));
    const room_user* me = get_room_user_by_id(hall.my_id);
    ASSERT_TRUE(me);
    EXPECT_EQ(me->position, g_room.my_seat_pos);
    EXPECT_GE(me->position, 0);
    EXPECT_EQ(g_push_net->is_connect(), link_flag::up);
}

TEST_P(returns, lead_to_the_hall_when_the_table_is_gone) {
    hall.my_room = 1;
    log_in();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
    EXPECT_THAT(told, testing::Contains("lock 上局游戏已结束,正在进入大厅,请稍等...."));
}

TEST_P(returns, lead_to_the_hall_when_the_table_refuses) {
    let_table_say(error_frame(GetParam(), 7), 2033, {{"error", "不在牌桌上"}});
    log_in();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

TEST_P(returns, lead_into_the_round_when_no_error_and_a_phase_in_words_are_told) {
    hall.game.receive("/websocket", [](const std::shared_ptr<socket_guest>& guest) {
        // Text goes back even to a game that asked in binary. Its error is the number 0, not words
        // as in a refusal, and must not count as one.
        guest->on_binary = guest->on_text = [there = guest.get()](const std::string&) {
            there->send_text(socket_frame(
                2033, {{"error", 0}, {"state", "game"}, {"gameId", GetParam()}, {"tableId", 123456}}));
        };
    });
    log_in();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
    // The word game has to become a number, and which one depends on the kind of game.
    EXPECT_EQ(get_room_info().state, gt::isMjGame(GetParam()) ? 2 : 4);
}

TEST_P(returns, lead_to_the_hall_when_nobody_names_the_server) {
    // The login tells of a table and its game, but gives no server's address, so there is nowhere
    // to connect to.
    hall.web.answer("/user/guestLogin",
                    {{"code", 200},
                     {"data", {{"sid", "s"}, {"userId", 1001}, {"isInTable", 1}, {"gameId", GetParam()}}}});
    log_in();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

TEST_P(returns, end_when_the_table_hangs_up_each_time) {
    hall.game.receive("/websocket", [](const std::shared_ptr<socket_guest>& guest) {
        guest->on_text = guest->on_binary = [there = guest.get()](const std::string&) { there->hang_up(); };
    });
    log_in();
    // Ten seconds must be enough for the client to give up; the count then has to stand still for
    // another 30, with one box and no loading view left.
    wait(10);
    const int attempts = hall.game.times_asked("/websocket");
    wait(30);
    EXPECT_EQ(std::ranges::count(told, "box 链接游戏内服务器超时，请重试"), 1);
    EXPECT_EQ(hall.game.times_asked("/websocket"), attempts);
    EXPECT_FALSE(the_screen().scene()->find("loading"));
}

INSTANTIATE_TEST_SUITE_P(all_schemas, returns,
                         testing::Values(GAME_IDS::TDHMJ, GAME_IDS::DDZ, GAME_IDS::CDD, GAME_IDS::DDZ_COIN));

}  // namespace
}  // namespace lumora
