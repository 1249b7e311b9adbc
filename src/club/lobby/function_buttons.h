// The buttons by which the lobby opens the club's dialogs and invites friends, as far as the player's rank
// has them, and the dot that counts the applications. Owned by the lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

class function_buttons {
public:
    // The club and the list of all are the lobby's.
    function_buttons(club_screen& lobby, std::optional<entered_club>& club, std::optional<club_info>& clubs);

    void show_club();  // that has just been entered
    void updatePanelClubUI();

private:
    void buy_cards();
    void count_applications();
    void requestShareInvite();

    club_screen& lobby;
    std::optional<entered_club>& club;
    const std::string share_url;
    std::string pathUrl;  // the link into the entered club; empty where there is none
};

}  // namespace lumora
