// How a player keeps his seat when the link to the game server doesn't.
#include "core/games/catalogue.h"
#include "core/player/table_values.h"
#include "engine/system/io.h"
#include "proto/mahjong.pb.h"
#include "session/links/commands.h"
#include "session/messages/game_messages.h"
#include "session/messages/game_requests.h"
#include "session/with_hall.h"
#include "stand_in/game_frames.h"
#include "stand_in/table/wire.h"

namespace lumora {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::Gt;
using testing::IsEmpty;
using testing::Le;

// The text told when the screen is locked for a reconnection. Tests compare with it to see that a
// loss was noticed.
constexpr auto lost = "lock 您的网络开小差啦,需重连一下~";

struct game_link : with_hall {
    // Seconds from now at which attempts reach the server.
    std::vector<int> attempts_within(int seconds) {
        std::vector<int> times;
        // Looks once a second, so 5 means an attempt between the fifth and the sixth second.
        // Several attempts within one second are listed once.
        for (int second = 0; second < seconds; ++second) {
            const auto before = hall.game.asked().size();
            wait(1);
            if (hall.game.asked().size() > before) times.push_back(second);
        }
        return times;
    }
};

// Runs a test once for each game listed below, which covers both the json and the binary way to
// talk.
struct game_link_of : game_link, testing::WithParamInterface<int> {};

INSTANTIATE_TEST_SUITE_P(every_schema, game_link_of,
                         testing::Values(GAME_IDS::HZGMJ, GAME_IDS::DDZ, GAME_IDS::CDD, GAME_IDS::DDZ_COIN));

TEST_P(game_link_of, beats_keep_it_and_a_silence_of_five_seconds_loses_it) {
    sit_down(GetParam());
    wait(30);
    EXPECT_THAT(told, IsEmpty());
    EXPECT_EQ(g_net->is_connect(), link_flag::up);

    const auto be_alive = [&] {
        hall.push_from_game(FRAME_COMMAND::MSG_APP_STATE_PUSH, {});  // any frame is life
        wait(0);
    };
    hall.heartbeats = false;
    // Four seconds between frames stay below the limit of five, so 20 seconds with no beats do no
    // harm.
    for (int i = 0; i < 5; ++i) {
        be_alive();
        wait(4);
        EXPECT_THAT(told, IsEmpty());
    }
    be_alive();
    hall.heartbeats = true;
    // Switched on and off at once: the link that stands falls quiet, while the one that replaces
    // it can be heard.
    hall.game.be_silent(true);
    hall.game.be_silent(false);
    EXPECT_THAT(seconds_of_quiet(), AllOf(Gt(4), Le(6)));
    wait(1);
    // The order matters: the lock stays on until the table has been shown again.
    EXPECT_THAT(take_told(), ElementsAre(lost, "table", "unlock"));
    // Both ways must ask for the seat by the player's own id: as a json command, or as the very
    // bytes that user_reconnect_request builds.
    if (g_net->get_proto_type() == proto_type::json)
        EXPECT_EQ(hall.told_to_game.back(),
                  (nlohmann::json{{"cmd", 2030}, {"data", {{"userId", hall.my_id}}}}));
    else
        EXPECT_EQ(hall.sent_to_game.back(), user_reconnect_request(hall.my_id));
    ASSERT_NE(get_room_user_by_id(hall.my_id), nullptr);
    EXPECT_EQ(get_room_info().tableId, 123456);
    wait(20);
    EXPECT_THAT(told, IsEmpty());
}

TEST_P(game_link_of, beats_tell_the_servers_time) {
    sit_down(GetParam());
    double wall = 990.5;
    // The clock on the wall is replaced by a variable, which sets the gap between server and
    // client exactly.
    the_world().wall = [&] { return wall; };
    // Built while the wall still shows 990.5, before it moves to 1000. An empty frame means that
    // the game talks json, and then the same moment is sent as 990500 milliseconds. The result is
    // the gap: 1000 - 990.5 = 9.5.
    const std::string beat = heart_beat_frame(GetParam());
    wall = 1000;
    if (beat.empty())
        hall.push_from_game(HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH, {{"currentTime", 990500}});
    else
        hall.push_from_game(beat);
    wait(0);
    EXPECT_NEAR(get_server_time(), 9.5, 1e-6);
}

TEST_P(game_link_of, a_table_that_is_gone_is_left) {
    sit_down(GetParam());
    // The rooms go before the link does, so that the re-entry after the drop finds no table.
    hall.rooms.clear();
    hall.game.drop_all();
    wait(2);
    EXPECT_THAT(told, Contains("unlock"));
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
    // Ten more seconds show that leaving also ended the link and that no attempt follows.
    wait(10);
    EXPECT_THAT(hall.game.guests(), IsEmpty());
}

TEST_P(game_link_of, a_re_entry_that_is_refused_is_no_table) {
    sit_down(GetParam());
    // The link is never lost here: the refusal alone is enough to send the player to the hall.
    hall.push_from_game(ENTER_ROOM_COMMAND::MSG_RECONNECT_ENTER_ACK, {{"error", "不在牌桌上"}});
    wait(0);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

TEST_P(game_link_of, an_answer_without_its_table_is_none) {
    sit_down(GetParam());
    // Answers the re-entry with its command but no table, on both kinds of frame. The handlers
    // keep a bare pointer because they are stored in the very guest they point to.
    hall.game.receive("/websocket", [at = GetParam()](auto& guest) {
        guest->on_text = [to = guest.get()](auto&) { to->send_text(to_text({"USER_RECONNECT"})); };
        guest->on_binary = [to = guest.get(), at](auto&) {
            to->send_binary(to_binary(at, {"USER_RECONNECT"}));
        };
    });
    hall.game.drop_all();
    wait(8);
    // Neither "table" nor "unlock" may be told: the answer does not end the wait.
    EXPECT_THAT(take_told(), Each(lost));

    // The usual answers are back, but a link that stands is asked only once, so it takes another
    // drop to get a new request.
    serve_tables(hall);
    hall.game.drop_all();
    wait(8);
    EXPECT_THAT(told, Contains("table"));
    EXPECT_EQ(told.back(), "unlock");
}

TEST_P(game_link_of, a_final_result_stays_when_its_table_is_gone) {
    sit_down(GetParam());
    // The only difference from a table that is simply gone: with the game over, the player stays
    // to see the result and only the lock is lifted.
    changeable_table.g_game_over = true;
    hall.rooms.clear();
    hall.game.drop_all();
    wait(2);
    EXPECT_EQ(told.back(), "unlock");
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
}

TEST_F(game_link, an_error_alone_answers_the_re_entry_that_waits) {
    sit_down(GAME_IDS::HZGMJ);
    // No re-entry is waiting yet, so this error does not touch the seat. Below, the same error is
    // the answer to a re-entry and leads to the hall.
    hall.push_from_game(error_frame(GAME_IDS::HZGMJ, 2));
    wait(0);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);

    hall.game.receive("/websocket", [](auto& guest) {
        guest->on_binary = [at = guest.get()](auto&) { at->send_binary(error_frame(GAME_IDS::HZGMJ, 2)); };
    });
    hall.game.drop_all();
    wait(2);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

TEST_F(game_link, an_error_that_answers_something_else_costs_no_seat) {
    using said = proto::mahjong::Response;
    sit_down(GAME_IDS::HZGMJ);
    int passed_on = 0;
    // Counts the errors that reach the other listeners. All three must be passed on, because none
    // of them belongs to a re-entry.
    heard.push_back(events().listen(core_notify_ws_response_pb,
                                    [&](ws_response_pb& frame) { passed_on += frame.message->error != 0; }));
    hall.heartbeats = false;
    hall.push_from_game(error_frame(GAME_IDS::HZGMJ, said::RECONNET_ERROR));  // nobody has asked
    wait(0);
    // No wait stands between these two errors and the request for the table, so they can come in
    // while the re-entry is pending. Neither may be taken for its answer.
    hall.push_from_game(error_frame(GAME_IDS::HZGMJ, said::USER_NOT_EXIT));
    hall.push_from_game(error_frame(GAME_IDS::HZGMJ, said::DISCARD_ERROR));
    g_net->re_entry.request_table_again();
    wait(1);
    EXPECT_EQ(passed_on, 3);
    EXPECT_THAT(told, Contains("table"));
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
}

TEST_F(game_link, a_probe_that_is_refused_before_the_seat_is_back_costs_none) {
    for (const int game : {GAME_IDS::HZGMJ, GAME_IDS::DDZ, GAME_IDS::CDD}) {
        sit_down(game);
        int passed_on = 0;
        auto errors = events().listen(core_notify_ws_response_pb, [&](ws_response_pb& frame) {
            passed_on += frame.message && frame.message->error != 0;
        });
        // The table's answer takes three seconds. The probe's refusal is sent after two, which
        // puts it before the seat is back.
        hall.ponders = 3;
        hall.game.drop_all();
        wait(2);
        // This error must be swallowed: passed_on stays 0, since other listeners could take it as
        // news that the table is gone.
        hall.push_from_game(to_binary(game, {"DELAY_CHECK", {}, "2"}));
        wait(3);
        EXPECT_EQ(passed_on, 0) << "nobody else tells him that his table is gone";
        EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
        EXPECT_THAT(take_told(), Contains("table"));
        hall.ponders = 0;
    }
}

TEST_F(game_link, a_room_that_has_ended_during_a_long_absence_leaves_no_lock) {
    sit_down(GAME_IDS::HZGMJ);
    hall.rooms.clear();
    // At 0.05 the game ends before the table is asked for, at 0.5 while the answer is on its way.
    // Either way the lock has to go and the scene has to stay.
    for (const double heard_after : {0.05, 0.5}) {  // before the table is asked for, and after
        const auto asked = hall.requests.size();
        changeable_table.g_game_over = false;
        hall.game.be_late(1);
        g_net->re_entry.after_long_absence(re_entry::by::same_link);
        the_clock().after(heard_after, [] { changeable_table.g_game_over = true; });
        wait(3);
        // The comparison counts as 0 or 1: no request after 0.05 seconds, exactly one after 0.5.
        EXPECT_EQ(hall.requests.size() - asked, heard_after > 0.1);
        EXPECT_FALSE(g_net->re_entry.keeps_its_lock());
        EXPECT_EQ(take_told().back(), "unlock");
        EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
    }
}

TEST_F(game_link, five_attempts_are_made_before_the_player_is_asked) {
    sit_down(GAME_IDS::HZGMJ);
    hall.game.spoil("/websocket", {.status = 503});
    hall.game.drop_all();
    wait(1);  // the next check sees it
    // The first of the five attempts falls into the second waited above. The other four follow six
    // seconds apart: 5, 11, 17, 23.
    EXPECT_THAT(attempts_within(28), ElementsAre(5, 11, 17, 23));
    EXPECT_THAT(take_told(), Each(lost));
    EXPECT_FALSE(box);
    // The box comes only after the last attempt had its time too, not together with it.
    wait(2);
    ASSERT_TRUE(box);
    EXPECT_THAT(take_told(), ElementsAre("unlock", "box 连接超时，或本机已与网络断开！"));
    // While the box is open nothing is tried; confirming it starts the next attempt.
    EXPECT_THAT(attempts_within(20), IsEmpty());

    hall.game.spoil("/websocket");
    box->confirm();
    wait(1);
    EXPECT_THAT(told, Contains("table"));
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
}

TEST_F(game_link, being_let_in_is_no_answer) {
    // In both cases the server accepts the connection but gives no sign of life that counts, so
    // the attempts run on as if it had refused.
    for (const greeting how : {greeting::silence, greeting::goodbye}) {
        sit_down(GAME_IDS::HZGMJ);
        hall.game.greet(how);
        hall.game.drop_all();
        wait(1);
        EXPECT_THAT(attempts_within(28), ElementsAre(5, 11, 17, 23));
        EXPECT_FALSE(box);
        wait(2);
        ASSERT_TRUE(box);
        EXPECT_EQ(take_told().back(), "box 连接超时，或本机已与网络断开！");

        hall.game.greet(greeting::of_route);
        // Taken out before it is confirmed, so that box is empty again when the next round expects
        // none.
        std::exchange(box, {})->confirm();
        wait(1);
        EXPECT_THAT(told, Contains("table"));
    }
}

TEST_P(game_link_of, beats_are_no_answer_either_and_a_link_that_stands_is_asked_once) {
    sit_down(GetParam());
    int asked = 0;
    // The server counts the requests and answers none, while its beats go on. The link is
    // therefore alive, but the table is still missing.
    hall.game.receive("/websocket",
                      [&](auto& guest) { guest->on_text = guest->on_binary = [&](auto&) { ++asked; }; });
    hall.game.drop_all();
    wait(29);
    // One request over one new link: the second connection asked for is the only one after the
    // first.
    EXPECT_EQ(asked, 1);
    EXPECT_EQ(hall.game.asked().size(), 2u) << "the link that stands is kept";
    EXPECT_THAT(take_told(), Each(lost))
        << "a table that may be another by now is not shown as if it were true";
    // The beats do not put off the end: after 32 seconds in all the player is asked, as he is
    // without any link.
    wait(3);
    EXPECT_THAT(take_told(), ElementsAre("unlock", "box 连接超时，或本机已与网络断开！"));

    serve_tables(hall);
    box->confirm();
    wait(1);
    EXPECT_THAT(told, Contains("table"));
    EXPECT_EQ(told.back(), "unlock");
    // Nothing from the earlier wait may lock the screen again once the table is back.
    wait(30);
    EXPECT_EQ(told.back(), "unlock");
}

TEST_F(game_link, an_attempt_that_takes_longer_than_the_next_is_left_to_come_about) {
    sit_down(GAME_IDS::HZGMJ);
    // Eight seconds are more than the six between attempts. The table is back within 11, so the
    // pending attempt was not replaced by a newer one.
    hall.game.spoil("/websocket", {.delay = 8});
    hall.game.drop_all();
    wait(11);
    EXPECT_THAT(told, Contains("table"));
}

TEST_F(game_link, a_client_that_stood_still_does_not_blame_the_server) {
    sit_down(GAME_IDS::HZGMJ);
    wait(1);
    // The clock jumps 25 seconds in one step. That is five times the allowed silence, but it is
    // the client that stood still, so it must not count.
    running.step(25);
    wait(10);
    EXPECT_THAT(told, IsEmpty());
    hall.heartbeats = false;
    // The second time there are no beats afterwards: the jump is forgiven, the six real seconds of
    // silence are not.
    running.step(25);
    wait(6);
    EXPECT_THAT(told, Contains(lost));
}

TEST_F(game_link, what_is_heard_after_a_standstill_vouches_for_no_later_silence) {
    sit_down(GAME_IDS::HZGMJ);
    hall.heartbeats = false;
    // The moment is worked out once, when the lambda is made, so the clock stands still at 25
    // seconds from now while the frame is handled.
    the_clock().follow([woken = the_clock().now() + 25] { return woken; });
    hall.push_from_game(FRAME_COMMAND::MSG_APP_STATE_PUSH, {});
    io().drain();
    // The frame came after the jump, yet it must not buy extra time: six seconds of silence still
    // lose the link.
    wait(6);
    EXPECT_THAT(told, Contains(lost));
}

TEST_F(game_link, a_player_who_was_away_for_a_minute_gets_his_table_afresh) {
    sit_down(GAME_IDS::HZGMJ);
    double wall = 0;
    the_world().wall = [&] { return wall; };
    // Moves the wall and the running clock by the same amount between background and resume, as a
    // real absence would.
    const auto stay_away = [&](double seconds) {
        events().raise(notify_app_background);
        wall += seconds;
        running.step(seconds);
        events().raise(notify_app_resume);
        wait(2);
    };
    // 59 seconds change nothing and 60 fetch the table again, so the limit itself already counts
    // as long.
    stay_away(59);
    EXPECT_THAT(told, IsEmpty());
    stay_away(60);
    EXPECT_THAT(told, Contains("table"));
    EXPECT_EQ(told.back(), "unlock");
}

TEST_F(game_link, the_centers_frames_do_not_hide_that_it_is_dead) {
    g_push_net->ws_connect();
    sit_down(GAME_IDS::DDZ_COIN);
    hall.game.be_silent(true);
    // The center sends the game's own beat command for seven seconds. If both links shared one
    // sign of life, the silent game server would go unnoticed.
    for (int i = 0; i < 7; ++i) {
        hall.push_from_center(HEART_BEAT_COMMAND::MSG_HEART_BEAT_PUSH, {{"currentTime", 1}});
        wait(1);
    }
    EXPECT_THAT(told, Contains(lost));
}

TEST_F(game_link, who_left_is_not_dragged_back_to_the_table) {
    sit_down(GAME_IDS::HZGMJ);
    const auto before = hall.game.asked().size();
    int outcomes = 0;
    auto count = [&] { ++outcomes; };
    // The same counter serves success and failure. Closing while this connection still waits must
    // drop it without calling either.
    g_net->ws_connect(hall.game_server(), count, count);  // waits for the old one's end
    g_net->ws_close();
    wait(30);
    EXPECT_EQ(hall.game.asked().size(), before);
    EXPECT_EQ(outcomes, 0);
    EXPECT_THAT(told, IsEmpty());
}

TEST_F(game_link, a_new_connection_waits_for_the_old_ones_end) {
    sit_down(GAME_IDS::HZGMJ);
    std::vector<std::string> outcomes;
    auto note = [&](std::string what) { return [&outcomes, what] { outcomes.push_back(what); }; };
    // The old link no longer answers, so its end takes a while: nothing has happened after 0.5
    // seconds, and "first" comes within 1.5.
    hall.game.be_silent(true);
    hall.game.be_silent(false);
    g_net->ws_connect(hall.game_server(), note("first"), note("no first"));
    // Asked for while the first still waits. It is dropped without a word: neither of its outcomes
    // is called.
    g_net->ws_connect(hall.game_server(), note("second"), note("no second"));
    wait(0.5);
    EXPECT_THAT(outcomes, IsEmpty());
    wait(1);
    EXPECT_THAT(outcomes, ElementsAre("first"));
    hall.game.drop_all();
    hall.game.refuse(true);
    wait(1);
    // An outcome is reported once. Losing the link later does not call "no first" after "first".
    EXPECT_THAT(outcomes, ElementsAre("first"));
}

TEST_F(game_link, a_new_connection_that_takes_its_time_is_not_taken_for_the_lost_old_one) {
    sit_down(GAME_IDS::HZGMJ);
    // The server leaves the attempt without an answer, so it has to end by itself: one failure
    // within 12 seconds, and no message about a lost link.
    hall.game.spoil("/websocket", {.withheld = true});
    int opened = 0, failed = 0;
    g_net->ws_connect(
        hall.game_server(), [&] { ++opened; }, [&] { ++failed; });
    wait(12);
    EXPECT_EQ(opened, 0);
    EXPECT_EQ(failed, 1);
    EXPECT_THAT(told, IsEmpty());
}

TEST_F(game_link, sends_in_vain_are_counted_when_a_player_taps) {
    sit_down(GAME_IDS::HZGMJ);
    hall.game.refuse(true);
    hall.game.drop_all();
    wait(0);
    // Requests sent with 2 do not count as taps: ten of them leave the count at 0. Three taps are
    // still quiet, and the fourth brings the box.
    for (int i = 0; i < 10; ++i) g_net->ws_request_data("probe", 2);
    for (int i = 0; i < 3; ++i) g_net->ws_request_data("tap");
    EXPECT_THAT(take_told(), IsEmpty());
    g_net->ws_request_data("tap");
    EXPECT_THAT(take_told(), ElementsAre("socket box 您多次操作无响应可能已掉线，需要重新登录"));
    // Outside the game the same failed tap tells nothing.
    g_client.CURRENT_SCENE = app_state::hall;
    g_net->ws_request_data("tap");
    EXPECT_THAT(take_told(), IsEmpty());
}

TEST_F(game_link, requests_lock_the_screen_as_they_ask) {
    sit_down(GAME_IDS::DDZ_COIN);
    // A second recorder for the lock: each one shows up twice in told, and the wildcards below
    // stand for the first text.
    note(ui_notify_lock_screen, [](auto& lock) { return "by " + std::to_string(lock.show_ani); });
    g_net->ws_request(1, {{"a", 1}, {"show_ani", 2}});
    EXPECT_THAT(take_told(), IsEmpty());
    // Without show_ani the lock uses 1, and ws_request_data uses 0 by default. The 2 above locked
    // nothing and is not sent to the server.
    g_net->ws_request(2, {});
    g_net->ws_request_data("x");
    EXPECT_THAT(take_told(), ElementsAre(testing::_, "by 1", testing::_, "by 0"));
    wait(0);
    EXPECT_THAT(hall.told_to_game,
                ElementsAre(nlohmann::json{{"cmd", 1}, {"data", {{"a", 1}}}},
                            nlohmann::json{{"cmd", 2}, {"data", nlohmann::json::object()}}));
}

TEST_F(game_link, frames_that_mean_nothing_are_dropped) {
    sit_down(GAME_IDS::DDZ_COIN);
    std::vector<std::string> frames;
    heard.push_back(events().listen(core_notify_ws_response, [&](ws_response& frame) {
        frames.push_back(std::to_string(frame.event_name) + frame.response_data.dump());
    }));
    heard.push_back(events().listen(core_notify_ws_response_pb, [&](ws_response_pb& frame) {
        frames.push_back(frame.message ? "binary" : "nothing");
    }));
    // A hundred thousand open brackets, tried both as a whole frame and as the text inside one.
    // Both have to be dropped.
    const std::string deep(100'000, '[');
    // A frame needs a cmd that fits and data that is text holding json. Frame 2 has an object and
    // frame 3 broken text, so both are dropped. Frames 5 and 6 hold valid json that is no object
    // and arrive as {}. The cmd "7" is read as the number 7.
    for (const std::string& text :
         {std::string("{"), std::string("[]"), std::string("7"), std::string(R"({"cmd":1})"), deep,
          std::string(R"({"cmd":2,"data":{"a":1}})"), std::string(R"({"cmd":3,"data":"{"})"),
          std::string(R"({"cmd":99999999999,"data":"{}"})"), std::string(R"({"data":"{}"})"),
          R"({"cmd":4,"data":")" + deep + R"("})", std::string(R"({"cmd":5,"data":"7"})"),
          std::string(R"({"cmd":6,"data":"[1]"})"), std::string(R"({"cmd":"7","data":"{\"a\":1}"})")})
        hall.game.guests().front()->send_text(text);
    // A binary frame that cannot be read still raises the event, but without a message, which is
    // why listeners have to check for null.
    hall.game.guests().front()->send_binary("no schema is loaded");
    wait(0);
    EXPECT_THAT(frames, ElementsAre("5{}", "6{}", R"(7{"a":1})", "nothing"));
    EXPECT_THAT(warnings, Contains("json: data of frame 2 is object, expected text"));
}

}  // namespace
}  // namespace lumora
