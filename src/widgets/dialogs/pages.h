// The two texts that every player agrees to, opened from the log-in and from the dialogs that ask for
// consent.
#pragma once

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/views/dialogs.h"

namespace lumora {

inline void open_user_agreement(node& root, const char* title = "游戏用户协议") {
    gt::openUrlWebView(
        g_client.UserAgreementUrl.empty() ? the_build().UserAgreementUrl : g_client.UserAgreementUrl, root,
        title);
}

inline void open_privacy_policy(node& root, const char* title = "隐私保护指引") {
    gt::openUrlWebView(g_client.PrivacyUrl.empty() ? the_build().PrivacyUrl : g_client.PrivacyUrl, root,
                       title);
}

}  // namespace lumora
