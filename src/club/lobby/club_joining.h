// The two ways to a new club, founding one and applying by its number, and the layer that offers nothing else
// to a player who has none. Owned by the lobby.
#pragma once

#include "club/lobby/loading_panel.h"

namespace lumora {

class club_joining {
public:
    club_joining(club_screen& lobby, loading_panel& loading);

    void prepare_not_joined_layer();

private:
    void clickCreateClub();
    void clickJoinClub();
    void look_up(const std::string& number);
    void applied();

    club_screen& lobby;
    loading_panel& loading;
    bool first_join = false;  // the layer has been built
    bool has_answer = false;  // since the last application
};

}  // namespace lumora
