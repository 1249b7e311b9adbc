// Where a player is, as the web API knows it. The lobby asks, and so do the players' cards at a table and
// in a replay; ui_notify_update_user_loaction tells them.
#pragma once

namespace lumora {

void request_position(int userId);
void request_position_if_located(int userId);  // only on a phone whose own location is on

void enter_position_route();

}  // namespace lumora
