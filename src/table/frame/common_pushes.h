// What the frame does with a push that all games have, whichever carrier brought it: the room is brought up
// to date, then the table's event is raised. A push about somebody who has no seat changes nothing.
#pragma once

#include "session/messages/game_messages.h"

namespace lumora {

void take_common_push(const game_message& message);

// Shows a binary refusal as the current schema wants it shown.
void show_game_error(int error);

}  // namespace lumora
