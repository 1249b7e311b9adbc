/*
 * Calls the bridge to the device on a desktop, an Android phone and an iPhone, and checks which
 * function of the host application is asked, with which arguments. The phones are scripted: `use`
 * installs one, the test calls the bridge, and `answer` plays the host's reply, which comes back
 * as an event or through a callback. Boxes and toasts show what the player is told when a call
 * can't be made. Listeners are set up again after a change of phone.
 */
#include "core/app/launch_tools.h"
#include "engine/system/clock.h"
#include "host/events.h"
#include "host/on_a_phone.h"

namespace lumora {
namespace {

struct native_bridge : on_a_phone {
    int unlocked = 0;
    login_credential credential;

    // Called after use(), and again after each change of phone in a test that needs the events.
    void listen() {
        heard.push_back(events().listen(ui_notify_unlock_screen, [this] { ++unlocked; }));
        heard.push_back(
            events().listen(bridge_notify_wx_response, [this](login_credential& got) { credential = got; }));
    }
};

TEST_F(native_bridge, does_what_it_can_on_a_desktop) {
    // No phone is installed here, so the bridge has to manage on the desktop's own means.
    restart_client();
    g_lua_bridge->wx_login();
    EXPECT_EQ(box(), "您的手机还未安装微信");
    g_lua_bridge->wx_share_text("回放码", false);
    EXPECT_EQ(box(), "您的手机还未安装微信");
    g_lua_bridge->goToGPSSetting();
    EXPECT_EQ(toast(), "该平台不支持此功能");

    // Starts as false and no frame passes, so the callback must have run before the call returned.
    bool allowed = false;
    g_lua_bridge->is_audio_open_permission([&](microphone_permission got) { allowed = got.granted; });
    EXPECT_TRUE(allowed);
    g_lua_bridge->copy_text("123456");
    EXPECT_EQ(the_screen().clipboard(), "123456");

    bool quit = false;
    heard.push_back(events().listen(notify_app_quit, [&] { quit = true; }));
    // On a desktop a restart is announced as quitting; on Android the host is asked for
    // restartApp.
    g_lua_bridge->restartgame();
    EXPECT_TRUE(quit);
}

TEST_F(native_bridge, asks_for_wechat_before_it_uses_it) {
    use(android_phone());
    // The codes 1 and 2 each have a text. An unfamiliar one such as -7 shows no box, yet it does
    // not let the call through either.
    const std::pair<int, const char*> cases[] = {
        {1, "您的手机还未安装微信"}, {2, "您当前微信版本过低，不支持此功能"}, {-7, ""}};
    for (const auto& [code, text] : cases) {
        phone->gives["weixin_install"] = code;
        g_lua_bridge->wx_login();
        g_lua_bridge->wx_share_shot("table.png", true);
        EXPECT_EQ(box(), text);
        boxes.clear();
    }
    // A host without the question itself counts as no permission to go on, and the player is told
    // nothing.
    phone->missing = {"weixin_install"};
    g_lua_bridge->wx_login();
    EXPECT_TRUE(boxes.empty());
    // Summed over all the cases above: neither the log-in nor the share ever got past the
    // question.
    EXPECT_EQ(phone->asked("weixin_login") + phone->asked("weixinShareFromScreen"), 0);
}

TEST_F(native_bridge, logs_in_by_wechat_and_apple) {
    use(android_phone());
    listen();
    g_lua_bridge->wx_login();
    // An empty answer leaves the token empty; the next one, to the same call, fills it.
    phone->answer("weixin_login", "");
    EXPECT_EQ(credential.token, "");
    phone->answer("weixin_login", "android code");
    EXPECT_EQ(credential.token, "android code");

    use(iphone());
    listen();
    g_lua_bridge->wx_login();
    // The iPhone wraps the code in an object, while Android sends it as bare text.
    phone->answer("weixin_login", {{"token", "ios code"}});
    EXPECT_EQ(credential.token, "ios code");
    g_lua_bridge->apple_login();
    // The reply is JSON text inside JSON and has to be parsed a second time. The name is
    // percent-encoded byte by byte from UTF-8, so its space becomes %20.
    phone->answer("appleLogin", {{"state", 1}, {"reponse", R"({"userID":"000.a","name":"李 四"})"}});
    EXPECT_EQ(credential.token_apple, "000.a");
    EXPECT_EQ(credential.nickname, "%E6%9D%8E%20%E5%9B%9B");
    phone->answer("appleLogin", {{"state", 0}});
    EXPECT_EQ(box(), "登陆失败，error:nil");
}

TEST_F(native_bridge, shares_by_wechat_or_by_the_system) {
    use(android_phone());
    listen();
    g_lua_bridge->wx_share_image({"T", "C", "L", "thumb.png"}, true);
    EXPECT_EQ(phone->argument("weixinShareFromInternet", 2), "thumb.png");
    EXPECT_TRUE(phone->argument<bool>("weixinShareFromInternet", 4));
    phone->answer("weixinShareFromInternet", "");
    EXPECT_EQ(unlocked, 1);
    g_lua_bridge->wx_share_invite({"T", "C", "L"}, false);
    // The callback passed to the host is empty, unlike the one for the image above.
    EXPECT_FALSE(phone->argument<phone_callback>("weixinShareFromInternet", 5))
        << "Android tells no end of these";

    // With this on, Android shares through other functions. Title, content and link are joined by
    // line breaks into one text.
    g_lua_bridge->setShareSdk(true);
    g_lua_bridge->wx_share_image({"T", "C", "L", "thumb.png"}, true);
    EXPECT_EQ(phone->argument("shareSDKText", 0), "T\nC\nL");
    g_lua_bridge->wx_share_shot("table.png", false);
    EXPECT_EQ(phone->argument("shareSDKImage", 0), "table.png");
    // Still the image and the invitation from before the switch, so nothing was shared by both
    // ways.
    EXPECT_EQ(phone->asked("weixinShareFromInternet"), 2);

    use(iphone());
    listen();
    // The switch makes no difference on the iPhone, which is still asked for its own share
    // functions.
    g_lua_bridge->setShareSdk(true);
    g_lua_bridge->wx_share_shot("table.png", false);
    phone->answer("weixinShareFromTimeimg", "");
    g_lua_bridge->wx_share_text("回放码", false);
    phone->answer("weixinShareFromText", "");
    // One from Android and one from each of the two iPhone answers. A listener left over from the
    // first phone would count the last two twice.
    EXPECT_EQ(unlocked, 3);
}

TEST_F(native_bridge, reads_what_the_device_says) {
    std::vector<std::pair<int, int>> batteries;
    std::vector<std::pair<bool, bool>> permissions;
    auto battery = [&](battery_state now) { batteries.emplace_back(now.percent, now.status); };
    auto permission = [&](microphone_permission now) {
        permissions.emplace_back(now.granted, now.asked_now);
    };

    use(android_phone());
    // Without a callback there is nobody to tell, so the host is not even asked.
    g_lua_bridge->battery_monitor({});
    EXPECT_EQ(phone->asked("battery_monitor"), 0);
    g_lua_bridge->battery_monitor(battery);
    // Four texts, but just two readings are expected from them: 80 with status 2, and 100 with
    // status 0. No percentage above 100 gets through.
    for (const char* said :
         {R"({"battery_percent":80,"battery_status":2})", "rubbish", "{}", R"({"battery_percent":"500"})"})
        phone->answer("battery_monitor", said);
    g_lua_bridge->close_battery_monitor();
    phone->answer("battery_monitor", R"({"battery_percent":1})");  // was on its way
    g_lua_bridge->is_audio_open_permission(permission);
    // The first word says whether it is granted, the second whether the player was asked just now.
    // The empty text counts as false for both.
    for (const char* said : {"true,false", "true,true", "false,true", "false,false", ""})
        phone->answer("is_audio_open_permission", said);
    // 1999 becomes 1: the value is cut down to whole thousands, not rounded.
    g_lua_bridge->phone_shake(1999);
    EXPECT_EQ(phone->vibrations, std::vector{1});

    use(iphone());
    g_lua_bridge->battery_monitor(battery);
    phone->answer("battery_monitor", {{"battery_percent", 15}, {"battery_status", 4}});
    // No answer is scripted for this one, yet it adds the sixth and last entry, false for both.
    g_lua_bridge->is_audio_open_permission(permission);

    EXPECT_EQ(batteries, (std::vector<std::pair<int, int>>{{80, 2}, {100, 0}, {15, 4}}));
    EXPECT_EQ(
        permissions,
        (std::vector<std::pair<bool, bool>>{
            {true, false}, {true, true}, {false, true}, {false, false}, {false, false}, {false, false}}));
}

// The scripted phone throws at calls that its platform's host application would not find.
TEST_F(native_bridge, calls_each_platform_by_its_own_names) {
    for (const profile& installed : {android_phone(), iphone()}) {
        use(installed);
        g_lua_bridge->wx_share_shot("table.png", true);
        g_lua_bridge->wx_share_text("回放码", false);
        g_lua_bridge->goToGPSSetting();
        g_lua_bridge->start_audio_record("clip.wav");
        EXPECT_EQ(phone->argument("start_audio_record", 0), "clip.wav");
        g_lua_bridge->stop_audio_record();
        g_lua_bridge->copy_text("123456");
        EXPECT_EQ(phone->argument(installed.is_android() ? "SetClipBoardInfo" : "copy_text", 0), "123456");
        EXPECT_TRUE(Launcher::values.isGotoGps);
    }
    use(android_phone());
    g_lua_bridge->restartgame();
    EXPECT_EQ(phone->asked("restartApp"), 1);
}

TEST_F(native_bridge, pays_by_wechat_and_alipay_on_android_alone) {
    use(iphone());
    // Nothing is checked after these two calls, because a scripted iPhone throws when asked for a
    // function it does not have.
    g_lua_bridge->wx_pay({{"a", 1}});
    g_lua_bridge->ali_pay({{"szSignMsg", "signed"}});

    use(android_phone());
    // Set by hand to see what clears it: not the two calls, nor the empty order, but the answer
    // from Alipay, even an empty one.
    g_lua_bridge->is_paying = true;
    g_lua_bridge->wx_pay({{"prepayid", "wx7"}});
    // WeChat gets the whole order as JSON text, Alipay just the signed string out of it.
    EXPECT_EQ(phone->argument("weixin_pay", 0), R"({"prepayid":"wx7"})");
    g_lua_bridge->ali_pay({{"szSignMsg", ""}});
    EXPECT_EQ(phone->asked("Alipay_pay"), 0);
    g_lua_bridge->ali_pay({{"szSignMsg", "signed"}});
    EXPECT_EQ(phone->argument("Alipay_pay", 0), "signed");
    EXPECT_TRUE(g_lua_bridge->is_paying);
    phone->answer("Alipay_pay", "");
    EXPECT_FALSE(g_lua_bridge->is_paying);
}

}  // namespace
}  // namespace lumora
