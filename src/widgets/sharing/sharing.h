// What the ways of sharing to WeChat have in common.
#pragma once

namespace lumora {

inline constexpr const char* nothing_to_share = "当前无分享地址配置";

// Until the phone tells that the share is over or, as not all of them do, for five seconds.
void lock_for_wechat();

// Fetches the thumbnail; the route of its download hands the link to a chat.
void share_link_to_friends(const std::string& thumbnail_url, const std::string& title,
                           const std::string& content, const std::string& link);

}  // namespace lumora
