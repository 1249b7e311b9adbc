#include "mail/mail_manager.h"

#include "core/events.h"
#include "core/wire/endpoints.h"
#include "mail/events.h"
#include "session/web/ask.h"

namespace lumora {

mail_manager::mail_manager() {
    listen(core_notify_http_response_successful, [this](const http_response& answer) {
        if (answer.event_name != new_mail_push) return;
        has_new_mail = true;
        events().raise(ui_notify_update_red_dot);
    });
    g_mail_mgr = this;
}

mail_manager::~mail_manager() { g_mail_mgr = nullptr; }

void request_unread_count() { ask_web("mail_message_event", "api/mail/unreadNum"); }

}  // namespace lumora
