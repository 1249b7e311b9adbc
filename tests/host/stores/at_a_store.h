// A player who buys from Apple or Huawei, with the servers at the other end.
#pragma once

#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {

struct at_a_store : with_hall {
    scripted_phone phone;

    void SetUp() override {}  // once it is known which phone this is
    ~at_a_store() override { the_profile() = {}; }

    void open(profile installed) {
        the_profile() = std::move(installed);
        open();
    }
    void open_again() {
        heard.clear();
        restart();
        open();
    }
    // The hall must know the player before the login asks about him.
    void become(int player) {
        hall.my_id = player;
        log_in();
    }
    void lose_the_web(bool lost) {
        // Refuses first and then drops, so that a connection cut here cannot be made anew at once.
        // The push connection is not affected.
        hall.web.refuse(lost);
        if (lost) hall.web.drop_all();
    }

    // Read from the server's own record, not from what the client shows. Player 1001 starts with
    // 12 cards and 20000 coins; at() throws for an unknown player.
    std::string owned(int player = 1001) {
        const stand_in_player& who = hall.players.at(player);
        return std::to_string(who.diamond) + " cards, " + std::to_string(who.coin) + " coins";
    }

private:
    void open() {
        with_hall::SetUp();
        g_push_net->ws_connect();
        wait(0);
    }
};

// Which names neither order nor product.
struct at_apple : at_a_store {
    void SetUp() override { open({.device = platform::ios, .app_version = "1.0.7"}); }

    void order(const char* product) {
        g_lua_bridge->apple_pay(product);
        wait(0);
    }
    void pay(const char* receipt) {
        phone.answer("applePay", {{"state", 1}, {"reponse", receipt}});
        wait(0);
    }
    void open_shop_with(const char* receipt) {
        // The client asks Apple only if it has an order open. Without this comparison, the receipt
        // would go to an earlier question or to none.
        const int asked = phone.asked("appleCheck");
        g_lua_bridge->apple_pay_check();
        if (phone.asked("appleCheck") == asked) return;
        phone.answer("appleCheck", {{"state", 1}, {"reponse", receipt}});
        wait(0);
    }
};

// Which names the product, and forgets a payment that is confirmed.
struct at_huawei : at_a_store {
    void SetUp() override { open({.device = platform::android, .ChannleAppID = C_ID::huawei}); }

    void order(const std::string& product) {
        // The second value travels with the order and comes back as mallId in the check, which
        // lets a test see whose order was used.
        ChannelMgr->bridge.huawei_pay(product, "of " + product);
        wait(0);
    }
    void pay(const char* token) {
        // Huawei's answer is JSON written out as text, hence dump(); Apple's is passed as a JSON
        // value.
        phone.answer("huawei_pay", nlohmann::json{{"purchaseToken", token}}.dump());
        wait(0);
    }
    void enter_lobby_with(const char* token, const char* product) {
        ChannelMgr->checkShopOrder(true);
        phone.answer("huawei_check", nlohmann::json{{"purchaseToken", token}, {"productId", product}}.dump());
        wait(0);
    }
    // Keeps the order of asking and all repeats, so a token confirmed twice shows up twice.
    std::vector<std::string> sent(const char* path, const char* field) const {
        std::vector<std::string> values;
        for (const web_question& each : hall.web.asked())
            if (each.path == path) values.push_back(parse_query(each.body)[field]);
        return values;
    }
    std::vector<std::string> confirmed() const {
        return sent("/api/huawei/confirmPurchase", "purchaseToken");
    }
};

}  // namespace lumora
