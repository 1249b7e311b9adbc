#include "hall/plain_hall.h"

#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "launch/start/harbour.h"
#include "widgets/notices.h"

namespace lumora {

void plain_hall::opened() {
    fit_harbour(get("img_harbour"));
    show_notices(*this, {.enters_rooms = true, .knows_strong_locks = true});
    on_press("bt_quit", [] { g_notifyer->quit_to_login(); });

    auto& name = get<label>("label_nickname");
    constexpr float up_to_the_button = 290;
    api_show_StringWithEllipsis(name, get_my_name(), name.style().size, up_to_the_button);
    set_text("label_id", "ID " + std::to_string(get_my_id()));
    set_text("label_coins_count", format_coins(double(get_my_coin())));
    show_portrait(get<image>("im_head_view"), get_my_id());
}

}  // namespace lumora
