#include "hall/plain_hall.h"

#include "core/notify_center.h"
#include "core/texts.h"
#include "core/user_record.h"
#include "session/update_manager.h"
#include "widgets/notices.h"

namespace lumora {

void plain_hall::opened() {
    show_notices(*this, {.reports_names = true, .knows_strong_locks = true});
    listen(ui_notify_headimg_download_success, [this](const head_image& head) {
        if (head.user == get_my_id())
            api_create_circle_ImageView(head.img_path, get("im_head_view"), &get("im_head_view"));
    });
    on_press("bt_quit", [] { g_notifyer->quit_to_login(); });

    set_text("label_nickname", get_my_name());
    set_text("label_id", "ID " + std::to_string(get_my_id()));
    set_text("label_coins_count", format_coins(double(get_my_coin())));
    request_user_portrait(get_my_id());
}

}  // namespace lumora
