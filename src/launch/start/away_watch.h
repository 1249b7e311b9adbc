// Notices how long the app was away, for the whole run. Owned by the launch module.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

inline constexpr event<> ui_notify_app_background{"ui_notify_app_background"};  // while launching

class away_watch {
public:
    away_watch();

private:
    void background();
    void resume();

    double BACK_GROUND_TIME = 0;  // wall-clock second at which the app last left; 0 while it is here
    subscription leaves, returns;
};

}  // namespace lumora
