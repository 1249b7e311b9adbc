/*
 * Keeps the new-mail flag, which the server's push sets, and for each claimed mail the balances
 * from before its first claim.
 */
#include "mail/mail_manager.h"

#include "core/player/user_record.h"
#include "mail/events.h"
#include "session/events.h"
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

mail_manager::claim mail_manager::begin_claim(std::int64_t id) {
    if (std::exchange(claimed_in, get_my_sid()) != get_my_sid()) claimed.clear();
    // An entry that is already there stays, so a second claim of mail 7 gets the balances of the
    // first, with is_first false.
    const auto [first, is_new] = claimed.try_emplace(id, my_balances());
    return {id, first->second, is_new};
}

void mail_manager::claim_refused(const claim& asked) {
    if (asked.is_first) claimed.erase(asked.id);
}

void request_unread_count() { ask_web("mail_message_event", "api/mail/unreadNum"); }

}  // namespace lumora
