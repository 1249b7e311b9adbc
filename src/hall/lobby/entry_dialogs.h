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

    // Both with each answer; what stands is not opened again. To a question of the client's own they open
    // nothing over what the player has open.
    void offer_red_packet();
    void offer_free_rooms();

private:
    bool is_covered() const;
    void checkOpenDlg();
    void show_notice_board();

    view& lobby;
    handle<view> red_packet, free_rooms;
    bool hasCheckOpen = false;  // greeted, or found nothing to say
};

}  // namespace lumora
