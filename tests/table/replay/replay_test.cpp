/*
 * Plays a small record under the rules of three games and compares what the stepper tells with a
 * string. begin() writes a bare layout, restarts the client, hooks in noting_view and enters the
 * record scene. press_all() then works the buttons and the clock, and the view appends a mark to
 * `told` for each notice it hears. Other tests read the seats and scores on the screen, leave the
 * scene, or ask for the hands at a given step.
 */
#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "table/cards/recorded_hands.h"
#include "table/replay/record_frame.h"
#include "with_client.h"

namespace lumora {
namespace {

using nlohmann::json;

const replay_rules as_mahjong{.back = step_back::shows_last_again,
                              .play_starts_over = true,
                              .end_releases_play = false,
                              .starts_after = 0.3};
const replay_rules as_doudizhu{.stops_with_last_step = true, .seats = 3};
const replay_rules as_chudadi{.first_step = 3, .back = step_back::runs_past_opening, .seats = 4};

// Writes down what the stepper tells: an entry's number, "o" for the opening table, "." for the end.
struct noting_view final : view {
    static constexpr auto layout = "noting";

    explicit noting_view(std::string& told) : told(told) {}
    void opened() override {
        // Steps forward and back leave the same mark, the entry's number counted from 1, so only
        // the order of the numbers shows the direction.
        for (const auto shown : {notify_record_play_next_ui, notify_record_play_prev_ui})
            listen(shown, [this](const record_step& step) { told += std::to_string(step.cur_play_step); });
        listen(notify_record_clear_table_and_bet, [this] { told += "o"; });
        listen(notify_record_set_state, [this](const record_state_notice& now) {
            if (now.state == game_record_state::stop) told += ".";
        });
    }
    std::string& told;
};

struct replay : with_client {
    std::string told;

    void begin(const replay_rules& rules) {
        write("noting.json", R"({"size": [1280, 720], "nodes": [
            {"node": "auto_user_portrait_{n}", "times": 4, "step": [0, 0],
             "nodes": [{"label": "label_name"}, {"label": "label_score"}]},
            {"use": "game_common/common_ui/layout/record_controls", "at": [640, 360]}]})");
        restart();
        // The rules are copied into the hook, since it runs later than this line, when the scene
        // is entered. It is set after restart(), on the client that will play.
        hooks().games[g_client.game_src_id].replay = [this, rules](state_parts& parts, node& on) {
            show_replay<noting_view>(parts, on, rules, told);
        };
        start();
        pictures().load_sheet("common/sprite_frame/common2.plist");
        // Has to be in place before the scene changes. There are five entries, the first being the
        // opening with its hands; seat 1 is empty.
        g_record_data = json::parse(R"({"content": [
            {"gameInfo": {"peopleNum": 0}, "users": [
                {"userId": 7, "position": 0, "nickname": "东", "handCards": [3, 4]},
                {"userId": 9, "position": 2, "nickname": "西", "totalScore": 123456, "handCards": [5, 6]}]},
            {"act": 1},
            {"act": 2, "zhuangPos": 2, "handCards": [5, 6, 7]},
            {"act": 4, "users": [{"position": 0, "handCards": [4, 999]}]},
            {"act": 5}]})");
        g_notifyer->replace_app_scene(app_state::record);
        // 24 frames are 0.4 s, enough for the scene to stand and for the 0.3 s of starts_after.
        // What was told by then is dropped, so each case begins with an empty string.
        for (int frame = 0; frame < 24; ++frame) running.step(1. / 60);
        scene = the_screen().scene();
        told.clear();
    }

    // "<" back, ">" forward, "p" play or pause, "w" wait a second.
    void press_all(std::string_view keys) {
        // Any key other than "w", "<" and ">" presses play.
        for (const char key : keys)
            if (key == 'w')
                running.step(1);
            else
                tap(*scene->find(key == '<'   ? "auto_bt_rewind"
                                 : key == '>' ? "auto_bt_forward"
                                              : "auto_bt_play"));
    }
    std::string text(const char* name, node* below = nullptr) {
        return (below ? below : scene)->find<label>(name)->text();
    }
};

TEST_F(replay, plays_pauses_and_steps_as_each_game_has_it) {
    // For "ww<<>" mahjong tells 2 and 3, then 3 again on the first step back, 2 on the second, and
    // 2 once more forward. Dou dizhu notes the stop ahead of its last entry, so "." precedes 5. In
    // "ww><pw" the steps by hand have paused the play, so "p" resumes it and 4 follows. Chu dadi
    // begins at 3, yet steps back to 2.
    const struct {
        const replay_rules& rules;
        const char *keys, *shown;
    } cases[] = {
        {as_mahjong, "wwpwwpw", "234"},
        {as_mahjong, "ww<<>", "23322"},
        {as_mahjong, "w<<<<<", "22oo"},
        {as_mahjong, "wwwwwpwpw", "2345.o2"},  // the first press only pauses
        {as_doudizhu, "wwwwpw>", "234.5.."},
        {as_doudizhu, "ww><pw", "23434"},
        {as_doudizhu, "w<<>", "2oo2"},
        {as_chudadi, "wwwwpw<", "345..4"},
        {as_chudadi, "www<<>", "345434"},
        {as_chudadi, "w<<>", "322"},
    };
    for (const auto& each : cases) {
        // Every case gets a client of its own, so no pause or position carries over.
        begin(each.rules);
        press_all(each.keys);
        EXPECT_EQ(told, each.shown) << each.keys;
    }
}

TEST_F(replay, a_stranger_sees_the_seats_from_seat_0_by_the_games_own_rule) {
    replay_rules rules = as_mahjong;
    // Seat 2 would be view 3 as seen from seat 0. The rule moves it to 4, which leaves portrait 3
    // without a player and hidden.
    rules.GetRotationViewId = [](int view_id) { return view_id == 3 ? 4 : view_id; };
    rules.scores_by_match = true;
    begin(rules);
    // One more than the highest seat in use, 2, although only two sit there and peopleNum is 0.
    EXPECT_EQ(g_room.max_user_count, 3);
    EXPECT_EQ(text("label_name", scene->find("auto_user_portrait_1")), "东");
    // 123456 is 12.3456 times ten thousand, shown rounded to two places.
    EXPECT_EQ(text("label_score", scene->find("auto_user_portrait_4")), "12.35万");
    EXPECT_FALSE(scene->find("auto_user_portrait_3")->visible());
    EXPECT_EQ(text("label_leftnum"), "0/0");
    press_all("w");
    EXPECT_EQ(text("label_leftnum"), "2/5");
}

TEST_F(replay, ends_with_its_state) {
    begin(as_chudadi);
    tap(*scene->find("auto_bt_exit"));
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);

    begin(as_chudadi);
    g_notifyer->replace_app_scene(app_state::hall);
    // The subscription is kept in a variable so that it still listens during the three seconds, in
    // which a stepper that lived on would tell its next step.
    const auto heard = events().listen(notify_record_play_next_ui, [] { ADD_FAILURE(); });
    running.step(3);
}

TEST_F(replay, hands_are_as_the_last_play_or_landlord_step_left_them) {
    begin(as_doudizhu);
    using hands = std::map<int, card_bytes>;
    // -1 asks for the hands of the opening.
    EXPECT_EQ(recorded_hands(-1), (hands{{0, {3, 4}}, {2, {5, 6}}}));
    EXPECT_EQ(recorded_hands(3), (hands{{0, {3, 4}}, {2, {5, 6, 7}}}));
    // Entry 4 names only seat 0, so seat 2 keeps the hand from entry 3. 999 does not fit a card's
    // byte and is left out.
    EXPECT_EQ(recorded_hands(5), (hands{{0, {4}}, {2, {5, 6, 7}}}));
}

}  // namespace
}  // namespace lumora
