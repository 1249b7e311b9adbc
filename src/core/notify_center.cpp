/*
 * Moves the app between its states and closes or restarts the server links to match. The methods
 * that leave a game look at the game link first: if it is down they offer a reconnect or log out,
 * else they change the state, and in both cases they close that link at the end. Other code
 * reaches the living instance through g_notifyer.
 */
#include "core/notify_center.h"

#include "core/app_frame.h"
#include "core/client.h"
#include "core/rooms.h"
#include "core/tell_player.h"
#include "core/tracking.h"
#include "core/user_record.h"

namespace lumora {

// Keep one instance at a time: a newer one takes over the pointer, and the destructor of either
// clears it.
notify::notify(app_frame& frame) : frame(frame) { g_notifyer = this; }

notify::~notify() { g_notifyer = nullptr; }

// Only in the hall does a missing session id stop a request. It is then dropped, not kept for
// later, and the player is asked to log in again.
void notify::request_http_event(http_event request) {
    if (g_client.CURRENT_SCENE != app_state::hall || !get_my_sid().empty()) {
        rooms().http_request(std::move(request));
        return;
    }
    show_box("您当前用户信息异常，需要重新登录", fairy_type::smile, [] {
        gt::trackRequest("get_my_sid = nil", "");
        g_notifyer->quit_to_login();
    });
}

void notify::request_http_download_event(head_download request) { rooms().http_download(std::move(request)); }

void notify::replace_app_scene(app_state next) {
    // Ignores values outside the range from login up to, but not including, limit.
    if (next < app_state::login || next >= app_state::limit) return;
    frame.set_state(next);
    if (next == app_state::login) user_logout();
    if (next == app_state::hall) rooms().game_server.close();
}

void notify::quit_game_state() {
    // Tested before the close at the end, so that it tells how the link was when the player left.
    if (rooms().game_server.state() == link_flag::down) {
        offer_reconnect();
        rooms().center_server.close();
    } else {
        frame.set_state(app_state::hall);
    }
    rooms().game_server.close();
}

void notify::offer_reconnect() {
    // Restarts both links, since quit_game_state closes both when it makes this offer.
    auto retry = [] {
        rooms().center_server.start_reconnect();
        rooms().game_server.start_reconnect();
    };
    notify_ui_event(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                             .text = "连接超时，或本机已与网络断开！",
                                             .title = "提示",
                                             .okText = "重试",
                                             .cancelText = "返回登录",
                                             .confirm = retry,
                                             .cancel = [this] { quit_to_login(); }});
}

void notify::quit_to_hall() { frame.set_state(app_state::hall); }

void notify::quit_to_login() {
    log_out();
    rooms().game_server.close();
    rooms().center_server.close();
}

// Unlike quit_game_state, a lost game link here leads straight to the log-in screen without an
// offer to retry.
void notify::enter_again_state() {
    if (rooms().game_server.state() == link_flag::down) {
        log_out();
        rooms().center_server.close();
    } else {
        frame.set_state(app_state::again);
    }
    rooms().game_server.close();
}

// The old state leaves before the log-out, and the log-in screen, which shows from the next frame, finds no
// saved log-in to repeat.
void notify::log_out() {
    frame.set_state(app_state::login);
    user_logout();
}

}  // namespace lumora
