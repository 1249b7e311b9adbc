/*
 * Connects the buttons of three dialogs to what they set off. Consent runs the caller's function
 * and closes; a refusal only shows a hint and leaves the dialog open. The coin dialog sends its
 * claim, waits for the notice of success and then puts a reward view in its own place. The shop
 * dialog picks the way to look for lost orders by channel and platform.
 */
#include "widgets/dialogs/small_dialogs.h"

#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/web/balances.h"
#include "widgets/dialogs/pages.h"
#include "widgets/events.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

namespace {

// Each store has its own way to what was paid for and never came.
void restore_orders() {
    // The vivo channel is asked first, so the platform counts only for the others. On iOS,
    // has_applay_pay decides between an offer to quit the app and the check itself.
    if (ChannelMgr->isChannle(C_ID::vivo))
        ChannelMgr->checkShopOrder();
    else if (!the_profile().is_ios())
        show_box("暂无恢复订单号");
    else if (g_lua_bridge->has_applay_pay)
        g_notifyer->notify_ui_event(
            ui_notify_open_msg_box,
            {.type = msgbox_type::confirm,
             .text = "因为您本次有充值请求操作，需要重启APP回来后，才能重新使用该功能，是否重启APP？",
             .confirm = [] { hooks().phone.exit(); }});
    else
        g_lua_bridge->apple_pay_http_check();
}

}  // namespace

void mag_box_agree::opened() {
    on_press("bt_ok", [this] {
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
    set_text("label_coin", std::to_string(offer.helpCoin));
    // Counts the claim now on offer: with 2 of 5 claimed, the dialog shows 3 and 5.
    set_text("label_has_get", std::to_string(offer.helpTimes + 1));
    set_text("label_every", std::to_string(offer.helpTimesMax));
    on_press("bt_ok", [this] { claim(); });
    on_press("bt_cancel", [this] { remove(); });
}

void msg_add_coin::claim() {
    get<button>("bt_ok").set_enabled(false);
    // Kept before the request goes out, because claimed() shows this and not an amount from the
    // answer.
    won = {{{good_type::jb, offer.helpCoin}}};
    listen(ui_notify_help_coin_suc, [this] { claimed(); });  // not of an earlier offer that he has cancelled
    ask_to_book("request_help_coin_url", "user/gotHelpCoin");
}

void msg_add_coin::claimed() {
    g_notifyer->notify_ui_event(ui_notify_refresh_hall_userinfo);
    // Opened on the parent, since this dialog is removed next and would take a child of its own
    // with it.
    open<reward_view>(*parent(), won);
    remove();
}

void msg_shop_tips::opened() {
    on_press("bt_close", [this] { remove(); });
    on_press("bt_restore", [] { restore_orders(); });
}

}  // namespace lumora
