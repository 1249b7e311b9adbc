// The way to another floor or club that the player has chosen. Until that shows, the buttons for the floor in
// sight wait: a press could mean either. Owned by the lobby's floors.
#pragma once

#include "club/parts/club_screen.h"
#include "core/app/notify_center.h"

namespace lumora {

class floor_journey {
public:
    // `in_vain` is told when all requests have ended and nothing else shows.
    floor_journey(club_screen& lobby, std::function<void()> in_vain);

    request_ended by_request();  // for one that may lead there
    void ends();                 // it shows

private:
    club_screen& lobby;
    std::function<void()> in_vain;
    int number = 0;  // requests of an earlier one don't count
    int under_way = 0;
};

}  // namespace lumora
