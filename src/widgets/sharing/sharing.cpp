/*
 * Keeps one record of which view asked for a share and until when, and locks the screen for the
 * same length of time. begin_share writes the record, replacing an earlier one, and share_is_due
 * takes it out to decide whether what has come may still go on.
 */
#include "widgets/sharing/sharing.h"

#include "core/views/tell_player.h"
#include "core/views/view.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "session/web/picture_cache.h"
#include "session/web/web_requests.h"

namespace lumora {

namespace {

constexpr const char* opening_wechat = "正在打开微信,请稍等....";
constexpr double patience = picture_patience + 1;  // nothing that is shared takes longer to come

struct {
    handle<view> asker;
    double until = 0;
} under_way;

}  // namespace

void begin_share(view& asker) {
    under_way = {asker, the_clock().now() + patience};
    lock_screen(opening_wechat, patience);
}

bool share_is_due() {
    // Emptying the record while reading it lets one begin_share be answered with yes once at most;
    // a second call finds no asker. The asker is tested first because closing() is called through
    // it.
    const auto [asker, until] = std::exchange(under_way, {});
    return asker && !asker->closing() && the_clock().now() <= until;
}

void lock_for_wechat() { lock_screen(opening_wechat, 5); }

void share_link_to_friends(view& asker, const std::string& thumbnail_url, const std::string& title,
                           const std::string& content, const std::string& link) {
    begin_share(asker);
    http_share_download_request({"open_wx_friends", thumbnail_url, files().writable() / "img.png"}, title,
                                content, link);
}

}  // namespace lumora
