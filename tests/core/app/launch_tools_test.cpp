/*
 * Checks the small helpers a launch depends on: comparing versions, checking a file against its
 * digest, telling the store from the package name and setting build options by name. The last two
 * work on global state, so these tests copy it first and put it back at the end.
 */
#include "core/app/launch_tools.h"

#include <gtest/gtest.h>

#include "core/app/build_settings.h"
#include "core/app/profile.h"

namespace lumora {

// Parts are compared as numbers, so 1.0.9 is below 1.0.10 although it is greater as text. Missing
// parts count as zero, which makes "1.0" equal to "1.0.0".
TEST(launch_tools, compare_versions_from_the_left) {
    EXPECT_GT(Launcher::VersionCompare("1.1.0", "1.0.4"), 0);
    EXPECT_LT(Launcher::VersionCompare("1.0.9", "1.0.10"), 0);
    EXPECT_EQ(Launcher::VersionCompare("1.0", "1.0.0"), 0);
    EXPECT_LT(Launcher::VersionCompare("1.0", "1.0.4"), 0);
    EXPECT_LT(Launcher::VersionCompare("", "1.0.4"), 0);
    EXPECT_GT(Launcher::VersionCompare("2.3.1", ""), 0);
}

TEST(launch_tools, digest_files_as_their_hexadecimal_text) {
    EXPECT_TRUE(Launcher::checkFileDataWithMd5("abc", "0e04049912772820000827e2da893ae2"));
    EXPECT_TRUE(Launcher::checkFileDataWithMd5("", to_md5("")));
    EXPECT_FALSE(Launcher::checkFileDataWithMd5("abd", "0e04049912772820000827e2da893ae2"));
    // Without an expected digest there is nothing to compare, and the content is accepted.
    EXPECT_TRUE(Launcher::checkFileDataWithMd5("abd", std::nullopt));
}

TEST(launch_tools, tell_the_store_by_the_package) {
    const profile before = the_profile();
    the_profile() = {
        .device = platform::android, .app_version = "1.0.5", .package_name = "com.orvex.lumora.huawei"};
    Launcher::setAppChannel();
    EXPECT_EQ(the_profile().ChannleAppID, C_ID::common);  // too old to be asked
    the_profile().app_version = "1.1.0";
    Launcher::setAppChannel();
    EXPECT_EQ(the_profile().ChannleAppID, C_ID::huawei);
    // The version text is built from the current profile, so it already shows the changed 1.1.0.
    EXPECT_EQ(Launcher::getGameVersion(), "A_1.1.0_0");
    the_profile() = before;
}

TEST(build_settings, are_set_by_name) {
    const build_settings before = the_build();
    EXPECT_TRUE(set_build_setting("down_url", "https://example.org/app"));
    EXPECT_EQ(Launcher::download_page(), "https://example.org/app");
    // An unknown name is refused with false.
    EXPECT_FALSE(set_build_setting("password", "x"));
    the_build() = before;
}

}  // namespace lumora
