/*
 * Records in g_client that the account is in use elsewhere, closes both links, lifts the screen
 * lock and shows a box whose confirmation leads back to the log-in.
 */
#include "session/links/logged_in_elsewhere.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"

namespace lumora {

void hear_of_login_elsewhere() {
    g_client.logged_in_elsewhere = true;
    // Closing through the hooks also ends running reconnect attempts, and does nothing for a link
    // not yet made.
    hooks().game_server.close();
    hooks().center_server.close();
    events().raise(ui_notify_unlock_screen, {.is_strong = true});
    events().raise(ui_notify_open_msg_box_1, login_elsewhere_box());
}

bool is_logged_in_elsewhere() { return g_client.logged_in_elsewhere; }

msg_box_data login_elsewhere_box() {
    return {.text = "该账号已在其他地方登录！", .confirm = [] { g_notifyer->quit_to_login(); }};
}

}  // namespace lumora
