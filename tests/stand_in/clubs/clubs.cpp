/*
 * Holds what the club requests share: finding members, rules and tables by number, and the checks
 * before a handler runs. serve_club() ties a path to call_club(), which looks up the club and the
 * player's membership and rank, and only then calls the handler with all of them. serve_clubs()
 * sets up the clubs and registers every group of paths.
 */
#include "core/wire/split_text.h"
#include "engine/net/http.h"
#include "stand_in/clubs/serving.h"

namespace lumora {

using nlohmann::json;

namespace {

// Gives a pointer into the list itself, or null if there is no match. It lasts only until the
// vector grows or loses elements.
template <class List, class Key>
auto* find_by(List& list, int value, Key key) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}

}  // namespace

stand_in_member* stand_in_club::member(int userId) {
    return find_by(members, userId, &stand_in_member::userId);
}

const stand_in_rule* stand_in_club::rule(int id) const { return find_by(rules, id, &stand_in_rule::id); }

stand_in_club_table* stand_in_club::table(int tableId) {
    return find_by(tables, tableId, &stand_in_club_table::tableId);
}

// Without this a timer could still fire after the clubs are gone.
stand_in_clubs::~stand_in_clubs() {
    for (auto each : timers) the_clock().cancel(each);
}

std::int64_t this_second() { return std::int64_t(the_world().wall()); }

json rule_record(const stand_in_rule& rule) {
    return {{"id", rule.id},
            {"slotId", rule.slotId},
            {"gameId", rule.gameId},
            {"gameInfo", rule.gameInfo.dump()}};
}

// Encodes word by word and joins with "+", so that the blank in a name does not go through
// url_encode().
std::string encoded_name(const stand_in_club& club) {
    std::string name;
    for (const std::string& word : api_split_string(club.name, " "))
        name += (name.empty() ? "" : "+") + url_encode(word);
    return name;
}

json call_club(stand_in_hall& hall, const web_question& asked, int agId, int least_rank,
               const club_route& how) {
    if (text_asked(asked, "sid") != hall.sid() && asked.method == "GET") return refused("请重新登录");
    // find() rather than [], which would create a club for any unknown number.
    const auto club = clubs_of(hall).all.find(agId);
    if (club == clubs_of(hall).all.end()) return refused("亲友圈不存在");
    const stand_in_member* me = club->second.member(hall.my_id);
    if (!me) return refused("您不是该亲友圈的成员");
    // A least rank of 0 asks for membership alone.
    return me->rank < least_rank ? not_permitted() : how({hall, club->second, *me, asked});
}

void serve_club(stand_in_hall& hall, const std::string& path, int least_rank, club_route how) {
    // `how` is captured by copy because the handler runs long after serve_club() has returned.
    serve_json(hall, path, [least_rank, how](stand_in_hall& hall, const web_question& asked) {
        return call_club(hall, asked, number_asked(asked, "agId"), least_rank, how);
    });
}

void serve_clubs(stand_in_hall& hall) {
    found_clubs(hall);
    for (auto serve : {serve_club_lobbies, serve_club_tables, serve_club_members, serve_club_operations,
                       serve_club_records})
        serve(hall);
}

}  // namespace lumora
