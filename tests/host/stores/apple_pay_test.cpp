// Money that a player has paid to Apple must reach him whatever happens in between.
#include <sys/stat.h>

#include "core/app/notify_center.h"
#include "engine/system/settings.h"
#include "host/on_a_phone.h"

namespace lumora {
namespace {

// Takes an Apple purchase through its three steps: an order number from the web server, the
// payment on the phone, and the receipt sent to the server's check. The helpers order() and pay()
// go through these steps, while faults set on the hall break one of them. A receipt is expected to
// stay stored under its order number, for its player, until the server settles it. restore() shows
// whether one is still kept and sends it again, so calling it twice tells a settled receipt from a
// waiting one.
constexpr const char* order_path = "//api/applepay/createApplepayOrder";
// The doubled slash belongs to the path as the server sees it, so it must be written the same way
// here for answers and faults to take hold.
constexpr const char* check_path = "//api/applepay/checkApplepayOrder";
constexpr const char* restore_box = "发现上次支付未成功上传服务器的订单，点击确认前往验证";
constexpr const char* unheard_box = "已付款，服务器尚未确认，请勿重复支付！";
constexpr const char* nothing_box = "检查结果：暂无可恢复的订单";

struct apple_pay : on_a_phone {
    void SetUp() override {
        on_a_phone::SetUp();
        use(iphone());
        // Every order gets the number A7 until a test says otherwise, so a receipt left over from
        // one purchase would be mixed up with the next.
        hall.answer(order_path, {{"code", 200}, {"data", "A7"}});
    }

    // Up to the moment at which the player pays.
    void order() {
        // The order number comes over the web, so the phone is asked to pay only once the loop has
        // run. If the server gives no usable number, the phone is not asked at all.
        g_lua_bridge->apple_pay("coins6");
        running.step(0);
    }
    void pay(const std::string& receipt = "receipt+/=") {
        // Needs an order() that reached the phone. State 1 means paid; the step after it carries
        // the receipt to the server.
        phone->answer("applePay", {{"state", 1}, {"reponse", receipt}});
        running.step(0);
    }

    std::string restore() {
        // Old boxes must go first, because the text returned is that of the first box since this
        // point. Confirming may open further boxes, which would otherwise be taken for the result.
        boxes.clear();
        g_lua_bridge->apple_pay_http_check();
        if (boxes.back().confirm) boxes.back().confirm();
        running.step(0);
        return boxes.front().text;
    }
};

TEST_F(apple_pay, brings_a_receipt_to_the_server) {
    hall.answer(check_path, {{"code", 200}});
    order();
    EXPECT_EQ(hall.form(order_path)["appleProductId"], "coins6");
    EXPECT_EQ(phone->argument("applePay", 1), "coins6");
    EXPECT_TRUE(g_lua_bridge->has_applay_pay);

    pay();
    // The whole form is compared, so an extra field fails as well. The receipt holds +, / and =
    // because these change their meaning in a form unless they are encoded.
    const std::map<std::string, std::string> sent = {
        {"orderNum", "A7"}, {"receiptData", "receipt+/="}, {"sid", "session of 1001"}};
    EXPECT_EQ(hall.form(check_path), sent);
    EXPECT_EQ(toast(), "支付成功,等待服务器确认发货");
    // A second answer to the same payment, now saying that it was cancelled, must not be shown
    // after the success.
    phone->answer("applePay", {{"state", 0}, {"reponse", "已取消"}});
    EXPECT_EQ(box(), "") << "it has been paid";
    EXPECT_EQ(restore(), nothing_box);
    EXPECT_EQ(the_phone().secret("A7"), "");
}

TEST_F(apple_pay, drops_a_receipt_only_when_the_server_has_settled_it) {
    struct {
        const char* what;
        web_fault fault;
        const char* box;
        // Whether the receipt must still be there for restore(). Only code 200 or -1 settles it;
        // code 500 or an answer that cannot be read leaves the payment open.
        bool kept;
    } const cases[] = {
        {"settled before", {.body = R"({"code":-1,"msg":"重复"})"}, "重复", false},
        {"refused",
         {.body = R"({"code":500,"msg":"稍后"})"},
         "已付款，服务器尚未确认，请勿重复支付！\n原因：稍后",
         true},
        {"no code", {.body = "{}"}, unheard_box, true},
        {"no JSON", {.body = "<html>"}, unheard_box, true},
        {"a list", {.body = "[200]"}, unheard_box, true},
        {"bad status", {.status = 502}, unheard_box, true},
        {"cut off", {.cut = true}, unheard_box, true},
        {"no answer", {.withheld = true}, unheard_box, true},
    };
    for (const auto& [what, fault, text, kept] : cases) {
        SCOPED_TRACE(what);
        hall.answer(check_path, {{"code", 200}});
        hall.spoil(check_path, fault);
        order();
        pay();
        // An answer that is withheld turns into a failure only after a wait, so that case alone
        // lets 30.1 go by.
        running.pass(fault.withheld ? 30.1 : 0);
        EXPECT_EQ(box(), text);

        // Without the fault, the server answers 200 again. A kept receipt is then found and
        // settled by the first restore(), and the second finds nothing, which also leaves A7 free
        // for the next case.
        hall.spoil(check_path);
        EXPECT_EQ(restore(), kept ? restore_box : nothing_box);
        EXPECT_EQ(restore(), nothing_box);
    }
}

TEST_F(apple_pay, keeps_receipts_over_a_restart_for_who_has_bought) {
    hall.spoil(check_path, {.withheld = true});
    order();
    pay("of 1001");

    // The app is killed, and starts with nothing but what lies on the disk.
    hall.spoil(check_path);
    hall.answer(check_path, {{"code", 200}});
    setting_store stored(folder / "settings");
    // Logs in 1001 by itself, so the other player has to be logged in afterwards.
    restart_client();

    log_in(2002);
    // The other player neither sees the receipt nor, by looking, removes it: 1001 still finds it
    // below.
    EXPECT_EQ(restore(), nothing_box);
    log_in(1001);
    EXPECT_EQ(restore(), restore_box);
    EXPECT_EQ(hall.form(check_path)["receiptData"], "of 1001");
    EXPECT_EQ(hall.form(check_path)["orderNum"], "A7");
    EXPECT_EQ(restore(), nothing_box);
}

TEST_F(apple_pay, never_gives_one_players_purchase_to_another) {
    hall.answer(check_path, {{"code", 200}});
    order();
    log_in(2002);
    pay("of 1001");
    // The check is sent with the session of whoever is logged in, so sending now would credit 2002
    // with what 1001 has paid.
    EXPECT_EQ(hall.times_asked(check_path), 0);
    g_lua_bridge->apple_pay_check();
    EXPECT_EQ(phone->asked("appleCheck"), 0);
    EXPECT_EQ(restore(), nothing_box);

    log_in(1001);
    EXPECT_EQ(restore(), restore_box);
    EXPECT_EQ(hall.form(check_path)["sid"], "session of 1001");
}

TEST_F(apple_pay, lets_nobody_else_read_a_receipt) {
    hall.spoil(check_path, {.withheld = true});
    // An order number with path parts in it must not decide where the receipt is put. The loop
    // below expects exactly one entry directly inside a folder named protected.
    hall.answer(order_path, {{"code", 200}, {"data", "../../A7"}});
    order();
    pay();
    int files = 0;
    for (const auto& each : std::filesystem::recursive_directory_iterator(folder.path())) {
        struct stat about {};
        ::stat(each.path().c_str(), &about);
        // Masks the rights of group and others: 0600 gives 0 and passes, 0644 gives 044 and fails.
        // Folders are held to this too.
        EXPECT_EQ(about.st_mode & 077, 0u) << each.path();
        files += each.path().parent_path().filename() == "protected";
    }
    EXPECT_EQ(files, 1);
    EXPECT_EQ(settings().text("../../A7"), "");
}

TEST_F(apple_pay, finds_receipts_of_earlier_versions) {
    hall.answer(check_path, {{"code", 200}});
    // The old list maps orders to players, given as text or as a number. OLD1 belongs to the
    // current player and has a receipt, OLD2 belongs to another, and LOST has no receipt stored.
    settings().set_text("apple_store_list", R"({"OLD1":"1001","OLD2":2002,"LOST":1001})");
    settings().set_text("OLD1", "old receipt");
    EXPECT_EQ(restore(), restore_box);
    EXPECT_EQ(hall.times_asked(check_path), 1);
    EXPECT_EQ(hall.form(check_path)["receiptData"], "old receipt");
    EXPECT_EQ(settings().text("OLD1"), "");
    // Only the settled order leaves the list. The keys come out sorted, as nlohmann::json keeps
    // them, so LOST now stands before OLD2.
    EXPECT_EQ(settings().text("apple_store_list"), R"({"LOST":1001,"OLD2":2002})");
}

TEST_F(apple_pay, asks_apple_for_a_purchase_that_the_server_never_heard_of) {
    hall.answer(check_path, {{"code", -1}, {"msg", "重复"}});
    g_lua_bridge->apple_pay_check();
    EXPECT_EQ(phone->asked("appleCheck"), 0) << "nothing was ever bought here";

    order();
    // The phone is a new one too, so only what the client has stored can tell it that an order is
    // open.
    use(iphone());  // the app has ended while the player paid
    g_lua_bridge->apple_pay_check();
    // State 0 brings no receipt and must pass without a box; the same question is then answered
    // again with one.
    phone->answer("appleCheck", {{"state", 0}});
    EXPECT_EQ(boxes.size(), 0u);
    phone->answer("appleCheck", {{"state", 1}, {"reponse", "late"}});
    EXPECT_EQ(box(), "发现上次支付未发货的订单，正在验证中...");
    running.step(0);
    EXPECT_EQ(hall.form(check_path)["receiptData"], "late");
    EXPECT_EQ(hall.form(check_path)["orderNum"], "A7");

    use(iphone("1.0.6"));
    g_lua_bridge->apple_pay_check();
    EXPECT_EQ(phone->asked("appleCheck"), 0);
}

TEST_F(apple_pay, says_why_there_is_no_purchase) {
    const std::pair<web_fault, const char*> cases[] = {
        {{.body = R"({"code":200})"}, "获取订单失败，error:data=null"},
        {{.body = R"({"code":200,"data":{}})"}, "获取订单失败，error:data=null"},
        {{.body = R"({"code":3,"msg":"维护"})"}, "获取订单失败，error:维护"},
        {{.status = 404}, "获取订单失败，连接服务器失败"},
    };
    for (const auto& [fault, text] : cases) {
        hall.spoil(order_path, fault);
        order();
        EXPECT_EQ(box(), text);
    }
    hall.spoil(order_path);
    EXPECT_EQ(phone->asked("applePay"), 0);

    order();
    phone->answer("applePay", {{"state", 2}, {"reponse", "已取消"}});
    EXPECT_EQ(box(), "支付失败，error:已取消");
    EXPECT_EQ(restore(), nothing_box);

    g_client.shut_out_for = "该账号已在其他地方登录！";
    order();
    // Still the one call from the order before: while shut_out_for is set, no new payment may
    // start.
    EXPECT_EQ(phone->asked("applePay"), 1) << "he could not even be told";

    use(android_phone());
    order();
    EXPECT_EQ(box(), "该平台不支持此功能");
}

// The store may take its time, and the player may leave.
TEST_F(apple_pay, survives_an_answer_after_the_end) {
    order();
    // The phone outlives the client and still holds its callback. Answering it now must neither
    // touch the client that is gone nor send anything.
    client.reset();
    pay();
    EXPECT_EQ(hall.times_asked(check_path), 0);
    client.emplace();
}

}  // namespace
}  // namespace lumora
