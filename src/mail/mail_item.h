// A row of the mailbox. Owned by the list, which gives it another mail as it scrolls.
#pragma once

#include "core/views/view.h"
#include "mail/mail_record.h"

namespace lumora {

class mail_item final : public view {
public:
    static constexpr auto layout = "common/dlg/mail/mail_item";
    static constexpr auto class_name = "mail_item";
    static constexpr extent row_size{340, 96 + 8};  // with the gap to the next

    // Loads its layout. `pressed` gets the id of the mail that it shows by then.
    explicit mail_item(std::function<void(std::int64_t id)> pressed);

    void show(const mail_record& mail, bool unread, bool selected);

private:
    std::int64_t mail_id = 0;
};

}  // namespace lumora
