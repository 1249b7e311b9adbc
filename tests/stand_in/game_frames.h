// What a game server says in the schema of a game, as the bytes of one frame. Empty for a game on JSON
// frames.
#pragma once

#include "stand_in/hall.h"

namespace lumora {

std::string heart_beat_frame(int game_id);

std::string error_frame(int game_id, int error);

}  // namespace lumora
