/*
 * Plays the older updater through a whole update against a web server of the test's own. A check
 * reads the version document and either offers a new app or fetches a zip with the changes, which
 * is unpacked into the folder "update". The tests raise the events that start it and compare what
 * it told the player, in order, with what is on the disk and what the server was asked. The last
 * test is about the prompt for a new app, which clears stored data but has to spare purchases.
 */
#include "core/app/profile.h"
#include "engine/browser.h"
#include "engine/system/settings.h"
#include "host/stores/order_book.h"
#include "launch/dormant/update_data.h"
#include "launch/dormant/update_download_view.h"
#include "session/with_hall.h"
#include "zip_archive.h"

namespace lumora {
namespace {

using nlohmann::json;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;

struct older_updater : with_hall {
    static constexpr auto document = "/marble_lagoon/versionUpdate.json";
    // The name is made of the installed version and the published one, below the uploadUrl that
    // publish() gives.
    static constexpr auto patch = "/patches/2.3.1-2.3.2.zip";
    static constexpr auto fetching = "游戏有新的更新,正在下载更新文件,请稍等....";
    static constexpr auto entering = "解压文件成功，即将进入游戏....";
    static constexpr auto failed = "box 更新包下载失败!请检查网络或退出游戏重新下载!";
    // Noise hardly shrinks in a zip, so the patch stays large enough to be cut off halfway.
    const std::string picture = noise(200'000);
    // Optional so that a test can destroy the updater while its box is still open.
    std::optional<launch_update::update_data> updater;

    void SetUp() override {
        with_hall::SetUp();
        g_client.Domain_url = hall.web.url("/");
        hall.web.answer("/patches/", [this](auto&) { return web_reply{zip_of({{"res/sky.png", picture}})}; });
        note(ui_notify_update_desc, [](auto& status) { return status.desc; });
        note(ui_notify_update_disconnect, [](auto&) { return "disconnect"; });
        note(ui_notify_open_download_view, [](auto& app) { return "app " + app.update_desc; });
        updater.emplace();
    }
    ~older_updater() override { the_profile() = {}; }

    // By default the published app is the installed 2.3.1, so a test that names just the hot
    // version gets a patch and no offer of an app. The iOS entry is always 3, newer than what is
    // installed.
    void publish(const std::string& hot, const std::string& cold = "2.3.1") {
        const auto entry = [this](const std::string& version, const char* content) {
            return json{{"version", version}, {"uploadUrl", hall.web.url("/patches/")}, {"content", content}};
        };
        hall.web.answer(document,
                        json{{"hot", {{"Android", entry(hot, "")}}},
                             {"cold", {{"Android", entry(cold, "android")}, {"IOS", entry("3", "ios")}}}});
    }
    // Raises the event, gives the updater a second to finish, and returns what was told since the
    // last look.
    std::vector<std::string> after(event<> what) {
        events().raise(what);
        wait(1);
        return take_told();
    }
    std::vector<std::string> after_the_box() {
        box->confirm();
        wait(1);
        return take_told();
    }
    // Nothing if the file is not there, which is different from an empty file.
    std::optional<std::string> stored(const std::string& name) const {
        return read_whole((folder / "update" / name).string());
    }
};

TEST_F(older_updater, takes_only_what_is_newer_and_an_app_before_a_patch) {
    EXPECT_THAT(after(notify_hot_update), IsEmpty());
    publish("2.3.1", "2.2.9");
    EXPECT_THAT(after(notify_check_update), IsEmpty());
    // Versions are compared number by number: 2.10.0 is newer than 2.3.1, though as text it would
    // come first. A patch is published too, but the app wins and the patch is never fetched.
    publish("2.3.2", "2.10.0");
    EXPECT_THAT(after(notify_check_update), ElementsAre("app android"));
    the_profile().device = platform::ios;
    EXPECT_THAT(after(notify_check_update), ElementsAre("app ios"));
    EXPECT_EQ(hall.web.times_asked(patch), 0);
}

// Three failed requests come before the first box. From then on each press makes one more, so the
// count goes from 3 to 4 and the box returns.
TEST_F(older_updater, asks_three_times_and_from_then_on_the_player) {
    hall.web.spoil(document, {.status = 503});
    const auto asks = ElementsAre("box 网络连接失败,点击确定重连!");
    ASSERT_THAT(after(notify_check_update), asks);
    EXPECT_EQ(hall.web.times_asked(document), 3);
    EXPECT_THAT(after_the_box(), asks);
    EXPECT_EQ(hall.web.times_asked(document), 4);
    // The box outlives the updater. Confirming it then must do nothing, not call into an object
    // that is gone.
    updater.reset();
    EXPECT_THAT(after_the_box(), IsEmpty());
}

TEST_F(older_updater, goes_on_with_a_patch_that_was_cut_off) {
    publish("2.3.2");
    hall.web.spoil(patch, {.cut = true});
    EXPECT_THAT(after(notify_check_update), ElementsAre(fetching, failed, "disconnect"));
    // What had arrived stays under the name with .part, and its size is where the next request has
    // to begin.
    const std::size_t has_come = stored("2.3.1-2.3.2.zip.part").value().size();

    std::vector<int> percents;
    heard.push_back(
        events().listen(ui_notify_update_progress, [&](auto& now) { percents.push_back(now.progress); }));
    hall.web.spoil(patch);
    EXPECT_THAT(after(notify_hot_update), ElementsAre(fetching, unpacking_text, entering));
    EXPECT_EQ(hall.web.asked().back().range, "bytes=" + std::to_string(has_come) + "-");
    ASSERT_GE(percents.size(), 3u);
    // The download ends at 100, and unpacking then counts from 0 to 100 anew.
    EXPECT_THAT(std::vector(percents.end() - 3, percents.end()), ElementsAre(100, 0, 100));
    // Compared inside EXPECT_TRUE so that a failure does not print 200,000 bytes.
    EXPECT_TRUE(stored("res/sky.png") == picture);
    EXPECT_FALSE(stored("2.3.1-2.3.2.zip"));
}

// A page instead of a zip arrives with a good status, as from a wireless network that wants a
// log-in, and is noticed at unpacking. The broken file has to go: the second round reads the
// document again and asks for the whole patch, without a range.
TEST_F(older_updater, checks_again_after_a_broken_patch) {
    publish("2.3.2");
    hall.web.spoil(patch, {.body = "<html>请先登录无线网络</html>"});
    ASSERT_THAT(after(notify_check_update),
                ElementsAre(fetching, unpacking_text, "box 解压包失败啦！将清除缓存重新下载！！！"));
    hall.web.spoil(patch);
    EXPECT_THAT(after_the_box(), ElementsAre(fetching, unpacking_text, entering));
    EXPECT_EQ(hall.web.times_asked(document), 2);
    EXPECT_EQ(hall.web.asked().back().range, "");
}

// The version becomes part of a file name, and this one would lead out of the update folder. The
// download fails before any request, so the document remains the last thing asked for.
TEST_F(older_updater, refuses_a_patch_whose_name_climbs) {
    publish("2.3.2./../../settings");
    EXPECT_THAT(after(notify_check_update), ElementsAre(fetching, failed, "disconnect"));
    EXPECT_EQ(hall.web.asked().back().path, document);
}

TEST_F(older_updater, its_prompt_clears_all_but_what_was_paid_for) {
    the_profile().device = platform::ios;
    note(notify_app_open_address, [](auto& address) { return address; });
    write("update/res/sky.png", "old");
    settings().set_text("login_openid", "somebody");
    const order_book apple(apple_purchase_keys), huawei(huawei_purchase_keys);
    apple.begin({.number = "A1", .buyer = 1001});
    apple.keep_receipt("A1", "receipt");
    // An order in the form of earlier versions, with its receipt in the plain settings instead of
    // among the secrets. H2 is known only as the last order. Both have to survive the clearing and
    // still be found.
    settings().set_text(huawei_purchase_keys.kept, R"({"H1":1001})");
    settings().set_text("H1", "kept as earlier versions did");
    settings().set_text(huawei_purchase_keys.last, "H2");

    const handle<view> prompt = open<update_download_view>(*scene, "https://store.test/app", "新版本");
    wait(1);
    tap(*prompt->find("auto_bt_ok"));
    wait(1);
    // The handle turns empty once the view is gone, so this shows that the prompt has closed
    // itself.
    EXPECT_FALSE(prompt);
    EXPECT_THAT(take_told(), ElementsAre("https://store.test/app"));
    EXPECT_FALSE(stored("res/sky.png"));
    EXPECT_FALSE(settings().has("login_openid"));
    EXPECT_THAT(apple.all(), ElementsAre(Field(&purchase_order::number, "A1")));
    EXPECT_EQ(apple.receipt("A1"), "receipt");
    EXPECT_THAT(huawei.all(),
                ElementsAre(Field(&purchase_order::number, "H1"), Field(&purchase_order::number, "H2")));
    EXPECT_EQ(huawei.receipt("H1"), "kept as earlier versions did");
}

}  // namespace
}  // namespace lumora
