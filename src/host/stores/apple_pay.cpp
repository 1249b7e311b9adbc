// Payments of the native bridge: WeChat and Alipay on Android, where the server tells the outcome, and all
// that Apple sells, where the receipt is in our hands until the server has taken it.
#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/net/http.h"
#include "host/device/lua_bridge.h"
#include "host/events.h"
#include "host/stores/at_the_log_in.h"
#include "host/stores/form_post.h"

namespace lumora {

using nlohmann::json;

// Both Android payments go through here. The order stands before the callback because Android
// takes arguments by position. Any answer ends `is_paying`, whatever it says, since the host's
// word does not decide the outcome.
void lua_bridge::pay(const char* method, const std::string& order) {
    const phone_callback over = life.hold([this](const json&) { is_paying = false; });
    if (the_profile().is_android() && !order.empty())
        the_phone().call({method, {{"order", order}, {"callback", over}}});
}

// WeChat gets the whole order as JSON text, Alipay just the signed string inside it.
void lua_bridge::wx_pay(const json& order) { pay("weixin_pay", order.dump()); }
void lua_bridge::ali_pay(const json& order) { pay("Alipay_pay", read_text(order, "szSignMsg")); }

// ---- Apple. Its answers hold a `state`, 1 for success, and a `reponse`: an account, a receipt, or an error.

void lua_bridge::apple_login() {
    const phone_callback logged_in = at_the_log_in([](const json& answer) {
        // The account may come as an object or as its text. A state other than 1, a missing field
        // or an unreadable text all leave it empty and lead to the box.
        const auto account = read_int(answer, "state") == 1 && has(answer, "reponse")
                                 ? answered_object(answer["reponse"])
                                 : std::nullopt;
        if (!account) return show_box("登陆失败，error:" + error_text(answer, "reponse"), fairy_type::cry);
        // Only the Apple token is set, which tells the receiver how the player came in. The name
        // is encoded because login_credential carries it that way.
        events().raise(bridge_notify_wx_response, {.token_apple = read_text(*account, "userID"),
                                                   .nickname = url_encode(read_text(*account, "name"))});
    });
    if (the_profile().is_ios()) the_phone().call({"appleLogin", {{"applelogin_ret", logged_in}}});
}

void lua_bridge::apple_pay(const std::string& product) {
    // The server numbers the order before Apple is asked for money. The result tells
    // request_order() whether the data held a number; without one no sale starts.
    request_order("/api/applepay/createApplepayOrder", {{"appleProductId", product}}, fairy_type::cry,
                  life.hold([=, this](const json& data) {
                      const std::string order = read_text(data);
                      if (!order.empty()) apple_pay_client(product, order);
                      return !order.empty();
                  }));
}

void lua_bridge::apple_pay_client(const std::string& product, const std::string& order) {
    if (!the_profile().is_ios()) return show_box("该平台不支持此功能");
    has_applay_pay = true;
    // Entered before the phone is called, since the answer refers to the order by its number in
    // not_sold() or paid().
    apple_orders.begin({.number = order, .product = product});
    lock_screen("正在使用支付中，请勿离开游戏...", 100);
    const phone_callback answered = life.hold([=, this](const json& answer) {
        // The lock goes first, whichever way the sale went; apple_pay_http() sets its own for the
        // check.
        unlock_screen();
        if (read_int(answer, "state") != 1)
            apple_orders.not_sold(order, error_text(answer, "reponse"));
        else if (const auto claim = apple_orders.paid(order, read_text(answer, "reponse")))
            apple_pay_http(*claim, false);
    });
    the_phone().call({"applePay", {{"applepay_ret", answered}, {"appleProductId", product}}});
}

void lua_bridge::apple_pay_http(const purchase_claim& claim, bool again) {
    // A claim that is turned down leaves before the screen is locked, as no answer would come to
    // unlock it.
    if (!apple_orders.take_up(claim)) return;
    // `again` changes only this text; a first check and a repeated one run alike.
    lock_screen(again ? "正在检查恢复订单..." : "正在验证订单...", 20);
    http_post(web_api() + "/api/applepay/checkApplepayOrder",
              life.hold([=, this](const json& answer, int result) {
                  unlock_screen();
                  receipt_checked(claim, answer, answered_code(answer, result));
              }),
              {{"receiptData", claim.receipt}, {"orderNum", claim.order.number}, {"sid", get_my_sid()}});
}

void lua_bridge::receipt_checked(const purchase_claim& claim, const json& answer, std::optional<int> code) {
    // Asked before answered() is told the code, so that it shows what was known before this
    // answer.
    const bool has_come = apple_orders.has_delivered(claim.order.number);  // the center was faster
    // Claims are worked off one after another: the next is sent from the answer to the last. While
    // there is a next one, the player hears nothing about this one.
    if (const auto next = apple_orders.answered(claim, code).next) return apple_pay_http(*next, true);
    // Another player may have logged in since, and the messages below concern the buyer alone.
    if (claim.order.buyer != get_my_id()) return;
    if (code == 200) return show_finish_tip("支付成功,等待服务器确认发货", 1);
    // With the goods already there, a message about a failed check would only mislead.
    if (has_come) return;
    if (code == -1) return show_box(error_text(answer, "msg"));  // the goods came some time ago
    apple_orders.not_confirmed(claim, read_text(answer, "msg"));
}

void lua_bridge::apple_pay_check() {
    // Asks only when some order still waits for its payment, and only from version 1.0.7 on, that
    // one included.
    if (!the_profile().is_ios() || !apple_orders.awaits_payment() ||
        Launcher::VersionCompare(Launcher::getAppVersion(), "1.0.7") < 0)
        return;
    // The buyer is noted when asking and compared when the answer comes, so a receipt is not taken
    // up under another player who logged in meanwhile.
    const phone_callback found = life.hold([this, buyer = get_my_id()](const json& answer) {
        const std::string receipt = read_text(answer, "reponse");
        if (read_int(answer, "state") != 1 || receipt.empty() || buyer != get_my_id()) return;
        const auto claim = apple_orders.found(receipt);
        // A receipt that fits no order, or one whose goods have come, needs no check and no box.
        if (!claim || claim->order.so_far == purchase_order::delivered) return;
        show_box("发现上次支付未发货的订单，正在验证中...");
        apple_pay_http(*claim, true);
    });
    the_phone().call({"appleCheck", {{"applepay_ret", found}}});
}

void lua_bridge::apple_pay_http_check() {
    if (apple_orders.kept().empty())
        show_box("检查结果：暂无可恢复的订单");
    else
        show_box("发现上次支付未成功上传服务器的订单，点击确认前往验证", fairy_type::smile,
                 life.hold([this] { send_kept_receipts(); }));
}

// A claim without a receipt has nothing to show the server and is passed over. The others are all
// offered in one go, and take_up() in apple_pay_http() decides which are sent.
void lua_bridge::send_kept_receipts() {
    for (const purchase_claim& claim : apple_orders.kept())
        if (!claim.receipt.empty()) apple_pay_http(claim, true);
}

}  // namespace lumora
