// What the stores of vivo, Huawei and Tencent sell, and who has paid for it.
#include "core/app/notify_center.h"
#include "core/player/stored_settings.h"
#include "engine/system/settings.h"
#include "host/events.h"
#include "host/on_a_phone.h"

namespace lumora {
namespace {

// Base of the store tests below. A test picks a store with use_store() and then plays both other
// sides itself: hall answers for the server, phone for the store's own code. What the client sends
// through its request hook is gathered in requests, which use_store() does not empty.
struct stores : on_a_phone {
    std::vector<http_event> requests;

    void use_store(int store) {
        use(android_phone(store));
        // The hook belongs to the client as use() leaves it, so it is set after that call and
        // again with each change of store.
        client->hooks.http_request = [this](http_event request) { requests.push_back(std::move(request)); };
        g_client.CURRENT_SCENE = app_state::login;  // where the stores' log-ins are heard
    }
};

TEST_F(stores, charge_the_nearest_fen_and_jiao) {
    const std::tuple<double, const char*, const char*> prices[] = {
        {6, "600", "60"}, {0.29, "29", "3"}, {0.01, "1", "0"}, {1.15, "115", "12"}, {19.9, "1990", "199"}};
    for (const auto& [yuan, fen, jiao] : prices) {
        EXPECT_EQ(shop_goods{.price = yuan}.price_in(100), fen);
        EXPECT_EQ(shop_goods{.price = yuan}.price_in(10), jiao);
    }
}

// ---- vivo

struct vivo : stores {
    // The doubled slash belongs to the path: the hall's answer is set, and the form that was sent
    // is looked up, under this exact text.
    static constexpr const char* order_path = "//api/vivopay/createOrder";

    void SetUp() override {
        stores::SetUp();
        use_store(C_ID::vivo);
        hall.answer(order_path,
                    {{"code", 200}, {"data", {{"callBackUrl", "https://pay.test"}, {"orderNum", "V7"}}}});
    }
    // Goes as far as the store's payment window. The step brings in the hall's order number and
    // with it the call of vivo_pay; whether the player pays is up to the answer that the test
    // gives afterwards.
    void buy() {
        ChannelMgr->bridge.create_vivo_pay(2, {"12", "6元 金币", 0.29});
        running.step(0);
    }
};

// An order has to be both paid in the store and delivered by the server before the store hears of
// it. The test brings the two in the wrong order first, then repeats each of them.
TEST_F(vivo, tells_the_store_of_a_delivery_once) {
    buy();
    EXPECT_EQ(hall.form(order_path)["goodsId"], "12");
    EXPECT_EQ(phone->argument<int>("vivo_pay", 1), 2);
    const char* const arguments[] = {"V7", "https://pay.test", "29", "6元 金币", "6元 金币"};
    // Arguments 2 to 6 are the order number, the address for the store's call, the price in fen
    // (0.29 yuan is 29) and the name of the goods twice.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(phone->argument("vivo_pay", i + 2), arguments[i]);

    ChannelMgr->checkSeverOrder("V7");
    EXPECT_EQ(phone->asked("vivo_budanBack"), 0) << "the player is still paying";
    phone->answer("vivo_pay", "T9");
    EXPECT_EQ(toast(), "支付成功，等待服务器发货");
    ChannelMgr->checkSeverOrder("V7");
    // The second word of the same delivery finds the order settled, so the count below stays at 1.
    ChannelMgr->checkSeverOrder("V7");
    EXPECT_EQ(phone->asked("vivo_budanBack"), 1);
    EXPECT_EQ(phone->argument<int>("vivo_budanBack", 0), 0);
    EXPECT_EQ(phone->argument("vivo_budanBack", 1), "T9");
    // An empty answer means a failed payment, but this one comes after the order was paid and
    // delivered, so it must not raise the box about a failure.
    phone->answer("vivo_pay", "");
    EXPECT_EQ(box(), "") << "it has been paid";
}

// vvPayOrderList holds the orders that wait for the store's answer or for delivery. A failure
// takes the order out, and so does the player's leaving; an answer that comes later must neither
// put it back nor show anything to whoever is logged in by then.
TEST_F(vivo, forgets_failed_payments_and_those_of_who_has_left) {
    buy();
    phone->answer("vivo_pay", "");
    EXPECT_EQ(box(), "支付失败");
    EXPECT_TRUE(ChannelMgr->account.vvPayOrderList.empty());

    buy();
    ChannelMgr->loginOut();
    // Even a successful payment is not entered again here, because the account it belonged to has
    // logged out.
    phone->answer("vivo_pay", "T9");
    EXPECT_TRUE(ChannelMgr->account.vvPayOrderList.empty());

    buy();
    log_in(2002);
    phone->answer("vivo_pay", "");
    EXPECT_EQ(box(), "") << "he has not paid";

    // This answer lacks callBackUrl. The purchase stops with a box before it gets to the store, so
    // vivo_pay stays at the three calls of the purchases above.
    hall.answer(order_path, {{"code", 200}, {"data", {{"orderNum", "V8"}}}});
    buy();
    EXPECT_EQ(box(), "获取订单失败，error:data=null");
    EXPECT_EQ(phone->asked("vivo_pay"), 3);
}

// The store answers a search for undelivered payments in its own time, or not at all. The steps
// below try the quiet search, an answer without a transaction number, a full answer and one that
// comes too late for the player.
TEST_F(vivo, finds_a_payment_without_delivery) {
    // With true the search is quiet: after more than a second without an answer there is no toast,
    // unlike at the search further down that nobody answers.
    ChannelMgr->checkShopOrder(true);
    running.pass(1.1);
    phone->answer("vivo_budan", "");
    EXPECT_EQ(toast(), "") << "nobody has asked";

    ChannelMgr->checkShopOrder();
    // Only an order number, without the transaction number after the comma. It is an answer, so
    // the toast about missing data stays away, but it is not enough to ask the server with.
    phone->answer("vivo_budan", "V7");
    running.pass(1.1);
    EXPECT_EQ(toast(), "");
    EXPECT_TRUE(requests.empty());

    // The first two fields are the order and the transaction, and the rest is ignored. The order
    // goes into the request, with the session escaped for the address; the transaction is kept in
    // budanTranNo.
    phone->answer("vivo_budan", "V7,T9,more");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].event_name, "vivo_shop_diaodan_url");
    EXPECT_TRUE(
        requests[0].url.ends_with("/api/queryAndChekeOrdersStatus?sid=session%20of%201001&orderNum=V7"));
    EXPECT_EQ(ChannelMgr->bridge.budanTranNo, "T9");

    ChannelMgr->checkShopOrder();
    running.pass(1.1);
    EXPECT_EQ(toast(), "暂无数据");
    int locks = 0;
    const auto listening = events().listen(ui_notify_lock_screen, [&locks] { ++locks; });
    // The search has already been given up with a toast. The late answer still leads to a second
    // request, since the payment is real, but it must not lock the screen.
    phone->answer("vivo_budan", "V8,T10");
    EXPECT_EQ(locks, 0) << "he has gone on, and may watch a replay";
    EXPECT_EQ(requests.size(), 2u);
}

// The store's answer is an age: 17 means that the name is known and the player is a minor. Once
// the store has nothing to say, the client's own form has to take over.
TEST_F(vivo, vouches_for_real_names_until_it_says_it_cannot) {
    phone->gives["vivo_get_fillname"] = 17;
    ChannelMgr->getChannleFillName();
    EXPECT_TRUE(ChannelMgr->hasRealName());
    EXPECT_FALSE(ChannelMgr->is18Age());

    int own_form = 0;
    // The function passed in opens the client's own form. It is called when the store answers with
    // nothing, and not after a successful answer such as the one below.
    ChannelMgr->openRealNameBySDK(true, [&] { ++own_form; });
    phone->answer("vivo_open_fillname", "1,已认证");
    EXPECT_TRUE(ChannelMgr->is18Age());
    EXPECT_EQ(toast(), "已认证");
    EXPECT_EQ(own_form, 0);

    phone->answer("vivo_open_fillname", "");
    EXPECT_EQ(own_form, 1);
    ChannelMgr->loginOut();
    EXPECT_FALSE(ChannelMgr->isRealNameBySDK());
    EXPECT_FALSE(ChannelMgr->hasRealName());
}

// Each bad answer gets a box with its own reason and leaves vivoHasLoginSuc false. The state may
// come as a number or as text: 0 is refused here and "1" accepted.
TEST_F(vivo, logs_in) {
    login_credential got;
    const auto listening =
        events().listen(bridge_notify_wx_response, [&](login_credential& credential) { got = credential; });
    ChannelMgr->toLogin();
    phone->answer("vivo_login", "no JSON");
    EXPECT_EQ(box(), "解析数据出错，error:no JSON");
    phone->answer("vivo_login", R"({"state":0,"error_str":"取消"})");
    EXPECT_EQ(box(), "vivo登陆失败，error:取消");
    EXPECT_FALSE(ChannelMgr->bridge.vivoHasLoginSuc);
    phone->answer("vivo_login", R"({"state":"1","authToken":"T","userName":"张 三"})");
    EXPECT_EQ(got.token_channel, "T");
    // The nickname is passed on escaped for an address, with the space as %20 and not as a plus
    // sign.
    EXPECT_EQ(got.nickname, "%E5%BC%A0%20%E4%B8%89");
    EXPECT_TRUE(ChannelMgr->bridge.vivoHasLoginSuc);
}

// ---- Huawei

struct huawei : stores {
    static constexpr const char* order_path = "/api/huawei/createNullOrder";
    static constexpr const char* check_path = "/api/huawei/checkHuaweipayOrder";
    static constexpr const char* confirm_path = "/api/huawei/confirmPurchase";

    void SetUp() override {
        stores::SetUp();
        use_store(C_ID::huawei);
        hall.answer(order_path, {{"code", 200}, {"data", "H7"}});
        hall.answer(confirm_path, {{"code", 200}});
    }
    // A whole purchase: the first step brings the order number H7 from the hall, the phone then
    // answers with the store's token, and the second step sends the token to check_path and takes
    // in the answer.
    void buy() {
        ChannelMgr->bridge.huawei_pay("coins6", "12");
        running.step(0);
        phone->answer("huawei_pay", R"({"purchaseToken":"T/1"})");
        running.step(0);
    }
    // What a visit to the lobby sets off: the store reports a purchase that it still holds, and
    // the client has the server check it.
    void check() {
        ChannelMgr->checkShopOrder();
        phone->answer("huawei_check", R"({"purchaseToken":"T/1","productId":"coins6"})");
        running.step(0);
    }
    // The orders that are not settled yet, as JSON text from order number to the id of the buyer.
    std::string recorded() const { return settings().text("apple_huawei_list"); }
};

// Follows one purchase through each answer of the server. Code 7 leaves it open, 200 settles it,
// and -1 sends the client on to confirm_path. The order, its token and the last_huawei keys must
// each outlive whatever has not succeeded yet, or a paid purchase could no longer be claimed.
TEST_F(huawei, holds_on_to_a_purchase_until_it_is_confirmed) {
    hall.answer(check_path, {{"code", 7}, {"msg", "稍后"}});
    buy();
    read_box();
    EXPECT_EQ(box(), "已付款，服务器尚未确认，请勿重复支付！\n原因：稍后");
    EXPECT_EQ(recorded(), R"({"H7":1001})");
    // The token is kept as a secret under the order's number, already escaped: T/1 becomes T%2F1.
    EXPECT_EQ(the_phone().secret("H7"), "T%2F1");
    EXPECT_EQ(hall.form(check_path)["purchaseToken"], "T%2F1");
    EXPECT_EQ(hall.form(check_path)["mallId"], "12");

    use_store(C_ID::huawei);  // started again
    check();
    EXPECT_EQ(box(), "") << "each visit to the lobby would say it";

    hall.answer(check_path, {{"code", 200}});
    check();
    EXPECT_EQ(toast(), "支付成功");
    EXPECT_EQ(recorded(), "{}");
    EXPECT_EQ(the_phone().secret("H7"), "");
    // After a 200 the client has nothing to confirm itself; that request belongs to the answer -1
    // below.
    EXPECT_EQ(hall.times_asked(confirm_path), 0);

    hall.answer(check_path, {{"code", -1}});
    hall.spoil(confirm_path, {.status = 502});
    check();
    EXPECT_EQ(hall.form(confirm_path)["productId"], "coins6");
    EXPECT_EQ(settings().text("last_huawei_order"), "H7") << "the store still holds the purchase";

    // Without a second argument the fault is lifted and the answer from SetUp() counts again. With
    // the purchase confirmed, both last_huawei keys are emptied.
    hall.spoil(confirm_path);
    check();
    EXPECT_EQ(settings().text("last_huawei_order"), "");
    EXPECT_EQ(settings().text("last_huawei_mallId"), "");
    // The server was asked once by buy() and once by each of the four checks before this one,
    // which makes five. This check adds none, as no order is left to match the purchase.
    check();
    EXPECT_EQ(hall.times_asked(check_path), 5) << "there was nothing left to check";
}

// However often the app is closed meanwhile.
TEST_F(huawei, warns_of_a_payment_until_he_has_read_it) {
    // The server's answer never arrives, so the first run ends without the player having been told
    // anything.
    hall.spoil(check_path, {.withheld = true});
    buy();
    hall.spoil(check_path, {.status = 502});
    // Showing the box is not enough to count as read: it has to come back after the second start
    // as well. The text has no reason in it, since a 502 brings no message.
    for (int start = 0; start < 2; ++start) {
        use_store(C_ID::huawei);
        boxes.clear();
        check();
        ASSERT_EQ(boxes.size(), 1u) << start;
        EXPECT_EQ(boxes.back().text, "已付款，服务器尚未确认，请勿重复支付！");
    }
    read_box();
    boxes.clear();
    use_store(C_ID::huawei);
    check();
    EXPECT_TRUE(boxes.empty());
}

// The confirmation of H7 is still on its way when H8 is ordered. When it arrives it may clear the
// last order only if that is still H7; otherwise the new purchase would lose its number.
TEST_F(huawei, does_not_forget_a_newer_order_for_an_older_one) {
    hall.answer(check_path, {{"code", -1}});
    hall.spoil(confirm_path, {.delay = 2});
    buy();
    // In buy() the store's answer names no product, so the confirmation goes out without that
    // field.
    EXPECT_FALSE(hall.form(confirm_path).contains("productId"));
    hall.answer(order_path, {{"code", 200}, {"data", "H8"}});
    ChannelMgr->bridge.huawei_pay("coins6", "13");
    running.pass(2.1);
    EXPECT_EQ(settings().text("last_huawei_order"), "H8");
    EXPECT_EQ(settings().text("last_huawei_mallId"), "13");
}

// The order was made by 1001, and the store's answer comes when 2002 is logged in. Neither that
// answer nor a search in the lobby may ask the server on his behalf; the order waits until 1001 is
// back.
TEST_F(huawei, checks_no_purchase_of_another_player) {
    hall.answer(check_path, {{"code", 200}});
    ChannelMgr->bridge.huawei_pay("coins6", "12");
    running.step(0);
    log_in(2002);
    phone->answer("huawei_pay", R"({"purchaseToken":"T"})");
    check();
    EXPECT_EQ(hall.times_asked(check_path), 0);
    log_in(1001);
    check();
    EXPECT_EQ(hall.form(check_path)["orderNum"], "H7");
}

// A named minor does not count as having a real name here. An answer without the two fields counts
// as an adult, and a later answer replaces what an earlier one said, so nothing carries over to
// another account.
TEST_F(huawei, logs_in_minors_without_vouching_for_them) {
    std::string token;
    const auto listening =
        events().listen(bridge_notify_huawei_response, [&](huawei_credential& got) { token = got.token; });
    ChannelMgr->toLogin();
    phone->answer("huawei_login", R"({"token":"a b","isRealName":true,"isAdult":false})");
    EXPECT_EQ(token, "a%20b");
    EXPECT_FALSE(ChannelMgr->hasRealName());
    phone->answer("huawei_login", R"({"token":"a"})");
    EXPECT_TRUE(ChannelMgr->is18Age());
    phone->answer("huawei_login", R"({"token":"of another account","isRealName":false})");
    EXPECT_FALSE(ChannelMgr->hasRealName());
}

// ---- Tencent's app store

struct yyb : stores {
    void SetUp() override {
        stores::SetUp();
        use_store(C_ID::yyb);
    }
};

// The store gets one text whose words are parted by spaces, so the spaces inside the name are
// taken out, or there would be more than six. The price is in jiao: 5.95 yuan is 59.5 and becomes
// 60. The hall's order number may be a number instead of text.
TEST_F(yyb, sells_by_six_words) {
    hall.answer("//api/yyb/createOrder", {{"code", 200}, {"data", {{"orderNum", 77}}}});
    ChannelMgr->bridge.create_yyb_pay({"12", "60 万 金币", 5.95});
    running.step(0);
    EXPECT_EQ(phone->argument("yyb_buy", 1), "1 77 60万金币 60万金币 60 1");
}

// An automatic log-in that fails is silent and drops the stored openid; one that the player asked
// for tells him. A successful answer is turned into the address of the log-in request.
TEST_F(yyb, logs_in_by_the_accounts_of_the_store) {
    user_storage_data(login_openid_key, "old");
    ChannelMgr->yybAutoLogin();
    phone->answer("yyb_auto_login", "");
    EXPECT_TRUE(boxes.empty());
    EXPECT_EQ(user_get_data(login_openid_key, ""), "");
    ChannelMgr->yybLogin(2);
    phone->answer("yyb_login", "");
    EXPECT_EQ(box(), "登录失败，请重试");

    std::string address;
    const auto asking =
        events().listen(bridge_notify_yyb_response, [&](const std::string& asked) { address = asked; });
    // The token and nickname are escaped on the way into the address, while the picture's address
    // arrives escaped and must not be escaped twice. Login type 2 becomes 0, and the gender
    // becomes sex=1.
    phone->answer("yyb_login", R"({"loginType":2,"gender":"男","curAcces":"A&","openId":"O","nickName":"三",)"
                               R"("pictureLarge":"http%3A%2F%2Fq"})");
    EXPECT_TRUE(address.ends_with(
        "/user/ysdkLogin?pos=0&clientVersion=2.3.1&mobileType=1&accessToken=A%26&openId=O&loginType=0"
        "&nickName=%E4%B8%89&headImg=http%3A%2F%2Fq&sex=1"))
        << address;

    // Stands for a log-in request under way; a further answer of the store must not start another
    // beside it.
    g_client.log_in_question = std::make_shared<int>();
    address.clear();
    phone->answer("yyb_login", R"({"curAcces":"B"})");
    EXPECT_EQ(address, "") << "he is being let in";
}

// The store's signal to return to the log-in is asked for after yyb_agree has worked, so a phone
// without that function is never asked for it. The signal then takes the player out of the hall.
TEST_F(yyb, sends_players_back_to_the_log_in_once_they_have_agreed) {
    phone->missing = {"yyb_agree"};
    ChannelMgr->loginAgree();
    EXPECT_EQ(phone->asked("yyb_set_return_login"), 0);
    phone->missing.clear();
    ChannelMgr->loginAgree();
    g_notifyer->quit_to_hall();
    phone->answer("yyb_set_return_login", "");
    EXPECT_EQ(g_client.CURRENT_SCENE, app_state::login);

    const int log_outs = phone->asked("yyb_out");
    // The client is already at the log-in. Logging out again at each signal would bring the next
    // signal, and so on without end.
    phone->answer("yyb_set_return_login", "");
    EXPECT_EQ(phone->asked("yyb_out"), log_outs) << "the store tells of the client's own, too";
}

// ---- all of them

TEST_F(stores, differ_in_what_they_do_for_the_app) {
    // One row for each store. C_ID::common is no Android channel although it runs on the same kind
    // of phone, and its shop id is 0.
    struct {
        int store;
        bool android, share, room_cards, login, real_names;
        int shop;
    } const cases[] = {
        {C_ID::common, false, false, true, false, false, 0},
        {C_ID::vivo, true, true, true, true, true, 4},
        {C_ID::yyb, true, true, false, false, true, 2},
        {C_ID::huawei, true, true, false, true, true, 6},
    };
    for (const auto& is : cases) {
        use_store(is.store);
        SCOPED_TRACE(is.store);
        EXPECT_EQ(ChannelMgr->isAndroidChannel(), is.android);
        EXPECT_EQ(ChannelMgr->isChannelShare(), is.share);
        EXPECT_EQ(ChannelMgr->isChannelShopRoomCard(), is.room_cards);
        EXPECT_EQ(ChannelMgr->isChannelLogin(), is.login);
        EXPECT_EQ(ChannelMgr->isRealNameBySDK(), is.real_names);
        EXPECT_EQ(ChannelMgr->getShopChannelId(), is.shop);
    }
}

}  // namespace
}  // namespace lumora
