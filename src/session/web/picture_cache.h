// Pictures that servers name by their address: QR codes, posters, goods. Each is downloaded once, and served
// from its file for as long as that exists. The cache enters the routes of its own downloads.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class image;
class route_table;

// Who asks: how the file is named, and the id of its download.
struct picture_kind {
    const char* prefix;
    const char* request_id;
};

namespace picture_of {
inline constexpr picture_kind vip{"share_vip_", "download_vip_qrcode_img"};
inline constexpr picture_kind buy_card{"activity_buy_", "download_activity_buycard_img"};
inline constexpr picture_kind share{"share_", "download_qrcode_img"};
inline constexpr picture_kind activity{"share_", "download_activity_img"};
inline constexpr picture_kind task_share{"task_share_", "download_taskshare_qrcode_img"};
inline constexpr picture_kind promoter{"spread_", "download_qrcode_img"};
inline constexpr picture_kind union_share{"aliance_share_", "download_aliance_share_img"};
inline constexpr picture_kind union_card{"mycard_", "download_get_mycard_img"};
inline constexpr picture_kind hall_share{"hall_share_", "download_hallshare_qrcode_img"};
inline constexpr picture_kind goods{"exchange", "download_exchange_img"};
}  // namespace picture_of

inline constexpr double picture_patience = 15;  // seconds that one may take to come

std::string cached_picture_path(const picture_kind& kind, const std::string& url, int product_id = 0);

// Tells the asker where the picture lies, and never before the next frame; a failure tells nothing. He wants
// one at a time: a later wish replaces the earlier, and an empty address only ends it. Nothing is fetched
// when he has gone by then.
void await_picture(node& asker, const picture_kind& kind, const std::string& url,
                   std::function<void(const std::string& img_path)> arrived, int product_id = 0);

// The image takes the picture in its own size, and becomes visible.
void show_cached_picture(image& into, const picture_kind& kind, const std::string& url, int product_id = 0);

void enter_picture_routes(route_table& table);

}  // namespace lumora
