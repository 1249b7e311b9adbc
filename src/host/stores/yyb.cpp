/*
 * Logs the player in through the yyb store and buys goods there. Both ways of logging in, by hand
 * and automatic, end in yyb_login_back, which turns the store's answer into the address of the
 * server's log-in and raises it as an event. For a purchase, create_yyb_pay first gets an order
 * number from the server, and yyb_buy then hands the store one line of text. The store's answer to
 * a purchase is merely logged here.
 */
#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/app/profile.h"
#include "core/player/storage_keys.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "engine/system/log.h"
#include "engine/system/settings.h"
#include "host/events.h"
#include "host/stores/at_the_log_in.h"
#include "host/stores/channel_bridge.h"
#include "host/stores/form_post.h"

namespace lumora {

using nlohmann::json;

void channel_bridge::yyb_login(int kind) {
    lock_screen("登录中...", 10);
    const auto answered = [this](const std::string& answer) { yyb_login_back(answer, false); };
    call("yyb_login", {heard(at_the_log_in(answered)), {"kind", kind}});
}

void channel_bridge::yyb_auto_login() {
    lock_screen("自动登录中...", 10);
    call("yyb_auto_login", {heard(at_the_log_in([this](const std::string& answer) {
             // Blanks the stored user type and open id before the answer is looked at, so they are
             // gone even when the automatic log-in fails.
             settings().overwrite({{login_userType_key, ""}, {login_openid_key, ""}});
             yyb_login_back(answer, true);
         }))});
}

void channel_bridge::yyb_login_back(const std::string& answer, bool automatic) {
    unlock_screen();
    const auto player = answered_object(answer);
    // An automatic attempt fails without a box, since the player didn't ask for it; the screen has
    // been unlocked by then in either case.
    if (!player) {
        if (!automatic) show_box("登录失败，请重试");
        return;
    }
    events().raise(
        bridge_notify_yyb_response,
        with_query(web_api() + "user/ysdkLogin", {{"pos", encoded{g_client.Gps_posData}},
                                                  {"clientVersion", g_version},
                                                  {"mobileType", the_profile().is_ios() ? 2 : 1},
                                                  {"accessToken", read_text(*player, "curAcces")},
                                                  {"openId", read_text(*player, "openId")},
                                                  {"loginType", read_int(*player, "loginType") == 1 ? 1 : 0},
                                                  {"nickName", read_text(*player, "nickName")},
                                                  {"headImg", encoded{read_text(*player, "pictureLarge")}},
                                                  {"sex", read_text(*player, "gender") == "男" ? 1 : 2}}));
}

void channel_bridge::yyb_agree() {
    // The listener for log-outs is registered after a call that succeeded, and not otherwise.
    if (call("yyb_agree")) yyb_set_return_login();
}

// The store may tell of the client's own log-outs too.
void channel_bridge::yyb_set_return_login() {
    call("yyb_set_return_login", {heard([](const std::string&) {
             // On the login scene there is nothing to quit, so a log-out heard there is ignored.
             if (g_client.CURRENT_SCENE != app_state::login) g_notifyer->quit_to_login();
         })});
}

void channel_bridge::yyb_out() { call("yyb_out"); }

void channel_bridge::create_yyb_pay(const shop_goods& goods) {
    lock_screen("创建商品订单中...", 10);
    request_order("/api/yyb/createOrder", {{"goodsId", goods.id}}, fairy_type::smile,
                  life.hold([=, this](const json& data) {
                      const std::string order = read_text(data, "orderNum");
                      // An empty order number buys nothing and is reported to request_order as
                      // false.
                      if (!order.empty()) yyb_buy(order, goods);
                      return !order.empty();
                  }));
}

// The store takes its six items apart at the spaces.
void channel_bridge::yyb_buy(const std::string& order, const shop_goods& goods) {
    std::string name = goods.name;
    // A space inside the name would shift the items after it. With order "A7", name "60 gems" and
    // price "60" the text is "1 A7 60gems 60gems 60 1". The order is not stripped, so it must come
    // without spaces.
    std::erase(name, ' ');
    call("yyb_buy", {heard([](const std::string&) { log_info("the store has answered a purchase"); }),
                     {"text", "1 " + order + " " + name + " " + name + " " + goods.price_in(10) + " 1"}});
}

}  // namespace lumora
