/*
 * Wires touches, the back key and a few shared requests for screens. A button's resting scale is
 * stored on the node itself, where each touch finds it again. The real-name calls ask the channel
 * first where its SDK does the checking, and otherwise go by the client's own record.
 */
#include "core/buttons.h"

#include "core/audio_manager.h"
#include "core/client.h"
#include "core/notify_center.h"
#include "core/profile.h"
#include "core/rooms.h"
#include "core/user_record.h"
#include "engine/action.h"
#include "engine/events.h"
#include "engine/screen.h"

namespace lumora::gt {

namespace {

float factor(press_scale scale) {
    switch (scale) {
        case press_scale::much: return 1.2f;
        case press_scale::some: return 1.08f;
        case press_scale::none: return 1;
        default: return 1.02f;
    }
}

constexpr const char* rest_scale = "initScale";

void feedback(node& button, touch::kind phase, press_scale scale) {
    // Ends a shrinking still under way, which would otherwise work against the new scale.
    button.stop_actions();
    const vec2 rest = button.value<vec2>(rest_scale, {1, 1});
    if (scale == press_scale::none || phase == touch::moved) return;
    if (phase == touch::began)
        button.set_scale(rest * factor(scale));
    else
        button.run(scale_to(0.1, rest));
}

}  // namespace

void addWidgetBtnTouchListener(node& button, std::function<void()> on_click, press_scale scale) {
    if (!on_click) return;
    // Stored once only: a button wired again while held at 1.2 would otherwise take that as its
    // rest and grow to 1.44.
    if (!button.has_value(rest_scale)) button.set_value(rest_scale, button.scale());
    button.on_touch([on_click = std::move(on_click), scale](const touch& what) {
        feedback(what.target, what.phase, scale);
        // A touch that ends in another way shrinks the button back but does not click.
        if (what.phase != touch::ended) return;
        g_audio->play_effects();
        auto clicked = on_click;  // it may end the button
        clicked();
    });
}

void addKeyBoardBackListener(node& owner, std::function<void()> pressed) {
    events().listen(owner, notify_app_back_key, std::move(pressed));
}

void openUrlWebView(const std::string& url, node& root, const std::string& title) {
    if (the_profile().is_desktop())
        the_screen().open_address(url);
    else
        rooms().open.web_page(root, url, title);
}

bool isRenZheng() {
    // Where the SDK checks names its answer is final, and the flag and the id card are not looked
    // at.
    if (rooms().channel.is_real_name_by_sdk()) return rooms().channel.has_real_name();
    return g_client.hasRenzheng || !get_my_idcard().empty();
}

void openRenZhengView(node& root, bool from_hall) {
    if (isRenZheng()) {
        if (!from_hall) g_notifyer->notify_ui_event(ui_notify_open_msg_box, {.text = "你已完成实名认证!"});
        return;
    }
    // The channel may call this after the view has gone, so it holds a handle and opens nothing
    // once that is empty.
    auto open_form = [root = handle<node>(root)] {
        if (root) rooms().open.identification_view(*root);
    };
    if (rooms().channel.is_real_name_by_sdk())
        rooms().channel.open_real_name(open_form);
    else
        open_form();
}

void requestUpdateRedPoint() {
    rooms().request_red_packets();
    // The answer is raised as an event under this name; in the lobby an empty session leads to the
    // log-in instead.
    g_notifyer->request_http_event(
        {.event_name = "request_taskreward_state_event",
         .url = g_client.PHP_URL + "api/task/taskRewardState?sid=" + get_my_sid()});
}

}  // namespace lumora::gt
