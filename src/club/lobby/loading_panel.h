// How the club's lobby shows that it waits, and that waiting was in vain. Unlike a lock it holds no touch
// back: the player may leave or choose another floor meanwhile. Owned by the lobby.
#pragma once

#include "club/parts/club_screen.h"

namespace lumora {

class loading_panel {
public:
    explicit loading_panel(club_screen& lobby);

    // Until any answer unlocks the screen, or for five seconds; not for what the client asks by itself.
    void startLoadingTime(const std::string& words = "加载数据中...");
    void stopLoadingTime();

    // The button stays until he tries again, or something has come after all.
    void offer_retry(const std::string& why);
    void withdraw_retry();

private:
    club_screen& lobby;
    node& panel;
};

}  // namespace lumora
