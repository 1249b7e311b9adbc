/*
 * Wires the buttons and texts of three small dialogs when they open: the agreement, the offer of
 * help coins and the shop tips. Claiming coins takes two steps: claim() sends the request, and
 * claimed() runs when the success event is heard, shows the reward and closes the dialog.
 */
#include "widgets/small_dialogs.h"

#include "core/client.h"
#include "core/notify_center.h"
#include "core/read_json.h"
#include "core/rooms.h"
#include "core/toast.h"
#include "core/user_record.h"
#include "widgets/pages.h"

namespace lumora {

void mag_box_agree::opened() {
    on_press("bt_ok", [this] {
        // The callback may be unset, and it runs while the box still exists. Cancel shows a tip
        // and leaves the box open.
        if (agreed) agreed();
        remove();
    });
    on_press("bt_cancel", [] { show_finish_tip("请认真阅读并同意相关协议才能继续游戏！"); });
    on_press("text_touch_1", [this] { open_user_agreement(root_node()); });
    on_press("text_touch_2", [this] { open_privacy_policy(root_node()); });
}

coin_help read_coin_help(const nlohmann::json& from) {
    return {read_int(from, "helpCoin"), read_int(from, "helpTimes"), read_int(from, "helpTimesMax")};
}

void msg_add_coin::opened() {
    listen(ui_notify_help_coin_suc, [this] { claimed(); });
    set_text("label_coin", std::to_string(offer.helpCoin));
    // Counts the claim now on offer as well: with helpTimes at 2 the label reads 3.
    set_text("label_has_get", std::to_string(offer.helpTimes + 1));
    set_text("label_every", std::to_string(offer.helpTimesMax));
    on_press("bt_ok", [this] { claim(); });
    on_press("bt_cancel", [this] { remove(); });
}

// The button is switched off before the request goes out, so a second press can't send another.
void msg_add_coin::claim() {
    get("bt_ok").set_touchable(false);
    g_notifyer->request_http_event({.event_name = "request_help_coin_url",
                                    .url = g_client.PHP_URL + "user/gotHelpCoin?sid=" + get_my_sid()});
}

void msg_add_coin::claimed() {
    g_notifyer->notify_ui_event(ui_notify_refresh_hall_userinfo);
    // Opens on the parent, since this dialog goes in the next step; the parent has to be looked up
    // before that.
    rooms().open.reward_view(*parent(), {{good_type::jb, offer.helpCoin}});
    remove();
}

void msg_shop_tips::opened() {
    set_text("bt_restore", "充值订单恢复");
    on_press("bt_close", [this] { remove(); });
    on_press("bt_restore", [] { rooms().channel.restore_orders(); });
}

}  // namespace lumora
