// Inviting friends from the lobby, and claiming the reward for each who came. Owned by the lobby.
#pragma once

#include "activities/invitations/invitation_dialog.h"

namespace lumora {

class table_view;

class InviteFriendDlg final : public invitation_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/invite_friend";
    static constexpr auto class_name = "InviteFriendDlg";

    InviteFriendDlg();

private:
    void opened() override;
    void request_invitations();
    void show_invitations(const lobby_invitations& told);
    void fill_row(node& row, const invited_player& invited);
    void claim(int userId);
    void claimed(const collected& reward);
    void send_bind(const std::string& code) override;
    void bound(const invited_player& inviter);
    void share_link();

    std::string invite_page;  // empty without a base
    std::vector<invited_player> friends;
    handle<table_view> list;
    std::set<int> awards_shown;  // by friend; one for a press, however many answers come
};

class msg_box_inviterule final : public view {
public:
    static constexpr auto layout = "common/tips/msg_box_inviterule";
    static constexpr auto class_name = "msg_box_inviterule";

    msg_box_inviterule() { is_easebackout = true; }

private:
    void opened() override {
        on_press("bt_ok", [this] { remove(); });
    }
};

}  // namespace lumora
