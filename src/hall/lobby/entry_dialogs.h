// The dialogs that the lobby opens by itself once the player's record has come: a new player's red packet,
// the day's notices, the offer of a club's free rooms. One leads to the next, but none does when it leaves
// with the lobby. Owned by the lobby.
#pragma once

#include "core/views/view.h"

namespace lumora {

namespace gt {
inline bool firstEnterHall = false;  // a lobby of this run has shown the notices
}

class entry_dialogs {
public:
    explicit entry_dialogs(view& lobby) : lobby(lobby) {}

    // Both with each answer; what stands is not opened again.
    void offer_red_packet();
    void offer_free_rooms();

private:
    void checkOpenDlg();
    void show_notice_board();

    view& lobby;
    handle<view> red_packet, free_rooms;
    bool has_greeted = false;  // from then on, what the client asks by itself offers no red packet
    bool hasCheckOpen = false;
};

}  // namespace lumora
