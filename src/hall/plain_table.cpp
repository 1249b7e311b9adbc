#include "hall/plain_table.h"

#include "core/client.h"
#include "core/notify_center.h"
#include "core/room_users.h"
#include "core/texts.h"
#include "widgets/notices.h"

namespace lumora {

void plain_table::opened() {
    g_client.isGameLoadingTips = false;
    g_room.max_user_count = largest_table;
    show_notices(*this);
    listen(ui_notify_reconnect_scene, [this] { show_players(); });
    listen(ui_notify_headimg_download_success, [this](const head_image& head) {
        const auto view_id = get_room_user_viewid_by_id(head.user);
        if (!view_id) return;
        node& place = *seat_of(*view_id).find("im_head_view");
        api_create_circle_ImageView(head.img_path, place, &place);
    });
    on_press("bt_leave", [] { g_notifyer->replace_app_scene(app_state::hall); });
    show_players();
}

void plain_table::show_players() {
    set_text("label_room", "房号 " + std::to_string(get_room_info().tableId));
    for (int view_id = 1; view_id <= largest_table; ++view_id) {
        const room_user* player = get_room_user_by_viewid(view_id);
        seat_of(view_id).set_visible(player);
        if (!player) continue;
        seat_of(view_id).find<label>("label_nickname")->set_text(player->nickname);
        request_user_portrait(player->userId);
    }
}

node& plain_table::seat_of(int view_id) { return get("seat_" + std::to_string(view_id)); }

}  // namespace lumora
