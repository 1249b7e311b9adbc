/*
 * Shows a player's name, id and head, and on the player's own card the marks of his proofs as
 * well. opened fills in the card and hides the optional buttons; offer_proofs then brings back the
 * real-name button, draws the marks from the stored record and asks the server for news. The
 * answer comes back as an event, on which the marks are drawn again.
 */
#include "hall/dialogs/hall_user_info_view.h"

#include "activities/events.h"
#include "core/app/notify_center.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/dialogs.h"
#include "core/views/texts.h"
#include "engine/scene/image.h"
#include "hall/dialogs/identification_view.h"
#include "hall/dormant/name_and_head.h"
#include "login/login_dialog_view.h"
#include "session/web/ask.h"
#include "widgets/sharing/copying.h"

namespace lumora {

hall_user_info_view::hall_user_info_view() : hall_user_info_view(get_my_id(), get_my_name()) {}

hall_user_info_view::hall_user_info_view(int user_id, std::string user_name)
    : user_id(user_id), user_name(std::move(user_name)) {
    is_easebackout = true;
    is_frame_deal = false;
}

void hall_user_info_view::opened() {
    set_text("label_user_name", "昵称:" + api_set_StringWithEllipsis(user_name, 196, 28));
    set_text("label_user_id", "ID:" + std::to_string(user_id));
    show_portrait(get<image>("label_user_ico"), user_id);

    on_press("bt_close", [this] { remove(); });
    on_press("bt_copy", [this] { copy_and_tell(std::to_string(user_id)); });
    on_press("bt_relogin", [] { g_notifyer->quit_to_login(); });
    on_press("bt_edit", [this] { open<hall_userinfo_editname>(*parent()); });
    for (const char* name :
         {"bt_rebind_phone", "bt_rebind_wx", "bt_edit", "select_1", "select_2", "im_change", "txt_sex"})
        get(name).set_visible(false);
    // The test is by id, so the own card gets its proofs from either constructor. The marks are
    // read from this player's record and would be wrong on another's card.
    if (user_id == get_my_id()) offer_proofs();
}

void hall_user_info_view::offer_proofs() {
    get("bt_rebind_wx").set_visible(true);
    show_proofs();
    gt::addWidgetBtnTouchListener(get("bt_rebind_wx"), [this] {
        // The form is opened on the parent, because this card removes itself next and would take a
        // child with it.
        prove_real_name(*parent());
        remove();
    });
    gt::addWidgetBtnTouchListener(get("bt_rebind_phone"), [this] {
        if (get_my_phone().empty()) open<login_dialog_view>(*parent(), phone_purpose::bind);
        remove();
    });

    // Listening starts before the question is sent, so the answer cannot slip past.
    listen(ui_notify_getuser_info_success, [this] { show_proofs(); });
    ask_web("request_getuser_info_event", "user/getUserInfo");
}

void hall_user_info_view::show_proofs() {
    constexpr const char* done = "hall_bangding.png";
    get<image>("bt_rebind_wx/img_bind_type").show_picture(gt::isRenZheng() ? done : "c2_small_red_point.png");
    get<image>("bt_rebind_phone/img_bind_type")
        .show_picture(get_my_phone().empty() ? "club_redpoint.png" : done);
}

}  // namespace lumora
