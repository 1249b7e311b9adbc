// Where owner and managers look after the people of a club. It is the frame of up to six tabs, each of which
// is a part of its own. Owned by the lobby.
#pragma once

#include "club/members/forbid_groups.h"
#include "club/members/join_approvals.h"
#include "club/members/member_lists.h"
#include "club/members/member_log.h"

namespace lumora {

class club_player_view final : public tabbed_dialog {
public:
    static constexpr auto layout = "common/club_view/com/club_player";
    static constexpr auto class_name = "club_player_view";

    explicit club_player_view(entered_club club) : tabbed_dialog(std::move(club)) { is_easebackout = true; }

private:
    void opened() override;
    void load_layer(int layer) override;
    void renew_layer(int layer) override;

    std::optional<member_lists> members;
    std::optional<join_approvals> approvals;
    std::optional<member_log> log;
    std::optional<forbid_groups> groups;
};

}  // namespace lumora
