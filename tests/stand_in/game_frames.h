// What a game server says in the schema of a game, as the bytes of one frame. Empty for a game on JSON
// frames.
#pragma once

#include "stand_in/hall.h"

namespace lumora {

std::string heart_beat_frame(int game_id);

// The answer to a request for a seat, or to come back to it; empty when the frame asks for neither.
std::string seat_answer(stand_in_hall& hall, const std::string& request);

std::string error_frame(int game_id, int error);
std::string table_gone_frame(int game_id);

}  // namespace lumora
