// A closed red packet that waits to be opened. It has no close button: the end of its request, whatever that
// is, closes it. Two may stand at once, and each takes the answer to its own packet alone.
#pragma once

#include "activities/chained_dialog.h"
#include "session/web/awards.h"

namespace lumora {

class red_packet_dialog : public chained_dialog {
protected:
    explicit red_packet_dialog(std::string redPacketId) : redPacketId(std::move(redPacketId)) {}

    void opened() override;
    virtual void has_grown() {}
    virtual void open_packet(const std::string& id) = 0;
    virtual void removeView();

private:
    void ask_to_open();
    void answered(const opened_packet& packet, bool succeeded);

    std::string redPacketId;
    bool leaving = false;
};

// One that the player has earned by playing. Owned by the screen that opens it.
class RedpacketAwardDlg final : public red_packet_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/redpacket/redpacket_award_dlg";
    static constexpr auto class_name = "RedpacketAwardDlg";

    explicit RedpacketAwardDlg(std::string redPacketId) : red_packet_dialog(std::move(redPacketId)) {}

private:
    void has_grown() override;
    void open_packet(const std::string& id) override { open_red_packet(id); }
    void removeView() override;
    void drift_in(const std::string& name, vec2 from);
};

// The one in the player's record, from whoever invited him. Owned by the lobby.
class InviteRedpacketDlg final : public red_packet_dialog {
public:
    static constexpr auto layout = "common/dlg/activity/invite_get_redpacket";
    static constexpr auto class_name = "InviteRedpacketDlg";

    InviteRedpacketDlg();

private:
    explicit InviteRedpacketDlg(const nlohmann::json& newRedPacket);
    void opened() override;
    void open_packet(const std::string& id) override { open_new_red_packet(id); }
    void removeView() override;

    int userId;
    std::string nickname;
};

}  // namespace lumora
