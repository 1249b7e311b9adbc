/*
 * Checks, row by row, which gate the server's parameters and the installed app lead to: open, too
 * old or under review.
 */
#include "launch/start/gates.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

namespace lumora {
namespace {

TEST(gates, keep_old_apps_out_and_show_reviewers_less) {
    const profile android{.device = platform::android, .app_version = "1.0.7"};
    const profile ios{.device = platform::ios, .app_version = "1.0.7"};
    profile vivo = android, huawei = android;
    vivo.ChannleAppID = C_ID::vivo;
    huawei.ChannleAppID = C_ID::huawei;

    // A minimum lets its own version in: 1.0.7 passes 1.0.7 and fails 1.0.8. It counts for its own
    // platform, and an iOS app equal to "appstore" passes even below ios_min. Review needs the
    // exact version. For vivo, review_vv counts when review_android is there as "0", but not when
    // that is missing; huawei ignores it.
    struct {
        const char* params;
        profile installed;
        launch_gate gate;
    } const cases[] = {
        {"{}", android, launch_gate::open},
        {R"({"android_min": "1.0.8"})", android, launch_gate::too_old},
        {R"({"android_min": "1.0.7"})", android, launch_gate::open},
        {R"({"android_min": "1.0.8"})", ios, launch_gate::open},
        {R"({"ios_min": "1.1.0"})", ios, launch_gate::too_old},
        {R"({"ios_min": "1.1.0", "appstore": "1.0.7"})", ios, launch_gate::open},
        {R"({"ios_min": "1.1.0", "android_min": "1.1.0", "review_ios": "1.0.1"})", {}, launch_gate::open},
        {R"({"review_android": "1.0.7"})", vivo, launch_gate::review},
        {R"({"review_android": "0", "review_vv": "1.0.7"})", vivo, launch_gate::review},
        {R"({"review_android": "0", "review_vv": "1.0.7"})", huawei, launch_gate::open},
        {R"({"review_vv": "1.0.7"})", vivo, launch_gate::open},
        {R"({"review_ios": "1.0.7"})", ios, launch_gate::review},
    };
    // The parameters are printed with a failure, as the rows have no names.
    for (auto& each : cases)
        EXPECT_EQ(check_gates(nlohmann::json::parse(each.params), each.installed), each.gate) << each.params;
}

}  // namespace
}  // namespace lumora
