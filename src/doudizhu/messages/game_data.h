// The two readers of Dou Dizhu, one for each carrier. They turn the game's own messages into the same events;
// what all games say alike the frame has done before. The table's state owns the one that it needs.
#pragma once

#include "doudizhu/messages/moves.h"
#include "table/table_data.h"

namespace lumora::ddz {

// Tells the table, with the phase set first. What names somebody without a seat is dropped.
class game_data : public table_data {
protected:
    static void tell(round_deal deal);
    static void tell(landlord_call call);
    static void tell(landlord_found landlord);
    static void tell(open_hand shown);
    static void tell(turn_taken turn);
    static void tell(round_outcome result);
};

class proto_data final : public game_data {
    void hear_message(const game_message& message) override;
};

class json_data final : public game_data {
    void hear_json(int command, nlohmann::json& answer) override;
};

}  // namespace lumora::ddz
