/*
 * Reads the automatic play flag at the player's own seat; false while nobody is found there.
 */
#include "table/cards/own_seat.h"

#include "core/player/room_users.h"

namespace lumora {

bool is_played_for() {
    const room_user* me = get_room_user_by_deskid(g_room.my_seat_pos);
    return me && me->isAuto;
}

}  // namespace lumora
