/*
 * Opens small dialogs on a pretended phone, taps their buttons and checks what reaches the
 * outside: web requests, calls to the phone, boxes, toasts and callbacks. The handle that show
 * returns turns empty when its dialog closes, which is how the tests tell a closed dialog from an
 * open one.
 */
#include "widgets/dialogs/small_dialogs.h"

#include "core/app/hooks.h"
#include "core/app/kinds.h"
#include "core/app/notify_center.h"
#include "host/on_a_phone.h"
#include "session/web/routes.h"
#include "widgets/events.h"

namespace lumora {
namespace {

struct small_dialogs : on_a_phone {
    template <class Dialog, class... Arguments>
    handle<Dialog> show(Arguments&&... arguments) {
        auto* shown = open<Dialog>(*scene, std::forward<Arguments>(arguments)...);
        running.pass(0.5);
        return shown;
    }
};

// The coins may take a while to come, and a player who has none presses again.
TEST_F(small_dialogs, coins_are_claimed_once) {
    use(android_phone());
    const route_table answers;
    std::vector<http_event> claims;
    // The hook only gathers the requests and answers none, so the claim stays pending until the
    // test raises the success itself.
    client->hooks.http_request = [&](http_event asked) { claims.push_back(std::move(asked)); };
    int refreshed = 0;
    heard.push_back(events().listen(ui_notify_refresh_hall_userinfo, [&] { ++refreshed; }));

    // With helpTimes at 0 the label says 1: it counts the claim on offer, not those already made.
    const auto dialog =
        show<msg_add_coin>(read_coin_help({{"helpCoin", "2000"}, {"helpTimes", 0}, {"helpTimesMax", 3}}));
    EXPECT_EQ(dialog->find<label>("label_coin")->text(), "2000");
    EXPECT_EQ(dialog->find<label>("label_has_get")->text(), "1");
    EXPECT_EQ(dialog->find<label>("label_every")->text(), "3");
    for (int i = 0; i < 2; ++i) tap(*dialog->find("bt_ok"));
    ASSERT_EQ(claims.size(), 1u);
    // The spaces in the session id have to arrive escaped, "session of 1001" as
    // session%20of%201001.
    EXPECT_TRUE(claims[0].url.ends_with("/user/gotHelpCoin?sid=session%20of%201001"));

    g_notifyer->notify_ui_event(ui_notify_help_coin_suc);
    running.pass(0.4);
    EXPECT_FALSE(dialog);
    EXPECT_EQ(refreshed, 1);
    ASSERT_TRUE(scene->find("reward_view"));
    EXPECT_EQ(scene->find("reward_view")->find<label>("text")->text(), "2000金币");
}

TEST_F(small_dialogs, each_store_finds_its_own_orders) {
    struct shop {
        profile phone;
        bool has_paid;
        const char* says;
    };
    for (const shop& at :
         {shop{android_phone(C_ID::vivo), false, ""},
          {android_phone(C_ID::huawei), false, "暂无恢复订单号"},
          {iphone(), false, "检查结果：暂无可恢复的订单"},
          {iphone(), true,
           "因为您本次有充值请求操作，需要重启APP回来后，才能重新使用该功能，是否重启APP？"}}) {
        use(at.phone);
        // Set in every round, so that no row depends on the one before it.
        g_lua_bridge->has_applay_pay = at.has_paid;
        const auto dialog = show<msg_shop_tips>();
        tap(*dialog->find("bt_restore"));
        EXPECT_EQ(box(), at.says);
        // Compares both ways: vivo has to ask the phone, and the other stores must not.
        EXPECT_EQ(phone->asked("vivo_budan"), at.phone.ChannleAppID == C_ID::vivo);
        EXPECT_TRUE(dialog);
    }
}

TEST_F(small_dialogs, consent_is_the_only_way_on) {
    use(android_phone(C_ID::huawei));
    int agreed = 0;
    const auto dialog = show<mag_box_agree>([&] { ++agreed; });
    tap(*dialog->find("bt_cancel"));
    EXPECT_EQ(toast(), "请认真阅读并同意相关协议才能继续游戏！");
    // Stops here if the dialog has closed, as the next line looks inside it.
    ASSERT_TRUE(dialog);
    tap(*dialog->find("bt_ok"));
    EXPECT_EQ(agreed, 1);
    EXPECT_FALSE(dialog);
}

}  // namespace
}  // namespace lumora
