// What this room brings to the client: the first scene, which brings the client up to date and then launches
// the application.
#pragma once

#include "core/rooms.h"

namespace lumora {

void open_launch_room(later_rooms& rooms);

}  // namespace lumora
