#include "widgets/sharing/sharing.h"

#include "core/events.h"
#include "engine/system/files.h"
#include "session/web/web_requests.h"

namespace lumora {

void lock_for_wechat() { events().raise(ui_notify_lock_screen, {.text = "正在打开微信,请稍等...."}); }

void share_link_to_friends(const std::string& thumbnail_url, const std::string& title,
                           const std::string& content, const std::string& link) {
    lock_for_wechat();
    http_share_download_request({"open_wx_friends", thumbnail_url, files().writable() / "img.png"}, title,
                                content, link);
}

}  // namespace lumora
