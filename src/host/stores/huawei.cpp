#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "engine/net/http.h"
#include "engine/system/settings.h"
#include "host/events.h"
#include "host/stores/channel_bridge.h"
#include "host/stores/form_post.h"

namespace lumora {

using nlohmann::json;

namespace {

// Beside the token of an order that waits for the server.
std::string goods_of(const std::string& order) { return order + " goods"; }

}  // namespace

void channel_bridge::huawei_login() {
    lock_screen("huawei登录中...", 10);
    call("huawei_login", {heard([this](const std::string& answer) {
             unlock_screen();
             const auto player = answered_object(answer);
             if (!player) return show_box("解析数据出错，error:" + answer);
             if (read_bool(*player, "isRealName", true) && read_bool(*player, "isAdult", true)) {
                 set_hasRenzheng();
                 account.realAge = 18;
             }
             events().raise(bridge_notify_huawei_response, {url_encode(read_text(*player, "token"))});
         })});
}

void channel_bridge::huawei_agree() { call("huawei_agree"); }

// ---- A purchase: the server makes an order, the store sells, the server checks the store's token. Once it
// knows the order already, the purchase is confirmed, which ends it at the store.

void channel_bridge::huawei_pay(const std::string& product, const std::string& goods) {
    request_order("api/huawei/createNullOrder", {{"productId", product}}, fairy_type::cry,
                  life.hold([=, this](const json& data) {
                      const std::string order = read_text(data);
                      if (!order.empty()) huawei_pay_client(product, order, goods);
                      return !order.empty();
                  }));
}

void channel_bridge::huawei_pay_client(const std::string& product, const std::string& order,
                                       const std::string& goods) {
    huawei_orders.begin(order);
    settings().set_text(last_huawei_goods_key, goods);
    lock_screen("正在支付中，请勿离开游戏...", 10);
    auto paid = [=, this, buyer = get_my_id()](const std::string& answer) {
        unlock_screen();
        const json bought = answered_object(answer).value_or(json::object());
        const std::string token = url_encode(read_text(bought, "purchaseToken"));
        if (token.empty())
            show_box("支付失败，error:" + error_text(bought, "reponse"), fairy_type::cry);
        else if (buyer == get_my_id())
            huawei_pay_http({token, order, goods});
        else  // somebody else has logged in: the store holds the purchase until the buyer's next check
            huawei_keep({token, order, goods}, buyer);
    };
    call("huawei_pay", {{"product", product}, heard(paid)});
}

void channel_bridge::huawei_pay_check() {
    const std::string order = huawei_orders.last(), goods = settings().text(last_huawei_goods_key);
    call("huawei_check", {heard([=, this, buyer = get_my_id()](const std::string& answer) {
             const auto held = answered_object(answer);
             if (!held) return show_box("解析数据出错，error:" + answer);
             const std::string token = url_encode(read_text(*held, "purchaseToken"));
             if (!token.empty() && buyer == get_my_id())
                 huawei_check_held({token, order, goods, read_text(*held, "productId")});
         })});
}

void channel_bridge::huawei_check_held(huawei_purchase what) {
    const std::string order = huawei_orders.order_of(what.token, what.order);
    if (order.empty()) return;
    if (order != what.order) what.goods = the_phone().secret(goods_of(order));
    what.order = order;
    huawei_pay_http(what);
}

void channel_bridge::huawei_keep(const huawei_purchase& what, int buyer) {
    the_phone().keep_secret(goods_of(what.order), what.goods);
    huawei_orders.keep(what.order, what.token, buyer);
}

void channel_bridge::huawei_pay_http(const huawei_purchase& what) {
    huawei_keep(what, get_my_id());
    http_post(web_api() + "api/huawei/checkHuaweipayOrder",
              life.hold([=, this](const json& answer, int result) { huawei_checked(what, answer, result); }),
              {{"orderNum", what.order},
               {"sid", get_my_sid()},
               {"mallId", what.goods},
               {"purchaseToken", what.token}});
}

void channel_bridge::huawei_checked(const huawei_purchase& what, const json& answer, int result) {
    unlock_screen();
    if (result != 0) return show_box("支付失败，连接服务器失败", fairy_type::cry);
    const int code = read_int(answer, "code");
    if (code == 200 || code == -1) {
        huawei_orders.settle(what.order);
        the_phone().forget_secret(goods_of(what.order));
    }
    if (code == 200) show_finish_tip("支付成功", 1);
    if (code == -1) huawei_confirm(what);
}

void channel_bridge::huawei_confirm(const huawei_purchase& what) {
    form_fields fields{{"sid", get_my_sid()}, {"purchaseToken", what.token}};
    if (!what.product.empty()) fields["productId"] = what.product;
    auto confirmed = [this, order = what.order](const json&, int result) {
        // Until then the next check has to find the order again; a newer one is not ours to forget.
        if (result != 0 || !huawei_orders.end(order)) return;
        settings().set_text(last_huawei_goods_key, "");
    };
    http_post(web_api() + "api/huawei/confirmPurchase", life.hold(confirmed), fields);
}

}  // namespace lumora
