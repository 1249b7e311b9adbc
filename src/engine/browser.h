// The system's browser, and which pages it is given.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

// Tells whoever watches the client which page the browser is handed; without a window, would be.
inline constexpr event<std::string> notify_app_open_address{"notify_app_open_address"};

// No browser has come, so the player has to be told; from the frame loop.
inline constexpr event<> notify_app_no_browser{"notify_app_no_browser"};

// What to open, here or in the browser, for an address that a server has given: without the blanks that were
// typed around it, and with those inside encoded. Empty for all but http and https, which is logged.
std::string address_to_open(std::string address);

// For the screen, which knows whether somebody sits before it. The browser inherits no connection, and gets
// the address as an argument, never through a shell.
void start_browser(const std::string& address);

}  // namespace lumora
