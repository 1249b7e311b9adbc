/*
 * Lets the player pick a way to pay for one goods, then buys it or gives it to another player.
 * Opening sets up the listener and the buttons, draws the goods, and then shows the methods that
 * onlyEnablePay permits. The choice is kept in select_index, which is read only when an order is
 * made. A gift takes a longer path: the keypad yields an id, a web search finds the player, and a
 * confirmed question passes the receiver to the same order() that buying uses.
 */
#include "shop/mall/mall_method_view.h"

#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "engine/controls/controls.h"
#include "host/stores/channel_manager.h"
#include "session/web/ask.h"
#include "shop/mall/purchase.h"
#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

namespace {

constexpr color chosen_color{229, 68, 19}, other_color{150, 109, 79};
constexpr float lone_option_y = 250;

}  // namespace

mall_method_view::mall_method_view(mall_goods goodInfo, std::optional<std::string> onlyEnablePay)
    : goodInfo(std::move(goodInfo)), onlyEnablePay(std::move(onlyEnablePay)) {
    is_easebackout = true;
}

void mall_method_view::opened() {
    listen(ui_notify_mallsearch_user_succes, [this](const gift_receiver& found) { confirm_gift(found); });
    on_press("bt_close", [this] { remove(); });
    on_press("bt_buy", [this] { buy(); });
    on_press("bt_give", [this] { ask_for_receiver(); });
    init_ui();
    offer_methods();
}

void mall_method_view::init_ui() {
    set_text("label_title", goodInfo.is_room_cards ? "房卡购买" : "金币购买");
    get<image>("img_bg").show_picture(goodInfo.is_room_cards ? "shop_pay_fangka.png" : "shop_pay_coin.png");
    set_text("label_name", goodInfo.name);
    set_text("label_price", goodInfo.price_tag());

    // Gifts are offered on the common channel alone. Elsewhere the give button disappears and the
    // buy button moves 180 to the left.
    if (ChannelMgr->isChannle(C_ID::common)) return;
    get("bt_give").set_visible(false);
    get("bt_buy").set_x(get("bt_buy").position().x - 180);
}

// ---- the methods

bool mall_method_view::offers(method one) const {
    // The enum's values are the digits the server sends, so "2" offers Alipay alone and "12"
    // offers both. Changing these values would break the match, and the names of the select_pay_
    // nodes too.
    return !onlyEnablePay || onlyEnablePay->find(std::to_string(one)) != std::string::npos;
}

void mall_method_view::offer_methods() {
    for (const method one : {wechat, alipay}) {
        option(one).set_visible(offers(one));
        // With exactly one method offered both options move to this height, but the other is
        // hidden, so they don't overlap on screen.
        if (offers(wechat) != offers(alipay)) option(one).set_y(lone_option_y);
        on_press(option(one).name(), [this, one] { updateNoticeBtn(one); });
    }
    // Alipay comes first when both are offered. With neither, the choice is none and order()
    // answers with a tip.
    updateNoticeBtn(offers(alipay) ? alipay : offers(wechat) ? wechat : none);
}

void mall_method_view::updateNoticeBtn(method chosen) {
    select_index = chosen;
    for (const method one : {wechat, alipay}) {
        get<check_box>(option(one), "check_box").set_checked(one == chosen);
        get(option(one), "label_type").set_color(one == chosen ? chosen_color : other_color);
    }
}

// ---- paying

void mall_method_view::buy() {
    // On vivo the store takes the order, so neither order() nor its page is involved.
    if (!ChannelMgr->isChannle(C_ID::vivo)) return order({});
    requestVivo();
    remove();
}

// On the clock, since the order must outlive this dialog.
void mall_method_view::requestVivo() const {
    // Everything is captured by value, as buy() removes the dialog right after this call.
    // ChannelMgr is looked at again when the timer fires.
    the_clock().after(0.01, [by = select_index, goods = for_the_store(goodInfo)] {
        if (ChannelMgr) ChannelMgr->bridge.create_vivo_pay(by, goods);
    });
}

// Without a receiver the goods are for the player. Only Alipay leads to an order page; the other
// choices show a tip, and in each case the dialog closes.
void mall_method_view::order(std::optional<int> receiver) {
    if (select_index == alipay)
        open_order_page(goodInfo.id, receiver);
    else
        show_finish_tip(select_index == wechat ? "微信支付未开启" : "支付方式出现异常", 2);
    remove();
}

// ---- giving

// The keypad has closed long before the answer comes, so this dialog hears it.
void mall_method_view::ask_for_receiver() {
    // Captures nothing of the dialog, so the keypad may call it at any time. The answer returns as
    // ui_notify_mallsearch_user_succes, which opened() listens for.
    const auto search = [](const std::string& userId) {
        lock_screen(10);
        ask_web("mall_search_user_event", "user/searchUser", {{"userId", userId}});
    };
    open<digit_keypad>(root_node(),
                       keypad_rules{.okFunc = search, .layout = "common/hall_view/hall_mall_search"});
}

void mall_method_view::confirm_gift(const gift_receiver& found) {
    // An id of 0 or less names no player, so no question is asked.
    if (found.userId <= 0) return;
    const std::string who =
        name_in_sentence(found.nickname, 5) + "(ID：" + std::to_string(found.userId) + ")";
    // The question may still be open when this dialog has gone, hence while_it_lasts around the
    // callback. The receiver's id is copied, since `found` is only a reference to the event's
    // data.
    events().raise(ui_notify_open_msg_box,
                   {.type = msgbox_type::confirm,
                    .text = "确认向玩家：" + who + " 赠送" + goodInfo.name + "吗？",
                    .confirm = while_it_lasts(*this, [this, receiver = found.userId] { order(receiver); }),
                    .fairy = fairy_type::cry});
}

}  // namespace lumora
