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
        {"the game's link falls", [this] { cut_link(); }},
        {"the game's link falls, and the way back takes seconds",
         [this] { hall.ponders = chance.up_to(6), cut_link(); }},
        {"the center's link falls", [this] { hall.center.drop_all(); }},
        {"the game's server is slow", [this] { hall.game.be_late(chance.up_to(3)); }},
        {"all is quick again", [this] { hall.ponders = 0, hall.game.be_late(0); }},
        {"somebody leaves", [this] { somebody_leaves(); }}};
    const auto& [words, happens] = chance.one_of(all);
    ++count;
    log_info("evening, ", int(the_clock().now()), " s: ", words);
    if (on_strike) on_strike();
    happens();
    constexpr float soonest = 2, spread = 40;  // seconds
    plan(soonest + chance.up_to(spread));
}

stand_in_table* troubles::table() const {
    const auto room = hall.rooms.find(hall.my_room);
    return room == hall.rooms.end() ? nullptr : room->second.table.get();
}

void troubles::cut_link() {
    if (const stand_in_table* at = table()) left = {at, at->tally.entries};
    hall.game.drop_all();
}

bool troubles::keeps_him_away() const {
    const stand_in_table* at = table();
    return at && std::pair{at, at->tally.entries} == left;
}

void troubles::somebody_leaves() {
    stand_in_table* at = table();
    const int seat = at ? chance.below(std::size_t(at->seats())) : -1;
    if (!at || seat == at->viewer() || !at->user_at(seat) || !at->is_coin_match()) return;
    at->leave(seat);
    at->hold(seat, false);  // and the next one may come
}

}  // namespace lumora
