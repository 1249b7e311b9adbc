// What the hall makes of the web API's answers, subject by subject. Each enters its rows into the table of
// routes when the module is installed.
#pragma once

#include "session/web/routes.h"

namespace lumora {

struct shared_link;

void enter_entry_routes(route_table& table);    // the ways to a seat, and their refusals
void enter_failure_routes(route_table& table);  // what becomes of any other failure
void enter_player_routes(route_table& table);   // balances, real name, phone, position and sharing
void enter_record_routes(route_table& table);   // records, replays and rankings
void enter_coin_routes(route_table& table);     // levels and activities of the coin games
void enter_dormant_routes(route_table& table);  // answers that no screen of this edition asks for

// A card whose picture has been fetched goes to WeChat: to a chat, or to the player's `timeline`.
shared_link read_shared_link(const nlohmann::json& download);
success_route share_card(bool timeline, std::function<void()> shared = {});

}  // namespace lumora
