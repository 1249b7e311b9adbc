// Asks the entry server where everything else is: the one address that is built in. Tries again until
// somebody answers. Owned by the launch.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/system/clock.h"
#include "host/device/lifeline.h"
#include "launch/start/launch_stage.h"

namespace lumora {

class entry_request {
public:
    // The call comes once: from then on the client knows all addresses.
    entry_request(launch_stage& stage, std::function<void()> on_resolved);
    ~entry_request();

    void begin();

    // Begins again unless there is an answer: the player may just have allowed the network.
    void resumed();

private:
    void send();
    void failed();
    void answered(const std::string& text);
    void give_up();
    void resolve();

    launch_stage& stage;
    std::function<void()> on_resolved;
    int requestIndex = 1;
    int latest = 0;  // of all requests that were sent
    frame_clock::handle retry = 0;
    bool isFirstTry = false;  // the player was asked once to try again
    bool resolved = false;
    lifeline life;
};

// For a client that runs already and finds nobody there: the hall may have moved since the start. The next
// attempt goes where the entry server says; nobody waits for that.
void look_for_moved_hall();

}  // namespace lumora
