#include "hall/data/again_view.h"

#include "core/app/notify_center.h"
#include "hall/data/hall_data.h"
#include "session/entry/update_manager.h"
#include "widgets/events.h"
#include "widgets/notices/notices.h"

namespace lumora {

void again_view::opened() {
    const auto lead_to_hall = [](msg_box_data& box) {
        box.confirm = box.cancel = [] { g_notifyer->replace_app_scene(app_state::hall); };
    };
    show_notices(*this,
                 {.boxes = parent(), .locks = parent(), .change_box = lead_to_hall, .enters_rooms = true});
    // The web API may end a request without a word; the player would stay here for good.
    listen(ui_notify_loading_timeout, [](const loading_timeout& over) {
        if (over.loading_name != connect_room_socket) fail_entry(entry_failed_text);
    });
}

}  // namespace lumora
