// What the steps of the launch tell the player. The launch scene shows it; the steps know no node.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

class launch_stage {
public:
    virtual ~launch_stage() = default;

    virtual void show_status(const std::string& text) = 0;
    virtual void show_progress(int percent) = 0;
    virtual void show_version() = 0;

    // The one box, with OK alone; a new one takes its place.
    virtual void showNotips(const std::string& message, std::function<void()> on_ok) = 0;
    virtual void hide_notips() = 0;

    // Tells the server why this launch failed; only the first reason counts.
    virtual void trackRequest(const std::string& why) = 0;
};

inline void end_app() { hooks().phone.exit(); }

}  // namespace lumora
