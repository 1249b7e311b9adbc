// What the mailbox tells the lobby's badge, and what its data tell its dialog.
#pragma once

#include "engine/scene/events.h"
#include "session/web/awards.h"

namespace lumora {

// ---- the badge

struct unread_mail {
    int unreadNum = 0;
};
inline constexpr event<> ui_notify_update_red_dot{"ui_notify_update_red_dot"};  // ask for the count again
inline constexpr event<unread_mail> ui_notify_mail_message{"ui_notify_mail_message"};

// ---- the dialog

struct which_mail {
    std::int64_t id = 0;
};
struct mail_gifts {
    std::int64_t id = 0;
    granted won;
};
inline constexpr event<> ui_notify_mail_info{"ui_notify_mail_info"};  // the list is another
inline constexpr event<which_mail> ui_notify_select_mail{"ui_notify_select_mail"};
inline constexpr event<mail_gifts> ui_notify_mail_reward{"ui_notify_mail_reward"};
inline constexpr event<> ui_notify_close_mail_view{"ui_notify_close_mail_view"};

}  // namespace lumora
