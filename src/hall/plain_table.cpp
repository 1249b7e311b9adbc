#include "hall/plain_table.h"

#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/views/texts.h"
#include "widgets/notices.h"

namespace lumora {

void plain_table::opened() {
    g_client.isGameLoadingTips = false;
    g_room.max_user_count = largest_table;
    show_notices(*this);
    listen(ui_notify_reconnect_scene, [this] { show_players(); });
    on_press("bt_leave", [] { g_notifyer->replace_app_scene(app_state::hall); });
    show_players();
}

void plain_table::show_players() {
    set_text("label_room", "房号 " + std::to_string(get_room_info().tableId));
    for (int view_id = 1; view_id <= largest_table; ++view_id) {
        node& seat = get("seat_" + std::to_string(view_id));
        const room_user* player = get_room_user_by_viewid(view_id);
        seat.set_visible(player);
        if (!player) continue;
        auto& name = get<label>(seat, "label_nickname");
        api_show_StringWithEllipsis(name, player->nickname, name.style().size, seat.size().width);
        show_portrait(get<image>(seat, "im_head_view"), player->userId);
    }
}

}  // namespace lumora
