// Turns what a player logs in with into a question to the web API, and its answer into a player: in the hall,
// or back at the table where he still sits. Made by the log-in state, which it may end inside its own calls.
#pragma once

#include "core/app/data.h"

namespace lumora {

class login_data final : public data {
public:
    login_data();

private:
    void ask(std::string url);

    std::weak_ptr<void> under_way;  // held by the question, until it ends
};

}  // namespace lumora
