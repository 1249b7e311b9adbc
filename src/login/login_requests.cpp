#include "login/login_requests.h"

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/player/stored_settings.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"

namespace lumora {

namespace {

using fields = std::vector<web_field>;

fields operator+(fields first, const fields& more) {
    first.insert(first.end(), more.begin(), more.end());
    return first;
}

fields this_client() { return {{"pos", encoded{g_client.Gps_posData}}, {"clientVersion", g_version}}; }

web_field mobile_type() { return {"mobileType", the_profile().is_ios() ? 2 : 1}; }

// Newer builds are registered at WeChat under another name.
fields wechat_account() {
    const char* first = the_profile().is_ios() ? "1.0.3" : "1.0.4";
    const bool newer =
        !the_profile().is_desktop() && Launcher::VersionCompare(Launcher::getAppVersion(), first) >= 0;
    return newer ? fields{{"useOthWx", "quarn"}} : fields{};
}

std::string ask(const char* path, const fields& what) { return with_query(game_gps_url + path, what); }

}  // namespace

void request_login(const std::string& url) {
    if (g_client.log_in_question) return;
    const auto question = std::make_shared<bool>();
    g_client.log_in_question = question;
    const auto ended = [question](bool succeeded) {
        if (!succeeded && g_client.log_in_question == question) g_client.log_in_question.reset();
    };
    g_notifyer->request_http_event({.event_name = login_event, .url = url, .about = url, .ended = ended});
}

std::string login_url(const login_credential& from) {
    const fields nickname = {{"nickname", encoded{from.nickname}}, mobile_type()};
    if (!from.token_win32.empty())
        return ask("guestLogin",
                   fields{{"openid", from.token_win32}} + this_client() + fields{mobile_type()});
    if (!from.token_apple.empty())
        return ask("guestLogin", fields{{"openid", from.token_apple}} + this_client() + nickname);
    if (!from.token_channel.empty())
        return ask("vivoLogin", fields{{"authtoken", from.token_channel}} + this_client() + nickname);
    if (!from.token.empty())
        return ask("wxLogin",
                   fields{{"token", from.token}} + this_client() + fields{mobile_type()} + wechat_account());
    return "";
}

std::string login_url(const huawei_credential& from) {
    return ask("huaweiLogin", fields{{"token", encoded{from.token}}} + this_client() + fields{mobile_type()} +
                                  wechat_account());
}

bool saved_login::can_be_repeated() const {
    return !openid.empty() && !userType.empty() && userType != std::to_string(LOGIN_TYPE::GUEST);
}

saved_login read_saved_login() {
    return {.openid = user_get_data(login_openid_key, ""), .userType = user_get_data(login_userType_key, "")};
}

std::string login_url(const saved_login& last) {
    return ask(
        "autoLogin",
        {{"openid", last.openid}, {"pos", encoded{g_client.Gps_posData}}, {"userType", last.userType}});
}

std::string phone_login(const std::string& phone, const std::string& code) {
    return with_query(phone_login_url, {{"channelId", channelId},
                                        {"clientVersion", g_version},
                                        {"phone", phone},
                                        {"loginMode", 1},
                                        {"valiCode", code}});
}

}  // namespace lumora
