#include "house.h"

#include "hall/open.h"
#include "host/open.h"
#include "launch/open.h"
#include "login/open.h"
#include "session/open.h"

namespace lumora {

// In the order in which the rooms stand on each other.
house::house() {
    open_host_room(running.rooms);
    open_session_room(running.rooms);
    open_launch_room(running.rooms);
    open_login_room(running.rooms);
    open_hall_room(running.rooms);
    running.boot();
}

}  // namespace lumora
