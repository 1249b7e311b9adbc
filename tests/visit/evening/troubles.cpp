#include "visit/evening/troubles.h"

#include "engine/system/log.h"
#include "stand_in/table/table.h"

namespace lumora {

troubles::troubles(stand_in_hall& hall, luck& chance) : hall(hall), chance(chance) { plan(10); }

troubles::~troubles() {
    the_clock().cancel(next);
    hall.ponders = 0;
    hall.game.be_late(0);
}

void troubles::plan(double seconds) {
    the_clock().cancel(next);
    next = the_clock().after(seconds, [this] { strike(); });
}

void troubles::strike_soon() { plan(chance.up_to(0.4f)); }

void troubles::strike() {
    const std::pair<const char*, std::function<void()>> all[] = {
        {"the game's link falls", [this] { hall.game.drop_all(); }},
        {"the game's link falls, and the way back takes seconds",
         [this] { hall.ponders = chance.up_to(6), hall.game.drop_all(); }},
        {"the center's link falls", [this] { hall.center.drop_all(); }},
        {"the game's server is slow", [this] { hall.game.be_late(chance.up_to(3)); }},
        {"all is quick again", [this] { hall.ponders = 0, hall.game.be_late(0); }},
        {"somebody leaves", [this] { somebody_leaves(); }}};
    const auto& [words, happens] = chance.one_of(all);
    latest = words;
    ++count;
    log_info("evening, ", int(the_clock().now()), " s: ", latest);
    happens();
    constexpr float soonest = 2, spread = 40;  // seconds
    plan(soonest + chance.up_to(spread));
}

void troubles::somebody_leaves() {
    const auto room = hall.rooms.find(hall.my_room);
    if (room == hall.rooms.end() || !room->second.table) return;
    stand_in_table& table = *room->second.table;
    const int seat = chance.below(std::size_t(table.seats()));
    if (seat == table.viewer() || !table.user_at(seat) || !table.is_coin_match()) return;
    table.leave(seat);
    table.hold(seat, false);  // and the next one may come
}

}  // namespace lumora
