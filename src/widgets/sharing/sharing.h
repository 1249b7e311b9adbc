// What the ways of sharing to WeChat have in common. What is shared takes its time to come, and the screen is
// locked meanwhile. One share is under way at a time, and it ends with the view that has asked for it: nobody
// is thrown into WeChat who has given up on it.
#pragma once

namespace lumora {

class view;

inline constexpr const char* nothing_to_share = "当前无分享地址配置";
inline constexpr const char* no_share_picture = "获取分享图片失败";

void begin_share(view& asker);
bool share_is_due();  // once: what is shared has come, and the asker still waits

// Until the phone tells that the share is over or, as not all of them do, for five seconds.
void lock_for_wechat();

// Fetches the thumbnail; the route of its download hands the link to a chat.
void share_link_to_friends(view& asker, const std::string& thumbnail_url, const std::string& title,
                           const std::string& content, const std::string& link);

}  // namespace lumora
