// The way from the club's records to a replay and back. The replay takes the lobby away, so where the records
// stood goes with it as its origin, and the next lobby opens them there again.
#pragma once

#include "club/events.h"
#include "club/parts/club_screen.h"

namespace lumora {

// Lets the lobby open the dialogs that the records lead to, and all of them again after a replay. The club is
// the lobby's.
void follow_record_trail(club_screen& lobby, const std::optional<entered_club>& club);

// Opens the list of a room's rounds, and asks for them.
void open_rounds(club_room_rounds room, std::optional<int> queryId);

}  // namespace lumora
