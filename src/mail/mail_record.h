// A mail as the server lists it, and the order in which the player sees his.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

namespace mail_state {
enum : int { not_read = 0, read = 1, reward = 2 };  // reward: its gifts are taken
}
inline constexpr int mail_reward_count = 3;  // gifts that the dialog has room for

struct mail_record {
    std::int64_t id = 0;
    std::string title;
    std::string content;
    std::variant<double, std::string> createTime;  // milliseconds since 1970, or words
    int state = mail_state::not_read;
    std::vector<award> gifts;
    int moduleId = 0;

    int sort_type() const;
    std::string when() const;
    bool invites_to_club() const { return moduleId == 101; }
    bool looks_like_invitation() const { return invites_to_club() || moduleId == 99; }
};
mail_record read_mail(const nlohmann::json& from);

// The unread, then those whose gifts wait, then the rest; the newest first in each group.
void sort_mails(std::vector<mail_record>& mails);

}  // namespace lumora
