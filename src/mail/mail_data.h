// The mailbox behind an open mail dialog, which owns it: the list, and all that is asked about its mails.
// Each answer acts on the mail of its own request, whichever is selected by then.
#pragma once

#include "core/app/data.h"
#include "core/events.h"
#include "mail/mail_record.h"

namespace lumora {

class mail_data final : public data {
public:
    mail_data();

    const std::vector<mail_record>& mails() const { return list; }
    const mail_record* find(std::int64_t id) const;

    void request_list();
    void send_read(std::int64_t id);
    void request_reward(std::int64_t id);
    void answer_invitation(std::int64_t id, bool agree);

private:
    struct claim;

    void succeeded(const http_response& answer);
    void listed(const nlohmann::json& answer);
    void was_read(mail_record& mail);
    void rewarded(mail_record& mail, const claim& asked);
    void invitation_answered(const mail_record& mail, const nlohmann::json& answer);
    void check_badge() const;
    mail_record* own(std::int64_t id);

    std::vector<mail_record> list;
    bool pushed_while_open = false;  // there is a mail that this list lacks
};

}  // namespace lumora
