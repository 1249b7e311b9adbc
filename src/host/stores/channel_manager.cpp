/*
 * Answers what the client may do on its store channel, and passes log-ins, real names and
 * unfinished orders on to the bridge. The channel is read from the profile once, when the manager
 * is made, and the methods choose by it. In the actions that choose a store, a channel that is not
 * named simply does nothing.
 */
#include "host/stores/channel_manager.h"

#include "core/app/profile.h"
#include "core/views/tell_player.h"
#include "host/events.h"

namespace lumora {

channel_manager::channel_manager() : cId(the_profile().ChannleAppID) { ChannelMgr = this; }

channel_manager::~channel_manager() {
    // A manager made later keeps its place in the global when this one ends.
    if (ChannelMgr == this) ChannelMgr = nullptr;
}

bool channel_manager::isAndroidChannel() const {
    // Xiaomi and Oppo have shop numbers below, but the bridge has no calls for them, so they don't
    // count here.
    return isChannle(C_ID::vivo) || isChannle(C_ID::yyb) || isChannle(C_ID::huawei);
}

// Decided by exclusion: a channel added later shares unless it is named here.
bool channel_manager::isChannelShare() const { return !isChannle(C_ID::common) && !isChannle(C_ID::apple); }

bool channel_manager::isChannelShopRoomCard() const {
    return isChannle(C_ID::vivo) || isChannle(C_ID::common) || isChannle(C_ID::apple);
}

// Tencent's store is left out because its log-in needs a kind, and goes through yybLogin() instead
// of toLogin().
bool channel_manager::isChannelLogin() const { return isChannle(C_ID::vivo) || isChannle(C_ID::huawei); }

int channel_manager::getShopChannelId() const {
    static const std::map<int, int> shops = {{C_ID::common, 0}, {C_ID::apple, 1}, {C_ID::yyb, 2},
                                             {C_ID::xiaomi, 3}, {C_ID::vivo, 4},  {C_ID::oppo, 5},
                                             {C_ID::huawei, 6}};
    const auto shop = shops.find(cId);
    // An unknown channel gets 0, the same shop as the common build.
    return shop == shops.end() ? 0 : shop->second;
}

void channel_manager::loginAgree() {
    if (isChannle(C_ID::yyb)) bridge.yyb_agree();
    if (isChannle(C_ID::huawei)) bridge.huawei_agree();
}

void channel_manager::toLogin() {
    if (isChannle(C_ID::vivo)) bridge.vivo_login();
    if (isChannle(C_ID::huawei)) bridge.huawei_login();
}

void channel_manager::yybLogin(int kind) { bridge.yyb_login(kind); }
void channel_manager::yybAutoLogin() { bridge.yyb_auto_login(); }

void channel_manager::loginOut() {
    if (isChannle(C_ID::vivo)) bridge.vivo_out();
    if (isChannle(C_ID::yyb)) bridge.yyb_out();
    // Cleared on every channel, so that the next player inherits neither age nor orders.
    // `noSupportRealName` stays, as it tells about the store and not the player.
    account.realAge = 0;
    account.vvPayOrderList.clear();
}

bool channel_manager::isRealNameBySDK() const { return !account.noSupportRealName && isAndroidChannel(); }

void channel_manager::getChannleFillName() {
    if (isChannle(C_ID::vivo)) bridge.vivo_get_fillname();
    if (isChannle(C_ID::yyb)) account.realAge = 18;  // its own log-in lets nobody else in
    // Raised on every channel, also where there was nothing to ask, so that whoever listens hears
    // back.
    events().raise(ui_notify_updateUserDataBack);
}

void channel_manager::openRealNameBySDK(bool hasTips, std::function<void()> noSupportBack) {
    // The fallback goes to vivo alone; Huawei's players are sent to its own platform by a text.
    if (isChannle(C_ID::vivo)) bridge.vivo_open_fillname(hasTips, std::move(noSupportBack));
    if (isChannle(C_ID::huawei))
        show_box("您当前未实名认证，应国家要求，请前往华为游戏平台前往实名认证，否则会影响您的游戏！");
}

void channel_manager::checkShopOrder(bool isAuto) {
    if (isChannle(C_ID::vivo)) bridge.vivo_budan(isAuto);
    if (isChannle(C_ID::huawei)) bridge.huawei_pay_check();
}

void channel_manager::checkSeverOrder(const std::string& order) {
    // Both stores are told, whatever the channel, through a purchases object made from the keys of
    // each.
    for (const purchase_keys& store : {apple_purchase_keys, huawei_purchase_keys})
        purchases(store).deliver(order);  // the answer to its receipt may be lost
    const auto paid = account.vvPayOrderList.find(order);
    // An empty number means that the player is still paying, so the order stays in the list.
    if (!isChannle(C_ID::vivo) || paid == account.vvPayOrderList.end() || paid->second.empty()) return;
    bridge.vivo_budanBack(paid->second, false);
    // Erased last, because the line above still reads vivo's number out of the entry.
    account.vvPayOrderList.erase(paid);
}

}  // namespace lumora
