// Turns what a player logs in with into a question to the web API, and its answer into a player: in the hall,
// or back at the table where he still sits. Made by the log-in state, which it may end inside its own calls.
#pragma once

#include "core/app/data.h"

namespace lumora {

inline constexpr const char* location_event = "location_event";  // nobody waits for its answer

class login_data final : public data {
public:
    login_data();
};

}  // namespace lumora
