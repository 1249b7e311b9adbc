#include "visit/evening/purse.h"

#include "stand_in/table/table.h"
#include "visit/visitor.h"

namespace lumora {

void purse::watch() {
    const auto room = hall.rooms.find(hall.my_room);
    const stand_in_table* table = room == hall.rooms.end() ? nullptr : room->second.table.get();
    for (; heard < hall.requests.size(); ++heard)
        if (hall.requests[heard].cmd == "USER_READY" && table && table->is_coin_match() && !wishes_round)
            throw step_failed("a round is paid for that he has not asked for");
    if (table && table->running()) wishes_round = false;
}

}  // namespace lumora
