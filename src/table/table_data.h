// Base of a game's data, which reads the game's own moves and nothing else. The frame has heard each message
// first: the screen is unlocked, a refusal shown, a common push done. Owned by the table's state.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/data.h"
#include "session/messages/game_messages.h"

namespace lumora {

class table_data : public data {
public:
    table_data();

protected:
    // A binary message that was no refusal; `message.as<proto::…::Response>()` gives all of it.
    virtual void hear_message(const game_message&) {}
    // A JSON frame of the game server, whatever its `code`.
    virtual void hear_json(int /*command*/, nlohmann::json& /*answer*/) {}
};

}  // namespace lumora
