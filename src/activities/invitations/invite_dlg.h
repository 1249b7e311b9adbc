// Inviting friends from a table that waits for players: by code, QR picture or link. Owned by the table.
#pragma once

#include "activities/invitations/invitation_dialog.h"

namespace lumora {

class InviteDlg final : public invitation_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/invite_dlg";
    static constexpr auto class_name = "InviteDlg";

private:
    void opened() override;
    void request_all();
    void send_bind(const std::string& code) override;

    void take_document(const share_document& came);
    void share_code_picture() const;
    void share_link();

    void show_summary(const std::optional<table_invitations>& summary);
    void show_friends(const std::vector<invited_player>& friends);

    share_document document;
    std::string code_picture;  // its file, once it is there
};

}  // namespace lumora
