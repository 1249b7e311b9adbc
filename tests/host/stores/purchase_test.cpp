// From the shop to the goods, with the servers at the other end: paid once is delivered once.
#include "host/stores/at_a_store.h"
#include "session/links/commands.h"

namespace lumora {
namespace {

// Breaks the web or the push connection at chosen moments of a purchase and checks that the goods
// come once and that nothing paid is lost. The server can report a delivery in two ways, in its
// answer to the check and through the center, and either is enough for the client. Balances come
// from the server, so a doubled or missing delivery shows in the number.
constexpr const char* receipt_check = "//api/applepay/checkApplepayOrder";

using purchase = at_a_store;
using apple_purchase = at_apple;

TEST_F(apple_purchase, is_delivered_once_though_the_answer_was_lost) {
    hall.web.spoil(receipt_check, {.cut = true});
    order("coins6");
    pay("receipt");
    // The answer to the check is cut, but the center still reports the goods, and that settles the
    // purchase.
    EXPECT_EQ(box->text, "充值成功！") << "nothing has failed";
    g_lua_bridge->apple_pay_http_check();
    EXPECT_EQ(box->text, "检查结果：暂无可恢复的订单");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
}

TEST_F(apple_purchase, has_not_failed_when_nobody_says_that_it_has_come) {
    // Refused before it is dropped, so that the push connection stays away. With the answer cut as
    // well, the client cannot know that the goods have come.
    hall.center.refuse(true);
    hall.center.drop_all();
    hall.web.spoil(receipt_check, {.cut = true});
    order("coins6");
    pay("receipt");
    EXPECT_EQ(box->text, "已付款，服务器尚未确认，请勿重复支付！");

    hall.web.spoil(receipt_check);
    open_shop_with("receipt");
    // Sending the receipt again is harmless: the server has booked the order already, and the
    // balance shows one delivery.
    EXPECT_EQ(box->text, "订单已处理");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
}

TEST_F(apple_purchase, is_not_forgotten_for_a_later_one) {
    order("coins6");
    lose_the_web(true);
    // The receipt is tied to the first order while the check cannot get through, so it must not be
    // used up by the second purchase.
    open_shop_with("first");  // the app had ended meanwhile
    lose_the_web(false);

    order("coins6");
    pay("second");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    open_shop_with("first");
    // Both purchases have arrived: 20000 + 60000 + 60000 = 140000.
    EXPECT_EQ(owned(), "12 cards, 140000 coins");
}

struct huawei_purchase : at_huawei {
    void buy(const char* token, bool reaches_the_server = true) {
        order("coins6");
        // Comes after the order, which itself needs the web, and before the payment, so that only
        // the token fails to arrive.
        lose_the_web(!reaches_the_server);
        pay(token);
        lose_the_web(false);
    }
};

TEST_F(huawei_purchase, is_confirmed_by_the_next_check) {
    buy("T1");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    enter_lobby_with("T1", "coins6");
    enter_lobby_with("T1", "coins6");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1"));
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
}

TEST_F(huawei_purchase, is_not_forgotten_for_a_later_one) {
    buy("T1", false);
    buy("T2");
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    enter_lobby_with("T1", "coins6");
    EXPECT_EQ(owned(), "12 cards, 140000 coins");
    // This visit has only just brought the goods of T1, so the confirmation waits for the next
    // one.
    EXPECT_THAT(confirmed(), testing::IsEmpty()) << "before its goods were there";
    enter_lobby_with("T1", "coins6");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1"));
}

TEST_F(huawei_purchase, is_not_forgotten_when_the_app_had_ended_either) {
    order("coins6");
    lose_the_web(true);
    // The payment call is never answered for T1; the token first turns up here, while the server
    // is out of reach.
    enter_lobby_with("T1", "coins6");
    lose_the_web(false);
    buy("T2");
    enter_lobby_with("T1", "coins6");
    EXPECT_EQ(owned(), "12 cards, 140000 coins");
}

TEST_F(purchase, from_vivo_is_reported_to_the_store_when_it_has_come) {
    open({.device = platform::android, .ChannleAppID = C_ID::vivo});
    ChannelMgr->bridge.create_vivo_pay(1, {"12", "金币", 6});
    wait(0);
    phone.answer("vivo_pay", "T9");
    // The order number that the client gave to the store, needed to speak of the same order from
    // the server's side.
    const std::string order = phone.argument("vivo_pay", 2);
    hall.push_from_center(CENTER_SERVER_PROTO::MSG_QUERY_ORDER_STATE_ACK,
                          {{"code", 500}, {"content", "发货失败"}, {"orderNum", order}});
    wait(0);
    // A failed delivery must not be reported to the store as done; only the real one below sends
    // T9 back.
    EXPECT_EQ(phone.asked("vivo_budanBack"), 0);
    hall.deliver(order);
    wait(0);
    EXPECT_EQ(phone.argument("vivo_budanBack", 1), "T9");
}

}  // namespace
}  // namespace lumora
