#include "launch/update/hot_update.h"

#include <gmock/gmock.h>

#include <thread>

#include "failing_disk.h"
#include "launch/updating.h"

namespace lumora {
namespace {

using testing::HasSubstr;
using testing::StartsWith;

struct hot_updates : testing::Test {
    temporary_folder package, own;
    std::optional<updating> client;
    bool ended = false;

    void SetUp() override {
        write_package(package.path(), {{"a", "a 1"}, {"b", "b 1"}});
        start();
    }
    // The server and the store belong to the client, so after this the counts begin at zero and a
    // version has to be published again.
    void start() {
        client.reset();
        client.emplace(package.path(), own.path());
    }

    int fetched(const std::string& name, int version = 2) {
        return client->server.times_asked(update_store::path(version, name));
    }
    contents shown() { return client->files.of({{"a", ""}, {"b", ""}}); }

    // The box's OK always ends the app. Whether the next launch then begins with what came with the client.
    bool ok_starts_afresh() {
        ended = false;
        hooks().phone.exit = [this] { ended = true; };
        client->stage.ok();
        EXPECT_TRUE(ended);
        return !std::filesystem::exists(own / "upd");
    }

    // Changes what the store says of its resources.
    void edit_list(const std::function<void(nlohmann::json&)>& edit) {
        // To be called after publish(), which provides this file. A changed flist is still
        // accepted, as the signature belongs to src_update/src_flist.
        const auto file = client->updates.file(2, "flist");
        auto list = nlohmann::json::parse(*read_whole(file));
        edit(list);
        write_whole(file, list.dump());
    }
};

TEST_F(hot_updates, fetch_what_has_changed_and_put_it_in_place) {
    client->updates.publish(2, {{"a", "a 1"}, {"b", "b 2"}, {"src_update/m", "m 2"}});
    EXPECT_TRUE(client->run());
    EXPECT_EQ(fetched("a"), 0);
    EXPECT_EQ(shown(), (contents{{"a", "a 1"}, {"b", "b 2"}}));
    EXPECT_EQ(client->files.store.read("src_update/m"), "m 2");
    EXPECT_EQ(client->stage.percent, 100);
    EXPECT_FALSE(client->run()) << "it has the version now";
}

TEST_F(hot_updates, fetch_the_rest_after_the_network_was_lost) {
    client->updates.publish(2, {{"a", "a 2"}, {"b", "b 2"}});
    client->server.spoil(update_store::path(2, "b"), {.status = 503, .body = "longer than the file"});
    EXPECT_FALSE(client->run());
    EXPECT_THAT(client->stage.box, StartsWith("更新文件：b失败"));
    EXPECT_EQ(client->stage.reason, "onDownloadTaskError:b");
    EXPECT_EQ(shown(), (contents{{"a", "a 1"}, {"b", "b 1"}})) << "the old version stands";
    EXPECT_FALSE(ok_starts_afresh());

    start();
    client->updates.publish(2, {{"a", "a 2"}, {"b", "b 2"}});
    EXPECT_TRUE(client->run());
    EXPECT_EQ(fetched("a"), 0) << "it was fetched before";
    EXPECT_EQ(shown(), (contents{{"a", "a 2"}, {"b", "b 2"}}));
}

// Also for who has never been in the game, and has fetched all but the last file.
TEST_F(hot_updates, keep_what_was_fetched_when_a_list_does_not_arrive) {
    for (const char* list : {"flist", "src_update/src_flist", "src_update/src_flist.sig"}) {
        start();
        client->updates.publish(2, {{"a", "a 2"}});
        // Puts a where a finished download waits for its place, as if an earlier launch had
        // fetched it.
        write_whole(own / "upd/a.upd", "a 2");
        client->server.spoil(update_store::path(2, list), {.withheld = true});
        EXPECT_FALSE(client->run());
        EXPECT_THAT(client->stage.box, StartsWith("更新文件：" + std::string(list) + "失败"));
        EXPECT_FALSE(ok_starts_afresh());
        EXPECT_TRUE(files().exists("upd/a.upd"));
    }
}

TEST_F(hot_updates, tell_of_a_full_disk) {
    for (const char* has_room_until : {"flist", "a"}) {
        start();
        client->updates.publish(2, {{"a", "a 2"}});
        // The disk fills up while the server answers, so what came before is saved and this file
        // is the first that isn't. The answer itself is right; only the saving can fail.
        client->server.answer(update_store::path(2, has_room_until), [&, has_room_until](auto&) {
            disk = disk_state::full;
            return web_reply{*read_whole(client->updates.file(2, has_room_until))};
        });
        EXPECT_FALSE(client->run());
        disk = disk_state::works;
        EXPECT_THAT(client->stage.box, StartsWith("更新文件：" + std::string(has_room_until) + "无法保存"));
        EXPECT_FALSE(ok_starts_afresh());
    }
}

TEST_F(hot_updates, give_up_a_file_that_comes_damaged_five_times) {
    client->updates.publish(2, {{"a", "a 2"}});
    client->server.spoil(update_store::path(2, "a"), {.body = "damaged"});
    EXPECT_FALSE(client->run());
    EXPECT_EQ(fetched("a"), 5);
    EXPECT_THAT(client->stage.box, StartsWith("尝试热更新失败，erro:a,4\n（多次失败"));
    EXPECT_TRUE(ok_starts_afresh());

    start();
    client->updates.publish(2, {{"a", "a 2"}});
    client->server.spoil(update_store::path(2, "a"), {.body = "damaged"});
    // With this setting at 1 the same failure has other words, and OK keeps upd/, which it removed
    // above.
    settings().set_integer("first_enter_this_game", 1);
    EXPECT_FALSE(client->run());
    EXPECT_THAT(client->stage.box, StartsWith("尝试热更新失败，erro:a,4\n点击确定"));
    EXPECT_FALSE(ok_starts_afresh());
}

TEST_F(hot_updates, fetch_no_more_of_a_file_than_its_listed_size) {
    const std::string large(4 << 20, 'a');
    client->updates.publish(2, {{"a", large}});
    // The store still sends 4 MiB, that is 4,194,304 bytes, for a listed size of 1000. Each of the
    // five attempts has to fail, and no partial file may stay behind.
    edit_list([](auto& list) { list["fileInfoList"][0]["size"] = 1000; });
    EXPECT_FALSE(client->run());
    EXPECT_EQ(fetched("a"), 5);
    EXPECT_THAT(client->stage.box, StartsWith("尝试热更新失败，erro:a,4\n"));
    EXPECT_FALSE(files().exists("upd/a.upd.part"));

    start();
    client->updates.publish(2, {{"a", large}});
    EXPECT_TRUE(client->run());
    EXPECT_TRUE(shown().at("a") == large);
}

TEST_F(hot_updates, trust_no_modules_without_a_signature) {
    client->updates.publish(2, {{"a", "a 2"}, {"src_update/m", "m 2"}});
    client->server.spoil(update_store::path(2, "src_update/src_flist.sig"), {.body = std::string(64, 'x')});
    EXPECT_FALSE(client->run());
    EXPECT_THAT(client->stage.box, HasSubstr("erro:5,解压文件没生效"));
    EXPECT_EQ(fetched("a") + fetched("src_update/m"), 0);
}

TEST_F(hot_updates, refuse_a_list_that_would_write_elsewhere) {
    client->updates.publish(2, {{"a", "a 2"}});
    // The resource list may not name a module's path, since modules have to come by the signed
    // list.
    edit_list([](auto& list) { list["fileInfoList"][0]["name"] = "src_update/m"; });
    EXPECT_FALSE(client->run());
    EXPECT_THAT(client->stage.box, HasSubstr("erro:6,解压文件没生效"));
}

TEST_F(hot_updates, always_fetch_a_resource_without_a_code) {
    client->updates.publish(2, {{"a", "a 2"}, {"empty", ""}});
    edit_list([](auto& list) { list["fileInfoList"][0].erase("code"); });
    EXPECT_TRUE(client->run());
    EXPECT_EQ(shown().at("a"), "a 2");

    // Version 3 gives a its code again, but the list in use has none to compare it with, so a must
    // be fetched.
    client->updates.publish(3, {{"a", "a 3"}});
    EXPECT_TRUE(client->run());
    EXPECT_EQ(shown().at("a"), "a 3");
}

// A large file on a bad network comes in parts, one a launch.
TEST_F(hot_updates, go_on_within_a_file_where_the_network_was_lost) {
    const std::string large(400'000, 'b');
    for (const bool ignores_ranges : {false, true}) {
        files().remove("upd");
        start();
        client->updates.publish(2, {{"b", large}});
        client->server.spoil(update_store::path(2, "b"), {.cut = true});
        EXPECT_FALSE(client->run());

        start();
        client->updates.publish(2, {{"b", large}});
        client->server.spoil(update_store::path(2, "b"), {.ignores_ranges = ignores_ranges});
        EXPECT_TRUE(client->run());
        EXPECT_EQ(shown().at("b"), large);
        // Counted from the second launch on. A server that keeps to the range is asked once; one
        // that ignores it costs a second request.
        EXPECT_EQ(fetched("b"), ignores_ranges ? 2 : 1);
        const auto first =
            std::ranges::find(client->server.asked(), update_store::path(2, "b"), &web_question::path);
        // Three quarters of 400,000 bytes are 300,000. An offset that begins with 2 lies below
        // that, so the client asks again from before the point where the connection was cut.
        EXPECT_THAT(first->range, StartsWith("bytes=2")) << "three quarters had come";
    }
}

TEST_F(hot_updates, tell_of_a_disk_that_hangs) {
    client->updates.publish(2, {{"a", "a 2"}});
    hot_update update(client->stage);
    ASSERT_TRUE(update.read_lists());
    ASSERT_TRUE(update.start(client->updates.params, [] { FAIL() << "the box has told of its end"; }));
    // From here the first rename of a .upd file blocks its thread, and the state changes to show
    // it. Steps of zero let the work get there while no time passes for the client.
    disk = disk_state::hangs;
    while (disk == disk_state::hangs) client->clock.step(0), client->loop.wait(0.001);
    // After 4.9 seconds there is no box, after 5.1 there is, so the limit lies between.
    client->clock.step(4.9);
    EXPECT_EQ(client->stage.box, "");
    client->clock.step(0.2);
    EXPECT_THAT(client->stage.box, StartsWith("更新失败:解压更新文件长时间没反应"));
    // The blocked rename needs both the new state and the notification. It then finishes, and must
    // not report an applied update after the box has told of a failure.
    disk = disk_state::works;
    disk.notify_all();
    client->loop.drain();
    EXPECT_TRUE(ok_starts_afresh());
}

// A folder stands where the second file belongs. The player may press OK, or just close the client.
TEST_F(hot_updates, leave_no_half_version_when_a_file_cannot_take_its_place) {
    for (const bool presses_ok : {true, false}) {
        settings().set_integer("first_enter_this_game", 1);
        // A file can't be renamed onto a folder, so b.upd can't take its place, though a may have
        // done so already.
        files().make_folders("upd/b/in_the_way");
        client->updates.publish(2, {{"a", "a 2"}, {"b", "b 2"}});
        EXPECT_FALSE(client->run());
        EXPECT_EQ(client->stage.box, "解压b.upd文件异常\n点击确定关闭后再重进");
        EXPECT_EQ(client->stage.reason, "_endAllResFileDownloaded:b.upd");
        if (presses_ok) {
            EXPECT_TRUE(ok_starts_afresh());
        }
        // Without OK, it's this start that has to throw the half version away.
        start();
        EXPECT_EQ(shown(), (contents{{"a", "a 1"}, {"b", "b 1"}}));
    }
    client->updates.publish(2, {{"a", "a 2"}, {"b", "b 2"}});
    EXPECT_TRUE(client->run());
    EXPECT_EQ(shown(), (contents{{"a", "a 2"}, {"b", "b 2"}}));
}

TEST_F(hot_updates, apply_nothing_by_a_list_that_was_damaged_meanwhile) {
    for (const auto& [list, code] :
         {std::pair{"upd/flistcache.upd", "7"}, {"upd/src_update/src_flistcache.upd", "8"}}) {
        start();
        client->updates.publish(2, {{"a", "a 2"}});
        // The damage is done while a is on its way: the lists have been read and saved, but not
        // yet put in place.
        client->server.answer(update_store::path(2, "a"), [file = own / list](const web_question&) {
            write_whole(file, "damaged");
            return web_reply{"a 2"};
        });
        EXPECT_FALSE(client->run());
        EXPECT_THAT(client->stage.box, StartsWith(std::string("尝试热更新失败，erro:") + code));
        EXPECT_FALSE(std::filesystem::exists(own / "upd")) << "it is cleared before any OK";
    }
}

// Its number was raised before its list was.
TEST_F(hot_updates, ask_a_store_that_stays_behind_only_once) {
    client->updates.publish(2, {{"a", "a 2"}});
    edit_list([](auto& list) { list["version"] = 1; });
    // The same object starts twice. The first time the stale list is applied; the second time it
    // must find no reason to ask, or the client would update without end.
    hot_update update(client->stage);
    int applied = 0;
    const auto start = [&] {
        return update.read_lists() && update.start(client->updates.params, [&] { ++applied; });
    };
    ASSERT_TRUE(start());
    // At most 100 steps of a sixtieth, so a missing callback fails the test instead of hanging it.
    for (int i = 0; i < 100 && !applied; ++i) client->clock.step(1. / 60), client->loop.drain();
    EXPECT_EQ(applied, 1);
    EXPECT_FALSE(start());
}

TEST_F(hot_updates, need_a_store_and_a_key) {
    client->updates.publish(2, {{"a", "a 2"}});
    const std::string store = client->updates.params["cnd_url"];
    for (const std::string url : {"", "http://127.0.0.1/"}) {
        client->updates.params["cnd_url"] = url;
        EXPECT_FALSE(client->run()) << url;
    }
    client->updates.params["cnd_url"] = store;
    the_build().update_key.clear();
    EXPECT_FALSE(client->run());
    EXPECT_EQ(client->stage.box, "");
}

TEST_F(hot_updates, ask_before_they_fetch_much) {
    client->updates.publish(2, {{"a", "a 2"}});
    // 10,240,001 / 1024 / 1024 is 9.7656, which the box rounds to 9.77. Nothing is applied while
    // it asks.
    edit_list([](auto& list) { list["fileInfoList"][0]["size"] = 10'240'001; });
    EXPECT_FALSE(client->run());
    EXPECT_THAT(client->stage.box, StartsWith("当前有9.77M的资源更新"));
}

TEST_F(hot_updates, notice_what_is_missing_afterwards) {
    client->updates.publish(2, {{"a", "a 2"}, {"b", "b 2"}});
    ASSERT_TRUE(client->run());
    hot_update later(client->stage);
    ASSERT_TRUE(later.read_lists());
    bool sound = false;
    later.checkAllMD5([&] { sound = true; });
    client->loop.drain();
    EXPECT_TRUE(sound);

    // The package still has its own b, so finding some file of that name isn't enough; the check
    // must miss the updated one.
    files().remove("upd/b");
    later.checkAllMD5([] { FAIL() << "b is missing"; });
    client->loop.drain();
    EXPECT_THAT(client->stage.box, HasSubstr("缺少游戏文件"));
    EXPECT_EQ(client->stage.reason, "checkAllMD5:b");
    EXPECT_TRUE(ok_starts_afresh());
}

// A player who closes the client meanwhile must not see it crash.
TEST_F(hot_updates, end_while_files_are_looked_at) {
    // Gives 2 if the update itself fails, and 0 at the end; a crash comes back as -1 from
    // in_own_process.
    const auto leave = [&] {
        contents large;
        for (const char letter : {'c', 'd', 'e', 'f', 'g', 'h'})
            large[{letter}] = std::string(500'000, letter);
        client->updates.publish(2, large);
        if (!client->run()) return 2;
        {
            // Goes away right after the check was started, without a drain, so six files of
            // 500,000 bytes may still be in work.
            hot_update later(client->stage);
            later.read_lists();
            later.checkAllMD5([] {});
        }
        client.reset();
        // Leaves time for work that still runs to reach for what has just been destroyed.
        std::this_thread::sleep_for(std::chrono::milliseconds(500));
        return 0;
    };
    EXPECT_EQ(in_own_process(leave), 0);
}

}  // namespace
}  // namespace lumora
