// What this room brings to the client: the phone, the native bridge and the store channel.
#pragma once

#include "core/rooms.h"

namespace lumora {

void open_host_room(later_rooms& rooms);

}  // namespace lumora
