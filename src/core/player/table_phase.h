// The `state` of a table as a JSON message tells it: a number of its game, or, from older servers, a word.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// In the numbers of the game that the message names, else of the one being served.
int read_phase(const nlohmann::json& message);

}  // namespace lumora
