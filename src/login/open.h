// What this room brings to the client: the log-in state, and the page of the web that dialogs show.
#pragma once

#include "core/rooms.h"

namespace lumora {

void open_login_room(later_rooms& rooms);

}  // namespace lumora
