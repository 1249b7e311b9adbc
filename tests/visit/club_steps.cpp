#include "stand_in/clubs/clubs.h"
#include "visit/steps.h"
#include "visit/visit.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

// Reads the word at `at` as a whole number, cutting off a fraction. As the count is checked here,
// a change may ask for just the words it needs.
int whole(words said, std::size_t at) {
    if (at >= said.size()) throw step_failed("wants more words");
    return int(number(said[at]));
}

void leave_all_clubs(visitor& who, words) {
    stand_in_hall& hall = open_hall(who);
    auto& all = clubs_of(hall).all;
    // Clubs the player owns vanish altogether. In the rest he is merely dropped as a member.
    std::erase_if(all, [&](auto& one) { return one.second.owner == hall.my_id; });
    for (auto& [agId, club] : all) drop_member(club, hall.my_id);
}

void change_club(visitor& who, words said) {
    stand_in_hall& hall = open_hall(who);
    // The first word is the club's id, the second the change, and its own words start at index 2.
    // at() throws for an id that no club has.
    stand_in_club& club = clubs_of(hall).all.at(whole(said, 0));
    const int me = hall.my_id;
    // Only the change that is looked up below runs. Those about the player himself are made in the
    // name of the club's owner.
    const std::map<std::string, std::function<void()>> changes = {
        {"advances", [&] { advance_club_table(hall, club, whole(said, 2)); }},
        {"ends", [&] { end_club_table(hall, club, whole(said, 2)); }},
        {"hears", [&] { apply_to_club(hall, club, whole(said, 2)); }},
        {"plays", [&] { change_floor(hall, club, whole(said, 2), whole(said, 3)); }},
        {"loses", [&] { drop_member(club, whole(said, 2)); }},
        {"accepts", [&] { answer_application(hall, club, me, true, club.owner); }},
        {"refuses", [&] { answer_application(hall, club, me, false, club.owner); }},
        {"kicks", [&] { kick_member(hall, club, me, club.owner); }},
        {"promotes", [&] { appoint_member(hall, club, me, true, club.owner); }},
        {"demotes", [&] { appoint_member(hall, club, me, false, club.owner); }},
        {"permits", [&] { club.managerRules[said[2].text] = whole(said, 3); }},
        {"notes",
         [&] {
             club.notice = said[2].text;
             push_notice(hall, club);
         }},
        {"closes", [&] { club.closed = true; }},
        {"opens", [&] { club.closed = false; }},
        {"dissolves", [&] { dissolve_club(hall, club.agId); }}};
    const auto change = changes.find(said[1].text);
    if (change == changes.end()) throw step_failed("a club never " + said[1].text);
    change->second();
}

void pass_midnight(visitor&, words) {
    const std::tm now = the_world().local(std::int64_t(the_world().wall()));
    // The seconds of a day less those already gone: at 23:59:30 it is 86400 - 86340 - 30 = 30.
    turn_calendar(24 * 3600 - (now.tm_hour * 60 + now.tm_min) * 60 - now.tm_sec);
}

void expect_visit(visitor& who, words said) {
    // The text says why to go on waiting, and an empty one ends the wait. A visitor whose
    // connection has expired counts as being in no club, 0.
    who.wait_while([&]() -> std::string {
        const stand_in_clubs& clubs = clubs_of(open_hall(who));
        const int visited = clubs.visitor.expired() ? 0 : clubs.visited;
        return visited == whole(said, 0) ? "" : "the center has the player in " + std::to_string(visited);
    });
}

}  // namespace

const std::vector<visit_step>& club_steps() {
    // Built on the first call and kept, so the reference stays good for the rest of the program.
    static const std::vector<visit_step> all = {
        {"clubless", "                    the player is in no club", 0, leave_all_clubs, true},
        {"club",
         "ID advances TABLE|ends TABLE|plays FLOOR GAME|hears APPLICANT|loses MEMBER|permits FIELD 0|1|notes "
         "TEXT|closes|opens|dissolves, or of the "
         "player: "
         "accepts|refuses|kicks|promotes|demotes",
         2, change_club, true},
        {"visits", "CLUB                waits until the center knows that the player is there; 0: in none", 1,
         expect_visit},
        {"midnight", "                    the next day begins, for the client and the hall", 0,
         pass_midnight},
    };
    return all;
}

}  // namespace lumora
