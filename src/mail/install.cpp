/*
 * Registers the mailbox's hooks and routes, and passes the unread count on as an event.
 */
#include "mail/install.h"

#include "core/wire/read_json.h"
#include "mail/events.h"
#include "mail/mail_data.h"
#include "mail/mail_manager.h"
#include "session/web/routes.h"

namespace lumora {

void install_mail(module_hooks& hooks) {
    hooks.make.mail_mgr = [] { return std::make_shared<mail_manager>(); };
    // The manager is looked up at each call, so it need not exist yet at installation.
    hooks.set_has_new_mail = [](bool has) { g_mail_mgr->set_new_mail_state(has); };

    mail_data::enter_routes(routes());
    routes().on_success("mail_message_event", [](const http_response& answer) {
        // An answer without data leaves the shown count alone.
        if (!has(answer.response_data, "data")) return;
        events().raise(ui_notify_mail_message,
                       {read_int(read_object(answer.response_data, "data"), "unreadNum")});
    });
}

}  // namespace lumora
