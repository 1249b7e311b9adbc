// A client in the test's own process, on a clock stepped by hand, with a folder of its own. Modules fill in
// what they bring before start(); what the player would see and hear is gathered.
#pragma once

#include "core/app/application.h"
#include "engine/with_engine.h"

namespace lumora {

struct with_client : with_engine {
    std::optional<application> client{std::in_place};

    void start() {
        client->boot();
        running.step(0);
        scene = the_screen().scene();
    }

    // Ends it, and another one takes its place.
    void restart() {
        client.reset();
        client.emplace();
    }

    // The word in passing that stands there; empty when there is none.
    std::string toast() const {
        const node* shown = the_screen().scene()->child("show_vinish_tip");
        return shown ? shown->value<std::string>("text") : "";
    }
};

}  // namespace lumora
