// The ways to log in, as questions to the web API.
#pragma once

#include "core/app/notify_center.h"
#include "host/events.h"

namespace lumora {

// One at a time, and none once the player is in: phones and stores may answer twice, and another session
// would end the first.
void request_login(const std::string& url);

// Empty for a credential that holds none of the tokens.
std::string login_url(const login_credential& credential);
std::string login_url(const huawei_credential& credential);

// As the last time on this phone.
struct saved_login {
    std::string openid;
    std::string userType;  // LOGIN_TYPE

    bool can_be_repeated() const;  // not for guests
};
saved_login read_saved_login();
std::string login_url(const saved_login& last);

std::string phone_login(const std::string& phone, const std::string& code);

}  // namespace lumora
