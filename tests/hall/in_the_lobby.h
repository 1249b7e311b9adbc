// The whole client before the stand-in hall. A test speaks in the steps of a visit, and looks at what they
// can't tell.
#pragma once

#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/views/view.h"
#include "stand_in/hall.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {

// Ends after the client, which writes to the profile as it goes.
struct kept_profile {
    ~kept_profile() { the_profile() = installed; }
    const profile installed = the_profile();
};

struct in_the_lobby : testing::Test, kept_profile, scripted_client {
    stand_in_hall& hall() { return open_hall(who); }
    node& lobby() { return static_cast<view&>(who.wait_for("hall_view")).root_node(); }
    std::size_t count(const std::string& path) const { return who.shown(path).size(); }

    // As if the web API had said so.
    static void answer(const std::string& id, const std::string& whole) {
        auto told = nlohmann::json::parse(whole);
        events().raise(core_notify_http_response_successful, {id, told});
    }
};

}  // namespace lumora
