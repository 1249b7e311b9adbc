// Pictures that servers name by their address: QR codes, posters, goods. Each is downloaded once, and served
// from its file for as long as that exists. The cache enters the routes of its own downloads.
#pragma once

#include "core/events.h"

namespace lumora {

class image;
class route_table;

struct cached_picture {
    std::string img_path;
    int product_id = 0;  // of goods
};

// Who asks: how the file is named, the id of its download, and how its arrival is told.
struct picture_kind {
    const char* prefix;
    const char* request_id;
    event<cached_picture> arrived;
};

inline constexpr event<cached_picture> ui_notify_vipqrcode_download_success{
    "ui_notify_vipqrcode_download_success"};
inline constexpr event<cached_picture> ui_notify_buycard_download_success{
    "ui_notify_buycard_download_success"};
inline constexpr event<cached_picture> ui_notify_qrcode_download_success{"ui_notify_qrcode_download_success"};
inline constexpr event<cached_picture> ui_notify_download_activity_img{"ui_notify_download_activity_img"};
inline constexpr event<cached_picture> ui_notify_taskshare_download_success{
    "ui_notify_taskshare_download_success"};
inline constexpr event<cached_picture> ui_notify_alianceshare_download_success{
    "ui_notify_alianceshare_download_success"};
inline constexpr event<cached_picture> ui_notify_mycard_download_success{"ui_notify_mycard_download_success"};
inline constexpr event<cached_picture> ui_notify_hallshare_download_success{
    "ui_notify_hallshare_download_success"};
inline constexpr event<cached_picture> ui_notify_exchange_download_success{
    "ui_notify_exchange_download_success"};

namespace picture_of {
inline constexpr picture_kind vip{"share_vip_", "download_vip_qrcode_img",
                                  ui_notify_vipqrcode_download_success};
inline constexpr picture_kind buy_card{"activity_buy_", "download_activity_buycard_img",
                                       ui_notify_buycard_download_success};
inline constexpr picture_kind share{"share_", "download_qrcode_img", ui_notify_qrcode_download_success};
inline constexpr picture_kind activity{"share_", "download_activity_img", ui_notify_download_activity_img};
inline constexpr picture_kind task_share{"task_share_", "download_taskshare_qrcode_img",
                                         ui_notify_taskshare_download_success};
inline constexpr picture_kind promoter{"spread_", "download_qrcode_img", ui_notify_qrcode_download_success};
inline constexpr picture_kind union_share{"aliance_share_", "download_aliance_share_img",
                                          ui_notify_alianceshare_download_success};
inline constexpr picture_kind union_card{"mycard_", "download_get_mycard_img",
                                         ui_notify_mycard_download_success};
inline constexpr picture_kind hall_share{"hall_share_", "download_hallshare_qrcode_img",
                                         ui_notify_hallshare_download_success};
inline constexpr picture_kind goods{"exchange", "download_exchange_img", ui_notify_exchange_download_success};
}  // namespace picture_of

std::string cached_picture_path(const picture_kind& kind, const std::string& url, int product_id = 0);

// Raises the kind's event once the file is there, and never before the next frame; a failure tells nothing.
// Nothing is fetched when the asker has gone by then.
void fetch_picture(node& asker, const picture_kind& kind, const std::string& url, int product_id = 0);

// The same for a node that wants one picture at a time, and no other that arrives: a later wish replaces the
// earlier, and an empty address only ends it.
void await_picture(node& asker, const picture_kind& kind, const std::string& url,
                   std::function<void(const std::string& img_path)> arrived, int product_id = 0);

// The image takes the picture in its own size, and becomes visible.
void show_cached_picture(image& into, const picture_kind& kind, const std::string& url, int product_id = 0);

void enter_picture_routes(route_table& table);

}  // namespace lumora
