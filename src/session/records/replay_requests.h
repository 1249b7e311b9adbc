// The way into a replay: asking for a recorded round, and keeping it for the record state, whose game steps
// through it.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Each ends in the record state, or in a box.
void request_replay(int record_id, int round);
void request_replay_by_code(const std::string& code, bool of_coin_game = false);

// The answer's `data`. After a replay that came `by_code` the player returns to the keypad.
void battle_data_response(const nlohmann::json& content, bool by_code);
void battle_share_response(const nlohmann::json& answer);  // sends a replay's code to a chat

}  // namespace lumora
