// Notices how long the app was away, for the whole run. Owned by the launch module.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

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
