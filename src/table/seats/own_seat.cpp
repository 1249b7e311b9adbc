/*
 * Looks the player up by his own id; unlisted, he counts as playing himself.
 */
#include "table/seats/own_seat.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"

namespace lumora {

bool in_trusteeship() {
    const room_user* me = get_room_user_by_id(get_my_id());
    return me && me->isAuto;
}

}  // namespace lumora
