// Loop, clock and web client without the rest of the engine, stepped by hand.
#pragma once

#include <gmock/gmock.h>

#include "engine/net/http.h"
#include "engine/net/look_up.h"
#include "engine/system/clock.h"
#include "engine/system/io.h"
#include "stand_in/server.h"

namespace lumora {

class network : public testing::Test {
protected:
    // Seconds in steps of a tenth, each followed by all that it makes the sockets say.
    void pass(double seconds = 0) {
        loop.drain();
        for (double left = seconds; left > 1e-6; left -= 0.1) {
            clock.step(std::min(left, 0.1));
            loop.drain();
        }
    }

    frame_clock clock;
    io_loop loop;
    name_book names;
    http_client client{the_test_authority().file()};
};

// By none of these a client on its way to 127.0.0.1 may be taken in.
inline std::map<std::string, certificate> false_identities() {
    return {{"expired", the_test_authority().vouch("IP:127.0.0.1", -1)},
            {"of another host", the_test_authority().vouch("DNS:elsewhere.test,IP:127.0.0.2")},
            {"of an unknown authority", test_authority().vouch()}};
}

}  // namespace lumora
