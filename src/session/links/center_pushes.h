// What the center server pushes, turned into events for screens, boxes and a few steps taken at once.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Commands that are none of the center server's are ignored.
void hear_center_push(int command, nlohmann::json& push);

}  // namespace lumora
