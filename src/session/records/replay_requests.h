// The way into a replay: asking for a recorded round, and keeping it for the record state, whose game steps
// through it.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/player/way_back.h"
#include "session/web/routes.h"

namespace lumora {

class view;

// Each ends in the record state, or in a box; but in nothing once the player has closed the list that asks.
void request_replay(view& list, const std::string& record_id, int round, replay_origin origin);
void request_replay_by_code(view& list, const std::string& code, int agId = 0, bool of_coin_game = false);
void give_up_replays();  // all that are asked for: he is on his way to a table

void enter_replay_routes(route_table& table);

void battle_data_response(const nlohmann::json& content, replay_origin origin);  // the answer's `data`
void battle_share_response(const nlohmann::json& answer);  // sends a replay's code to a chat

}  // namespace lumora
