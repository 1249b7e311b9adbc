// How screens ask for a table: a new one, one by its number, a seat at a club's or in a coin match. The
// answer comes to the hall's data.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "session/entry/update_manager.h"

namespace lumora {

// The request holds what its kind needs, `gameId` always; without a game nothing happens. The game becomes
// the current one, and club and rule are remembered for the way back.
void api_join_room_check(nlohmann::json request, g_game_check_type type);

// Another game with the same rules and players; nothing without a room.
void game_again();

}  // namespace lumora
