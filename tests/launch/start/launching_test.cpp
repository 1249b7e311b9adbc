/*
 * Starts the real client against a local server and follows it from the logo to the log-in, or to
 * the box that stops it. On the way the client asks an entry host for its addresses, then the
 * version parameters, then fetches updates into the folder "upd". Each test spoils one of these
 * steps and looks at the box, the count of log-ins and the files. Launching twice in one test
 * keeps the folder and the settings, as closing and opening the app would.
 */
#include <gmock/gmock.h>

#include "core/app/application.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/app/state_parts.h"
#include "engine/browser.h"
#include "engine/engine.h"
#include "engine/scene/text.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "host/install.h"
#include "launch/install.h"
#include "stand_in/update_store.h"

namespace lumora {
namespace {

using nlohmann::json;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::StartsWith;

const profile android{.device = platform::android, .app_version = "1.0.7"};

// The client from its first picture to the log-in, and the servers that it asks on its way.
struct launching : testing::Test {
    std::vector<std::string> warnings;
    // The sink is set before the engine below is built, so warnings from its start are caught too.
    // The former one is kept and put back by the destructor.
    log_sink before = set_log_sink([this](severity how, const std::string& line) {
        if (how == severity::warning) warnings.push_back(line);
    });
    // Declared before the engine, which writes into it: the folder is there first and is removed
    // last.
    temporary_folder own;
    engine running{
        {.offscreen = true, .muted = true, .writable = own.path(), .ca_file = the_test_authority().file()}};
    stand_in_server server{the_test_authority().vouch()};
    update_store store{server};
    std::optional<application> client;
    int logins = 0;
    bool ended = false;

    void SetUp() override {
        the_build().IP_WEB_CONFIG = server.address();
        the_build().update_key = store.update_key();
        answer_entry({{"ossUrl", server.url()}, {"apiUrl", "http://api"}, {"centerUrl", "ws://center"}});
    }
    // The client goes first, while the engine and the server it uses still exist. The profile and
    // the log sink are shared by the whole process, so they are put back for the next test.
    ~launching() override {
        client.reset();
        the_profile() = {};
        set_log_sink(before);
    }

    void answer_entry(const json& data) { server.answer("/cc", {{"data", data}}); }

    // Starts the app as installed, ending the run before it. The test's own exit and login replace
    // the installed hooks, so they come after both installs and before boot(), which may already
    // use them.
    void launch(const profile& installed = {}) {
        the_profile() = installed;
        ended = false;
        client.reset();
        client.emplace();
        install_host(client->hooks);
        install_launch(client->hooks);
        client->hooks.phone.exit = [this] { ended = true; };
        client->hooks.login = [this](state_parts&, node&) { ++logins; };
        client->boot();
        running.step(0);
    }

    node& find(const std::string& name) const { return *the_screen().scene()->find(name); }
    // Empty while the box is hidden, whatever text it still holds.
    std::string box() const {
        return find("panel_dlg").visible() ? find("panel_dlg").find<label>("label_tips")->text() : "";
    }
    // Presses in the middle of the node, through the screen and not the node itself, so something
    // lying on top would get the press instead. The steps let the client see the press and the
    // release apart.
    void press(const std::string& name) {
        const rect at = find(name).window_bounds();
        const vec2 middle = at.origin + vec2{at.size.width, at.size.height} * 0.5f;
        the_screen().press(middle);
        running.step(0);
        the_screen().release(middle);
        running.step(0);
    }
};

// The logo holds the log-in back for more than 0.9 seconds but less than 1.4, even when all
// answers are there. The addresses get their closing slash, and the socket's also "client/".
TEST_F(launching, ends_in_the_log_in_after_the_logo) {
    launch();
    running.pass(0.9);
    EXPECT_EQ(logins, 0);
    running.pass(0.5);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(g_client.Domain_url, server.url("/"));
    EXPECT_EQ(g_client.PHP_URL, "http://api/");
    EXPECT_EQ(g_client.SOCKET_URL, "ws://center/client/");
    EXPECT_EQ(Launcher::values.curVersion, 1);
}

TEST_F(launching, knows_the_version_that_the_app_store_has) {
    store.params["appstore"] = "1.0.7";
    // It takes both an iOS device and the very version named: 1.0.8 is not the store's 1.0.7, and
    // an Android app with the same number does not count.
    const std::pair<profile, bool> cases[] = {
        {{platform::ios, "1.0.7"}, true}, {{platform::ios, "1.0.8"}, false}, {android, false}};
    for (const auto& [installed, is_it] : cases) {
        launch(installed);
        running.pass(3);
        EXPECT_EQ(Launcher::values.isAppStore, is_it) << installed.app_version;
    }
}

TEST_F(launching, asks_nobody_without_an_entry_host) {
    the_build().IP_WEB_CONFIG.clear();
    launch();
    running.pass(0.5);
    EXPECT_EQ(box(), "获取网络配置异常，请先重启游戏在进入!");
}

// A link to itself can't be entered by anybody, whatever his rights.
TEST_F(launching, goes_on_when_the_folder_of_updates_cannot_be_entered) {
    std::filesystem::create_directory_symlink("upd", own / "upd");
    launch();
    running.pass(2);
    EXPECT_EQ(logins, 1);
}

// The box comes between 4.4 and 4.7 seconds after the start. Confirming it begins a second round
// of the same length, whose box has another text and ends the app.
TEST_F(launching, asks_eight_times_for_the_network) {
    server.refuse(true);
    launch(android);
    running.pass(4.4);
    EXPECT_EQ(box(), "");
    running.pass(0.3);
    EXPECT_THAT(box(), StartsWith("检测到您的手机网络异常"));
    press("btn_ok");
    running.pass(4.7);
    EXPECT_THAT(box(), StartsWith("检测到您的手机还没开启网络"));
    press("btn_ok");
    EXPECT_TRUE(ended);
}

// The player leaves the box for the settings, allows the network, and comes back.
TEST_F(launching, goes_on_once_when_the_network_comes_back) {
    server.refuse(true);
    launch(android);
    running.pass(5);
    EXPECT_THAT(box(), StartsWith("检测到您的手机网络异常"));
    server.refuse(false);
    events().raise(notify_app_resume);
    running.pass(3);
    // The second return to the app finds the launch already past the network check. Starting again
    // would ask for the parameters twice and log in twice.
    events().raise(notify_app_resume);
    running.pass(3);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(server.times_asked("/marble_lagoon/gameParams.json"), 1);
}

TEST_F(launching, takes_the_addresses_it_knows_when_the_entry_names_none) {
    answer_entry({{"ossUrl", server.url()}});
    launch();
    running.pass(2);
    EXPECT_EQ(box(), "获取网络配置异常，请先重启游戏在进入!");
    EXPECT_THAT(warnings, ElementsAre(EndsWith("/cc gives no apiUrl that begins with http")));

    answer_entry({{"ossUrl", server.url()}, {"apiUrl", "http://api"}, {"centerUrl", "ws://center"}});
    launch();
    running.pass(2);
    answer_entry({{"ossUrl", "http://plain"}, {"apiUrl", "http://other"}, {"centerUrl", "ws://other"}});
    launch();
    running.pass(2);
    answer_entry({{"ossUrl", server.url()}, {"apiUrl", "other"}, {"centerUrl", "ws://other"}});
    launch();
    running.pass(2);
    EXPECT_EQ(logins, 3);
    EXPECT_EQ(g_client.PHP_URL, "http://api/");
}

TEST_F(launching, stops_after_four_failed_version_checks) {
    server.spoil("/marble_lagoon/gameParams.json", {.status = 500});
    launch(android);
    running.pass(3);
    EXPECT_EQ(server.times_asked("/marble_lagoon/gameParams.json"), 4);
    EXPECT_EQ(box(), "检查版本更新异常，点击确定关闭游戏后再重进");
}

TEST_F(launching, updates_and_asks_for_a_restart_when_it_was_too_far_behind) {
    store.publish(2, {{"common/new.json", "{}"}});
    // The client is at version 1, below this minimum of 2, so it updates but may not go on in the
    // same run. The next launch starts at version 2 and reaches the log-in.
    store.params["flist_min"] = 2;
    store.params["checkMD5File"] = "1";
    launch(android);
    running.pass(3);
    EXPECT_EQ(box(), "本次更新需要重启游戏，点击确定关闭游戏后，再重启游戏");
    EXPECT_TRUE(files().exists("common/new.json"));
    press("btn_ok");
    EXPECT_TRUE(ended);

    launch(android);
    running.pass(3);
    EXPECT_EQ(logins, 1);
}

// Updates belong to the app version they were fetched for. With 1.0.8 installed they are dropped
// before the first screen opens, and the version falls back to 1. The empty parameters keep the
// second launch from fetching them again.
TEST_F(launching, throws_away_what_was_fetched_for_another_app) {
    store.publish(2, {{"common/logoScene.json", "no layout that a new app could read"},
                      {"theme/theme.plist", "nor a sheet of pictures"}});
    store.params["flist_min"] = 2;  // the first launch ends before it uses them
    launch(android);
    running.pass(3);
    EXPECT_EQ(Launcher::values.curVersion, 2);

    profile newer = android;
    newer.app_version = "1.0.8";
    store.params = json::object();
    launch(newer);
    running.pass(3);
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(Launcher::values.curVersion, 1);
    EXPECT_THAT(warnings, IsEmpty()) << "nothing of it was read";
}

// Its layout was fetched whole, and is none.
TEST_F(launching, does_without_an_update_that_keeps_the_first_screen_from_opening) {
    store.publish(2, {{"common/logoScene.json", "broken"}});
    launch(android);
    running.pass(3);
    store.params["flist"] = 1;
    launch(android);
    running.pass(3);
    EXPECT_EQ(logins, 2);
}

TEST_F(launching, clears_the_cache_and_goes_no_further) {
    store.publish(2, {{"a", "a"}});
    // The file is held back for four seconds, so the cache is cleared while an update is on its
    // way.
    server.spoil(store.path(2, "a"), {.delay = 4});
    launch(android);
    running.pass(1);
    press("panel_cleart");
    EXPECT_EQ(box(), "");
    running.pass(1.5);
    press("panel_cleart");
    EXPECT_THAT(box(), StartsWith("清除缓存成功"));
    // Long enough for the delayed file to arrive. It must neither bring the folder back nor lead
    // on to the log-in.
    running.pass(5);
    EXPECT_EQ(logins, 0);
    EXPECT_FALSE(std::filesystem::exists(own / "upd"));
    press("btn_ok");
    EXPECT_TRUE(ended);
}

TEST_F(launching, sends_a_player_with_an_old_app_to_the_new_one) {
    // The address comes with spaces around it and one inside: the outer ones are cut off, the
    // inner one becomes %20.
    store.params = {{"android_min", "1.0.8"}, {"down_url", " " + server.url("/new app.apk ")}};
    std::string page;
    const auto browser =
        events().listen(notify_app_open_address, [&](const std::string& one) { page = one; });
    launch(android);
    running.pass(3);
    EXPECT_EQ(box(), "您当前的游戏版本过低，需要前往重新安装\n(安装前，请先卸载)");
    // The old updates stay until the player confirms; the press then opens the page, removes the
    // folder and ends the app.
    EXPECT_TRUE(std::filesystem::exists(own / "upd"));
    press("btn_ok");
    EXPECT_EQ(page, server.url("/new%20app.apk"));
    EXPECT_FALSE(std::filesystem::exists(own / "upd"));
    EXPECT_TRUE(ended);
    EXPECT_EQ(logins, 0);
}

}  // namespace
}  // namespace lumora
