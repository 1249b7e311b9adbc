// The mailbox: a list at the left, and the selected mail with its gifts or its invitation. Owned by the
// lobby.
#pragma once

#include "core/views/view.h"
#include "mail/events.h"
#include "mail/mail_data.h"

namespace lumora {

class reuse_list;

class mail_view final : public view {
public:
    static constexpr auto layout = "common/dlg/mail/mail_view";
    static constexpr auto class_name = "mail_view";

    mail_view() { is_easebackout = true; }
    void uninit() override;

private:
    void opened() override;
    void redraw();

    // ---- the list, of which only the rows in sight exist
    reuse_list& list();
    void set_up_list();
    void refresh_rows();
    void select(std::int64_t id);
    bool looks_unread(const mail_record& mail) const;

    // ---- the selected mail
    void show_mail(std::int64_t id);
    float show_title(const mail_record& mail);
    void show_body(const mail_record& mail, float lower);
    void show_gifts(const mail_record& mail);
    void show_claim(const mail_record& mail);
    void rewarded(const mail_gifts& paid);
    void answer_invitation(bool agree);

    mail_data mailbox;
    std::int64_t selected = 0;
    std::set<std::int64_t> seen;       // their rows look read before the server has said so
    std::set<std::int64_t> answering;  // invitations, until their request has ended
};

}  // namespace lumora
