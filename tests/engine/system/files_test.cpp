/*
 * Checks a store that reads from a package and from its own folder, and writes into the latter.
 * Each test works in a fresh temporary folder, where files are also put or moved past the store,
 * to see that it goes by what is on the disk.
 */
#include "engine/system/files.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

#include "temporary_folder.h"

namespace lumora {
namespace {

struct files_test : testing::Test {
    temporary_folder folder;
    file_store store{folder / "package", folder / "own"};

    void put(const std::filesystem::path& place, std::string_view text) {
        ASSERT_TRUE(write_whole(folder / place, text));
    }
    static int mode(const std::filesystem::path& place) {
        struct stat what {};
        ::stat(place.c_str(), &what);
        return what.st_mode & 0777;
    }
};

TEST_F(files_test, the_path_added_last_is_searched_first) {
    // Relative paths belong to the package, absolute ones stand for themselves. package/res is
    // searched without being added.
    store.add_search_path("res/hall/");
    store.add_search_path(store.writable() / "upd");

    put("package/res/sign.png", "resources");
    EXPECT_EQ(store.read("sign.png"), "resources");
    put("package/res/hall/sign.png", "hall");
    EXPECT_EQ(store.read("sign.png"), "hall");

    store.write("upd/sign.png", "update");
    EXPECT_EQ(store.read("sign.png"), "update");
    EXPECT_EQ(store.full_path("sign.png"), (folder / "own/upd/sign.png").string());

    // With the update gone the next path answers again, so a place once found must not be
    // remembered blindly.
    store.remove("upd");
    EXPECT_EQ(store.read("sign.png"), "hall");

    // Somebody else puts a whole folder there.
    put("prepared/sign.png", "moved");
    // The store has just answered from hall and hears nothing of this rename, yet must find the
    // new file.
    std::filesystem::rename(folder / "prepared", folder / "own/upd");
    EXPECT_EQ(store.read("sign.png"), "moved");
}

TEST_F(files_test, only_files_are_found) {
    put("package/res/common/list", "");
    EXPECT_TRUE(store.exists("common/list"));
    EXPECT_EQ(store.read("common/list"), "");
    EXPECT_TRUE(store.exists((folder / "package/res/common/list").string()));
    // A folder, a missing name and a path below a file all give nullopt, which differs from the ""
    // of an empty file.
    for (const char* name : {"", "common", "common/", "common/other", "/", "/nowhere/at/all"}) {
        EXPECT_FALSE(store.exists(name)) << name;
        EXPECT_EQ(store.read(name), std::nullopt) << name;
    }
}

TEST_F(files_test, stores_for_its_owner_alone) {
    ASSERT_TRUE(store.write("head/1.png", "a"));
    EXPECT_EQ(mode(folder / "own"), 0700);
    EXPECT_EQ(mode(folder / "own/head"), 0700);
    EXPECT_EQ(mode(folder / "own/head/1.png"), 0600);
}

TEST_F(files_test, a_failed_write_leaves_the_old_content) {
    ASSERT_TRUE(store.write("record", "old"));
    // A folder in that place makes the write fail before the record itself is touched.
    ASSERT_TRUE(store.make_folders("record.new"));  // where the new content would be prepared
    EXPECT_FALSE(store.write("record", "new"));
    EXPECT_EQ(store.read("record"), "old");
    EXPECT_FALSE(store.write("record/below", "a file is no folder"));
    EXPECT_FALSE(store.make_folders("record"));
    EXPECT_FALSE(store.write(std::string(300, 'x') + "/a", "a name that no disk takes"));
}

TEST_F(files_test, removes_folders_but_never_all) {
    store.write("upd/a/b", "");
    EXPECT_TRUE(store.make_folders("upd/a"));
    // An empty name would mean the store's whole own folder.
    EXPECT_FALSE(store.remove(""));
    EXPECT_TRUE(store.exists("upd/a/b"));
    EXPECT_TRUE(store.remove("upd"));
    // True means that it is gone, not that it was there.
    EXPECT_TRUE(store.remove("upd"));
    EXPECT_FALSE(store.exists("upd/a/b"));
}

TEST(files, names_from_outside_stay_below_their_folder) {
    // Dots within a name are fine; it is a whole step of two dots that is refused.
    for (const char* name : {"a", "a/b.png", "..a/b..", "./a"}) EXPECT_TRUE(stays_below(name)) << name;
    using namespace std::string_view_literals;
    // The sv literals keep the zero byte in the last name, where a C string would end after the a.
    for (const auto name : {""sv, "/etc/passwd"sv, "../a"sv, "a/.."sv, "a/../../b"sv, "a\0b"sv})
        EXPECT_FALSE(stays_below(name)) << name;
}

}  // namespace
}  // namespace lumora
