// Collecting a reward from the web API, as sign-in, tasks and invitations do. The server books it; the client
// shows it and then asks for the balances, so nothing is ever credited here.
#pragma once

#include "session/web/awards.h"
#include "session/web/routes.h"

namespace lumora {

struct collected {
    granted won;
    int for_what = 0;  // the task, grade or friend that it was asked for

    void show(node& on) const;  // in the award pop-up
};

// `field` is the name under which the server hears what it is for.
void collect(const std::string& id, std::string_view path, const char* field = nullptr, int for_what = 0);

// The route of its answer.
success_route announce(event<collected> what);

}  // namespace lumora
