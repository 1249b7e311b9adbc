// Collecting a reward from the web API, as sign-in, tasks and invitations do. The server books it; the client
// shows it and then asks for the balances, so nothing is ever credited here.
#pragma once

#include "core/wire/web_query.h"
#include "session/web/awards.h"
#include "session/web/routes.h"

namespace lumora {

struct collected {
    granted won;
    int taskId = 0;  // of a task

    void show(node& on) const;  // in the award pop-up
};

void collect(const std::string& id, std::string_view path, std::vector<web_field> fields = {});

// The route of its answer.
success_route announce(event<collected> what);

}  // namespace lumora
