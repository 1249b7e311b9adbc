/*
 * Decides who takes the money for the goods a player taps, and hands the order over. purchase()
 * goes by the build's channel first, then by whether the goods have an appleProductId, and opens
 * mall_method_view when neither settles it. That dialog in turn uses for_the_store() and
 * open_order_page() to finish the order.
 */
#include "shop/mall/purchase.h"

#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/parse_number.h"
#include "engine/screen.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/web/ask.h"
#include "shop/mall/mall_method_view.h"

namespace lumora {

namespace {

constexpr const char* making_order = "正在创建订单，请勿离开游戏...";
constexpr double order_patience = 20;

// vivo sells only to whom it has logged in itself, which the automatic log-in skips.
void from_vivo(node& root, const mall_goods& goods) {
    // A player whom vivo has logged in gets the dialog with "12", which offers both methods
    // whatever the server's onlyEnablePay says. Others are asked to log in again, and nothing is
    // bought on this tap.
    if (ChannelMgr->bridge.vivoHasLoginSuc) {
        open<mall_method_view>(root, goods, "12");
        return;
    }
    events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                            .text = "本次操作需要重新登录vivo账号授权，是否前往登录？",
                                            .confirm = [] {
                                                user_logout();
                                                g_notifyer->quit_to_login();
                                            }});
}

void from_huawei(const mall_goods& goods) {
    ChannelMgr->checkShopOrder(true);
    // Without a product id there is nothing to name to the store, so the player sees a message and
    // no payment starts.
    if (goods.appleProductId.empty()) return lock_screen("获取商品失败...", order_patience);
    // The lock goes up before the store is called, so that further taps don't start a second order
    // meanwhile.
    lock_screen(making_order, order_patience);
    ChannelMgr->bridge.huawei_pay(goods.appleProductId, std::to_string(goods.id));
}

void from_apple(const mall_goods& goods) {
    lock_screen(making_order, order_patience);
    g_lua_bridge->apple_pay(goods.appleProductId);
}

}  // namespace

// The order of the checks matters. Huawei goods carry an appleProductId too, so the channel must
// be asked before that field, or they would go to from_apple().
void purchase(node& root, const mall_goods& goods, const std::optional<std::string>& onlyEnablePay) {
    if (ChannelMgr->isChannle(C_ID::vivo))
        from_vivo(root, goods);
    else if (ChannelMgr->isChannle(C_ID::yyb))
        ChannelMgr->bridge.create_yyb_pay(for_the_store(goods));
    else if (ChannelMgr->isChannle(C_ID::huawei))
        from_huawei(goods);
    else if (!goods.appleProductId.empty())
        from_apple(goods);
    else
        open<mall_method_view>(root, goods, onlyEnablePay);
}

// The id goes out as text and the price as a number; a price that can't be parsed becomes 0.
shop_goods for_the_store(const mall_goods& goods) {
    return {std::to_string(goods.id), goods.name, parse_number<double>(goods.price).value_or(0)};
}

void open_order_page(int goods_id, std::optional<int> receiver) {
    std::vector<web_field> order = {{"goodsId", goods_id}};
    // giveId is sent only for a gift; without it the order has no receiver field at all.
    if (receiver) order.emplace_back("giveId", *receiver);
    the_screen().open_address(in_my_session("api/alipay/createOrder", order));
}

}  // namespace lumora
