/*
 * Carries log-in, payment, age checks and leftover purchases between the client and the vivo
 * store. Requests leave through call(), and answers come back as text to callbacks wrapped by
 * heard(). A purchase runs from create_vivo_pay, which gets an order from the server, to vivo_pay,
 * which notes it in account.vvPayOrderList until the store answers. vivo_budan asks the store for
 * a payment left over and has the server look up its order. budan_tips is shared by those last
 * steps and decides whether the player sees messages about them.
 */
#include <nlohmann/json.hpp>

#include "core/app/notify_center.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/views/toast.h"
#include "core/wire/endpoints.h"
#include "core/wire/read_json.h"
#include "core/wire/split_text.h"
#include "core/wire/web_query.h"
#include "engine/net/http.h"
#include "engine/system/clock.h"
#include "host/events.h"
#include "host/stores/at_the_log_in.h"
#include "host/stores/channel_bridge.h"
#include "host/stores/form_post.h"

namespace lumora {

using nlohmann::json;

namespace {

// "1,message": the store may add more fields.
std::pair<std::string, std::string> first_two(std::string_view answer) {
    // The declarators are evaluated from left to right, so "1,done,x" gives "1" and "done". Both
    // are copied into strings, which no longer depend on the answer's text.
    const auto first = next_part(answer, ','), second = next_part(answer, ',');
    return {std::string(first), std::string(second)};
}

}  // namespace

void channel_bridge::vivo_login() {
    lock_screen("vivo登录中...", 10);
    call("vivo_login", {heard(at_the_log_in([this](const std::string& answer) {
             // Unlocks before the answer is judged, so that an unreadable answer, a refusal and a
             // success all leave the screen free.
             unlock_screen();
             const auto account = answered_object(answer);
             if (!account) return show_box("解析数据出错，error:" + answer);
             if (read_int(*account, "state") != 1)
                 return show_box("vivo登陆失败，error:" + error_text(*account, "error_str"));
             vivoHasLoginSuc = true;
             events().raise(bridge_notify_wx_response,
                            {.token_channel = read_text(*account, "authToken"),
                             .nickname = url_encode(read_text(*account, "userName"))});
         }))});
}

void channel_bridge::vivo_out() { call("vivo_out"); }
void channel_bridge::vivo_exit() { call("vivo_exit"); }

// ---- payment

void channel_bridge::create_vivo_pay(int method, const shop_goods& goods) {
    lock_screen("创建商品订单中...", 10);
    request_order("/api/vivopay/createOrder", {{"goodsId", goods.id}}, fairy_type::smile,
                  life.hold([=, this](const json& data) {
                      // vivo_pay needs both. Without either one nothing is bought, and
                      // request_order gets false back. The lambda holds its own copy of goods, so
                      // the caller's may be gone by now.
                      const std::string url = read_text(data, "callBackUrl"),
                                        order = read_text(data, "orderNum");
                      if (url.empty() || order.empty()) return false;
                      vivo_pay(method, url, order, goods);
                      return true;
                  }));
}

void channel_bridge::vivo_pay(int method, const std::string& callback_url, const std::string& order,
                              const shop_goods& goods) {
    // The empty text stands for an order not yet paid. It has to be entered before the store is
    // called, because the callback stores a transaction just for an order it still finds here.
    account.vvPayOrderList[order] = "";
    lock_screen("正在支付中，请勿离开游戏...", 10);
    // The flag starts as false and sits behind a shared_ptr, so that copies of this callback see
    // the same one. Once "T1" has come, a later "" returns at once and can't erase the order.
    auto paid = [this, order, buyer = get_my_id(),
                 has_paid = std::make_shared<bool>()](const std::string& transaction) {
        if (*has_paid) return;  // a yes counts, whatever comes after it
        *has_paid = !transaction.empty();
        unlock_screen();
        auto& orders = account.vvPayOrderList;  // without this one, if he has logged out meanwhile
        if (transaction.empty())
            orders.erase(order);
        else if (orders.contains(order))
            orders[order] = transaction;
        // The list is brought up to date before this test, so a late answer is still recorded when
        // someone else has logged in, but he is told nothing of it.
        if (buyer != get_my_id()) return;
        if (transaction.empty()) return show_box("支付失败");
        show_finish_tip("支付成功，等待服务器发货", 2);
    };
    call("vivo_pay", {heard(paid),
                      {"pay_type", method},
                      {"order", order},
                      {"callback_url", callback_url},
                      {"fen", goods.price_in(100)},
                      {"name", goods.name},
                      {"description", goods.name}});
}

// ---- real names

void channel_bridge::vivo_get_fillname() {
    // Without a number from the store, realAge keeps the value it had.
    if (const auto age = call("vivo_get_fillname", {}, phone_call::gives::number)) account.realAge = *age;
}

void channel_bridge::vivo_open_fillname(bool hasTips, std::function<void()> noSupportBack) {
    call("vivo_open_fillname", {heard([=, this](const std::string& answer) {
             // std::atoi gives 0 for a code that is empty or no number, so such an answer is
             // handled like "0,message": real names are not supported.
             const auto [code, message] = first_two(answer);
             vivo_fillname_answered(std::atoi(code.c_str()), noSupportBack);
             if (hasTips) show_finish_tip(message);
         })});
}

// Codes other than 0, 1 and 2 change nothing. noSupportBack may be empty, hence the test before it
// is called.
void channel_bridge::vivo_fillname_answered(int code, const std::function<void()>& noSupportBack) {
    if (code == 0) {
        account.noSupportRealName = true;
        if (noSupportBack) noSupportBack();
    } else if (code == 1) {
        account.realAge = 18;
    } else if (code == 2) {
        set_hasRenzheng();
        events().raise(ui_notify_updateUserDataBack);
    }
}

// ---- payments whose goods never came

void channel_bridge::vivo_budan(bool isAuto) {
    budan_tips = !isAuto;
    // Shared by the store's callback and the timer below, whichever runs first. The timer is set
    // just for a search the player asked for.
    const auto answered = std::make_shared<bool>(false);
    call("vivo_budan", {heard([=, this](const std::string& answer) {
             *answered = true;
             vivo_budan_answered(answer);
         })});
    if (budan_tips)
        the_clock().after(1, life.hold([this, answered] {
            if (*answered) return;
            show_finish_tip("暂无数据");
            budan_tips = false;  // he waits for it no longer, and may have gone to a table or a replay
        }));
}

// Both parts must be there: "A1,T9" asks the server about order A1 and sends T9 along as about,
// while "A1" alone ends here without a message. An empty answer shows its tip first and then stops
// at the same test.
void channel_bridge::vivo_budan_answered(const std::string& answer) {
    if (answer.empty() && budan_tips) show_finish_tip("暂无恢复的充值单子信息");
    const auto [order, transaction] = first_two(answer);
    if (order.empty() || transaction.empty()) return;
    budanTranNo = transaction;
    // A silent search sends the same request, but leaves the screen unlocked.
    if (budan_tips) lock_screen("检测补单中，请稍后...", 20);
    g_notifyer->request_http_event({.event_name = "vivo_shop_diaodan_url",
                                    .url = with_query(web_api() + "api/queryAndChekeOrdersStatus",
                                                      {{"sid", get_my_sid()}, {"orderNum", order}}),
                                    .about = budanTranNo});
}

void channel_bridge::vivo_budanBack(const std::string& transaction, bool isBudan) {
    call("vivo_budanBack", {{"is_budan", int(isBudan)}, {"transaction", transaction}});
}

}  // namespace lumora
