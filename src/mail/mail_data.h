// The mailbox behind an open mail dialog, which owns it: the list, and all that is asked about its mails.
// Each answer acts on the mail of its own request, whichever is selected by then.
#pragma once

#include "core/app/data.h"
#include "core/app/notify_center.h"
#include "mail/mail_record.h"
#include "session/web/newest_word.h"
#include "session/web/routes.h"

namespace lumora {

class mail_data final : public data {
public:
    mail_data();

    static void enter_routes(route_table& table);

    const std::vector<mail_record>& mails() const { return list; }
    const mail_record* find(std::int64_t id) const;

    void request_list();
    void send_read(std::int64_t id);
    void request_reward(std::int64_t id);
    void answer_invitation(std::int64_t id, bool agree, request_ended ended);

private:
    void hear(event<http_response> what, void (mail_data::*take)(const http_response&));
    void listed(const http_response& answer);
    void was_read(const http_response& answer);
    void rewarded(const http_response& answer);
    void invitation_answered(const http_response& answer);
    void pushed(const http_response&) { pushed_while_open = true; }
    bool has_read_all() const;
    template <class Subject>
    mail_record* mail_of(const http_response& answer);  // null when the list has it no more

    std::vector<mail_record> list;
    newest_word newest_list;
    later_words<std::int64_t> declined;  // invitations, which the server lists no more
    bool pushed_while_open = false;      // there is a mail that this list lacks
};

}  // namespace lumora
