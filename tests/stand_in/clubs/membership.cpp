// Who comes to a club and who goes, and what the center tells the player of it.
#include "session/links/commands.h"
#include "stand_in/clubs/serving.h"

namespace lumora {

using nlohmann::json;
using namespace CENTER_SERVER_PROTO;

namespace {

// Moves players into and out of a club: by application, invitation, kick or the end of the club
// itself. An application waits as pending until answer_application settles it, which makes a
// member through add_member when it is accepted. Most steps leave a line in the club's log through
// log_deed. Pushes go either to the hall's own player, wherever he is, or through push_to_visitor
// to whoever has this club open.
enum application_status : int { pending = 0, accepted = 1, turned_down = 4 };

void tell_player_of(stand_in_hall& hall, const stand_in_club& club, int userId, int command) {
    if (userId == hall.my_id)
        hall.push_from_center(command, {{"code", 200}, {"roomName", encoded_name(club)}});
}

}  // namespace

// Puts the newest line first. With by at 0 nobody is named as the one who did it, as when a player
// applies for himself.
void log_deed(stand_in_hall& hall, stand_in_club& club, club_deed deed, int userId, int by) {
    json line = {{"status", int(deed)},
                 {"userId", userId},
                 {"name", hall.players.at(userId).nickname},
                 {"createTime", std::to_string(this_second() * 1000)}};
    if (by) line.update({{"operater", by}, {"operaterName", hall.players.at(by).nickname}});
    club.logs.insert(club.logs.begin(), line);
}

void apply_to_club(stand_in_hall& hall, stand_in_club& club, int userId) {
    constexpr double thinking = 3;
    club.applications.insert(club.applications.begin(), {.userId = userId, .time = this_second()});
    log_deed(hall, club, club_deed::applied, userId);
    if (const auto* me = club.member(hall.my_id); me && me->rank >= CLUB_RANK_ID::manager)
        hall.push_from_center(MSG_UPDATE_CLUB_APPLY_PUSH, json::object());
    if (!club.accepts_by_itself) return;
    // The timer keeps the agId and not the club, which may be dissolved within the three seconds,
    // and looks it up again when it fires. If somebody has answered by then, answer_application
    // finds nothing pending and does nothing.
    clubs_of(hall).timers.push_back(the_clock().after(thinking, [&hall, agId = club.agId, userId] {
        if (const auto still = clubs_of(hall).all.find(agId); still != clubs_of(hall).all.end())
            answer_application(hall, still->second, userId, true, still->second.owner);
    }));
}

void answer_application(stand_in_hall& hall, stand_in_club& club, int userId, bool agreed, int by) {
    // Settles every pending application of the player, so his own and one made by an inviter are
    // answered together. The second add_member then changes nothing.
    for (stand_in_application& one : club.applications) {
        if (one.userId != userId || one.status != pending) continue;
        one.status = agreed ? accepted : turned_down;
        if (agreed)
            add_member(club,
                       {.userId = userId, .joinType = one.joinType, .inviter = one.inviter, .approver = by});
        log_deed(hall, club, agreed ? club_deed::accepted : club_deed::refused, userId, by);
        tell_player_of(hall, club, userId,
                       agreed ? MSG_UPDATE_CLUB_PASS_PUSH : MSG_UPDATE_CLUB_REFUSE_APPLY_PUSH);
    }
}

void add_member(stand_in_club& club, stand_in_member member) {
    member.joined = member.last_seen = this_second();
    // Someone who is a member already keeps his old entry, with its rank and times.
    if (!club.member(member.userId)) club.members.push_back(member);
}

void drop_member(stand_in_club& club, int userId) {
    std::erase_if(club.members, [&](const stand_in_member& one) { return one.userId == userId; });
    for (auto& [id, group] : club.groups) std::erase(group, userId);
}

void kick_member(stand_in_hall& hall, stand_in_club& club, int userId, int by) {
    drop_member(club, userId);
    log_deed(hall, club, club_deed::kicked, userId, by);
    tell_player_of(hall, club, userId, MSG_UPDATE_CLUB_KICK_PUSH);
}

void appoint_member(stand_in_hall& hall, stand_in_club& club, int userId, bool manager, int by) {
    // The player must be a member, since the pointer is not tested here; appoint makes sure of it
    // through subordinate. A dismissed manager falls back to the rank that a fresh member has.
    club.member(userId)->rank = manager ? CLUB_RANK_ID::manager : stand_in_member{}.rank;
    log_deed(hall, club, club_deed::appointed, userId, by);
    push_to_visitor(hall, club, MSG_CLUB_SET_MANAGER_PUSH,
                    {{"code", 200},
                     {"userId", userId},
                     {"option", int(!manager)},
                     {"managerRules", club.managerRules.dump()}});
}

void push_notice(stand_in_hall& hall, const stand_in_club& club) {
    push_to_visitor(hall, club, MSG_CLUB_UPDATE_NOTICE_PUSH,
                    {{"code", 200}, {"notice", club.notice}, {"name", club.name}});
}

// Its owner knows already.
void dissolve_club(stand_in_hall& hall, int agId) {
    // Tables are ended while the club can still be found, as follow_room looks it up by its id.
    // Each end removes the table, which lets the loop finish.
    stand_in_club& club = clubs_of(hall).all.at(agId);
    while (!club.tables.empty()) end_club_table(hall, club, club.tables.back().tableId);
    if (club.member(hall.my_id) && club.owner != hall.my_id)
        hall.push_from_center(MSG_CLUB_DISMISS_PUSH, {{"code", 200}});
    // Comes last, because club refers to the entry that is erased here.
    clubs_of(hall).all.erase(agId);
}

void admit_to_club(stand_in_hall& hall, int agId) {
    stand_in_club& club = clubs_of(hall).all.at(agId);
    add_member(club, {.userId = hall.my_id, .joinType = 1, .inviter = club.owner});
    log_deed(hall, club, club_deed::invited, hall.my_id, club.owner);
}

}  // namespace lumora
