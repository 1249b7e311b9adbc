// Stores confirm payments when they like: each must bring its own goods, once, whatever was bought meanwhile.
#include "engine/system/settings.h"
#include "host/stores/at_a_store.h"

namespace lumora {
namespace {

using nlohmann::json;

using late_from_apple = at_apple;
using late_from_huawei = at_huawei;

// Lets payments arrive late, out of order, after a restart or under another player, and compares
// balances to see which order took them. Apple names no order and no product, so the client has to
// try its open orders; Huawei names the product, which narrows the choice. A Huawei token is
// confirmed only when a later check brings it again after its goods have come. The balances start
// at 12 cards and 20000 coins; cards12 adds 12 cards and coins6 adds 60000 coins.
TEST_F(late_from_apple, bring_the_first_goods_after_the_second) {
    order("cards12");
    wait(100);
    order("coins6");
    pay("second");
    // The receipt answers the latest payment call, that for coins6: 20000 + 60000 = 80000, and no
    // cards yet.
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
    open_again();
    open_shop_with("first");
    // Only cards12 is still open, so the receipt must be its own: 12 + 12 = 24.
    EXPECT_EQ(owned(), "24 cards, 80000 coins");

    told.clear();
    open_shop_with("first");
    EXPECT_TRUE(told.empty()) << "nothing is open any more";
}

TEST_F(late_from_apple, pass_over_what_the_player_gave_up) {
    order("cards12");
    // A payment that was refused closes its order. Otherwise the later receipt would be tried on
    // cards12 first and bring cards instead of coins.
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
        // Reads the flag and clears it in one go, so only the first check of each round is denied
        // and the next one delivers.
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
        // The flag is cleared by a check alone, so this proves that the denied question was really
        // asked.
        EXPECT_FALSE(is_first);
    }
    // Both rounds deny cards12 and go on to coins6: 20000 + 2 × 60000 = 140000, with the cards
    // still at 12.
    EXPECT_EQ(owned(), "12 cards, 140000 coins");
    // A denial on the way to the right order is no news for the player.
    EXPECT_THAT(take_told(), testing::Not(testing::Contains(testing::HasSubstr("不是它"))));
}

TEST_F(late_from_apple, are_warned_of_once_though_they_fit_two_orders) {
    hall.web.answer("//api/applepay/checkApplepayOrder", json{{"code", 500}, {"msg", "服务器繁忙"}});
    order("cards12");
    order("coins6");
    open_shop_with("one");
    EXPECT_THAT(box->text, testing::HasSubstr("请勿重复支付"));
    // Once the player has confirmed the warning, later visits with the same receipt give only the
    // state and the reason, without the plea not to pay again.
    box->confirm();
    for (int visit = 0; visit < 3; ++visit) {
        open_shop_with("one");
        EXPECT_EQ(box->text, "已付款，服务器尚未确认\n原因：服务器繁忙");
    }
}

TEST_F(late_from_apple, are_left_to_the_player_who_began_them) {
    const std::string before = owned(1002);
    order("coins6");
    become(1002);
    open_shop_with("of 1001");
    // Both players now have coins6 open, so the product cannot tell whose receipt it is. It must
    // still wait for 1001.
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

// The store knows one account, whoever plays.
TEST_F(late_from_apple, are_for_who_is_logged_in_when_another_has_left_the_page_unpaid) {
    const std::string before = owned();
    order("coins6");
    become(1002);
    order("cards12");
    // A copy, not a reference, so that the balance from before the delivery is there to compare
    // with.
    const stand_in_player buyer = hall.players.at(1002);
    open_again();
    become(1002);
    open_shop_with("of 1002");
    EXPECT_EQ(hall.players.at(1002).diamond, buyer.diamond + 12);
    EXPECT_EQ(owned(), before);
}

TEST_F(late_from_huawei, stay_with_an_order_that_may_be_booked) {
    constexpr const char* check = "/api/huawei/checkHuaweipayOrder";
    order("coins6");
    order("coins6");
    // With the answer cut off, the server may already have booked T1 on the first order. Trying
    // the second order with the same token could deliver twice, so T1 has to stay where it is,
    // even after the code 500 that follows.
    hall.web.spoil(check, {.cut = true});
    enter_lobby_with("T1", "coins6");
    hall.web.spoil(check, {.body = R"({"code":500,"msg":"服务器繁忙"})"});
    enter_lobby_with("T1", "coins6");
    hall.web.spoil(check);
    enter_lobby_with("T1", "coins6");
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1"));
    EXPECT_EQ(owned(), "12 cards, 80000 coins");
}

TEST_F(late_from_huawei, are_held_until_the_server_has_confirmed_them) {
    order("coins6");
    pay("T1");
    hall.web.answer("/api/huawei/confirmPurchase", {{"code", 500}});
    enter_lobby_with("T1", "coins6");
    hall.web.answer("/api/huawei/confirmPurchase", {{"code", 200}});
    for (int visit = 0; visit < 2; ++visit) enter_lobby_with("T1", "coins6");
    // Three visits but two confirmations: the first is refused with 500, the second succeeds, and
    // the third has nothing left to confirm.
    EXPECT_THAT(confirmed(), testing::ElementsAre("T1", "T1"));
}

TEST_F(late_from_huawei, are_confirmed_when_their_own_goods_have_come) {
    order("cards12");
    // An answer without a token, saying that the payment is being processed, leaves the order open
    // for T1 later on.
    phone.answer("huawei_pay", R"({"reponse":"支付处理中"})");
    EXPECT_EQ(box->text, "支付处理中") << "this is no failure";
    order("cards12");
    pay("T2");
    enter_lobby_with("T1", "cards12");
    // T2 and T1 have each brought their cards: 12 + 12 + 12 = 36.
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
    // The orders are matched by product, not by age: the newest, cards3, is used first because its
    // token comes first.
    EXPECT_THAT(sent("/api/huawei/checkHuaweipayOrder", "mallId"),
                testing::ElementsAre("of cards3", "of coins6", "of cards12"));
}

TEST_F(late_from_huawei, leave_room_for_the_payment_whose_order_they_took) {
    order("cards12");
    // The refused order and the next one are for the same product, so the late token may take the
    // place of either. The second payment must still find an order: 12 + 12 + 12 = 36.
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
    // The orders are made in earnest so that the server knows their numbers; the settings are then
    // cleared and rebuilt in the old layout.
    const std::string waiting = settings().text("last_huawei_order");
    order("coins6");
    const std::string last = settings().text("last_huawei_order");
    settings().clear();
    settings().set_text("apple_huawei_list", json{{waiting, 1001}}.dump());
    the_phone().keep_secret(waiting, "T1");
    settings().set_text("last_huawei_order", last);
    settings().set_text("last_huawei_mallId", "21");

    open_again();
    enter_lobby_with("T1", "cards12");
    enter_lobby_with("T2", "coins6");
    EXPECT_EQ(owned(), "24 cards, 80000 coins");
    // The old list held no mallId for the waiting order, so it is sent empty; 21 belongs to the
    // last order only.
    EXPECT_THAT(sent("/api/huawei/checkHuaweipayOrder", "mallId"), testing::ElementsAre("", "21"));
}

TEST_F(late_from_huawei, leave_no_token_in_the_clear) {
    // The check has to fail, so that the token must be stored and there is something to look for.
    hall.web.spoil("/api/huawei/checkHuaweipayOrder", {.status = 502});
    order("cards12");
    pay("a-secret-token");
    for (const auto& each : std::filesystem::recursive_directory_iterator(folder.path())) {
        if (!each.is_regular_file() || each.path().parent_path().filename() == "protected") continue;
        std::ifstream file(each.path());
        // The empty braces are the end-of-stream iterator, so the whole file is read.
        const std::string text{std::istreambuf_iterator<char>(file), {}};
        EXPECT_EQ(text.find("a-secret-token"), text.npos) << each.path();
    }
}

}  // namespace
}  // namespace lumora
