// Turns what the game server says of a round into the events of mahjong/events.h. What can't be read, and
// what somebody does who has no seat here, is logged and goes no further. Owned by the table's state.
#pragma once

#include "table/table_data.h"

namespace lumora::mahjong {

class game_data final : public table_data {
private:
    void hear_message(const game_message& message) override;
};

}  // namespace lumora::mahjong
