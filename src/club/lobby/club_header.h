// What the lobby tells of the entered club as a whole: its name and number, who is online, its room cards and
// its notice. Owned by the lobby.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

class club_header {
public:
    // The club is the lobby's, and may be none.
    club_header(club_screen& lobby, std::optional<entered_club>& club);

    // For a club that has just been entered; its summary is fetched now, and then once a minute.
    void show_club();

private:
    void refreshClubOnline();
    void updateNewInfo();
    void checkNotice();
    void show_name();
    void show_notice(const std::string& notice);

    club_screen& lobby;
    std::optional<entered_club>& club;
    std::map<int, club_summary> club_room_info_list;
};

}  // namespace lumora
