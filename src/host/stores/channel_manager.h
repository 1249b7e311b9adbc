// Which store this install came from, and what that store does instead of the app: log-in, real names, shop,
// sharing. Everybody asks it before doing something that differs between stores. Made by the launcher, before
// all other singletons, as `ChannelMgr`.
#pragma once

#include "host/stores/channel_bridge.h"

namespace lumora {

class channel_manager {
public:
    channel_manager();
    ~channel_manager();

    store_account account;
    channel_bridge bridge{account};

    // ---- what this channel is like

    int getCid() const { return cId; }
    bool isChannle(int channel) const { return cId == channel; }
    bool isAndroidChannel() const;
    bool isChannelShare() const;         // shares through the system's sheet
    bool isChannelShopRoomCard() const;  // sells room cards
    bool isChannelLogin() const;         // logs players in by itself
    int getShopChannelId() const;        // under which the web API keeps its goods

    // ---- logging in and out

    void loginAgree();  // the player has agreed to the privacy terms
    void toLogin();
    void yybLogin(int kind);  // 1 WeChat, 2 QQ
    void yybAutoLogin();
    void loginOut();

    // ---- real names

    bool isRealNameBySDK() const;
    bool hasRealName() const { return account.realAge > 0; }
    bool is18Age() const { return account.realAge >= 18; }
    int getRealAge() const { return account.realAge; }
    void getChannleFillName();  // refreshes them, and raises ui_notify_updateUserDataBack
    // The fallback opens the app's own form, where the store turns out to have none.
    void openRealNameBySDK(bool hasTips = false, std::function<void()> noSupportBack = {});

    // ---- orders

    void checkShopOrder(bool isAuto = false);        // finds what was paid and never delivered
    void checkSeverOrder(const std::string& order);  // has been delivered, says the center server

private:
    int cId;
};

inline channel_manager* ChannelMgr = nullptr;

}  // namespace lumora
