/*
 * Checks a store of keys and values that lives in one file, mostly by closing it, or opening a
 * second one on the same file, and reading back what reached the disk. Between the writing and the
 * reading come the things that can go wrong: a killed process, a damaged end, a full disk, a
 * second store on the same file. The last tests cover the two ways of removing data, clear and
 * overwrite, which must leave the store fit for further writing.
 */
#include "engine/system/settings.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>

#include <csignal>
#include <fstream>

#include "engine/system/files.h"
#include "temporary_folder.h"

namespace lumora {
namespace {

struct settings_test : testing::Test {
    temporary_folder folder;
    // Built from the folder, so it has to be declared after it.
    std::filesystem::path file = folder / "settings";
};

TEST_F(settings_test, every_kind_reads_every_other) {
    setting_store store(file);
    store.set_integer("integer", 1);
    store.set_number("number", 1e6);
    store.set_number("share", 0.35);
    store.set_flag("flag", true);
    store.set_text("text", "17");
    store.set_text("words", "罗定");

    // A value keeps its worth whatever kind it is asked for as. 0.35 is cut to the integer 0 but
    // is still a true flag, 1e6 is written out as 1000000, and words that are no number read as 0
    // and false, just like a key that was never stored.
    struct {
        const char* key;
        std::int64_t integer;
        double number;
        bool flag;
        const char* text;
    } cases[] = {{"integer", 1, 1, true, "1"},     {"number", 1'000'000, 1e6, true, "1000000"},
                 {"share", 0, 0.35, true, "0.35"}, {"flag", 1, 1, true, "1"},
                 {"text", 17, 17, true, "17"},     {"words", 0, 0, false, "罗定"},
                 {"never stored", 0, 0, false, ""}};
    for (const auto& [key, integer, number, flag, text] : cases) {
        EXPECT_EQ(store.integer(key), integer) << key;
        EXPECT_EQ(store.number(key), number) << key;
        EXPECT_EQ(store.flag(key), flag) << key;
        EXPECT_EQ(store.text(key), text) << key;
    }
}

TEST_F(settings_test, any_text_outlives_a_restart) {
    // The length is given because of the zero byte inside. Tab and newline part the fields and
    // lines of the file, and a backslash before an n must not come back as a newline.
    const std::string odd("a\tb\nc\\n\0d\\", 10);
    {
        setting_store store(file);
        store.set_text("twice", "old");
        store.set_text("twice", "new");
        store.set_text(odd, odd);
        store.set_text("emptied", "x");
        store.set_text("emptied", "");
    }
    setting_store store(file);
    EXPECT_EQ(store.text("twice"), "new");
    EXPECT_EQ(store.text(odd), odd);
    EXPECT_EQ(store.text("emptied"), "");
    struct stat what {};
    ::stat(file.c_str(), &what);
    // Only the owner may read or write the file.
    EXPECT_EQ(what.st_mode & 0777, 0600);
}

// A child stores one number after the other and says so through a pipe, until it is killed in the middle of
// it.
TEST_F(settings_test, what_was_stored_survives_a_kill) {
    // The number reached carries over, so each round goes on counting in the file that the last
    // kill left. The later the round, the more reports are awaited: 200 in the first, 903 in the
    // last.
    for (int round = 0, reached = 0; round < 20; ++round) {
        int said[2];
        ASSERT_EQ(::pipe(said), 0);
        const pid_t child = ::fork();
        if (child == 0) {
            setting_store store(file);
            // Has no end of its own, so the child never gets to the parent's code below.
            for (int value = reached + 1;; ++value) {
                store.set_integer("count", value);
                store.set_text("other " + std::to_string(value % 50), std::string(value % 300, 'x'));
                // Said only after both calls have returned: whatever the parent reads here has to
                // be in the file.
                if (::write(said[1], &value, sizeof value) < 0) ::_exit(1);
            }
        }
        ::close(said[1]);
        for (int seen = 0, value; seen<200 + 37 * round&& ::read(said[0], &value, sizeof value)> 0; ++seen)
            reached = value;
        ::kill(child, SIGKILL);
        ::waitpid(child, nullptr, 0);
        // Takes in what was said between the last read and the kill. The parent closed its own
        // writing end and the child is gone, so the read ends instead of waiting.
        for (int value; ::read(said[0], &value, sizeof value) > 0;) reached = value;
        ::close(said[0]);

        setting_store store(file);
        // The child may have stored one number more than it could tell, hence no equality. That
        // one has another "other" key, so the entry of the number reached is intact: for 1270 it
        // is "other 20" with 70 letters.
        ASSERT_GE(store.integer("count"), reached);
        ASSERT_EQ(store.text("other " + std::to_string(reached % 50)).size(), std::size_t(reached % 300));
    }
    EXPECT_LT(std::filesystem::file_size(file), 2'000'000u) << "what was overwritten is never thrown away";
}

// What a battery that fell out leaves behind: a line cut short, or blocks that were never written.
TEST_F(settings_test, a_damaged_end_costs_only_itself) {
    // In turn: a line without its newline, a line that ends properly but has zeros in it, and
    // nothing but zeros.
    for (const std::string& damage :
         {std::string("phone\t138"), std::string("pho\0\0\0\0\n", 8), std::string(64, '\0')}) {
        std::ofstream(file, std::ios::trunc) << "coins\t5\n" << damage;
        {
            setting_store store(file);
            EXPECT_EQ(store.integer("coins"), 5);
            EXPECT_FALSE(store.has("phone"));
            // Written behind the damage. Were it simply joined to the broken line, the second
            // opening would not find the name.
            store.set_text("name", "a");
        }
        setting_store store(file);
        EXPECT_EQ(store.integer("coins"), 5);
        EXPECT_EQ(store.text("name"), "a");
    }
}

TEST_F(settings_test, a_full_disk_costs_nothing_once_there_is_room) {
    setting_store store(file);
    store.set_text("first", std::string(300, 'a'));

    rlimit before{};
    ::getrlimit(RLIMIT_FSIZE, &before);
    // Room for the first line of 300 letters but not for two. The hard limit stays as it was, so
    // that the soft one can be raised again.
    const rlimit tight{500, before.rlim_max};
    // The default action of this signal would end the test process; ignored, it leaves the write
    // to fail with an error.
    const auto handler = ::signal(SIGXFSZ, SIG_IGN);
    ::setrlimit(RLIMIT_FSIZE, &tight);
    store.set_text("second", std::string(300, 'b'));  // half of it fits
    ::setrlimit(RLIMIT_FSIZE, &before);
    ::signal(SIGXFSZ, handler);

    EXPECT_EQ(setting_store(file).text("first"), std::string(300, 'a'));
    // This store also brings the second text to the disk, which had no room before.
    store.set_integer("third", 3);
    EXPECT_EQ(setting_store(file).text("second"), std::string(300, 'b'));
    EXPECT_EQ(setting_store(file).integer("third"), 3);
}

TEST_F(settings_test, a_second_window_takes_nothing_from_the_first) {
    setting_store first(file), second(file);
    first.set_text("before", "1");
    // Both stores were opened on an empty file, so the second knows neither "before" nor "after".
    // If it rewrote the file from what it knows, the values of the first would be lost.
    second.overwrite({{"other", "2"}});
    first.set_text("after", "3");
    second.clear({"before", "after"});
    const setting_store again(file);
    EXPECT_EQ(again.text("before"), "1");
    EXPECT_EQ(again.text("after"), "3");
}

TEST_F(settings_test, what_is_cleared_stays_gone_and_what_is_spared_stays) {
    {
        setting_store store(file);
        store.set_text("phone", "13800138000");
        store.set_text("orders", "A1");
        // The list names what is kept, not what goes. A spared name that was never stored must not
        // come into being by it.
        store.clear({"orders", "never stored"});
        store.set_integer("later", 2);
    }
    const setting_store again(file);
    EXPECT_FALSE(again.has("phone"));
    EXPECT_FALSE(again.has("never stored"));
    EXPECT_EQ(again.text("orders"), "A1");
    EXPECT_EQ(again.integer("later"), 2);
}

TEST_F(settings_test, what_is_overwritten_leaves_the_disk) {
    setting_store store(file);
    store.set_text("account", "first key");
    store.set_text("account", "second key");
    store.set_integer("club", 12345);
    store.set_integer("club", 0);
    // The club isn't named here, yet its old number has to vanish from the file along with both
    // old keys, while its present 0 stays.
    store.overwrite({{"account", ""}, {"time", "0"}});
    store.set_integer("later", 2);

    const std::string journal = *read_whole(file.string());
    for (const char* gone : {"key", "12345"}) EXPECT_EQ(journal.find(gone), journal.npos) << gone;
    const setting_store again(file);
    EXPECT_TRUE(again.has("club"));
    EXPECT_EQ(again.text("time"), "0");
    EXPECT_EQ(again.integer("later"), 2);
}

}  // namespace
}  // namespace lumora
