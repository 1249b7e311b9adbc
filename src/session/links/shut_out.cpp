/*
 * Ends a session by storing the reason first, then closing both connections, then raising the two
 * events: shut_out_box() takes its text from the stored reason.
 */
#include "session/links/shut_out.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"

namespace lumora {

void shut_out(const std::string& why) {
    g_client.shut_out_for = why;
    hooks().game_server.close();
    hooks().center_server.close();
    events().raise(ui_notify_unlock_screen, {.is_strong = true});
    events().raise(ui_notify_open_msg_box_1, shut_out_box());
}

msg_box_data shut_out_box() {
    return {.text = g_client.shut_out_for, .confirm = [] { g_notifyer->quit_to_login(); }};
}

}  // namespace lumora
