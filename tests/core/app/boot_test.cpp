/*
 * Boots a client inside the test process and checks how its states follow one another. The fixture
 * hangs stages on the client's hooks, and the witnesses they make write to a shared list when made
 * and when ended, so the order of entries shows what was entered and left. Tests swap single hooks
 * for their own, call start(), then drive the client through g_notifyer, raised events and
 * running.pass(), which lets time go by. Later tests use the same set-up for crash reports, file
 * lookup, stored styles, server links, message boxes, screen fitting and timers.
 */
#include "core/app/app_delegate.h"
#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/app/state_parts.h"
#include "core/app/timer.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/screen_adapter.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/guard.h"
#include "with_client.h"

namespace lumora {
namespace {

// Tells what states do with what they made.
struct witness final : data {
    // Being made counts as entering: "+name" is written by the constructor and "-name" by
    // uninit(), so a pair in the list means the state let go of its data. The list is held by
    // reference and must outlive the witness.
    witness(std::vector<std::string>& told, std::string name) : told(told), name(std::move(name)) {
        told.push_back("+" + this->name);
    }
    void uninit() override {
        data::uninit();
        told.push_back("-" + name);
    }
    std::vector<std::string>& told;
    std::string name;
};

struct booted : with_client {
    ~booted() override { client.reset(); }  // whoever ends with it still tells
    std::vector<std::string> told;

    // The name is captured by value because the stage runs long after this call has returned. The
    // list is reached through the fixture, so whatever a stage makes must end before the fixture's
    // members do.
    stage telling(std::string name) {
        stage made;
        made = [this, name](state_parts& parts, node&) { parts.make<witness>(told, name); };
        return made;
    }
    // The hooks sit on the client, so a test that restarts it calls this again before relying on
    // the witnesses. The key "10000100" is the game whose table and replay the tests enter.
    void fill() {
        client->hooks.login = telling("login");
        client->hooks.hall = telling("hall");
        client->hooks.again = telling("again");
        client->hooks.games["10000100"] = {{1}, telling("table"), telling("replay")};
    }
    void SetUp() override {
        with_client::SetUp();
        fill();
    }
};

TEST_F(booted, ten_times_in_one_process) {
    // One round shows little, as what a run leaves behind in globals would show up in the next. So
    // each run must give the same four entries, and g_notifyer must be null between runs.
    for (int run = 0; run < 10; ++run) {
        start();
        EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
        g_notifyer->replace_app_scene(app_state::hall);
        running.pass(0.1);
        restart();
        // The "-hall" comes from restart() itself: the hall is still the running state when the
        // client is torn down.
        EXPECT_EQ(told, (std::vector<std::string>{"+login", "-login", "+hall", "-hall"}));
        EXPECT_EQ(g_notifyer, nullptr);
        told.clear();
        fill();
    }
}

TEST_F(booted, a_state_is_left_by_the_object_that_entered) {
    start();
    g_notifyer->quit_to_hall();
    auto entered = g_app_frame->current_state_obj();
    g_client.g_check_reconnect = true;
    int may_ask_again = 0;
    client->hooks.heads.forget_requests = [&] { ++may_ask_again; };

    // Asking for the hall while in the hall replaces the state object and does the resets, but
    // neither leaves nor enters. The list therefore stays at three entries: "+login", "-login",
    // "+hall".
    g_notifyer->quit_to_hall();
    EXPECT_EQ(may_ask_again, 1);
    EXPECT_FALSE(g_client.g_check_reconnect);
    EXPECT_NE(g_app_frame->current_state_obj(), entered);
    EXPECT_EQ(told.size(), 3u) << "the running state was left or entered anew";

    g_notifyer->replace_app_scene(app_state::game);
    // The hall's witness was made under the earlier state object, yet it is still ended when the
    // table comes.
    EXPECT_EQ(told[3], "-hall");
    EXPECT_EQ(told.back(), "+table");
}

// Sounds and connections go by the state that comes, screens by the one that was.
TEST_F(booted, who_leaves_and_who_enters_know_where_the_client_is_going) {
    struct traveller final : data {
        void uninit() override { EXPECT_TRUE(between_hall_and_table()) << "leaving"; }
        static bool between_hall_and_table() {
            // During a change the two values differ on purpose: CURRENT_SCENE already names the
            // state to come while cur_state() still names the old one. Both uninit() of the old
            // data and the hook of the new state must see them so. Only after the change do they
            // agree again.
            return g_client.CURRENT_SCENE == app_state::game && g_app_frame->cur_state() == app_state::hall;
        }
    };
    client->hooks.hall = [](state_parts& parts, node&) { parts.make<traveller>(); };
    client->hooks.games["10000100"].table = [](state_parts&, node&) {
        EXPECT_TRUE(traveller::between_hall_and_table()) << "entering";
    };
    start();
    g_notifyer->quit_to_hall();
    g_notifyer->replace_app_scene(app_state::game);
    EXPECT_EQ(g_app_frame->cur_state(), app_state::game);
}

// The hall has no way out of an empty scene, so a table that can't be shown leads there, and a hall to the
// log-in.
TEST_F(booted, a_screen_that_cannot_open_strands_nobody) {
    start();
    g_notifyer->quit_to_hall();
    // The witness is made before the throw, so a state that fails halfway has something to clean
    // up.
    auto breaks = [this](state_parts& parts, node&) {
        parts.make<witness>(told, "half");
        throw std::runtime_error("no cards");
    };
    client->hooks.games["10000100"].table = breaks;
    g_notifyer->replace_app_scene(app_state::game);
    // The list ends with "+half", "-half", "+hall": the half-made table is ended first, then the
    // hall is entered. Hence the entry before the last is the one to look at.
    EXPECT_EQ(told[told.size() - 2], "-half");
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);

    // With both hooks broken the fallback goes two steps: the table fails, the hall fails after
    // it, and the log-in is entered.
    client->hooks.hall = breaks;
    g_notifyer->replace_app_scene(app_state::game);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
    EXPECT_EQ(told.back(), "+login");
}

TEST_F(booted, a_game_without_a_replay_leads_back_to_the_hall) {
    // An empty stage is treated like a screen that can't be shown, so asking for the replay ends
    // in the hall.
    client->hooks.games["10000100"].replay = nullptr;
    start();
    g_notifyer->replace_app_scene(app_state::record);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

TEST_F(booted, a_screen_that_an_update_has_broken_falls_back_on_the_package) {
    struct first_screen final : view {
        const std::string layout = "common/login";
    };
    // The broken copy lies in the update folder, which is read before the package. Finding
    // btn_guest proves that the layout came from the package after the update's copy failed to
    // parse.
    write("upd/common/login.json", "{ half of it");
    client->hooks.login = [](state_parts& parts, node& scene) { parts.show<first_screen>(scene); };
    start();
    EXPECT_TRUE(scene->find("btn_guest"));
}

TEST_F(booted, a_state_may_lead_on_to_another_while_it_is_entered) {
    int ready = 0;
    auto hears = events().listen(notify_record_logic_set_state, [&] { ++ready; });
    client->hooks.login = [this](state_parts& parts, node& scene) {
        // The change is asked for in the middle of the login hook, and the hook then goes on to
        // make data and add a node. Those late calls must still work, though the client is already
        // bound for another state.
        g_notifyer->replace_app_scene(app_state::record);
        parts.make<witness>(told, "late");
        scene.add<node>();
    };
    start();
    EXPECT_EQ(g_app_frame->cur_state(), app_state::record);
    // The record state must announce itself once, not once for each of the nested changes.
    EXPECT_EQ(ready, 1);
}

TEST_F(booted, a_state_may_lead_on_to_another_while_it_is_left) {
    struct refused final : data {
        void uninit() override {
            data::uninit();
            // The request comes while the hall is being left for the table, and it wins: no
            // "+table" appears in the list, and the log-in is entered a second time. The hall
            // leaves no entries because its hook makes no witness here.
            g_notifyer->quit_to_login();
        }
    };
    client->hooks.hall = [](state_parts& parts, node&) { parts.make<refused>(); };
    start();
    g_notifyer->quit_to_hall();
    g_notifyer->replace_app_scene(app_state::game);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
    EXPECT_EQ(told, (std::vector<std::string>{"+login", "-login", "+login"}));
}

// Its results stay in sight, and their buttons work.
TEST_F(booted, a_finished_table_stands_with_its_data_under_the_offer_of_another_game) {
    struct hands final : data {
        // Counts living objects, so the test can tell data that was kept from data that was
        // destroyed.
        explicit hands(int& alive) : alive(++alive) {}
        ~hands() override { --alive; }
        int& alive;
    };
    int alive = 0;
    client->hooks.games["10000100"].table = [&](state_parts& parts, node& scene) {
        parts.make<hands>(alive);
        scene.set_name("table");
    };
    node* offered_over = nullptr;
    client->hooks.again = [&](state_parts&, node& scene) { offered_over = &scene; };
    start();
    g_notifyer->replace_app_scene(app_state::game);
    running.pass(0.1);
    g_notifyer->enter_again_state();
    running.pass(0.1);
    // The offer is handed the very scene of the table, not a new one, which is why the name is
    // still "table" and the data is still alive.
    EXPECT_EQ(offered_over, the_screen().scene());
    EXPECT_EQ(the_screen().scene()->name(), "table");
    EXPECT_EQ(alive, 1);

    // Going to the hall ends the offer and the table beneath it together, so the count falls back
    // to 0.
    g_notifyer->quit_to_hall();
    running.pass(0.1);
    EXPECT_EQ(alive, 0);
}

// It enters a frame later than its state, when the old screen has gone already.
TEST_F(booted, a_screen_that_breaks_in_its_first_frame_strands_nobody) {
    struct broken final : view {
        std::string layout = "theme/veil";
        void opened() override { throw std::runtime_error("no cards"); }
    };
    start();
    client->hooks.games["10000100"].table = [](state_parts& parts, node& scene) {
        parts.show<broken>(scene);
    };
    // The change itself succeeds, since opened() has not run yet. The throw comes during pass(),
    // and the way back to the hall must work from there too.
    g_notifyer->replace_app_scene(app_state::game);
    running.pass(0.1);
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::hall);
}

// Leaving, they mute the music and tell the others.
TEST_F(booted, screens_and_their_data_end_before_those_they_need) {
    // Static because the member functions of a local class can't use the ordinary local variables
    // of the function around it.
    static int served;
    struct needy_view final : node {
        // Adds 1 if both the audio manager and the notifier still exist, otherwise 0. The view and
        // the data each add once, so 2 means that both ended before the services did.
        void on_exit() override { served += g_audio && g_notifyer; }
    };
    struct needy_data final : data {
        ~needy_data() override { served += g_audio && g_notifyer; }
    };
    served = 0;
    client->hooks.login = [](state_parts& parts, node& scene) {
        parts.make<needy_data>();
        scene.add<needy_view>();
    };
    start();
    client.reset();
    EXPECT_EQ(served, 2);
}

TEST_F(booted, errors_reach_the_crash_report_once_the_store_is_known) {
    the_profile().device = platform::android;
    std::vector<std::string> reported;
    client->hooks.phone.crash_report_user = [&](const std::string& user) { reported.push_back(user); };
    client->hooks.phone.crash_report = [&](const std::string& error, auto&) { reported.push_back(error); };
    // guarded() keeps the exception from leaving, so the test goes on after each failure and looks
    // at what was reported.
    auto fail = [] { guarded("test", [] { throw std::runtime_error("broken"); }); };
    client->hooks.launch = fail;
    start();
    EXPECT_TRUE(reported.empty());

    client->lanuch();
    fail();
    set_user_info({{"userId", 7}});
    fail();
    // Nothing arrives before lanuch(). After it, an error is passed on, then the user id is handed
    // over as the text "7", then the next error follows.
    EXPECT_EQ(reported, (std::vector<std::string>{"broken", "7", "broken"}));

    client->hooks.channel.is_huawei = [] { return true; };
    // On this channel errors are not reported, so the count stays at 3.
    fail();
    EXPECT_EQ(reported.size(), 3u);
    // The profile is global and would otherwise carry the Android device into later tests.
    the_profile() = {};
}

TEST_F(booted, an_update_shadows_the_package) {
    start();
    ASSERT_TRUE(files().exists("theme/colors.json"));
    write("upd/theme/colors.json", "{}");
    EXPECT_EQ(files().read("theme/colors.json"), "{}");
    // Two update folders are searched in a fixed order: upd/src_update goes before upd, and both
    // go before the package.
    write("upd/src_update/theme/colors.json", "[]");
    EXPECT_EQ(files().read("theme/colors.json"), "[]");
}

TEST_F(booted, first_start_stores_the_styles_once) {
    start();
    // The default passed here is 0, so reading 1 proves that the first start stored a value.
    EXPECT_EQ(user_get_data("mj_bg_id", 0), 1);
    EXPECT_EQ(user_get_data("mj_card_id10000100", 0), 1);
    // A value the player has chosen must survive the next start, which stores the styles only
    // where none are set.
    set_user_game_background(3);
    restart();
    fill();
    start();
    EXPECT_EQ(user_get_data("mj_bg_id", 0), 3);
}

TEST_F(booted, a_long_absence_closes_the_game_server_and_keeps_its_watch) {
    double wall = 1000;
    the_world().wall = [&] { return wall; };
    int closed = 0;
    client->hooks.game_server.state = [] { return link_flag::up; };
    client->hooks.game_server.close_with_heart = [&] { ++closed; };
    start();

    // The limit is inclusive: 59 s away keeps the link and 60 s closes it. The check right after
    // the resume must still see 0, because closing waits for a later moment within pass(0.2).
    for (auto [away, closes] : {std::pair{59., 0}, {60., 1}}) {
        closed = 0;
        events().raise(notify_app_background);
        wall += away;
        events().raise(notify_app_resume);
        EXPECT_EQ(closed, 0) << "what waits in the link is read first";
        running.pass(0.2);
        EXPECT_EQ(closed, closes) << away << " s away";
    }
    // The stamp is cleared on return, so 0 stands for not being in the background.
    EXPECT_EQ(g_app->in_background_time_stamp, 0);
}

TEST_F(booted, an_absence_is_counted_from_its_own_beginning) {
    double wall = 1000;
    the_world().wall = [&] { return wall; };
    int closed = 0;
    link_flag link = link_flag::up;
    client->hooks.game_server.state = [&] { return link; };
    client->hooks.game_server.close_with_heart = [&] { ++closed; };
    start();

    const auto leave_for = [&](double seconds, link_flag as_he_leaves) {
        link = as_he_leaves;
        events().raise(notify_app_background);
        wall += seconds;
        link = link_flag::up;
        events().raise(notify_app_resume);
        running.pass(0.2);
        // An hour passes between absences to expose a stale stamp. If the second absence were
        // counted from the first one's beginning, it would last 3 + 3600 + 3 = 3606 s and close
        // the link.
        wall += 3600;
    };
    leave_for(3, link_flag::up);
    leave_for(3, link_flag::down);
    EXPECT_EQ(closed, 0);
    // The link was down on leaving and up on return. The absence is still counted, so the 60 s
    // close it.
    leave_for(60, link_flag::down);
    EXPECT_EQ(closed, 1);
}

TEST_F(booted, the_lobby_asks_nothing_without_a_session) {
    int sent = 0;
    client->hooks.http_request = [&](http_event) { ++sent; };
    start();
    // In the log-in state a request goes out as it is. In the hall the same request is held back,
    // and a message box takes its place.
    g_notifyer->request_http_event({.event_name = "any", .url = "http://x"});
    EXPECT_EQ(sent, 1) << "the log-in asks before there is a session";

    g_notifyer->quit_to_hall();
    std::optional<msg_box_data> box;
    auto hears = events().listen(ui_notify_open_msg_box, [&](const msg_box_data& shown) { box = shown; });
    g_notifyer->request_http_event({.event_name = "any", .url = "http://x"});
    EXPECT_EQ(sent, 1);
    ASSERT_TRUE(box);
    // Confirming the box is what leads to the log-in; showing it changes no state.
    box->confirm();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
}

TEST_F(booted, a_lost_table_offers_to_reconnect) {
    std::vector<std::string> did;
    client->hooks.game_server.state = [] { return link_flag::down; };
    client->hooks.game_server.close = [&] { did.push_back("game closed"); };
    client->hooks.center_server.close = [&] { did.push_back("center closed"); };
    client->hooks.game_server.start_reconnect = [&] { did.push_back("game again"); };
    client->hooks.center_server.start_reconnect = [&] { did.push_back("center again"); };
    start();
    g_notifyer->replace_app_scene(app_state::game);

    std::optional<msg_box_data> box;
    auto hears = events().listen(ui_notify_open_msg_box_1, [&](const msg_box_data& shown) { box = shown; });
    // With the game server down, quitting doesn't leave the table. Both links are closed, the
    // center first, and a box lets the player choose: confirm reconnects both in the same order,
    // cancel goes to the log-in.
    g_notifyer->quit_game_state();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::game);
    EXPECT_EQ(did, (std::vector<std::string>{"center closed", "game closed"}));

    did.clear();
    ASSERT_TRUE(box);
    box->confirm();
    EXPECT_EQ(did, (std::vector<std::string>{"center again", "game again"}));
    box->cancel();
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);
}

TEST_F(booted, a_window_narrower_than_a_tablet_shows_a_tablet_between_bars) {
    for (const auto& [window, width] :
         {std::pair{extent{300, 900}, 960.f}, {{1280, 1024}, 960}, {{1440, 1080}, 960}, {{900, 300}, 2160}}) {
        // The expected widths are 720 times the window's ratio, but at least 960. So 900 by 300
        // gives 720 * 3 = 2160, while 1280 by 1024 would give 900 and is held at 960.
        the_screen().set_frame_size(window);
        screen_adapter().initDesignResolution();
        EXPECT_FLOAT_EQ(winWidth(), width) << window.width;
    }
}

TEST_F(booted, layouts_fit_the_screen_by_the_names_of_their_nodes) {
    struct fit {
        extent window;
        const char* name;
        vec2 scale;
        float x;
    };
    // A window of 1620 by 1080 is 1080 units wide, and 1080 / 1280 = 0.84375, which moves x from
    // 640 to 540. By its name a node is also scaled in width, in both directions or not at all.
    // The wider window of 2340 by 1080 leaves scale and position as they are.
    for (const fit& expected : {fit{{1620, 1080}, "f_bg", {0.84375f, 1}, 540},
                                {{1620, 1080}, "auto_panel", {0.84375f, 0.84375f}, 540},
                                {{1620, 1080}, "bt_auto_x", {1, 1}, 640},
                                {{2340, 1080}, "f_bg", {1, 1}, 640}}) {
        the_screen().set_frame_size(expected.window);
        screen_adapter adapter;
        adapter.initDesignResolution();
        node one;
        one.set_name(expected.name);
        one.set_x(640);
        adapter.AdapterPosition(&one);
        EXPECT_EQ(one.scale(), expected.scale) << expected.name;
        EXPECT_FLOAT_EQ(one.position().x, expected.x) << expected.name;
    }
}

TEST_F(booted, a_timer_ends_inside_its_own_calls) {
    for (int last : {1, 2}) {  // the immediate call, and the first one of the clock
        int calls = 0;
        std::optional<timer> counting;
        counting.emplace([&](double) {
            // The callback destroys the timer that is calling it, which must neither crash nor
            // lead to another call. The optional makes this possible from inside.
            if (++calls == last) counting.reset();
        });
        counting->run();
        // Four seconds leave room for further calls, so a timer that lived on would push the count
        // past the expected one.
        running.pass(4);
        EXPECT_EQ(calls, last);
    }
}

}  // namespace
}  // namespace lumora
