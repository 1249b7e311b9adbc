// The player's clubs: listing and entering them, founding, applying and leaving.
#include "stand_in/clubs/serving.h"

namespace lumora {

using nlohmann::json;

namespace {

json list_clubs(stand_in_hall& hall, const web_question&) {
    json rooms = json::array();
    // Clubs come in the order of their numbers. The owner's name is read with at(), so every owner
    // must be among the hall's players.
    for (auto& [agId, club] : clubs_of(hall).all)
        if (club.member(hall.my_id))
            rooms.push_back({{"agId", agId},
                             {"agentroom", club.name},
                             {"agentname", hall.players.at(club.owner).nickname},
                             {"agentowner", club.owner},
                             {"ownerId", club.owner},
                             {"memberNum", club.members.size()}});
    // Without a club the answer is status 0 alone, with no empty list.
    return agreed(rooms.empty() ? json{{"status", 0}} : json{{"status", 1}, {"rooms", rooms}, {"speak", 1}});
}

json enter(const club_call& call) {
    const stand_in_club& club = call.club;
    // Applies to every rank, the owner included.
    if (club.closed) return refused("该亲友圈已关闭");
    json entered = {{"agId", club.agId},
                    {"agentroom", club.name},
                    {"agentnotice", club.notice},
                    {"rank", call.me.rank},
                    {"partnerRank", int(call.me.partner)},
                    {"managerRules", club.managerRules},
                    {"watch", int(club.watch)},
                    {"isValid", int(club.isValid)},
                    {"speak", 1},
                    {"banNewTable", 0}};
    // Only the first floor's rule is sent, and the field is absent when the club has no floors.
    if (!club.rules.empty()) entered["rule"] = rule_record(club.rules.front());
    return agreed(entered);
}

json summary(const club_call& call) {
    return agreed({{"agId", call.club.agId},
                   {"diamond", call.club.diamond},
                   {"onlineCount", std::ranges::count_if(call.club.members, &stand_in_member::online)}});
}

// Does not go through call_club(), since whoever looks up a number to apply there is not a member
// yet.
json look_up(stand_in_hall& hall, const web_question& asked) {
    const int agId = number_asked(asked, "agId");
    return clubs_of(hall).all.contains(agId) ? agreed({{"agId", agId}}) : refused("该亲友圈不存在");
}

json apply(stand_in_hall& hall, int agId) {
    const auto found = clubs_of(hall).all.find(agId);
    if (found == clubs_of(hall).all.end()) return refused("该亲友圈不存在");
    stand_in_club& club = found->second;
    if (club.member(hall.my_id)) return refused("您已经在该亲友圈中");
    // Only an application with status 0 stands in the way; one that has been answered does not
    // stop the player from applying again.
    if (std::ranges::any_of(club.applications,
                            [&](auto& one) { return one.userId == hall.my_id && !one.status; }))
        return refused("您已经申请过了，请等待审核");
    apply_to_club(hall, club, hall.my_id);
    return agreed();
}

json leave(const club_call& call) {
    // Built before anything is removed, because the rank and the name come from the member and the
    // club that are about to go.
    const json answer = agreed({{"rank", call.me.rank}, {"roomName", encoded_name(call.club)}});
    // A club does not outlive its owner's membership: when he leaves, it is dissolved for all.
    if (call.is_owner()) {
        dissolve_club(call.hall, call.club.agId);
    } else {
        drop_member(call.club, call.me.userId);
        log_deed(call.hall, call.club, club_deed::left, call.me.userId);
    }
    return answer;
}

// Action 0, applying, must work for outsiders and skips the membership check. Anything else is
// leaving, where call_club() makes sure that there is a membership to end.
json apply_or_leave(stand_in_hall& hall, const web_question& asked) {
    const int agId = number_asked(asked, "agId");
    return number_asked(asked, "action") == 0 ? apply(hall, agId) : call_club(hall, asked, agId, 0, leave);
}

json create(stand_in_hall& hall, const web_question& asked) {
    const std::string name = text_asked(asked, "roomName");
    auto& all = clubs_of(hall).all;
    // Names are unique over all clubs, including those the player is not in.
    if (std::ranges::any_of(all, [&](auto& one) { return one.second.name == name; }))
        return refused("这个名称已经有人用了");
    // Takes the lowest free number from 60001 up, so a second club founded here gets 60002.
    int agId = 60001;
    while (all.contains(agId)) ++agId;
    // The assignment gives back the club stored in the map, and the founder is added to that one
    // as its first member. It has no floors yet.
    add_member(all[agId] = {.agId = agId, .name = name, .owner = hall.my_id},
               {.userId = hall.my_id, .rank = CLUB_RANK_ID::creater, .online = true});
    return agreed({{"agId", agId}});
}

}  // namespace

// Paths given to serve_club() need an agId of a club the player belongs to. The others are for
// requests that may come from outside a club, or concern none in particular.
void serve_club_lobbies(stand_in_hall& hall) {
    serve_json(hall, "/api/room/vipInfo", list_clubs);
    serve_json(hall, "/api/room/vipRoomInfo", look_up);
    serve_json(hall, "/api/room/vipOperate", apply_or_leave);
    serve_json(hall, "/api/room/createVipRoom", create);
    serve_club(hall, "/api/room/enterVipNew", 0, enter);
    serve_club(hall, "/api/room/roomInfo", 0, summary);
}

}  // namespace lumora
