// Tells whoever watches the client which page the system's browser is handed; without a window, would be.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

inline constexpr event<std::string> notify_app_open_address{"notify_app_open_address"};

// Whether a page may be opened, here or in the browser: http and https only. Logs what it refuses.
bool may_open_address(const std::string& address);

}  // namespace lumora
