/*
 * Moves the running client between its states, closes server links along the way, and passes web
 * requests on to the hooks. Each way to the log-in changes the state first and logs the player out
 * second. A game link that is down in an unfinished game turns leaving the table into a question,
 * and playing again into a log-out.
 */
#include "core/app/notify_center.h"

#include "core/app/app_frame.h"
#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/tracking.h"
#include "core/player/table_values.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/system/clock.h"

namespace lumora {

void end_unsent(const http_event& request) {
    // Goes through the clock, so that the sender is not called back while still inside its own
    // request.
    if (request.ended) the_clock().after(0, [ended = request.ended] { ended(false); });
}

notify::notify(app_frame& frame) : frame(frame) { g_notifyer = this; }

notify::~notify() { g_notifyer = nullptr; }

void notify::request_http_event(http_event request) {
    // Only the lobby insists on a session; in other states the request goes out even with an empty
    // session id.
    if (g_client.CURRENT_SCENE != app_state::hall || !get_my_sid().empty()) {
        hooks().http_request(std::move(request));
        return;
    }
    end_unsent(request);
    show_box("您当前用户信息异常，需要重新登录", fairy_type::smile, [] {
        gt::trackRequest("get_my_sid = nil", "");
        g_notifyer->quit_to_login();
    });
}

void notify::request_http_download_event(head_download request) { hooks().http_download(std::move(request)); }

void notify::replace_app_scene(app_state next) {
    // Values outside the range from login up to, but not including, limit change nothing.
    if (next < app_state::login || next >= app_state::limit) return;
    frame.set_state(next);
    if (next == app_state::login) user_logout();
    if (next == app_state::hall) hooks().game_server.close();
}

void notify::quit_game_state() {
    // The link is read before the close at the end. When it is down in mid-game the state stays as
    // it is, and the box decides between a new connection and the log-in.
    if (hooks().game_server.state() == link_flag::down && !g_table.g_game_over) {
        offer_reconnect();
        hooks().center_server.close();
    } else {
        frame.set_state(app_state::hall);
    }
    hooks().game_server.close();
}

void notify::offer_reconnect() {
    auto retry = [] {
        hooks().center_server.start_reconnect();
        hooks().game_server.start_reconnect();
    };
    notify_ui_event(ui_notify_open_msg_box_1, {.type = msgbox_type::confirm,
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
    hooks().game_server.close();
    hooks().center_server.close();
}

void notify::enter_again_state() {
    // A replay or a finished game has no use for the link, so there a lost one does not send the
    // player to the log-in.
    const bool needs_link = g_client.CURRENT_SCENE != app_state::record && !g_table.g_game_over;
    if (needs_link && hooks().game_server.state() == link_flag::down) {
        log_out();
        hooks().center_server.close();
    } else {
        frame.set_state(app_state::again);
    }
    hooks().game_server.close();
}

// The old state leaves before the log-out, and the log-in screen, which shows from the next frame, finds no
// saved log-in to repeat.
void notify::log_out() {
    frame.set_state(app_state::login);
    user_logout();
}

}  // namespace lumora
