// Stores confirm payments when they like: each must bring its own goods, once, whatever was bought meanwhile.
#include "engine/system/settings.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {
namespace {

using nlohmann::json;

struct late_payments : with_hall {
    scripted_phone phone;

    void SetUp() override {}  // once it is known which phone this is
    ~late_payments() override { the_profile() = {}; }

    void open(profile installed) {
        the_profile() = std::move(installed);
        with_hall::SetUp();
        g_push_net->ws_connect();
        wait(0);
    }
    void open_again() {
        heard.clear();
        restart();
        with_hall::SetUp();
        g_push_net->ws_connect();
        wait(0);
    }
    void become(int player) {
        hall.my_id = player;
        log_in();
    }

    std::string owned(int player = 1001) {
        const stand_in_player& who = hall.players.at(player);
        return std::to_string(who.diamond) + " cards, " + std::to_string(who.coin) + " coins";
    }
};

// ---- Apple, which names neither order nor product

struct late_from_apple : late_payments {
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
        const int asked = phone.asked("appleCheck");
        g_lua_bridge->apple_pay_check();
        if (phone.asked("appleCheck") == asked) return;
        phone.answer("appleCheck", {{"state", 1}, {"reponse", receipt}});
        wait(0);
    }
};

TEST_F(late_from_apple, bring_the_first_goods_after_the_second) {
    order("cards12");
    wait(100);
    order("coins6");
    pay("second");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    open_again();
    open_shop_with("first");
    EXPECT_EQ(owned(), "24 cards, 80000 coins");

    told.clear();
    open_shop_with("first");
    EXPECT_TRUE(told.empty()) << "nothing is open any more";
}

TEST_F(late_from_apple, pass_over_what_the_player_gave_up) {
    order("cards12");
    phone.answer("applePay", {{"state", 2}, {"reponse", "已取消"}});
    order("coins6");
    open_again();
    open_shop_with("the second");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
}

TEST_F(late_from_apple, are_for_another_order_when_the_first_is_settled_or_refused) {
    bool is_first = false;
    int code = 0;
    hall.web.answer("//api/applepay/checkApplepayOrder", [&](const web_question& asked) {
        const bool denied = std::exchange(is_first, false);
        if (!denied) hall.deliver(parse_query(asked.body)["orderNum"]);
        return web_reply{json{{"code", denied ? code : 200}, {"msg", "不是它"}}.dump()};
    });
    for (const auto& [answered, receipt] : {std::pair{-1, "one"}, {500, "other"}}) {
        order("cards12");
        order("coins6");
        is_first = true;
        code = answered;
        open_shop_with(receipt);
        EXPECT_FALSE(is_first);
    }
    EXPECT_EQ(owned(), "12 cards, 140000 coins");
    EXPECT_THAT(take_told(), testing::Not(testing::Contains(testing::HasSubstr("不是它"))));
}

TEST_F(late_from_apple, are_left_to_the_player_who_began_them) {
    const std::string before = owned(1002);
    order("coins6");
    become(1002);
    open_shop_with("of 1001");
    order("coins6");
    open_shop_with("of 1001");
    EXPECT_EQ(owned(1002), before);
    become(1001);
    open_shop_with("of 1001");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    EXPECT_EQ(owned(1002), before);
    become(1002);
    open_shop_with("of 1002");
    EXPECT_NE(owned(1002), before);
}

// ---- Huawei, which names the product, and forgets a payment that is confirmed

struct late_from_huawei : late_payments {
    void SetUp() override { open({.device = platform::android, .ChannleAppID = C_ID::huawei}); }

    void order(const std::string& product) {
        ChannelMgr->bridge.huawei_pay(product, "of " + product);
        wait(0);
    }
    void pay(const char* token) {
        phone.answer("huawei_pay", json{{"purchaseToken", token}}.dump());
        wait(0);
    }
    void enter_lobby_with(const char* token, const char* product) {
        ChannelMgr->checkShopOrder(true);
        phone.answer("huawei_check", json{{"purchaseToken", token}, {"productId", product}}.dump());
        wait(0);
    }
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

TEST_F(late_from_huawei, are_confirmed_when_their_own_goods_have_come) {
    order("cards12");
    phone.answer("huawei_pay", R"({"reponse":"支付处理中"})");
    EXPECT_EQ(box->text, "支付处理中") << "this is no failure";
    order("cards12");
    pay("T2");
    enter_lobby_with("T1", "cards12");
    EXPECT_EQ(owned(), "36 cards, 20000 coins");
    EXPECT_THAT(confirmed(), testing::IsEmpty());
    open_again();
    enter_lobby_with("T2", "cards12");
    enter_lobby_with("T1", "cards12");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T2", "T1"));
    EXPECT_EQ(owned(), "36 cards, 20000 coins");
}

TEST_F(late_from_huawei, come_in_any_order) {
    for (const char* product : {"cards12", "coins6", "cards3"}) order(product);
    open_again();
    enter_lobby_with("of 3", "cards3");
    EXPECT_EQ(owned(), "15 cards, 20000 coins");
    enter_lobby_with("of 6", "coins6");
    EXPECT_EQ(owned(), "15 cards, 80000 coins");
    enter_lobby_with("of 12", "cards12");
    EXPECT_EQ(owned(), "27 cards, 80000 coins");
    EXPECT_THAT(sent("/api/huawei/checkHuaweipayOrder", "mallId"),
                testing::ElementsAre("of cards3", "of coins6", "of cards12"));
}

TEST_F(late_from_huawei, leave_room_for_the_payment_whose_order_they_took) {
    order("cards12");
    phone.answer("huawei_pay", R"({"reponse":"失败"})");
    order("cards12");
    enter_lobby_with("of the first", "cards12");
    pay("of the second");
    EXPECT_EQ(owned(), "36 cards, 20000 coins");
    EXPECT_THAT(confirmed(), testing::IsEmpty());
}

// Version 2.3 kept one order, and the tokens that waited.
TEST_F(late_from_huawei, of_an_earlier_version_are_found) {
    order("cards12");
    const std::string waiting = settings().text("last_huawei_order");
    order("coins6");
    const std::string last = settings().text("last_huawei_order");
    settings().clear();
    settings().set_text("apple_huawei_list", json{{waiting, 1001}}.dump());
    the_phone().keep_secret(waiting, "T1");
    the_phone().keep_secret(waiting + " goods", "13");
    settings().set_text("last_huawei_order", last);
    settings().set_text("last_huawei_mallId", "21");
    settings().set_integer("last_huawei_order_user", 1001);

    open_again();
    enter_lobby_with("T1", "cards12");
    enter_lobby_with("T2", "coins6");
    EXPECT_EQ(owned(), "24 cards, 80000 coins");
    EXPECT_THAT(sent("/api/huawei/checkHuaweipayOrder", "mallId"), testing::ElementsAre("13", "21"));
    EXPECT_EQ(the_phone().secret(waiting + " goods"), "");
}

TEST_F(late_from_huawei, leave_no_token_in_the_clear) {
    hall.web.spoil("/api/huawei/checkHuaweipayOrder", {.status = 502});
    order("cards12");
    pay("a-secret-token");
    for (const auto& each : std::filesystem::recursive_directory_iterator(folder.path())) {
        if (!each.is_regular_file() || each.path().parent_path().filename() == "protected") continue;
        std::ifstream file(each.path());
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        EXPECT_EQ(text.find("a-secret-token"), text.npos) << each.path();
    }
}

}  // namespace
}  // namespace lumora
