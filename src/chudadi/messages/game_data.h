// Reads Chu Dadi's own messages into events and keeps its results; the frame has read all that tables share.
// Owned by the table's state. With the two requests below it is all of the game that knows the schema.
#pragma once

#include "chudadi/messages/moves.h"
#include "table/table_data.h"

namespace lumora::cdd {

class game_data final : public table_data {
    void hear_message(const game_message& message) override;
};

// Of a room that came in either carrier.
running_round read_running_round(const room_info& room);

// Both are false while another move is on its way: then this one stays here.
bool send_user_outcard(const card_bytes& cards);

enum class pass_because { chosen = 0, cannot_beat = 1 };
bool request_user_pass(pass_because why);

}  // namespace lumora::cdd
