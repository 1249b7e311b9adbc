#include "visit/evening/troubles.h"

#include "engine/system/log.h"
#include "stand_in/table/table.h"

namespace lumora {

troubles::troubles(stand_in_hall& hall, luck& chance) : hall(hall), chance(chance) { plan(10); }

troubles::~troubles() {
    // Both timers call back into this object, so neither may outlive it: the strike is cancelled
    // here, the mending inside mend().
    the_clock().cancel(next);
    mend();
}

void troubles::plan(double seconds) {
    // Cancelling first keeps one strike pending at most, so strike_soon() brings the next one
    // forward instead of starting a second chain.
    the_clock().cancel(next);
    next = the_clock().after(seconds, [this] { strike(); });
}

void troubles::strike_soon() { plan(chance.up_to(0.4f)); }

void troubles::strike() {
    struct trouble {
        const char* words;
        std::function<void()> happens;
        bool is_felt = true;  // at a table, by who has just pressed something there
    };
    const trouble all[] = {
        {"the game's link falls", [this] { cut_link(); }},
        {"the game's link falls, and the way back takes seconds",
         [this] { hall.ponders = chance.up_to(6), cut_link(); }},
        {"the center's link falls", [this] { hall.center.drop_all(); }, false},
        {"the game's server is slow", [this] { hall.game.be_late(chance.up_to(3)); }},
        {"the game's server falls silent", [this] { shut_door(true); }},
        {"the game's server hangs up on all who come", [this] { shut_door(false); }},
        {"the game's server says all twice",
         [this] {
             // Without a table the trouble is still logged and counted, but changes nothing.
             if (stand_in_table* at = table()) at->room.switches["says_twice"] = true;
         }},
        {"the web API takes seconds",
         [this] { hall.web.spoil_at_will([this](auto&) { return web_fault{.delay = chance.up_to(3)}; }); }},
        {"all is well again", [this] { mend(); }},
        {"somebody wants to dissolve the room", [this] { somebody_applies(); }},
        {"somebody leaves", [this] { somebody_leaves(); }, false}};
    const auto& [words, happens, is_felt] = chance.one_of(all);
    log_info("evening, ", int(the_clock().now()), " s: ", words);
    if (is_felt) ++count;
    if (is_felt && on_strike) on_strike();
    happens();
    constexpr float soonest = 2, spread = 40;  // seconds
    plan(soonest + chance.up_to(spread));
}

stand_in_table* troubles::table() const {
    const auto room = hall.rooms.find(hall.my_room);
    return room == hall.rooms.end() ? nullptr : room->second.table.get();
}

void troubles::cut_link() {
    // Noted before the link drops. If he had entered the table 3 times by then, keeps_him_away()
    // holds until the tally reads 4.
    if (const stand_in_table* at = table()) left = {at, at->tally.entries};
    hall.game.drop_all();
}

// Whoever is in hears no more either way, and has to notice.
void troubles::shut_door(bool silently) {
    cut_link();
    if (silently)
        hall.game.be_silent(true);
    else
        hall.game.greet(greeting::goodbye);
    // A door shut again starts its wait anew; the earlier timer would otherwise open it too soon.
    the_clock().cancel(mending);
    mending = the_clock().after(chance.up_to(8), [this] { mend(); });
}

void troubles::mend() {
    // strike() can call this while a mending is pending, which would later end a trouble that came
    // after this one.
    the_clock().cancel(mending);
    hall.ponders = 0;
    hall.game.be_late(0);
    hall.game.be_silent(false);
    hall.game.greet(greeting::of_route);
    hall.web.spoil_at_will({});
    if (stand_in_table* at = table()) at->room.switches.erase("says_twice");
}

bool troubles::keeps_him_away() const {
    const stand_in_table* at = table();
    // `left` starts with a null table, so this is false until a link has fallen at a table.
    return at && std::pair{at, at->tally.entries} == left;
}

// Of the others at his table; -1 where the lot falls on no one.
int troubles::somebody() const {
    const stand_in_table* at = table();
    // One draw over all seats, without a second try: with him at 0 and just seat 2 taken besides,
    // 0, 1 and 3 give -1.
    const int seat = at ? chance.below(std::size_t(at->seats())) : -1;
    return at && seat != at->viewer() && at->user_at(seat) ? seat : -1;
}

void troubles::somebody_leaves() {
    const int seat = somebody();
    // A seat of 0 or more also proves that there is a table, so the calls after it may use the
    // pointer.
    if (seat < 0 || !table()->is_coin_match()) return;
    table()->leave(seat);
    table()->hold(seat, false);  // and the next one may come
}

void troubles::somebody_applies() {
    const int seat = somebody();
    // The counterpart of somebody_leaves(): a table that is no coin match, and only during a
    // round.
    if (seat >= 0 && !table()->is_coin_match() && table()->in_round()) table()->hear(seat, {"APPLY_DISMISS"});
}

}  // namespace lumora
