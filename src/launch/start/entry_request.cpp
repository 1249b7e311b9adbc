/*
 * Finds out the server addresses that the client needs before it can go on. send() requests the
 * entry configuration; a usable answer fills g_client and the settings, and resolve() lets the
 * launch continue. Failed requests are repeated with growing pauses before the player is asked. An
 * answer that can't be used falls back on the addresses kept from an earlier run.
 * look_for_moved_hall() makes the same request without a launch stage and ignores failures.
 */
#include "launch/start/entry_request.h"

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

using json = nlohmann::json;

// begin() sets requestIndex to 1, so failures are followed by pauses of 1, 1.5 and 2 seconds, and
// the fourth one brings up a box.
constexpr int requestMax = 3;

struct kept_address {
    std::string client_values::*value;
    const char* key;
};
// One table for loading, testing and storing, so that the three steps cover the same addresses.
constexpr kept_address bases[] = {{&client_values::Domain_url, "Domain_url_cache"},
                                  {&client_values::PHP_URL, "PHP_URL_cache"},
                                  {&client_values::SOCKET_URL, "SOCKET_URL_cache"}};

void use_kept_addresses() {
    for (auto& [value, key] : bases) g_client.*value = settings().text(key);
}

bool knows_all_bases() {
    return std::ranges::none_of(bases, [](auto& base) { return (g_client.*base.value).empty(); });
}

std::string entry_address() { return "https://" + the_build().IP_WEB_CONFIG + "/cc"; }

bool names(const json& data, const char* member, const char* scheme) {
    if (read_text(data, member).starts_with(scheme)) return true;
    log_warning(entry_address(), " gives no ", member, " that begins with ", scheme);
    return false;
}

// False when the answer lacks one that the client can't do without.
bool use_addresses(const json& data) {
    // These tests come before the first assignment, so a bad answer leaves the earlier addresses
    // untouched. "http" also lets https through, and "ws" lets wss through.
    if (!names(data, "ossUrl", "https://") || !names(data, "apiUrl", "http") ||
        !names(data, "centerUrl", "ws"))
        return false;
    const std::string store = read_text(data, "ossUrl"), api = read_text(data, "apiUrl"),
                      center = read_text(data, "centerUrl");
    g_client.Domain_url = store + "/";
    g_client.PHP_URL = api + "/";
    g_client.SOCKET_URL = center + "/client/";
    // Stored with their endings already added, so use_kept_addresses() can take them as they are.
    for (auto& [value, key] : bases) settings().set_text(key, g_client.*value);

    g_client.PrivacyUrl = read_text(data, "privacyUrl");
    g_client.UserAgreementUrl = read_text(data, "userAgreementUrl");
    g_client.CourseUrl = read_text(data, "studyUrl");
    g_client.ReportUrl = read_text(data, "reportUrl");
    g_client.PromotionUrl = read_text(data, "promotionUrl");
    g_client.shareUrl = read_text(data, "shareUrl");
    return true;
}

void ask_entry(std::function<void(const std::string& answer, int error)> answered) {
    Launcher::http_get(entry_address(), std::move(answered), 5);
}

bool take_answer(const std::string& text) {
    const auto answer = parse_json(text, "the entry configuration");
    return answer && use_addresses(read_object(*answer, "data"));
}

}  // namespace

void look_for_moved_hall() {
    ask_entry([](const std::string& answer, int error) {
        if (!error) take_answer(answer);
    });
}

entry_request::entry_request(launch_stage& stage, std::function<void()> on_resolved)
    : stage(stage), on_resolved(std::move(on_resolved)) {}

// The retry holds a bare this and must not fire once the object is gone.
entry_request::~entry_request() { the_clock().cancel(retry); }

void entry_request::begin() {
    requestIndex = 1;
    send();
}

void entry_request::resumed() {
    if (!resolved) begin();
}

void entry_request::send() {
    // A resume can get here while a retry is waiting, which would otherwise send one more request.
    the_clock().cancel(retry);
    if (the_build().IP_WEB_CONFIG.empty()) return give_up();
    stage.show_status("检查是否有网络中...");
    // If a resume sends request 2 while 1 is still out, a failure of 1 is ignored, but an answer
    // to 1 is still taken.
    ask_entry(life.hold([this, number = ++latest](const std::string& answer, int error) {
        if (resolved) return;
        if (!error)
            answered(answer);
        else if (number == latest)  // else a newer one is on its way
            failed();
    }));
    // Lets answered() go on with the kept addresses when the answer is unusable. A failed request
    // doesn't use them; it goes to failed().
    use_kept_addresses();
}

void entry_request::failed() {
    if (requestIndex <= requestMax) {
        ++requestIndex;
        retry = the_clock().after(0.5 * requestIndex, [this] { send(); });
    } else if (!isFirstTry) {
        stage.showNotips("检测到您的手机网络异常，请点击按钮重试！\n(苹果手机用户请检查网络访问权限是否允许)",
                         life.hold([this] {
                             // Remembers that the player has had his retry: if the new round fails
                             // as well, the other box comes up, which ends the app.
                             isFirstTry = true;
                             begin();
                         }));
    } else {
        stage.showNotips(
            "检测到您的手机还没开启网络，请先开启网络在启动游戏!\n(苹果手机用户请检查网络访问权限是否允许)",
            end_app);
    }
}

void entry_request::answered(const std::string& text) {
    if (take_answer(text) || knows_all_bases()) return resolve();
    give_up();
}

void entry_request::give_up() { stage.showNotips("获取网络配置异常，请先重启游戏在进入!", end_app); }

// A resume may have started requests anew while a box or a retry was waiting.
void entry_request::resolve() {
    // From here on, late answers are dropped in send() and resumed() does nothing.
    resolved = true;
    the_clock().cancel(retry);
    stage.hide_notips();
    on_resolved();
}

}  // namespace lumora
