// The player's red-packet tickets, what they are worth, and the ways to earn and to spend them. Owned by the
// screen that opens it.
#pragma once

#include "core/views/view.h"

namespace lumora {

class RedpacketMyDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/activity/redpacket/redpacket_my_dlg";
    static constexpr auto class_name = "RedpacketMyDlg";

    RedpacketMyDlg() { is_easebackout = true; }

private:
    void opened() override;
    void show_tickets();
    void offer_way(int which, const std::string& caption, std::function<void()> pressed = {});
    void earn_by_playing();
    void go_to_exchange();
};

}  // namespace lumora
