// The way from the first picture to the application: addresses, gates, update, pictures, and the hand-over,
// which ends the launch. Owned by the launch scene; when it ends, nothing of it goes on.
#pragma once

#include "launch/start/entry_request.h"
#include "launch/update/hot_update.h"

namespace lumora {

class launch_road {
public:
    launch_road(launch_stage& stage, std::function<void()> on_entered);

    void begin() { entry.begin(); }
    void resumed() { entry.resumed(); }
    void logo_shown();  // the hand-over waits for it

private:
    void read_lists();
    void check_version();
    void version_failed();
    void version_arrived(const std::string& text);
    void enter();
    void leave();
    void hand_over();
    void later(double seconds, std::function<void()> what);

    launch_stage& stage;
    entry_request entry;
    hot_update update;
    int requestIndex = 1;  // of all version checks of this launch
    bool checkMD5File = false;
    bool has_logo = false;
    bool startChangeScene = false;  // nothing but the logo is waited for
    lifeline life;
};

}  // namespace lumora
