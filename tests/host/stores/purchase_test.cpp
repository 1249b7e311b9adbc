// From the shop to the goods, with the servers at the other end: paid once is delivered once.
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/with_hall.h"
#include "stand_in/scripted_phone.h"

namespace lumora {
namespace {

using nlohmann::json;

struct purchase : with_hall {
    scripted_phone phone;

    void SetUp() override {}  // once it is known which phone this is
    ~purchase() override { the_profile() = {}; }

    void open(profile installed) {
        the_profile() = std::move(installed);
        with_hall::SetUp();
        g_push_net->ws_connect();
        wait(0);
    }

    void lose_the_web(bool lost) {
        hall.web.refuse(lost);
        if (lost) hall.web.drop_all();
    }

    std::int64_t bought() { return hall.me().coin - stand_in_player{}.coin; }
};

TEST_F(purchase, from_apple_is_delivered_once_though_the_answer_was_lost) {
    open({.device = platform::ios, .app_version = "1.0.7"});
    hall.web.spoil("//api/applepay/checkApplepayOrder", {.cut = true});
    g_lua_bridge->apple_pay("coins6");
    wait(0);
    phone.answer("applePay", {{"state", 1}, {"reponse", "receipt"}});
    wait(0);
    EXPECT_EQ(box->text, "充值成功！") << "nothing has failed";
    g_lua_bridge->apple_pay_http_check();
    EXPECT_EQ(box->text, "检查结果：暂无可恢复的订单");
    EXPECT_EQ(bought(), 60000);
}

TEST_F(purchase, from_apple_is_no_failure_when_nobody_says_that_it_has_come) {
    open({.device = platform::ios, .app_version = "1.0.7"});
    hall.center.refuse(true);
    hall.center.drop_all();
    hall.web.spoil("//api/applepay/checkApplepayOrder", {.cut = true});
    g_lua_bridge->apple_pay("coins6");
    wait(0);
    phone.answer("applePay", {{"state", 1}, {"reponse", "receipt"}});
    wait(0);
    EXPECT_EQ(box->text, "已付款，服务器尚未确认，请勿重复支付！");

    hall.web.spoil("//api/applepay/checkApplepayOrder");
    g_lua_bridge->apple_pay_check();
    phone.answer("appleCheck", {{"state", 1}, {"reponse", "receipt"}});
    wait(0);
    EXPECT_EQ(box->text, "订单已处理");
    EXPECT_EQ(bought(), 60000);
}

TEST_F(purchase, from_apple_is_not_forgotten_for_a_later_one) {
    open({.device = platform::ios, .app_version = "1.0.7"});
    g_lua_bridge->apple_pay("coins6");
    wait(0);
    const auto open_the_shop = [this] {
        g_lua_bridge->apple_pay_check();
        phone.answer("appleCheck", {{"state", 1}, {"reponse", "first"}});  // the app had ended meanwhile
        wait(0);
    };
    lose_the_web(true);
    open_the_shop();
    lose_the_web(false);

    g_lua_bridge->apple_pay("coins6");
    wait(0);
    phone.answer("applePay", {{"state", 1}, {"reponse", "second"}});
    wait(0);
    EXPECT_EQ(bought(), 60000);
    open_the_shop();
    EXPECT_EQ(bought(), 120000);
}

struct huawei_purchase : purchase {
    void SetUp() override { open({.device = platform::android, .ChannleAppID = C_ID::huawei}); }

    void buy(const char* token, bool reaches_the_server = true) {
        ChannelMgr->bridge.huawei_pay("coins6", token);  // goods of the same name
        wait(0);
        lose_the_web(!reaches_the_server);
        phone.answer("huawei_pay", json{{"purchaseToken", token}}.dump());
        wait(0);
        lose_the_web(false);
    }
    void enter_the_lobby(const char* held_by_the_store) {
        ChannelMgr->checkShopOrder(true);
        phone.answer("huawei_check",
                     json{{"purchaseToken", held_by_the_store}, {"productId", "coins6"}}.dump());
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

TEST_F(huawei_purchase, is_confirmed_by_the_next_check) {
    buy("T1");
    EXPECT_EQ(bought(), 60000);
    enter_the_lobby("T1");
    enter_the_lobby("T1");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1"));
    EXPECT_EQ(bought(), 60000);
}

TEST_F(huawei_purchase, is_not_forgotten_for_a_later_one) {
    buy("T1", false);
    buy("T2");
    EXPECT_EQ(bought(), 60000);
    enter_the_lobby("T1");
    EXPECT_EQ(bought(), 120000);
    EXPECT_THAT(sent("/api/huawei/checkHuaweipayOrder", "mallId"), testing::ElementsAre("T2", "T1"));
    EXPECT_THAT(confirmed(), testing::IsEmpty()) << "before its goods were there";
    enter_the_lobby("T1");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1"));
}

TEST_F(huawei_purchase, is_not_forgotten_when_the_app_had_ended_either) {
    ChannelMgr->bridge.huawei_pay("coins6", "T1");
    wait(0);
    lose_the_web(true);
    enter_the_lobby("T1");
    lose_the_web(false);
    buy("T2");
    enter_the_lobby("T1");
    EXPECT_EQ(bought(), 120000);
}

TEST_F(purchase, from_vivo_is_reported_to_the_store_when_it_has_come) {
    open({.device = platform::android, .ChannleAppID = C_ID::vivo});
    ChannelMgr->bridge.create_vivo_pay(1, {"12", "金币", 6});
    wait(0);
    phone.answer("vivo_pay", "T9");
    EXPECT_EQ(phone.asked("vivo_budanBack"), 0);
    hall.deliver(phone.argument("vivo_pay", 2));
    wait(0);
    EXPECT_EQ(phone.argument("vivo_budanBack", 1), "T9");
}

}  // namespace
}  // namespace lumora
