// Tells whoever watches the client which page the system's browser is handed; without a window, would be.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

inline constexpr event<std::string> notify_app_open_address{"notify_app_open_address"};

}  // namespace lumora
