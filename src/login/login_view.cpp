/*
 * Sets up the log-in screen from the platform and the store, and turns its buttons into calls to
 * the phone, the store or the web. Opening wires the buttons, shows those on offer, and ends by
 * trying the last log-in again. Consent lives in the stored settings and not in the view, so the
 * check box, the agree button and the store's dialog all go through one value. The test log-in
 * raises an event with an account name instead of calling a bridge.
 */
#include "login/login_view.h"

#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/launch_tools.h"
#include "core/app/profile.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "engine/scene/action.h"
#include "engine/scene/clip.h"
#include "engine/scene/touches.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "launch/start/harbour.h"
#include "login/leave_app.h"
#include "login/login_requests.h"
#include "session/web/common_data.h"
#include "widgets/dialogs/pages.h"
#include "widgets/dialogs/small_dialogs.h"
#include "widgets/notices/notices.h"

namespace lumora {

namespace {

constexpr const char* agreed_key = "login_view_user_select";
constexpr const char* test_name_key = "login_test_username";

struct sky_clip {
    const char* file;
    vec2 place;  // as a share of the screen
    int z_order;
};
constexpr sky_clip sky_clips[] = {{"common/animation/anim/wofa/woliuxin.json", {1, 1}, 0},
                                  {"common/animation/anim/wofa/xinxinshan.json", {0.5f, 0.8f}, 0},
                                  {"common/dlg/login/anim/woqdhb.json", {0, 1}, -1}};

struct ways_in {
    bool wechat = false;
    bool apple = false;
    bool store_account = false;
    bool yyb = false;  // both of that store's own
};

// The first match decides, so desktops and iOS never come to the questions about stores. yyb is
// asked about before isChannelLogin, since it has buttons of its own and must not fall to the
// common store button. Example: iOS with isReviewVersion set offers Apple alone.
ways_in offered() {
    const profile& here = the_profile();
    if (here.is_desktop()) return {.wechat = true, .apple = true};
    if (here.is_ios()) return {.wechat = !here.isReviewVersion, .apple = true};
    if (ChannelMgr->isChannle(C_ID::yyb)) return {.yyb = true};
    if (ChannelMgr->isChannelLogin()) return {.store_account = true};
    return {.wechat = true};
}

// test_login compares the typed password with this one, so an empty one would match an untouched
// field; the whole node stays hidden then. Phones also need a server that is not the official one.
bool has_test_login() {
    return !the_build().test_login_password.empty() &&
           (the_profile().is_desktop() || !the_build().server_official);
}

}  // namespace

void login_view::opened() {
    fit_harbour(get("img_harbour"));
    show_notices(*this, {.enters_rooms = true});
    if (ChannelMgr->isChannelShare()) g_lua_bridge->setShareSdk(true);

    hear_buttons();
    show_ways_in();
    show_test_login();
    ask_store_for_consent();
    get<check_box>("auto_check_agree").set_checked(has_agreed());
    set_text("auto_label_version", Launcher::getGameVersion());
    move_picture();
    g_audio->play_music();

    comonData->hb_data.reset();
    // The mahjong table sets this to 1 when an owner enters a plain room of his own; coming to the
    // log-in clears it.
    user_storage_data(creator_back_to_hall, 0);
    log_in_again();
}

void login_view::uninit() {
    view::uninit();
    // The same table that move_picture loads from, so a clip added there is also dropped here.
    for (const sky_clip& each : sky_clips) clip::drop_file(each.file);
}

// ---- what is offered

void login_view::hear_buttons() {
    on_press("auto_bt_wx_login", [this] {
        if (!asks_for_consent()) g_lua_bridge->wx_login();
    });
    on_press("auto_bt_channel", [this] {
        if (!asks_for_consent()) ChannelMgr->toLogin();
    });
    on_press("btn_apple", [this] {
        // Desktops show this button too, and there a press only brings the message.
        if (!the_profile().is_ios())
            show_box("该平台不支持");
        else if (!asks_for_consent())
            g_lua_bridge->apple_login();
    });
    on_press("auto_yyb_wx", [] { ChannelMgr->yybLogin(1); });
    on_press("auto_yyb_qq", [] { ChannelMgr->yybLogin(2); });
    on_press("btn_guest", [this] { test_login(); });
    // The button flips the stored value while the check box reports its new one; both end in
    // agree, which brings the box into line.
    on_press("auto_bt_agree", [this] { agree(!has_agreed()); });
    on_check("auto_check_agree", [this](bool yes) {
        g_audio->play_effects();
        agree(yes);
    });
    on_press("text_touch_1", [this] { open_user_agreement(root_node()); });
    on_press("text_touch_2", [this] { open_privacy_policy(root_node()); });
    gt::addKeyBoardBackListener(*this, offer_to_leave_app);
}

void login_view::show_ways_in() {
    const ways_in ways = offered();
    get("node_btn").set_visible(!ways.yyb);
    get("node_yyb").set_visible(ways.yyb);
    const std::pair<const char*, bool> buttons[] = {{"auto_bt_wx_login", ways.wechat},
                                                    {"btn_apple", ways.apple},
                                                    {"auto_bt_channel", ways.store_account}};
    // A single button moves to the middle of its row; two or more keep the places of the layout.
    // Under iOS review only btn_apple counts, so it is centred. On yyb the count is 0 and nothing
    // moves.
    const bool alone = std::ranges::count(buttons, true, &std::pair<const char*, bool>::second) == 1;
    for (auto& [button, shown] : buttons) {
        get(button).set_visible(shown);
        if (alone) get(button).set_x(get("node_btn").size().width / 2);
    }
}

void login_view::show_test_login() {
    get("node_test").set_visible(has_test_login());
    // Without a stored name the field starts with a made-up one, such as guest42. It is stored
    // only once test_login has accepted it.
    const std::string last = user_get_data(test_name_key, "");
    get<edit_box>("auto_account")
        .set_text(last.empty() ? "guest" + std::to_string(random_between(1, 100)) : last);
}

void login_view::move_picture() {
    auto& name = get("auto_man");
    // The name grows from nothing to 1.2 over 0.2, then settles at 1 over 0.1.
    name.set_scale(0);
    name.run(sequence(scale_to(0.2, 1.2f), scale_to(0.1, 1)));

    node& sky = get("auto_panle");
    for (const sky_clip& each : sky_clips) {
        auto made = clip::from_file(each.file);
        // A clip that can't be made is passed over, and the others still play.
        if (!made) continue;
        // Shares are taken of this node's size: {0.5, 0.8} on 1000 by 500 lies at (500, 400).
        made->set_position({sky.size().width * each.place.x, sky.size().height * each.place.y});
        made->play("", true);
        sky.adopt(std::move(made), each.z_order);
    }
}

// ---- consent

bool login_view::has_agreed() const { return user_get_data(agreed_key, 0) != 0; }

void login_view::agree(bool yes) {
    user_storage_data(agreed_key, int(yes));
    auto& box = get<check_box>("auto_check_agree");
    box.set_checked(yes);
    let_rest(*box.parent(), 0);  // a broad thumb lies on its words too
}

// Two stores want to know it before their own log-in is used, once in a run.
void login_view::ask_store_for_consent() {
    // The flag belongs to the client and outlasts this view, so a later return to the log-in
    // doesn't ask again. It is set on the first call whatever the store is.
    if (std::exchange(g_client.isFirstNeedAgree, true)) return;
    if (!ChannelMgr->isChannle(C_ID::yyb) && !ChannelMgr->isChannle(C_ID::huawei)) return;
    // Whoever agreed before is not asked; the store is told at once. Otherwise the dialog's answer
    // stores the consent first and then tells the store.
    if (has_agreed()) return ChannelMgr->loginAgree();
    open<mag_box_agree>(root_node(), [this] {
        agree(true);
        ChannelMgr->loginAgree();
    });
}

// True tells the caller to stop, and the message is then already on the screen.
bool login_view::asks_for_consent() {
    if (!has_agreed()) show_box("请先认真阅读用户协议，并同意才能继续游戏哦~");
    return !has_agreed();
}

// ---- in and out

void login_view::test_login() {
    auto& account = get<edit_box>("auto_account");
    auto& password = get<edit_box>("auto_password");
    // A wrong password or a missing name only moves the focus to that field; nothing is stored or
    // raised.
    if (password.text() != the_build().test_login_password) return password.focus();
    if (account.text().empty()) return account.focus();
    user_storage_data(test_name_key, account.text());
    events().raise(bridge_notify_wx_response, {.token_win32 = account.text()});
}

void login_view::log_in_again() {
    const saved_login last = read_saved_login();
    if (the_profile().is_desktop() || !last.can_be_repeated()) return;
    lock_screen("正在自动登录中...", 10);
    if (ChannelMgr->isChannle(C_ID::yyb)) return ChannelMgr->yybAutoLogin();
    // Takes a copy of the saved log-in, since this runs after the function has returned. A store
    // with its own log-in is asked afresh, and only the others repeat the saved one over the web.
    delayViewFun("auto_login", 1, [last] {
        if (ChannelMgr->isChannelLogin())
            ChannelMgr->toLogin();
        else
            request_login(login_url(last));
    });
}

}  // namespace lumora
