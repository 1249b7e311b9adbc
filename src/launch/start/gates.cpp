/*
 * Sorts an installed app into one gate by comparing its version with version texts among the
 * parameters. Each comparison first asks whether its key is there, so a missing parameter holds
 * nobody back. A client that is neither Android nor iOS matches no rule and finds the gate open.
 * The age is asked before the review, so a version that meets both conditions is too old.
 */
#include "launch/start/gates.h"

#include "core/app/launch_tools.h"
#include "core/wire/read_json.h"

namespace lumora {

namespace {

using json = nlohmann::json;

bool is_version(const json& params, const char* key, const profile& installed) {
    return has(params, key) && Launcher::VersionCompare(installed.app_version, read_text(params, key)) == 0;
}

bool is_below(const json& params, const char* key, const profile& installed) {
    return has(params, key) && Launcher::VersionCompare(installed.app_version, read_text(params, key)) < 0;
}

bool is_too_old(const json& params, const profile& installed) {
    if (installed.is_android()) return is_below(params, "android_min", installed);
    // With ios_min 3.0 and appstore 2.9, an installed 2.9 goes on although it is below the
    // minimum, while 2.8 is too old.
    return installed.is_ios() && is_below(params, "ios_min", installed) &&
           !is_in_app_store(params, installed);
}

bool is_under_review(const json& params, const profile& installed) {
    if (installed.is_ios()) return is_version(params, "review_ios", installed);
    // Without review_android the stores' own keys are not looked at either.
    if (!installed.is_android() || !has(params, "review_android")) return false;
    static const std::map<int, const char*> by_store = {
        {C_ID::vivo, "review_vv"}, {C_ID::huawei, "review_hw"}, {C_ID::yyb, "review_yyb"}};
    const auto store = by_store.find(installed.ChannleAppID);
    // Either key is enough: with review_android 2.0 and review_hw 2.1, version 2.1 is under review
    // from huawei but open from vivo, unless review_vv names it too.
    return is_version(params, "review_android", installed) ||
           (store != by_store.end() && is_version(params, store->second, installed));
}

}  // namespace

launch_gate check_gates(const json& params, const profile& installed) {
    if (is_too_old(params, installed)) return launch_gate::too_old;
    return is_under_review(params, installed) ? launch_gate::review : launch_gate::open;
}

bool is_in_app_store(const json& params, const profile& installed) {
    return installed.is_ios() && is_version(params, "appstore", installed);
}

}  // namespace lumora
