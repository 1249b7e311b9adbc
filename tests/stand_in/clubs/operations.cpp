// What owner and managers do to a club and its members, each as far as he may.
#include "core/wire/read_json.h"
#include "stand_in/clubs/serving.h"

namespace lumora {

using nlohmann::json;

namespace {

using operation = json (*)(const club_call&, const json& with);

// Null for whoever is no member, or is not below the caller.
stand_in_member* subordinate(const club_call& call, int userId) {
    stand_in_member* member = call.club.member(userId);
    // The comparison is strict, so a manager can't act on another manager, on the owner or on
    // himself.
    return member && member->rank < call.me.rank ? member : nullptr;
}

json done(const club_call& call, int userId, const json& with) {
    return agreed(
        {{"userId", userId}, {"action", call.number("action")}, {"option", read_int(with, "option")}});
}

json answer(const club_call& call, const json& with) {
    const int userId = read_int(with, "applyId");
    if (call.me.rank < CLUB_RANK_ID::manager) return not_permitted();
    // answer_application would pass over a missing or settled application in silence, so the
    // caller is told of it here.
    if (std::ranges::none_of(call.club.applications,
                             [&](auto& one) { return one.userId == userId && !one.status; }))
        return refused("该申请已被处理");
    answer_application(call.hall, call.club, userId, read_int(with, "option") == 0, call.me.userId);
    return agreed();
}

json kick(const club_call& call, const json& with) {
    const int userId = read_int(with, "kickId");
    if (!call.is_permitted("managerKick") || !subordinate(call, userId)) return not_permitted();
    kick_member(call.hall, call.club, userId, call.me.userId);
    return done(call, userId, with);
}

json save(const club_call& call, const json& with) {
    const std::string name = read_text(with, "name");
    // A manager with this permission may change the notice only, and has to send the name
    // unchanged. Nothing is stored until both checks have passed.
    if (!call.is_permitted("managerNotice") || (name != call.club.name && !call.is_owner()))
        return not_permitted();
    if (name.empty()) return refused("亲友圈名称不能为空");
    call.club.name = name;
    call.club.notice = read_text(with, "notice");
    push_notice(call.hall, call.club);
    return agreed();
}

json appoint(const club_call& call, const json& with) {
    const int userId = read_int(with, "userId");
    // The owner is not below himself, so he can't appoint or demote himself. A member found here
    // is also what appoint_member relies on.
    if (!call.is_owner() || !subordinate(call, userId)) return not_permitted();
    appoint_member(call.hall, call.club, userId, read_int(with, "option") == 0, call.me.userId);
    return done(call, userId, with);
}

json remark(const club_call& call, const json& with) {
    // Looks among all members and not only subordinates, so the owner can put a remark on himself
    // too.
    stand_in_member* member = call.club.member(read_int(with, "userId"));
    if (!call.is_owner() || !member) return not_permitted();
    member->remark = read_text(with, "remark");
    return agreed();
}

// Whom a plain member invites has to be approved.
json invite(const club_call& call, const json& with) {
    const int userId = read_int(with, "userId");
    // Has to come before log_deed, whose players.at throws for an unknown id.
    if (!call.hall.players.contains(userId)) return refused("该玩家不存在");
    if (call.club.member(userId)) return refused("该玩家已在亲友圈中");
    // From manager upwards the invited player joins at once. Otherwise an application is filed
    // that keeps the inviter, and answer_application later copies him into the member.
    if (call.me.rank >= CLUB_RANK_ID::manager)
        add_member(call.club, {.userId = userId, .joinType = 1, .inviter = call.me.userId});
    else
        call.club.applications.insert(
            call.club.applications.begin(),
            {.userId = userId, .joinType = 0, .inviter = call.me.userId, .time = this_second()});
    log_deed(call.hall, call.club, club_deed::invited, userId, call.me.userId);
    return agreed();
}

json ban(const club_call& call, const json& with) {
    stand_in_member* member = subordinate(call, read_int(with, "userId"));
    if (!call.is_permitted("managerBlack") || !member) return not_permitted();
    // Option 0 bans and any other value releases. The member stays in the club, but quick_join
    // turns him away and idle_member passes him over.
    member->banned = read_int(with, "option") == 0;
    log_deed(call.hall, call.club, member->banned ? club_deed::banned : club_deed::released, member->userId,
             call.me.userId);
    return done(call, member->userId, with);
}

json pause(const club_call& call, const json& with) {
    if (!call.is_owner()) return not_permitted();
    // Option 1 opens the club and any other value pauses it. While it is paused no new table is
    // opened, but quick_join still gives out seats at waiting ones.
    call.club.isValid = read_int(with, "option") == 1;
    return agreed();
}

json operate(const club_call& call) {
    // The numbers are those of the action field; one that is not listed, such as 5 or 6, is
    // refused below.
    static const std::map<int, operation> by_action = {{1, answer}, {2, kick},   {3, save}, {4, appoint},
                                                       {7, remark}, {8, invite}, {9, ban},  {10, pause}};
    const auto found = by_action.find(call.number("action"));
    // With exceptions off, a malformed text gives a discarded value, which is no object and so
    // ends in the refusal. The operations can count on an object.
    const json with = json::parse(text_asked(call.asked, "actionParam"), nullptr, false);
    return found != by_action.end() && with.is_object() ? found->second(call, with) : refused("参数错误");
}

json set_permission(const club_call& call) {
    // The index is the rule number asked for: 0 sets managerNotice and 6 managerForbiddenDesk. The
    // null at 5 stands for the club's watch flag, which is kept outside managerRules, and 7 is
    // refused.
    constexpr const char* fields[] = {"managerNotice",       "managerKick",         "managerCleanRecord",
                                      "managerBlack",        "managerDismissTable", nullptr,
                                      "managerForbiddenDesk"};
    const int rule = call.number("rule"), value = call.number("type");
    if (rule < 0 || rule >= std::ssize(fields)) return refused("参数错误");
    if (fields[rule])
        call.club.managerRules[fields[rule]] = value;
    else
        call.club.watch = value == 1;
    return agreed();
}

}  // namespace

void serve_club_operations(stand_in_hall& hall) {
    // Least rank 0 lets every member in, because a plain member may invite; the other operations
    // check the rank or permission themselves.
    serve_club(hall, "/api/room/managerOperate", 0, operate);
    serve_club(hall, "/api/room/setManagerRules", CLUB_RANK_ID::creater, set_permission);
    serve_club(hall, "/api/room/getManagerRules", CLUB_RANK_ID::creater,
               [](const club_call& call) { return agreed(call.club.managerRules); });
}

}  // namespace lumora
