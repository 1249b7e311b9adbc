// What this room brings to the client: the hall state, and the tables while they have no rooms of their own.
#pragma once

#include "core/rooms.h"

namespace lumora {

void open_hall_room(later_rooms& rooms);

}  // namespace lumora
