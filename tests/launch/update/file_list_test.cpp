/*
 * Checks the reading of file lists, which decide where an update writes, and the signature over
 * them. The helpers build a list as JSON text with one name, as a file or as a folder, and hand it
 * to read_file_list, which gives nothing for a list that it refuses. The fixture swaps the log
 * sink for one that drops messages, and puts the former one back at the end.
 */
#include "launch/update/file_list.h"

#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "engine/system/log.h"
#include "file_lists.h"

namespace lumora {
namespace {

using json = nlohmann::json;

// The version is a string here and a number in read_with_folder; both have to be accepted.
std::optional<file_list> read_with(const std::string& name, RequestFile kind) {
    return read_file_list(
        json{{"version", "7"}, {"fileInfoList", {{{"name", name}, {"code", "c"}, {"size", 3}}}}}.dump(),
        kind);
}

std::optional<file_list> read_with_folder(const std::string& name, RequestFile kind) {
    return read_file_list(
        json{{"version", 7}, {"dirPaths", {{{"name", name}}}}, {"fileInfoList", json::array()}}.dump(), kind);
}

struct lists : testing::Test {
    log_sink before = set_log_sink([](severity, const std::string&) {});
    ~lists() override { set_log_sink(before); }
};

// Each would write outside of upd/, over a module that was vouched for, or over what an update works with.
TEST_F(lists, refuse_names_that_lead_elsewhere) {
    for (const std::string name :
         {"", "/etc/passwd", "../x", "a/../../x", ".", "./src_update/x", "src_update/x", "flist",
          "flistcache", "flistcache/x", "src_flistcache", "a.png.upd"}) {
        EXPECT_FALSE(read_with(name, RequestFile::RES)) << name;
        EXPECT_FALSE(read_with_folder(name, RequestFile::RES)) << name;
    }
    // As a file this name is refused; as a folder it's accepted but left out of dirPaths, as the
    // last check shows.
    EXPECT_FALSE(read_with("src_update", RequestFile::RES));
    for (const std::string name : {"../x", "../flistcache", "src_flistcache", "src_flist"})
        EXPECT_FALSE(read_with(name, RequestFile::SRC)) << name;

    EXPECT_TRUE(read_with("common/a b.png", RequestFile::RES));
    EXPECT_TRUE(read_with_folder("common/", RequestFile::RES));
    EXPECT_THAT(read_with_folder("src_update", RequestFile::RES)->dirPaths, testing::IsEmpty());
}

TEST_F(lists, are_read_as_they_were_written) {
    const file_list written{12, {"a", "a/b"}, {{"a/b/c.png", "code", 300}, {"d", std::nullopt, 0}}};
    const auto read = read_file_list(write_file_list(written), RequestFile::RES);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->version, 12);
    EXPECT_EQ(read->dirPaths, written.dirPaths);
    EXPECT_EQ(read->fileInfoList[0].size, 300);
    EXPECT_EQ(read->fileInfoList[1].code, std::nullopt);
    // The second file has no code. That is fine among resources, where it stays nullopt, but it
    // makes a list of modules unusable as a whole.
    EXPECT_FALSE(read_file_list(write_file_list(written), RequestFile::SRC)) << "a module needs its code";
    for (const char* text : {"", "[]", "{}", "<html>", R"({"fileInfoList": 3})", R"({"fileInfoList": [3]})"})
        EXPECT_FALSE(read_file_list(text, RequestFile::RES)) << text;
}

TEST_F(lists, are_vouched_for_by_one_key_and_to_the_letter) {
    const signing_key key(""), other("");
    const std::string text = "a list", signature = key.sign(text);
    EXPECT_TRUE(is_signed(text, signature, key.public_half()));
    EXPECT_FALSE(is_signed("a lisT", signature, key.public_half()));
    EXPECT_FALSE(is_signed(text, signature, other.public_half()));
    EXPECT_FALSE(is_signed(text, "", key.public_half()));
    EXPECT_FALSE(is_signed(text, signature, ""));
    // A key that can't be read gives false, as a wrong one does.
    EXPECT_FALSE(is_signed(text, signature, "no key"));
}

}  // namespace
}  // namespace lumora
