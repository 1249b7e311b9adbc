// What this room brings to the client: both connections, web requests and players' pictures.
#pragma once

#include "core/rooms.h"

namespace lumora {

void open_session_room(later_rooms& rooms);

}  // namespace lumora
