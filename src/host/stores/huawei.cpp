/*
 * Talks to the Huawei store through the host application and has purchases settled by the web API.
 * A purchase runs from huawei_pay, which gets an order number, through huawei_pay_client, which
 * has the store sell, to huawei_pay_http, which has the server check the token. huawei_pay_check
 * joins at that last step with a purchase the store still holds. huawei_checked acts on the
 * verdict: it tries another order, reports success, confirms or warns. Both ways in share the
 * record in huawei_orders.
 */
#include <nlohmann/json.hpp>

#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/net/http.h"
#include "host/events.h"
#include "host/stores/at_the_log_in.h"
#include "host/stores/channel_bridge.h"
#include "host/stores/form_post.h"

namespace lumora {

using nlohmann::json;

void channel_bridge::huawei_login() {
    lock_screen("huawei登录中...", 10);
    call("huawei_login", {heard(at_the_log_in([this](const std::string& answer) {
             unlock_screen();
             const auto player = answered_object(answer);
             if (!player) return show_box("解析数据出错，error:" + answer);
             const bool is_adult =
                 read_bool(*player, "isRealName", true) && read_bool(*player, "isAdult", true);
             set_hasRenzheng(is_adult);  // the account before this one may have been another's
             // The age is only a mark. A real name without adulthood gives 0, so hasRealName and
             // is18Age both say no; two yeses, or fields that are missing, give 18.
             account.realAge = is_adult ? 18 : 0;
             events().raise(bridge_notify_huawei_response, {url_encode(read_text(*player, "token"))});
         }))});
}

void channel_bridge::huawei_agree() { call("huawei_agree"); }

// ---- A purchase: the server makes an order, the store sells, the server checks the store's token. Once it
// knows the order already, the purchase is confirmed, which ends it at the store.

void channel_bridge::huawei_pay(const std::string& product, const std::string& goods) {
    // The data is the order number itself. Returning false for an empty one makes request_order
    // show its data=null box.
    request_order("api/huawei/createNullOrder", {{"productId", product}}, fairy_type::cry,
                  life.hold([=, this](const json& data) {
                      const std::string order = read_text(data);
                      if (!order.empty()) huawei_pay_client(product, order, goods);
                      return !order.empty();
                  }));
}

void channel_bridge::huawei_pay_client(const std::string& product, const std::string& order,
                                       const std::string& goods) {
    // Noted before the store is asked, so that a payment which comes up after a restart still
    // finds its order.
    huawei_orders.begin({.number = order, .product = product, .goods = goods});
    lock_screen("正在支付中，请勿离开游戏...", 10);
    call("huawei_pay", {{"product", product}, heard([=, this](const std::string& answer) {
                            unlock_screen();
                            // An unreadable answer becomes an empty object, hence an empty token,
                            // and ends in not_sold.
                            const json bought = answered_object(answer).value_or(json::object());
                            const std::string token = url_encode(read_text(bought, "purchaseToken"));
                            if (token.empty())
                                huawei_orders.not_sold(order, error_text(bought, "reponse"));
                            else if (const auto claim = huawei_orders.paid(order, token))
                                huawei_pay_http(*claim);
                        })});
}

void channel_bridge::huawei_pay_check() {
    call("huawei_check", {heard([this, buyer = get_my_id()](const std::string& answer) {
             const auto held = answered_object(answer);
             if (!held) return show_box("解析数据出错，error:" + answer);
             // Encoded just as in huawei_pay_client, because orders recognise a receipt by the
             // digest of this very text.
             const std::string token = url_encode(read_text(*held, "purchaseToken"));
             if (token.empty() || buyer != get_my_id()) return;
             if (const auto claim = huawei_orders.found(token, read_text(*held, "productId")))
                 huawei_pay_http(*claim);
         })});
}

void channel_bridge::huawei_pay_http(const purchase_claim& claim) {
    // Each true from take_up has to be followed by answered, which frees the receipt to be asked
    // about again.
    if (!huawei_orders.take_up(claim)) return;
    http_post(web_api() + "api/huawei/checkHuaweipayOrder",
              life.hold([=, this](const json& answer, int result) {
                  unlock_screen();
                  huawei_checked(claim, answer, answered_code(answer, result));
              }),
              {{"orderNum", claim.order.number},
               {"sid", get_my_sid()},
               {"mallId", claim.order.goods},
               {"purchaseToken", claim.receipt}});
}

void channel_bridge::huawei_checked(const purchase_claim& claim, const json& answer,
                                    std::optional<int> code) {
    // Read before answered, which may itself mark the order as delivered.
    const bool has_come = huawei_orders.has_delivered(claim.order.number);  // the center was faster
    const auto [is_taken, next] = huawei_orders.answered(claim, code);
    // The chain comes to an end, as each refused order joins the claim's denied ones.
    if (next) return huawei_pay_http(*next);
    if (claim.order.buyer != get_my_id()) return;
    // The purchase is not confirmed yet. When a later check brings it up, its receipt matches the
    // delivered order, and a -1 from the server then leads to huawei_confirm.
    if (code == 200) return show_finish_tip("支付成功", 1);
    if (is_taken) return huawei_confirm(claim);
    // Each visit to the lobby brings it up again.
    if (code != -1 && !has_come && !claim.order.is_told)
        huawei_orders.not_confirmed(claim, read_text(answer, "msg"));
}

void channel_bridge::huawei_confirm(const purchase_claim& claim) {
    form_fields fields{{"sid", get_my_sid()}, {"purchaseToken", claim.receipt}};
    if (!claim.product.empty()) fields["productId"] = claim.product;
    auto confirmed = [this, order = claim.order.number](const json& answer, int result) {
        // Until then the next check has to find it.
        if (answered_code(answer, result) == 200) huawei_orders.forget(order);
    };
    http_post(web_api() + "api/huawei/confirmPurchase", life.hold(confirmed), fields);
}

}  // namespace lumora
