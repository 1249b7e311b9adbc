// What every request for a seat tells the web API about this player and client.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Sets `sid`, `gps`, `clientVersion` and `hcVersion`, whatever the caller had there.
void complete_entry_request(nlohmann::json& request, int game_id);

std::string get_game_version(int game_id);  // of the game's installed package; "0" without one
void set_game_version(int game_id, const std::string& version);

// Longitude and latitude, joined by a comma; empty while location is off.
std::string my_gps();

}  // namespace lumora
