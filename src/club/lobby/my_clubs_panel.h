// The player's clubs, on a card that slides in from the left. Owned by the lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

class my_clubs_panel {
public:
    my_clubs_panel(club_screen& lobby, std::function<void(int agId)> enter);

    void showMyClubs();
    void updateMyClubs(const club_info& clubs, int entered);  // while it shows
    void hide() { lobby.set_shown("panel_club_list", false); }
    bool shows() const { return lobby.get("panel_club_list").visible(); }

private:
    void fill(node& row, const club_entry& club, bool is_entered);

    club_screen& lobby;
    std::function<void(int)> enter;
    const vec2 resting_place;
    std::pair<std::vector<club_entry>, int> shown;  // and which of them is entered
};

}  // namespace lumora
