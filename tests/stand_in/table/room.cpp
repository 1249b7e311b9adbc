/*
 * Opens rooms in the hall, fills in what a wish leaves out and makes the table when it is first
 * asked for. A room lies in hall.rooms under its number from opening until its table closes it;
 * closed rooms keep their numbers. Whatever opens a room goes through open_room(), so defaults are
 * applied in one place.
 */
#include "stand_in/table/room.h"

#include "stand_in/hall.h"
#include "stand_in/table/rules.h"
#include "stand_in/table/table.h"

namespace lumora {

namespace {

constexpr int first_number = 123457;

int free_number(const stand_in_hall& hall) {
    int number = first_number;
    while (hall.rooms.contains(number) || hall.closed_rooms.contains(number)) ++number;
    return number;
}

// Fills only what is empty or zero, so a second call changes nothing that is already set. The
// rules come first, because the number of rounds is read from them.
void complete(stand_in_room& room) {
    if (!room.gameInfo.is_object() || room.gameInfo.empty()) room.gameInfo = default_rules(room.gameId);
    if (room.agId) room.gameInfo["agId"] = room.agId;
    if (!room.totalRound) room.totalRound = rounds_of(room.gameId, room.gameInfo);
    if (!room.seed) room.seed = the_world().random();
}

}  // namespace

// Asked for user 0, it finds the first free seat.
int stand_in_room::seat_of(int user) const {
    const auto found = std::ranges::find(users, user);
    return found == users.end() ? -1 : int(found - users.begin());
}

int stand_in_room::seated() const { return int(users.size() - std::ranges::count(users, 0)); }

stand_in_room& open_room(stand_in_hall& hall, stand_in_room wish) {
    if (!wish.tableId) wish.tableId = free_number(hall);
    complete(wish);
    // A room that brings the number of a closed one takes its place, so no number is both open and
    // closed.
    hall.closed_rooms.erase(wish.tableId);
    return hall.rooms[wish.tableId] = std::move(wish);
}

stand_in_room& open_coin_room(stand_in_hall& hall, int game_id, int level) {
    return open_room(hall, {.gameId = game_id, .gameInfo = coin_rules(game_id, level)});
}

// Players, owner, price and number are not carried over; the new room gets a free number.
stand_in_room& open_room_like(stand_in_hall& hall, const stand_in_room& last) {
    return open_room(hall, {.gameId = last.gameId,
                            .gameInfo = last.gameInfo,
                            .agId = last.agId,
                            .ruleId = last.ruleId,
                            .seed = last.seed + 1,
                            .pace = last.pace,
                            .bots_come = last.bots_come,
                            .switches = last.switches,
                            .stacked = last.stacked});
}

void send_client_to(stand_in_hall& hall, const stand_in_room& room) {
    hall.my_finished_room = 0;
    hall.my_room = room.tableId;
    hall.my_game = room.gameId;
}

stand_in_table& table_of(stand_in_hall& hall, stand_in_room& room) {
    if (!room.table) {
        // Once more, for what may have been emptied since the room was opened.
        complete(room);
        room.table = std::make_shared<stand_in_table>(hall, room);
    }
    return *room.table;
}

}  // namespace lumora
