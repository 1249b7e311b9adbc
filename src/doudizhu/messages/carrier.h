// The way between a table and its game server, which is all that the editions' protocols leave to the table:
// how a move goes out, and how the round is read from a stored room. Each move locks the screen, unseen,
// until the server says something.
#pragma once

#include "core/player/room.h"
#include "doudizhu/messages/moves.h"

namespace lumora::ddz {

struct carrier {
    void (*request_user_callscore)(int score);
    void (*send_user_outcard)(const card_bytes& cards);  // as they lie in the hand
    void (*request_user_pass)(bool cannot_beat);

    round_snapshot (*read_snapshot)(const room_info& room);
};

extern const carrier on_protocol_buffers;  // rooms among friends
extern const carrier on_json;              // coin matches

}  // namespace lumora::ddz
