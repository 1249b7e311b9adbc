// The common pushes of a table on JSON frames, read into the bodies that the binary messages have, so that
// one handler serves both carriers.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "session/messages/game_messages.h"

namespace lumora {

// Nothing for other commands, and for refusals: their words are in the frame, not in a number.
std::optional<game_message> read_table_push(int command, const nlohmann::json& push);

// In a balance push: the server has said nothing of the coins.
inline constexpr std::int64_t coin_untold = -1;

}  // namespace lumora
