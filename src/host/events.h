// What a device and its store have to say.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

// One of the tokens is set, by the way the player logs in.
struct login_credential {
    std::string token = {};          // WeChat
    std::string token_apple = {};    // with a nickname
    std::string token_channel = {};  // with a nickname
    std::string token_win32 = {};
    std::string nickname = {};  // URL-encoded
};

struct huawei_credential {
    std::string token;  // URL-encoded
};

inline constexpr event<login_credential> bridge_notify_wx_response{"bridge_notify_wx_response"};
inline constexpr event<huawei_credential> bridge_notify_huawei_response{"bridge_notify_huawei_response"};
// The address of the whole question.
inline constexpr event<std::string> bridge_notify_yyb_response{"bridge_notify_yyb_response"};
inline constexpr event<> ui_notify_updateUserDataBack{"ui_notify_updateUserDataBack"};  // real name known

}  // namespace lumora
