// The card of one member: how he came, the remark on him, and what the viewer may do to him. Owned by the
// member dialog, which hears the answers too.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/member_records.h"
#include "club/protocol/subjects.h"

namespace lumora {

class club_userinfo_view final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_user_info";
    static constexpr auto class_name = "club_userinfo_view";

    club_userinfo_view(entered_club club, int userId);

private:
    void opened() override;
    void refresh_view(const club_member_record& member);
    void offer_actions(const club_member_record& member);
    void offer(const char* button, const std::string& question, club_manager_action action, int option = 0);
    void wire_remark();
    void show_remark(const std::string& remark);

    const entered_club club;
    const int userId;
};

}  // namespace lumora
