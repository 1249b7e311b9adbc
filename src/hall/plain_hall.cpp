#include "hall/plain_hall.h"

#include "core/notify_center.h"
#include "core/texts.h"
#include "core/user_record.h"
#include "launch/harbour.h"
#include "widgets/notices.h"

namespace lumora {

void plain_hall::opened() {
    fit_harbour(get("img_harbour"));
    show_notices(*this, {.enters_rooms = true, .knows_strong_locks = true});
    on_press("bt_quit", [] { g_notifyer->quit_to_login(); });

    set_text("label_nickname", get_my_name());
    set_text("label_id", "ID " + std::to_string(get_my_id()));
    set_text("label_coins_count", format_coins(double(get_my_coin())));
    show_portrait(get<image>("im_head_view"), get_my_id());
}

}  // namespace lumora
