/*
 * Turns the JSON about a club's people into plain records. Each list function hands read_each a
 * reader for a single record, and missing fields become either a stated default or an empty
 * optional, depending on whether the screens must know that the value was absent.
 */
#include "club/protocol/member_records.h"

#include "core/wire/read_each.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr auto nameless = "A";

// A missing status is read as accepted, not as the struct's own default of pending, so an
// incomplete record doesn't look like one still waiting for an answer.
club_apply_record read_application(const json& record) {
    return {.userId = read_int(record, "userId"),
            .nickName = read_text(record, "nickName"),
            .applyTime = read_text(record, "applyTime"),
            .status = read_int(record, "status", club_apply_status::accepted),
            .joinType = find_int(record, "joinType"),
            .inviterName = read_text(record, "inviterName"),
            .inviterId = read_int(record, "inviterId")};
}

// A missing status becomes -1, which keeps it apart from a real status 0.
club_log_record read_log(const json& record) {
    return {.status = read_int(record, "status", -1),
            .name = read_text(record, "name", nameless),
            .userId = read_text(record, "userId"),
            .operaterName = read_text(record, "operaterName", nameless),
            .operater = read_text(record, "operater"),
            .createTime = find_integer(record, "createTime")};
}

club_group_record read_group(const json& record) {
    club_group_record group{read_int(record, "id"), {}};
    const auto text = find_text(record, "forbiddenInfo");
    // forbiddenInfo is JSON inside a text, so it is parsed a second time. A missing text, one that
    // can't be parsed and one that holds no array all leave members empty.
    const auto slots = text ? parse_json(*text, "forbiddenInfo") : std::nullopt;
    if (!slots || !slots->is_array()) return group;
    // Creates the vector before the loop, so the text "[]" gives a group with no slots, which
    // differs from an unreadable one. Slots are kept in order, free ones included.
    group.members.emplace();
    for (const json& slot : *slots) group.members->push_back(read_club_player(slot));
    return group;
}

}  // namespace

club_member_record read_club_member(const json& record) {
    return {.userId = read_int(record, "userId"),
            .nickName = read_text(record, "nickName", nameless),
            .rank = read_rank(record),
            .is_partner = read_int(record, "partnerRank") == 1,
            .banGame = read_int(record, "banGame") == 1,
            .onLine = read_int(record, "onLine") > 0,
            .joinTime = find_integer(record, "joinTime"),
            .loginTime = find_integer(record, "loginTime"),
            .remark = read_text(record, "remark"),
            .joinType = find_int(record, "joinType"),
            .inviterName = find_text(record, "inviterName"),
            .authName = find_text(record, "authName")};
}

club_member_list read_club_members(const json& data) {
    club_member_list list{{}, read_int(data, "onlineCount", 1), find_int(data, "memberTotal")};
    // Without the key, members stays an empty optional, which a caller can tell from a list with
    // nobody in it.
    if (data.contains("members")) list.members = read_each(data, "members", read_club_member);
    return list;
}

std::vector<club_apply_record> read_club_applications(const json& data) {
    return read_each(data, read_application);
}

std::vector<club_log_record> read_club_logs(const json& data) { return read_each(data, "logs", read_log); }

std::vector<club_group_record> read_club_groups(const json& data) { return read_each(data, read_group); }

}  // namespace lumora
