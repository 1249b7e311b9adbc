// What is known of the mailbox while its dialog is closed. Made by the launcher, as `g_mail_mgr`; it turns
// the center's word of a new mail into a new count for the lobby's badge.
#pragma once

#include "core/app/data.h"
#include "session/web/balances.h"

namespace lumora {

class mail_manager final : public data {
public:
    mail_manager();
    ~mail_manager() override;

    void set_select_mail_id(std::int64_t id) { select_mail_id = id; }
    std::int64_t get_select_mail_id() const { return select_mail_id; }
    void set_new_mail_state(bool has) { has_new_mail = has; }
    bool get_new_mail_state() const { return has_new_mail; }

    // A claim of a mail's gifts. Unless the server has refused it, it may have been paid, heard of or not.
    struct claim {
        std::int64_t id;
        balances before;  // the first claim of that mail
        bool is_first;
    };
    claim begin_claim(std::int64_t id);
    void claim_refused(const claim& asked);

private:
    std::int64_t select_mail_id = 0;
    bool has_new_mail = false;
    std::map<std::int64_t, balances> claimed;
    std::string claimed_in;  // the session, since the next player's balances are others
};
inline mail_manager* g_mail_mgr = nullptr;

inline constexpr const char* new_mail_push = "recv_new_mail_event";  // comes as an answer of this id

// Answered by ui_notify_mail_message.
void request_unread_count();

}  // namespace lumora
