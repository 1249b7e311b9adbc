/*
 * Packs a heartbeat, with the time in whole milliseconds, and an error code into a game's own
 * schema.
 */
#include "stand_in/game_frames.h"

namespace lumora {

std::string heart_beat_frame(int game_id) {
    return to_binary(game_id,
                     {"SEND_HEART_BEAT", {{"currentTime", std::int64_t(the_world().wall() * 1000)}}});
}

std::string error_frame(int game_id, int error) { return response_bytes(game_id, {{"error", error}}); }

}  // namespace lumora
