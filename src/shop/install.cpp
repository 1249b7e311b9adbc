/*
 * Connects the shop to the rest of the client: install_shop sets the hooks that make and open its
 * parts and gives the routes their handlers. A handler reads the answer, stores what is to be
 * kept, and then raises an event or shows a message. Some need to know what the request was about;
 * they get it from asked_about and leave out what depends on it if that yields nothing.
 */
#include "shop/install.h"

#include "core/app/client.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_each.h"
#include "host/stores/channel_manager.h"
#include "session/web/routes.h"
#include "shop/events.h"
#include "shop/exchange/exchange.h"
#include "shop/exchange/exchange_record_view.h"
#include "shop/mall/mall_view.h"
#include "shop/mall/wealmall_data.h"
#include "shop/settings_document.h"

namespace lumora {

namespace {

void goods_listed(const http_response& answer) {
    // Held first, since the event carries no data and its listeners have to look the list up.
    hold_goods_list(read_goods_list(answer.response_data));
    events().raise(ui_notify_update_shop);
}

void receiver_found(const http_response& answer) {
    const auto& found = read_object(answer.response_data, "data");
    events().raise(ui_notify_mallsearch_user_succes,
                   {read_int(found, "userId"), read_text(found, "nickname")});
}

// An order without a payment (1 and 2) may be one that he has broken off, or one whose payment the hall has
// not heard of yet.
std::string order_state_text(const std::optional<std::string>& status) {
    if (!status) return "补单回调参数有误";
    constexpr const char* no_payment = "服务器尚未收到付款，如已付款，请勿重复支付！";
    static const std::map<int, std::string> known = {
        {-1, "没有这个订单"}, {0, "订单已完成发货"}, {1, no_payment}, {2, no_payment}};
    const auto number = parse_number<int>(*status);
    // "2" gives the text on the missing payment; "7" or "x" gives the error text with the status
    // at its end.
    return number && known.contains(*number) ? known.at(*number) : "订单补单error:" + *status;
}

// vivo forgets a payment that is reported, so only one whose goods have come may be: the one that was
// asked about, which need not be the latest.
void vivo_order_checked(const http_response& answer) {
    const auto* transaction = asked_about<std::string>(answer);
    if (!transaction) return;
    const auto status = find_text(read_object(answer.response_data, "data"), "status");
    show_finish_tip(order_state_text(status));
    if (status && parse_number<int>(*status) == 0) ChannelMgr->bridge.vivo_budanBack(*transaction, true);
}

void exchanged(const http_response& answer) {
    // Raised ahead of the message, so that the phone dialog for these goods closes first. An
    // ectype that isn't listed below ends without a box.
    if (const int* goods_id = asked_about<int>(answer))
        events().raise(ui_notify_ticket_exchange_success, int(*goods_id));
    const auto& got = read_object(answer.response_data, "data");
    const std::string amount = read_text(got, "num");
    switch (read_int(got, "ectype")) {
        case ectype::sent_out: return show_box("已提交兑换申请，等待客服审核发放", fairy_type::cry);
        case ectype::coins: return show_box("你已成功兑换" + amount + "金币！", fairy_type::cry);
        case ectype::room_cards: return show_box("你已成功兑换" + amount + "张房卡！", fairy_type::cry);
    }
}

void not_exchanged(const http_failure& failure) {
    // What was never sent can't be booked, so the goods aren't marked as unheard and may be tried
    // again once the request has ended.
    if (!failure.was_sent) return show_box(exchange_not_sent, fairy_type::cry);
    if (const int* goods_id = asked_about<int>(failure)) exchange_unheard(*goods_id);
}

void history_came(const http_response& answer) {
    const auto* page = asked_about<page_request>(answer);
    if (!page) return;
    // Page 1 frees the goods marked as unheard for another exchange; page 2 and later leave the
    // marks alone.
    if (page->number == 1) exchange_history_seen();
    events().raise(
        ui_notify_query_exchangelist_success,
        {*page, read_each(read_object(answer.response_data, "data"), "list", read_exchange_record)});
}

void settings_came(const http_response& answer) {
    gt::settingResponse = read_settings_document(answer.response_data);
    events().raise(ui_notify_setting);
}

}  // namespace

void install_shop(module_hooks& hooks) {
    // Until settings_came has run there is no document, and the contact dialogs check for that.
    gt::settingResponse.reset();
    hooks.make.wealmall_data = [] { return std::make_shared<wealmall_data>(); };
    hooks.open.mall_view = [](node& root, int tab) {
        // A mall that is already showing is turned to the tab, so that no second one opens over
        // it.
        if (g_client.isShowMallDlg)
            events().raise(ui_notify_turn_mall_view, mall_tab(tab));
        else
            open<mall_view>(root, mall_tab(tab));
    };

    routes().on_awaited("request_mall_shopid", goods_listed);
    routes().on_awaited("mall_search_user_event",
                        tested(receiver_found, tell("找不到该玩家，请确定ID是否正确！")));
    routes().on_awaited("vivo_shop_diaodan_url", vivo_order_checked);
    routes().on_awaited("request_ticket_exchange_event", tested(exchanged, tell_msg));
    routes().on_unheard("request_ticket_exchange_event", not_exchanged);
    routes().on_awaited("query_ticket_exchangelist_event", tested(history_came, tell_msg));
    routes().on_success("new_setting_event", settings_came);
}

}  // namespace lumora
