// Who may go on with this app, by the parameters that the configuration store gives: not one that is too old;
// and one that a store is reviewing sees less.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/profile.h"

namespace lumora {

enum class launch_gate { open, too_old, review };

launch_gate check_gates(const nlohmann::json& params, const profile& installed);

// Whether this is the version that the App Store has, which is never too old.
bool is_in_app_store(const nlohmann::json& params, const profile& installed);

}  // namespace lumora
