/*
 * Builds the web requests of the club screens and sends them under the ids that club_routes.cpp
 * answers to. Everything sent over HTTP passes through ask; wait_for and wait_with lock the screen
 * first, and ask_in_turn numbers the question. The `about` value travels with a request and comes
 * back to its route, which picks it up by type, so the two must be changed together. Entering and
 * leaving a club are also told to the center over the push link, and joining a table goes through
 * the room entry check instead.
 */
#include "club/protocol/requests.h"

#include <nlohmann/json.hpp>

#include "core/app/launch_tools.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/endpoints.h"
#include "core/wire/web_query.h"
#include "session/entry/room_entry.h"
#include "session/links/commands.h"
#include "session/links/push_network.h"

namespace lumora::club_api {

namespace {

using fields = std::vector<web_field>;
using parameters = nlohmann::ordered_json;

constexpr auto fetching_members = "正在获取用户信息......";
constexpr auto fetching_records = "正在获取战绩详情......";
constexpr int without_lock = 2;  // `show_ani` of a socket's request
// Sent as `rule` to the same address as the permissions of request_manager_rule, so it shares
// their numbering.
constexpr int onlookers_rule = 5;

// Asks for the session id anew for each request, so a query never carries one kept from an earlier
// login.
web_field sid() { return {"sid", get_my_sid()}; }
web_field club(int agId) { return {"agId", agId}; }

// `about` is not sent to the server; it is only kept for the route. Its exact type matters,
// because std::any gives a value back only as the type that was put in.
void ask(const char* id, const std::string& path, const fields& query, std::any about = {},
         request_ended ended = {}) {
    g_notifyer->request_http_event({.event_name = id,
                                    .url = with_query(web_api() + path, query),
                                    .about = std::move(about),
                                    .ended = std::move(ended)});
}

// Locks before sending, so the lock is already there when the answer comes. The pack lets callers
// leave out `about` and `ended`, but a bare {} can't be deduced through it: a caller with `ended`
// and no `about` has to use ask, or write std::any{}.
template <class... Request>
void wait_for(const char* id, const std::string& path, const fields& query, Request... rest) {
    lock_screen(lock_seconds);
    ask(id, path, query, std::move(rest)...);
}

void wait_with(const char* words, const char* id, const std::string& path, const fields& query,
               std::any about, request_ended ended = {}) {
    lock_screen(words, lock_seconds);
    ask(id, path, query, std::move(about), std::move(ended));
}

// One counter runs through all clubs and both kinds of question. If entering a club gets number 1,
// asking for its rules next gets 2. The caller keeps the returned question and can drop an answer
// that carries an older one.
club_question ask_in_turn(const char* id, const std::string& path, const fields& query, int agId) {
    static int asked = 0;
    const club_question question{++asked, agId};
    ask(id, path, query, question);
    return question;
}

constexpr auto operate = "api/room/managerOperate";

// The parameters of a managerOperate call travel as JSON text inside a single query field. For
// club 7 and {"option", 1} the field actionParam holds {"option":1}. The ordered json keeps the
// keys in the order they were written.
fields operation(int agId, club_manager_action action, const parameters& with) {
    return {sid(), {"action", int(action)}, {"actionParam", with.dump()}, club(agId)};
}

// While the link is down there is nobody to tell; the lobby enters anew once it is up.
void tell_center(int command, nlohmann::json message) {
    // The pointer is tested first, as the link may not exist yet. A message that can't be sent is
    // dropped and not queued.
    if (!g_push_net || g_push_net->is_connect() != link_flag::up) return;
    message["show_ani"] = without_lock;
    g_push_net->ws_request(command, std::move(message));
}

}  // namespace

// ---- the lobby

void request_club_info() { ask("club_info_event", "api/room/vipInfo", {sid()}); }

club_question request_enter_club(int agId) {
    return ask_in_turn("club_enter_event", "api/room/enterVipNew", {sid(), club(agId), {"ruleId", "0"}},
                       agId);
}

void request_summary(int agId) { ask("club_room_newinfo_event", "api/room/roomInfo", {sid(), club(agId)}); }

void request_player_audithand_num(int agId) {
    ask("club_player_audithand_event", "api/room/doAuditHandleNum", {club(agId), sid()});
}

// The number stays the text it was given as, so nothing is lost to a conversion, such as a leading
// zero.
void request_search_club(const std::string& number) {
    ask("club_search_event", "api/room/vipRoomInfo", {{"agId", number}, sid()});
}

// vipOperate serves both ways: action 0 asks to join, and request_exit_club sends action 1 to
// leave.
void request_join_club(const std::string& number) {
    ask("club_join_event", "api/room/vipOperate", {sid(), {"action", "0"}, {"agId", number}});
}

void request_create_club(const std::string& name, request_ended ended) {
    // The {} stands for an empty `about`, so that `ended` lands in its own parameter; a std::any
    // would take the callback without complaint.
    ask("request_club_create", "api/room/createVipRoom", {{"roomName", name}, sid()}, {}, std::move(ended));
}

void tell_center_entered(int agId) { tell_center(CENTER_SERVER_PROTO::MSG_ENTER_CLUB_REQ, {{"agId", agId}}); }

void tell_center_left() { tell_center(CENTER_SERVER_PROTO::MSG_LEAVE_CLUB_REQ, nlohmann::json::object()); }

// ---- floors and tables

club_question request_sel_wanfa(int agId) {
    return ask_in_turn("club_sel_wanfa_event", "api/room/showRuleNew", {club(agId), sid()}, agId);
}

void request_dele_wanfa(int agId, int ruleId, request_ended ended) {
    ask("club_delet_wanfa_event", "api/room/deleteRule", {club(agId), sid(), {"ruleId", ruleId}}, {},
        std::move(ended));
}

void request_room_tables(int agId, int floor, int ruleId, request_ended ended) {
    fields query = {sid(), club(agId), {"ruleId", ruleId}};
    // The main floor is asked for by leaving slotId out. The floor is attached as `about` in any
    // case, because the route needs it to read the tables.
    if (floor != FLOOR_MAIN) query.emplace_back("slotId", floor);
    ask("club_room_tables_event", "api/room/getRoomTablesNew", query, floor, std::move(ended));
}

void request_game_info(int ruleId) {
    ask("club_table_game_info", "api/room/getGameInfo", {sid(), {"ruleId", ruleId}}, ruleId);
}

void request_dismiss_table(int agId, int tableId) {
    wait_for("club_dismiss_table_event", "api/room/dismissTable", {{"tableId", tableId}, club(agId), sid()});
}

// Sends no club request of its own: the entry check gets the ids, and the check type tells it that
// this is a quick join and not a given table, as in request_watch_table.
void request_quick_join(int agId, int ruleId, int gameId) {
    api_join_room_check({{"ruleId", ruleId}, {"agId", agId}, {"gameId", gameId}},
                        g_game_check_type::quick_join_club_game);
}

void request_watch_table(int gameId, int tableId) {
    api_join_room_check({{"gameId", gameId}, {"tableId", tableId}}, g_game_check_type::join_game);
}

// ---- settings

void request_save_info(const club_settings& settings) {
    parameters with = {{"name", settings.name}, {"notice", settings.notice}};
    // Switches that aren't set are left out of the JSON altogether, so the server can tell "not
    // mentioned" from "off".
    if (settings.speak) with["speak"] = *settings.speak;
    if (settings.banNewTable) with["banNewTable"] = *settings.banNewTable;
    wait_for("club_setting_event", operate,
             {sid(),
              club(settings.agId),
              {"action", int(club_manager_action::save)},
              {"actionParam", with.dump()}},
             settings);
}

// `on` is sent as it is, so a club_switch that is on gives option 1 and one that is off gives 0.
// The same switch returns with the event once the server agrees.
void request_stop_game(club_switch tables) {
    wait_for("club_click_open_event", operate,
             operation(tables.agId, club_manager_action::pause, {{"option", int(tables.on)}}), tables);
}

// Uses the manager rules' address with a fixed rule number, but has an id of its own, so its
// answer raises the onlookers' event and not the one for permissions.
void request_stop_watch(club_switch onlookers) {
    wait_for("club_open_watch_event", "api/room/setManagerRules",
             {club(onlookers.agId), sid(), {"rule", onlookers_rule}, {"type", onlookers.on}}, onlookers);
}

void request_getManager_rules(int agId) {
    wait_for("club_set_manager_rules_event", "api/room/getManagerRules", {club(agId), sid()}, agId);
}

void request_manager_rule(permission_change change, request_ended ended) {
    wait_for("club_manager_rule_event", "api/room/setManagerRules",
             {club(change.agId), sid(), {"rule", int(change.permission)}, {"type", change.value}}, change,
             std::move(ended));
}

void request_exit_club(int agId) {
    wait_for("club_exit_event", "api/room/vipOperate", {sid(), {"action", 1}, club(agId)});
}

// ---- members

void request_members(const member_query& query) {
    // Candidates are no list of the server's own: they are asked for with action 0 and told apart
    // only by the request's id, which leads to the group's event. Any other kind is sent as its
    // own number.
    const bool candidates = query.list == member_list_kind::candidates;
    const int action = candidates ? 0 : int(query.list);
    fields asked = {club(query.agId), sid(), {"action", action}};
    // Only action 0 is paged, which covers the candidates too. With page number 2 and size 20 the
    // query gains page=2 and limit=20; other lists are asked for without either.
    if (action == 0) {
        asked.emplace_back("page", query.page.number);
        asked.emplace_back("limit", query.page.size);
    }
    wait_with(fetching_members, candidates ? "club_group_member_event" : "club_member_event",
              "api/room/vipMembers", asked, query, query.page.ended);
}

// Searches with the action of the plain list plus searchUser and without paging. The query goes
// along as `about`, so the result can be matched to the list it was made from.
void request_search_member(const member_query& query, const std::string& number) {
    wait_with(fetching_members, "club_search_member_event", "api/room/vipMembers",
              {club(query.agId), sid(), {"action", "0"}, {"searchUser", number}}, query);
}

void request_applications(int agId, const page_request& page) {
    wait_for("club_get_auditlist_event", "api/room/getAuditList",
             {sid(), club(agId), {"page", page.number}, {"limit", page.size}}, page, page.ended);
}

void request_answer_application(int agId, application_answer answer, request_ended ended) {
    // The option runs against the bool: 0 accepts and 1 refuses. applyId is filled with the
    // applicant's user id.
    const parameters with = {{"applyId", answer.userId}, {"option", answer.agreed ? 0 : 1}};
    wait_for("club_apply_event", operate, operation(agId, club_manager_action::answer, with), answer,
             std::move(ended));
}

void request_message_info(int agId) {
    wait_with("正在获取信息列表数据......", "club_message_event", "api/room/vipLogs", {club(agId), sid()},
              agId);
}

void request_club_userinfo(int agId, int userId) {
    wait_for("club_get_userinfo_event", "api/room/getAgUser", {sid(), club(agId), {"userId", userId}});
}

void request_member_operation(int agId, member_operation what) {
    // Kicking names the member as kickId and has no option; the other actions send userId with an
    // option. All of them go out under club_kick_event, so a listener of its event has to look at
    // the action in the member_operation to know what was done.
    const parameters with = what.action == club_manager_action::kick
                                ? parameters{{"kickId", what.userId}}
                                : parameters{{"userId", what.userId}, {"option", what.option}};
    wait_for("club_kick_event", operate, operation(agId, what.action, with), what);
}

void request_user_beizhu(int agId, const member_remark& remark) {
    const parameters with = {{"userId", remark.userId}, {"remark", remark.remark}};
    // Sent without a lock, so the player can go on meanwhile. The remark is attached because the
    // route confirms with it and reads nothing from the answer.
    ask("club_remark_event", operate, operation(agId, club_manager_action::remark, with), remark);
}

void request_search_user(const std::string& number) {
    wait_for("club_search_user_event", "user/searchUser", {{"userId", number}, sid()});
}

void request_invite_user(int agId, int userId) {
    wait_for("club_invate_event", operate,
             operation(agId, club_manager_action::invite, {{"userId", userId}}));
}

// ---- groups

void request_query_forbid_group(int agId) {
    wait_for("club_query_forbidgroup_event", "api/room/queryForbiddenDesks", {sid(), club(agId)}, agId);
}

void request_add_forbidgroup_user(int agId, std::optional<int> groupId, int userId, request_ended ended) {
    fields query = {sid(), club(agId)};
    // Without a group the field is left out, not sent as 0, so the server sees that no group was
    // named.
    if (groupId) query.emplace_back("groupId", *groupId);
    query.emplace_back("userId", userId);
    wait_for("club_add_forbidgroup_user_event", "api/room/addGroupUser", query, agId, std::move(ended));
}

void request_delete_forbid_groupuser(int agId, int groupId, int userId) {
    wait_for("club_delete_forbid_groupuser_event", "api/room/deleteGroupUser",
             {sid(), club(agId), {"groupId", groupId}, {"userId", userId}});
}

void request_delete_all_group(int agId, int groupId) {
    wait_for("club_delete_all_group_event", "api/room/deleteGroup",
             {sid(), club(agId), {"groupId", groupId}});
}

// ---- records

void request_my_records(record_query query) {
    // The record's day counts from 1 and the server's from 0, so day 1 is sent as searchDay 0 and
    // day 3 as 2.
    wait_with(fetching_records, "club_my_record", "api/record/getRecordTableByUserAndAg",
              {sid(), club(query.agId), {"searchDay", query.day - 1}, {"matchType", "0"}}, query);
}

void request_club_records(int agId) {
    wait_with(fetching_records, "club_club_record", "api/record/getRecordTableByAg",
              {club(agId), {"userId", get_my_id()}, sid()}, agId);
}

// Order and day both count from 1 here and from 0 on the server: order 2 on day 1 is sent as
// orderType 1 and searchDay 0. All is asked for as a single page of at most 500 entries.
void request_ranking(record_query query) {
    constexpr int longest_ranking = 500;
    wait_with("正在获取成员统计信息......", "club_member_count_event", "api/record/newDayRank",
              {club(query.agId),
               {"pageSize", longest_ranking},
               {"orderType", query.order - 1},
               {"searchDay", query.day - 1},
               {"matchType", "0"},
               sid()},
              query);
}

void request_consumption(int agId) {
    wait_with("正在获取统计信息......", "club_diamond_info_event", "api/record/getRecordConsumeByAg",
              {club(agId), {"channelId", channelId}, sid()}, agId);
}

void request_cleanings(int agId) {
    ask("club_request_opterate_log", "api/record/operatorLog", {club(agId), sid()}, agId);
}

// The day comes from days_ago() here, not from day - 1 as in the record lists, so a change to one
// of them doesn't reach the other. Nothing is attached, since the route merely relays that it is
// done.
void request_cleanup(record_query query, int userId) {
    ask("club_request_cleanup_data", "api/record/cleanRecord",
        {club(query.agId), sid(), {"userId", userId}, {"searchDay", query.days_ago()}});
}

// Only the club is attached as `about`, not the member, so the answer's subject can't tell two
// members of one club apart.
void request_day_detail(int agId, int userId) {
    ask("club_request_detail_info", "api/record/recordDetail", {club(agId), sid(), {"userId", userId}}, agId);
}

}  // namespace lumora::club_api
