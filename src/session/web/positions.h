// Where a player is, as the web API knows it. The answer comes under "location_response".
#pragma once

namespace lumora {

void request_position(int userId);
void request_position_if_located(int userId);  // only on a phone whose own location is on

}  // namespace lumora
