// Holds every fee of a coin match to a wish: each time the client says that the player is ready, he has
// pressed something that asks for a round since the last one was dealt, and nothing since that takes it back.
#pragma once

#include "stand_in/hall.h"

namespace lumora {

class purse {
public:
    explicit purse(const stand_in_hall& hall) : hall(hall), heard(hall.requests.size()) {}

    void presses(const std::string& button);
    // Fails on a fee that nobody asked for. To be called after each press, and while time passes.
    void watch();

private:
    const stand_in_hall& hall;
    std::size_t heard;  // requests
    bool wishes_round = false;
};

}  // namespace lumora
