/*
 * Tests how game packages are offered, downloaded, unpacked and installed, against a local web
 * server that can cut, delay, withhold or replace its files. A test first calls check, which sets
 * what the player wants and raises the server's offer as an event, and then update, which starts
 * the download and lets time pass. Events and message boxes are noted as short words, and
 * take_told hands over those noted since the last call, so their order can be compared. A failed
 * package stays under way until its box is confirmed, which is why tests confirm before they try
 * again.
 */
#include "session/entry/dormant/game_packages.h"

#include "core/app/profile.h"
#include "session/entry/dormant/package_events.h"
#include "session/entry/entry_request.h"
#include "session/entry/update_manager.h"
#include "session/events.h"
#include "session/with_hall.h"
#include "zip_archive.h"

namespace lumora {
namespace {

using nlohmann::json;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(versions, compare_by_numbers_as_far_as_both_go) {
    using enum version_order;
    // Parts are compared as numbers, so 1.9 is smaller than 1.10, though as text it would be
    // larger. 2.0 and 2.0.1 agree in the two parts that both have and count as equal.
    const std::tuple<const char*, const char*, version_order> cases[] = {
        {"1.2", "1.3", first_smaller}, {"1.9", "1.10", first_smaller}, {"2.10.0", "2.3.1", first_larger},
        {"2.0", "2.0.1", equal},       {"3.0", "2.9", first_larger},   {"1.2", "", equal}};
    for (const auto& [first, second, order] : cases) EXPECT_EQ(compareVersion(first, second), order) << first;
}

struct packages : with_hall {
    static constexpr int game = 20000040, other_game = 20000200;
    static constexpr auto failed = "box 更新包下载失败!请检查网络!";
    const std::string store = "/marble_lagoon/gamePackage/";
    const std::string whole = store + "20000040/android/1.10.zip";
    // Noise hardly packs, so the archive stays near 300,000 bytes: long enough to be cut off on
    // the way, and byte 1000 lies within this first entry.
    const std::string cards = noise(300'000);
    const std::string archive = zip_of({{"ddz/cards.png", cards}, {"ddz/rules.json", "{}"}});
    std::vector<int> percents;

    void SetUp() override {
        with_hall::SetUp();
        g_client.Domain_url = hall.web.url("/");
        hall.web.answer(store, [this](auto&) { return web_reply{archive}; });
        note(ui_notify_game_need_update, [](auto& wanted) { return "needs " + wanted.game_ver; });
        note(ui_notify_game_update_complete,
             [](auto& done) { return "has " + std::to_string(done.game_id); });
        note(ui_notify_open_create_room, [](auto&) { return "goes on"; });
        heard.push_back(events().listen(ui_notify_download_game_progress,
                                        [this](package_progress now) { percents.push_back(now.progress); }));
    }
    // The profile is shared by the whole program, and one test sets its device to ios.
    ~packages() override { the_profile() = {}; }

    static game_packages& all() { return g_update_mgr->packages(); }

    static void answer(const std::string& id, json said) {
        events().raise(core_notify_http_response_successful, {id, said});
    }
    static json offer(const std::vector<std::string>& names, const std::string& version = "1.10",
                      int of = game) {
        return {{"game", of},
                {"gameVersion", version},
                {"android", {{"address", names}}},
                {"ios", {{"address", names}}}};
    }
    std::vector<std::string> check(const json& offered, int of = game) {
        // The wish has to be set before the answer is raised, because the answer is judged by it.
        g_update_mgr->set_check_info(g_game_check_type::select_fk_game, of, "");
        answer("check_game_update_event", offered);
        return take_told();
    }
    std::vector<std::string> update() {
        percents.clear();
        all().game_update(game);
        wait(1.5);
        return take_told();
    }
    std::optional<std::string> stored(const std::string& name) const {
        return read_whole((folder / "updateGame" / name).string());
    }
};

TEST_F(packages, are_told_apart_by_what_is_installed) {
    set_game_version(1, "1.9");
    set_game_version(2, "1.10");
    std::map<int, package_state> states;
    heard.push_back(events().listen(ui_notify_game_update_state, [&](auto& now) { states = now.state; }));
    // Game 1 goes from 1.9 to 1.10. Game 2 has 1.10 where 1.9 is offered, and a newer one counts
    // as current. Game 3 isn't installed. The entry "code" is no game id and must not appear among
    // the states.
    events().raise(notify_game_update_version,
                   json{{"1", "1.10"}, {"2", "1.9"}, {"3", "1.0"}, {"code", 200}});
    using enum package_state;
    EXPECT_EQ(states, (std::map<int, package_state>{{1, to_update}, {2, current}, {3, to_download}}));
}

TEST_F(packages, only_a_missing_game_is_asked_for) {
    const auto none = ElementsAre("box 没有游戏版本!");
    // The offer is for another game than the one asked about, so it is passed over without a word.
    EXPECT_THAT(check(offer({"1.10.zip"}, "1.10", other_game)), IsEmpty());
    EXPECT_THAT(check({{"game", game}}), none);
    EXPECT_THAT(check({{"game", game}, {"gameVersion", "1.10"}}), none);
    EXPECT_THAT(update(), IsEmpty()) << "there is nothing for this platform";
    EXPECT_THAT(check(offer({})), none);
    EXPECT_THAT(update(), ElementsAre("box 没有发现游戏版本!"));
    // A game that isn't installed has version "0", so this name looks like a patch for it. A patch
    // needs something to build on, and the offer counts as none.
    EXPECT_THAT(check(offer({"0-1.10.zip"})), none);
    EXPECT_THAT(check(offer({"1.10.zip"})), ElementsAre("needs 1.10"));
    // Once any version is installed, choosing the game goes on at once, even with 1.10 on offer.
    set_game_version(game, "1.9");
    EXPECT_THAT(check(offer({"1.10.zip"})), ElementsAre("goes on"));

    note(ui_notify_update_size, [](auto& package) { return json(package.size).dump(); });
    // 3,145,000 bytes are 2.9993 MB of 1,048,576 bytes each. The size is cut to two places, not
    // rounded to 3.
    answer("notify_game_update_package_head", {{"status", 1}, {"data", 3'145'000}});
    EXPECT_THAT(take_told(), ElementsAre("2.99"));
}

TEST_F(packages, a_patch_is_taken_where_one_fits) {
    the_profile().device = platform::ios;
    // The patch is named after the version it starts from and the one it leads to. It fits 1.9;
    // from 1.8 the whole package has to be taken, and both end at 1.10.
    for (const auto& [installed, taken] : {std::pair{"1.9", "1.9-1.10.zip"}, {"1.8", "1.10.zip"}}) {
        set_game_version(game, installed);
        check(offer({"1.10.zip", "1.9-1.10.zip"}));
        update();
        EXPECT_EQ(hall.web.asked().back().path, store + "20000040/ios/" + taken);
        EXPECT_EQ(get_game_version(game), "1.10");
    }
}

TEST_F(packages, one_that_was_cut_off_goes_on_and_then_the_wish_does) {
    check(offer({"1.10.zip"}));
    // The server breaks off midway. What has come stays in the .part file, whose size is where the
    // next try begins.
    hall.web.spoil(whole, {.cut = true});
    ASSERT_THAT(update(), ElementsAre(failed));
    EXPECT_THAT(update(), IsEmpty()) << "it counts as under way until the player has seen the box";
    box->confirm();
    EXPECT_EQ(get_game_version(game), "0");
    const std::size_t has_come = stored("20000040_1.10.zip.part").value().size();

    // Spoiling without a fault makes the server answer properly again.
    hall.web.spoil(whole);
    EXPECT_THAT(update(), ElementsAre("unlock", "has 20000040", "goes on"));
    EXPECT_EQ(hall.web.asked().back().range, "bytes=" + std::to_string(has_come) + "-");
    // The first percent other than zero already counts the bytes of the earlier try, so the bar
    // doesn't start from the bottom.
    EXPECT_GE(*std::ranges::find_if(percents, std::identity()), 75);
    EXPECT_EQ(percents.back(), 100);
    EXPECT_TRUE(stored("ddz/cards.png") == cards);
    EXPECT_FALSE(stored("20000040_1.10.zip"));
    EXPECT_FALSE(files().exists("ddz/rules.json")) << "nobody finds what was unpacked";
    EXPECT_EQ(get_game_version(game), "1.10");
    // Nothing may follow later, such as a second completion or a repeated wish.
    wait(5);
    EXPECT_THAT(take_told(), IsEmpty());
}

TEST_F(packages, a_broken_one_is_fetched_anew_from_its_start) {
    std::string damaged = archive;
    damaged[1000] ^= 1;
    // One archive has a flipped bit in its data. The other can be read, but its entry climbs out
    // of the folder it is unpacked into. Both have to end in the same failure.
    for (const std::string& broken : {damaged, zip_of({{"../settings", "stolen"}})}) {
        set_game_version(game, "0");
        check(offer({"1.10.zip"}));
        hall.web.spoil(whole, {.body = broken});
        ASSERT_THAT(update(), ElementsAre("box 解压包失败啦！将清除缓存重新下载！！！"));
        EXPECT_EQ(get_game_version(game), "0");

        hall.web.spoil(whole);
        box->confirm();
        // Confirming deletes the broken archive and starts over, so the next request asks for no
        // range; going on from the old bytes would fail again.
        EXPECT_FALSE(stored("20000040_1.10.zip"));
        wait(1.5);
        EXPECT_EQ(hall.web.asked().back().range, "");
        EXPECT_THAT(take_told(), ElementsAre("unlock", "has 20000040", "goes on"));
        EXPECT_NE(stored("../settings"), "stolen");
    }
}

TEST_F(packages, a_name_that_would_leave_the_folder_is_a_failed_download) {
    const std::size_t asked = hall.web.asked().size();
    // The version becomes part of the stored file's name, so separators of either kind have to be
    // refused. The request count shows that this happens before the server is asked.
    for (const std::string version : {"../../1.10", "..\\..\\1.10", "1.10/"}) {
        check(offer({version + ".zip"}, version));
        ASSERT_THAT(update(), ElementsAre(failed)) << version;
        box->confirm();
    }
    EXPECT_EQ(hall.web.asked().size(), asked);
}

TEST_F(packages, an_archive_that_is_gone_when_it_has_come_is_a_failed_download) {
    check(offer({"1.10.zip"}));
    // Removes the whole folder in the middle of the update, so the archive isn't there when it is
    // to be unpacked.
    heard.push_back(events().listen(ui_notify_download_game_desc, [] { files().remove("updateGame"); }));
    ASSERT_THAT(update(), ElementsAre(failed));
    box->confirm();
    EXPECT_FALSE(all().is_requested(game));
}

TEST_F(packages, a_second_game_takes_the_line_and_the_first_does_not_wait_for_ever) {
    // The first download would stay open without end. Asking for the second game has to give it up
    // with a box.
    hall.web.spoil(whole, {.withheld = true});
    check(offer({"1.10.zip"}));
    update();
    check(offer({"2.0.zip"}, "2.0", other_game), other_game);
    all().game_update(other_game);
    ASSERT_THAT(take_told(), ElementsAre(failed));
    box->confirm();
    // The wish changes to opening a room while the second game is on its way. Its arrival installs
    // the game but must not act on that wish.
    g_update_mgr->set_check_info(g_game_check_type::create_game, other_game, "{}");
    wait(2);
    EXPECT_FALSE(all().is_requested(game));
    EXPECT_EQ(get_game_version(other_game), "2.0");
    EXPECT_EQ(hall.web.times_asked("/api/table/create"), 0) << "no room is opened behind the player's back";
}

TEST_F(packages, a_cancelled_one_is_not_heard_of_again) {
    // The answer would come three seconds later, after the cancelling. The long wait shows that it
    // neither stores a file nor tells of success or failure.
    hall.web.spoil(whole, {.delay = 3});
    check(offer({"1.10.zip"}));
    update();
    all().game_update_cancel(game);
    wait(20);
    EXPECT_THAT(take_told(), IsEmpty());
    EXPECT_FALSE(stored("20000040_1.10.zip"));
}

TEST_F(packages, the_silent_install_walks_the_missing_games) {
    note(ui_notify_default_game_download, [](auto& at) { return json{at.index, at.total}.dump(); });
    all().default_game_install();
    EXPECT_THAT(take_told(), IsEmpty());

    all().g_download_games = {10000100, other_game, game};
    // An installed game isn't counted, so the walk has two steps for a list of three.
    set_game_version(other_game, "1.0");
    all().default_game_install();
    EXPECT_THAT(take_told(), ElementsAre("[1,2]", "[2,2]"));
    answer("check_game_update_event", offer({"1.10.zip"}));
    wait(2);
    // The game is installed without a "needs" before it or a "goes on" after it, since the player
    // had asked for nothing.
    EXPECT_THAT(take_told(), ElementsAre("unlock", "has 20000040"));
}

}  // namespace
}  // namespace lumora
