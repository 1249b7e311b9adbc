// What owner and managers read of a club's people, and the groups that they keep.
#include "stand_in/clubs/serving.h"

namespace lumora {

using nlohmann::json;

namespace {

// Answers questions about a club's members, applications, groups and log. Each handler takes a
// club_call and returns json, through agreed or, with a reason, through refused. The club is
// changed only by the handlers that add to, remove from or delete a group. serve_club_members ties
// the handlers to paths and least ranks, and sends the group paths through serve_groups, which
// asks for one more permission.
constexpr std::int64_t long_absence = 3 * 24 * 3600;
constexpr std::size_t largest_group = 4;

// Times are kept in seconds and told in milliseconds, hence the factor 1000. players.at throws for
// an unknown id, so a member must also be a player of the hall.
json member_record(stand_in_hall& hall, const stand_in_member& member) {
    json record = {{"userId", member.userId},
                   {"nickName", hall.players.at(member.userId).nickname},
                   {"rank", member.rank},
                   {"partnerRank", int(member.partner)},
                   {"banGame", int(member.banned)},
                   {"onLine", int(member.online)},
                   {"joinTime", member.joined * 1000},
                   {"loginTime", member.last_seen * 1000},
                   {"remark", member.remark},
                   {"joinType", member.joinType}};
    if (member.inviter) record["inviterName"] = hall.players.at(member.inviter).nickname;
    if (member.approver) record["authName"] = hall.players.at(member.approver).nickname;
    return record;
}

json list_members(const club_call& call) {
    enum { all, banned, absent };
    const int kind = call.number("action"), sought = call.number("searchUser");
    const bool searches = call.asked.query.contains("searchUser");
    if (kind == absent && !call.is_owner()) return not_permitted();
    json members = json::array();
    // Only the plain list heeds searchUser; the banned and the absent are listed whole. Absent
    // means last seen more than 259200 seconds ago, so exactly three days is not yet enough.
    for (const stand_in_member& one : call.club.members)
        if (kind == banned   ? one.banned
            : kind == absent ? one.last_seen < this_second() - long_absence
                             : !searches || one.userId == sought)
            members.push_back(member_record(call.hall, one));
    // Only the unsearched plain list is cut into pages. Both counts cover the whole club, whatever
    // the filter left.
    return agreed({{"members", kind == all && !searches ? page_asked(call.asked, members) : members},
                   {"onlineCount", std::ranges::count_if(call.club.members, &stand_in_member::online)},
                   {"memberTotal", call.club.members.size()}});
}

json one_member(const club_call& call) {
    const stand_in_member* member = call.club.member(call.number("userId"));
    return member ? agreed(member_record(call.hall, *member)) : refused("该玩家已不在亲友圈");
}

json list_applications(const club_call& call) {
    json all = json::array();
    for (const stand_in_application& one : call.club.applications) {
        all.push_back({{"userId", one.userId},
                       {"nickName", call.hall.players.at(one.userId).nickname},
                       {"applyTime", date_and_time(one.time)},
                       {"status", one.status},
                       {"joinType", one.joinType}});
        if (one.inviter)
            all.back().update(
                {{"inviterId", one.inviter}, {"inviterName", call.hall.players.at(one.inviter).nickname}});
    }
    return agreed(page_asked(call.asked, all));
}

json count_applications(const club_call& call) {
    // Status 0 is an application still waiting for an answer; list_applications tells of the
    // answered ones too.
    return agreed(
        {{"agId", call.club.agId},
         {"auditCount", std::ranges::count(call.club.applications, 0, &stand_in_application::status)}});
}

// ---- groups

json list_groups(const club_call& call) {
    json groups = json::array();
    for (const auto& [id, users] : call.club.groups) {
        json members = json::array();
        for (int userId : users)
            members.push_back({{"userId", userId}, {"nickName", call.hall.players.at(userId).nickname}});
        // The members go out as a text that holds JSON, so the reader has to parse forbiddenInfo
        // once more.
        groups.push_back({{"id", id}, {"forbiddenInfo", members.dump()}});
    }
    return agreed(groups);
}

json add_to_group(const club_call& call) {
    const int userId = call.number("userId"), id = call.number("groupId");
    if (!call.club.member(userId)) return refused("该玩家已不在亲友圈");
    // Has to precede the index below, which would create a group for an unknown id. A groupId of 0
    // asks for a new group.
    if (id && !call.club.groups.contains(id)) return refused("限制组不存在");
    std::vector<int>& group = call.club.groups[id ? id : clubs_of(call.hall).next_id++];
    // A new group is empty and passes both checks, so a refusal leaves no empty group behind. With
    // four users in it, a fifth is refused.
    if (group.size() >= largest_group) return refused("该组已满");
    if (std::ranges::count(group, userId)) return refused("该玩家已在组内");
    group.push_back(userId);
    return agreed();
}

json remove_from_group(const club_call& call) {
    const auto group = call.club.groups.find(call.number("groupId"));
    // The end test comes first because group can't be read when nothing was found. The erase does
    // the removal itself; a count of 0 means the user was not in the group.
    if (group == call.club.groups.end() || !std::erase(group->second, call.number("userId")))
        return refused("该玩家不在组内");
    if (group->second.empty()) call.club.groups.erase(group);
    return agreed();
}

json delete_group(const club_call& call) {
    return call.club.groups.erase(call.number("groupId")) ? agreed() : refused("限制组不存在");
}

// Checks managerForbiddenDesk before the handler runs, so the group handlers need no check of
// their own.
void serve_groups(stand_in_hall& hall, const std::string& path, club_route how) {
    serve_club(hall, path, CLUB_RANK_ID::manager, [how](const club_call& call) {
        return call.is_permitted("managerForbiddenDesk") ? how(call) : not_permitted();
    });
}

}  // namespace

void serve_club_members(stand_in_hall& hall) {
    serve_club(hall, "/api/room/vipMembers", CLUB_RANK_ID::manager, list_members);
    serve_club(hall, "/api/room/getAgUser", CLUB_RANK_ID::manager, one_member);
    serve_club(hall, "/api/room/getAuditList", CLUB_RANK_ID::manager, list_applications);
    serve_club(hall, "/api/room/doAuditHandleNum", CLUB_RANK_ID::manager, count_applications);
    serve_club(hall, "/api/room/vipLogs", CLUB_RANK_ID::creater, [](const club_call& call) {
        return agreed({{"logs", call.club.logs}});
    });
    serve_groups(hall, "/api/room/queryForbiddenDesks", list_groups);
    serve_groups(hall, "/api/room/addGroupUser", add_to_group);
    serve_groups(hall, "/api/room/deleteGroupUser", remove_from_group);
    serve_groups(hall, "/api/room/deleteGroup", delete_group);
}

}  // namespace lumora
