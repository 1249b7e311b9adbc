/*
 * Binds the ids of the club requests to handlers that turn each answer into a typed event or words
 * for the player. A handler takes the payload from data_of and, where the event names what was
 * asked, the value that requests.cpp attached as `about`, so the id and the attached type have to
 * agree in both places. read, confirm and members build the common handlers; route and quiet_route
 * pair one for a granted answer with one for a refused answer. The exported function marks the
 * requests that must not be repeated and then enters the routes group by group.
 */
#include "club/protocol/club_routes.h"

#include <nlohmann/json.hpp>

#include "club/events.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "core/views/toast.h"
#include "core/wire/read_json.h"
#include "create_room/events.h"
#include "session/messages/game_errors.h"
#include "session/web/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr auto no_members = "获取成员信息失败";
constexpr auto no_list = "获取信息列表数据失败";
constexpr auto not_switched = "调配失败,请重试";
constexpr auto no_such_user = "您搜索的用户不存在！";

// Returns a reference, either into the answer or to one static empty object, so nothing is copied
// and it must not be kept beyond the answer. The test comes first because operator[] on a const
// json has no defined result for a missing key.
const json& data_of(const http_response& answer) {
    static const json none = json::object();
    return has(answer.response_data, "data") ? answer.response_data["data"] : none;
}

// Copies what the request was about, or gives a default value when nothing of that kind was
// attached: subject_of<int> then yields 0. The auto parameter lets the same function serve answers
// and failures.
template <class Subject>
Subject subject_of(const auto& answer) {
    const Subject* asked = asked_about<Subject>(answer);
    return asked ? *asked : Subject{};
}

// Raises what a reader makes of `data`.
template <class Record, class Read>
success_route read(event<Record> what, Read reader) {
    // Captures by copy, since the handler is kept and runs long after this function has returned.
    // An answer without `data` still raises the event, with whatever the reader makes of an empty
    // object.
    return [=](const http_response& answer) { events().raise(what, Record(reader(data_of(answer)))); };
}

// The same, beside what was asked.
template <class Subject, class Told, class Read>
success_route read(event<club_answer<Subject, Told>> what, Read reader) {
    // Subject is deduced from the event's type and not from the request, so changing the event's
    // type means changing the `about` in requests.cpp with it.
    return [=](const http_response& answer) {
        events().raise(what, {subject_of<Subject>(answer), reader(data_of(answer))});
    };
}

// The answer only says yes: what was asked for holds now.
template <class Subject>
success_route confirm(event<Subject> what) {
    // The event carries the request's own value and ignores the payload. For club_kick_event that
    // is the member_operation that was sent. Unlike subject_of, a missing value raises nothing at
    // all, so a listener never gets a default one.
    return [=](const http_response& answer) {
        if (const Subject* asked = asked_about<Subject>(answer)) events().raise(what, Subject(*asked));
    };
}

// Differs from route in using on_success instead of on_awaited. The ids entered this way that
// requests.cpp sends go out through plain ask, which puts no lock on the screen.
void quiet_route(const char* id, success_route granted, success_route otherwise) {
    routes().on_success(id, tested(std::move(granted), std::move(otherwise)));
}

// Every id that requests.cpp sends through wait_for or wait_with is registered with on_awaited,
// mostly by way of this function. Keep to that when a request changes between waiting and not
// waiting.
void route(const char* id, success_route granted, success_route otherwise) {
    routes().on_awaited(id, tested(std::move(granted), std::move(otherwise)));
}

// Any failure raises the same bare event, whatever its cause. The id is entered with ends_lock as
// well, which the direct on_failure calls in this file don't do.
void route_failure(const char* id, event<> what) {
    routes().on_failure(id, [what](const http_failure&) { events().raise(what); });
    routes().ends_lock(id);
}

// ---- the lobby

void no_club_list(const http_response& answer) {
    // tell only builds a handler, so it is called at once with the answer. The event follows so
    // that the screens hear of the refusal too, and not just the player.
    tell("获取亲友圈信息失败")(answer);
    events().raise(ui_notify_club_info_faild);
}

void left_club(const http_response& answer) {
    const json& data = data_of(answer);
    // Both events go out before the rank is looked at, so the screens learn of the exit even when
    // the answer holds too little for the box below.
    events().raise(ui_notify_club_exit_succes);
    events().raise(ui_notify_club_apply_exit_succes);
    if (!has(data, "rank")) return;
    // The creator's exit request dissolves the club, while anybody else just leaves it; the same
    // route serves both, and the rank in the answer decides between the two sentences.
    const char* deed = read_rank(data) == CLUB_RANK_ID::creater ? "你已解散 " : "你已退出 ";
    show_box(deed + name_in_sentence(read_club_name(data)) + " 亲友圈");
}

// The list of his clubs, which is asked for anyway, shows him how it went.
void unheard(const http_failure& failure) {
    // The body as a whole is read as one text, not a key inside it. When that gives nothing,
    // perhaps_booked is shown in its place.
    const std::string told = read_text(failure.response_data);  // none after a time-out
    show_box(told.empty() ? perhaps_booked : told, fairy_type::cry);
}

// Hands back the club_question with the reason, so a listener can compare it with the question it
// got from request_enter_club. entry_failed raises the same event in the same shape and differs
// only in where the text comes from.
void not_entered(const http_response& answer) {
    events().raise(ui_notify_club_enter_fail, {subject_of<club_question>(answer), refusal_text(answer)});
}

void entry_failed(const http_failure& failure) {
    events().raise(ui_notify_club_enter_fail,
                   {subject_of<club_question>(failure), read_text(failure.response_data)});
}

void enter_lobby_routes() {
    route("club_info_event", read(ui_notify_club_info_succes, read_club_info), no_club_list);
    // Three ids share one failure event. Of these, only club_info_event has a route for its
    // answers here.
    for (const char* id : {"club_info_event", "club_join_pass_event", "refresh_club_name_event"})
        route_failure(id, ui_notify_club_info_faild);

    // Granted, refused, failed and unheard each have a handler for this id, and all of them pass
    // the question on, so whoever waits for a numbered question can match any of these outcomes to
    // it.
    route("club_enter_event", read(ui_notify_club_enter_succes, read_entered_club), not_entered);
    routes().on_failure("club_enter_event", entry_failed);
    routes().on_unheard("club_enter_event", entry_failed);

    quiet_route("club_room_newinfo_event", read(ui_notify_club_newinfo_succes, read_club_summary), {});
    // The count is looked up with find_int, which keeps a missing count apart from a count of 0,
    // while agId is read as a plain number.
    const auto read_count = [](const json& data) {
        return audit_count{read_int(data, "agId"), find_int(data, "auditCount")};
    };
    quiet_route("club_player_audithand_event", read(ui_notify_club_player_audithand_succes, read_count), {});
    for (const char* id : {"club_room_newinfo_event", "club_player_audithand_event"}) routes().quiet(id);

    // The club's number is read as text, the form in which request_search_club and
    // request_join_club take it.
    route("club_search_event",
          read(ui_notify_search_club_succes, [](const json& data) { return read_text(data, "agId"); }),
          tell("您搜索的牌友圈不存在"));
    route("club_join_event", relay(ui_notify_club_apply_join_succes), tell("请求加入亲友圈失败"));
    route("club_exit_event", left_club, tell("请求退出亲友圈失败"));
    // Registered without tested, so granted and refused answers are not told apart here: relay
    // gets whatever on_success delivers.
    routes().on_success("request_club_create", relay(ui_notify_club_create));
    for (const char* id : {"club_exit_event", "request_club_create"}) routes().on_unheard(id, unheard);
}

// ---- floors and tables

void tables(const http_response& answer) {
    // The floor comes from the request's `about`, where request_room_tables puts it even when it
    // leaves slotId out of the query. Without it the tables would be read as those of floor 0.
    events().raise(ui_notify_room_tables_succes, read_club_tables(data_of(answer), subject_of<int>(answer)));
}

void no_tables(const http_response& answer) {
    constexpr int too_fast = -1;
    // Only code -1 gets the milder tip about clicking too fast; any other refusal shows the
    // server's message through tell_msg.
    if (read_int(answer.response_data, "code") != too_fast) return tell_msg(answer);
    show_finish_tip("您操作太快，请稍后继续操作！");
}

// Pairs the rules with the ruleId that was asked for, since request_game_info attaches that id and
// several rules may be asked for in a row.
void options_of_rule(const http_response& answer) {
    events().raise(ui_notify_club_table_game_info_succes,
                   {subject_of<int>(answer), game_rules(data_of(answer))});
}

void table_dismissed(const http_response&) {
    events().raise(ui_notify_club_dismiss_table_succes);
    show_box("已成功解散该牌桌！", fairy_type::cry);
}

void rule_not_saved(const http_failure& failure) {
    // The extra event is raised only when the failure has no lua_json. The general handling
    // follows in either case, so this handler adds to it and does not replace it.
    if (!failure.lua_json) events().raise(ui_notify_rule_unheard);
    routes().general_failure(failure);
}

void enter_floor_routes() {
    // The auto parameter lets one body serve both the refusal and the failure below; either way
    // the listener gets the club_question back.
    const auto no_rules = [](const auto& answer) {
        events().raise(ui_notify_club_sel_wanfa_fail, subject_of<club_question>(answer));
    };
    route("club_sel_wanfa_event", read(ui_notify_club_sel_wanfa_succes, read_club_rules), no_rules);
    routes().on_failure("club_sel_wanfa_event", no_rules);
    route("club_room_tables_event", tables, no_tables);
    route_failure("club_room_tables_event", ui_notify_room_tables_fail);
    route("club_delet_wanfa_event", relay(ui_notify_club_delet_wanfa_succes), tell_msg);
    route("create_wanfa_event", relay(ui_notify_club_wanfa_succes), tell("创建玩法失败"));
    route("change_wanfa_event", relay(ui_notify_club_change_wanfa), tell("修改玩法失败"));
    for (const char* id : {"create_wanfa_event", "change_wanfa_event"})
        routes().on_failure(id, rule_not_saved);
    quiet_route("club_table_game_info", options_of_rule, tell_msg);
    route("club_dismiss_table_event", table_dismissed, tell(no_list));
}

// ---- settings

void enter_settings_routes() {
    // The settings aren't read from the answer: listeners get the very values that were sent. The
    // two switches below work alike, each with its club_switch, and the manager rule with its
    // permission_change.
    route("club_setting_event", confirm(ui_notify_club_setting_succes), tell("设置馆名失败"));
    route("club_click_open_event", confirm(ui_notify_click_open_succes), tell(not_switched));
    route("club_open_watch_event", confirm(ui_notify_click_open_watch_succes), tell(not_switched));
    route("club_manager_rule_event", confirm(ui_notify_club_manager_rule_succes), {});
    route("club_set_manager_rules_event", read(ui_notify_club_setManager_rules_succes, read_manager_rules),
          tell_msg);
}

// ---- members and groups

success_route members(std::vector<event<member_answer>> raised, bool isSearch = false) {
    // Reads the list once and gives every event in `raised` the same result. The member_query goes
    // along because different lists share an event, and isSearch tells a search result from a page
    // of a list.
    return [=](const http_response& answer) {
        member_answer found{subject_of<member_query>(answer), read_club_members(data_of(answer)), isSearch};
        for (const auto& each : raised) events().raise(each, found);
    };
}

// Some servers put a `code` of the search's own inside the answer.
void user_searched(const http_response& answer) {
    const json& data = data_of(answer);
    // A second refusal test is made on the inner object, and an id of 0 or less counts as nobody
    // found.
    const bool found = !is_refusal(data) && read_int(data, "userId") > 0;
    // The event is raised in both cases, with an empty optional for nobody, so a screen can clear
    // an earlier result before the box appears.
    events().raise(ui_notify_search_user_succes,
                   found ? std::optional(read_club_player(data)) : std::nullopt);
    if (!found) show_box(no_such_user, fairy_type::cry);
}

void enter_member_routes() {
    route("club_member_event", members({ui_notify_club_member_succes}), tell(no_members));
    // One search serves both the member list and the group's candidates, hence two events.
    // Listeners can tell from the member_query whose search it was.
    route("club_search_member_event",
          members({ui_notify_club_member_succes, ui_notify_group_member_success}, true), tell(no_members));
    route("club_get_auditlist_event", read(ui_notify_club_getaudit_list_succes, read_club_applications),
          tell(no_list));
    route("club_apply_event", confirm(ui_notify_club_apply_succes), tell("您的操作失败!"));
    route("club_message_event", read(ui_notify_club_message_succes, read_club_logs), tell(no_list));
    route("club_kick_event", confirm(ui_notify_club_kick_succes), tell("踢人失败"));
    route("club_remark_event", confirm(ui_notify_remark_succes), tell("修改备注不成功，请重试！"));
    route("club_get_userinfo_event", read(ui_notify_get_userinfo_success, read_club_member), tell_msg);
    route("club_search_user_event", user_searched, tell(no_such_user));
    route("club_invate_event", relay(ui_notify_invite_user_succes), tell("您邀请的用户不存在，请重试！"));

    route("club_query_forbidgroup_event", read(ui_notify_query_forbidgroup_success, read_club_groups),
          tell_msg);
    // request_members uses this id for candidates only, so just the group event is raised and the
    // member list stays as it is.
    route("club_group_member_event", members({ui_notify_group_member_success}), tell_msg);
    route("club_add_forbidgroup_user_event", relay(ui_notify_add_forbidgroup_user_success), tell_msg);
    route("club_delete_forbid_groupuser_event", relay(ui_notify_delete_forbid_groupuser_success), tell_msg);
    route("club_delete_all_group_event", relay(ui_notify_delete_all_group_success), tell_msg);
}

// ---- records

void enter_record_routes() {
    route("club_my_record", read(ui_notify_club_my_record_succes, battle_club_response), tell(no_members));
    route("club_club_record", read(ui_notify_club_record_succes, battle_club_response), tell(no_members));
    route("club_member_count_event", read(ui_notify_member_count_succes, read_club_ranking),
          tell("获取成员统计信息失败"));
    quiet_route("club_request_detail_info", read(ui_notify_club_receive_detail_info_succes, read_club_days),
                tell_msg);
    quiet_route("club_request_cleanup_data", relay(ui_notify_club_receive_cleanup_succes), tell_msg);
    // Entered without tested, so no refusal is split off. An answer without `data` reaches
    // read_club_consumption as an empty object.
    routes().on_awaited("club_diamond_info_event",
                        read(ui_notify_club_diamond_info_succes, read_club_consumption));
    quiet_route("club_request_opterate_log",
                read(ui_notify_club_record_opterate_log_succes, read_club_cleanings),
                tell("获取操作日志失败"));
}

// ---- what no screen asks for, and none hears

void enter_idle_routes() {
    // These events are given by name as strings, not as typed events of club/events.h, and the
    // answer is passed on without a reader.
    route("club_speak_event", relay_answer({"ui_notify_club_set_speak_succes"}), tell_msg);
    route("club_allocate_info_event", relay_answer({"ui_notify_allocate_info_succes"}),
          tell("获取调配信息失败"));
    quiet_route("club_record_receive_coin", relay_answer({"ui_notify_club_receive_coin_succes"}), tell_msg);

    constexpr std::pair<const char*, const char*> relayed[] = {
        {"club_table_info_event", "ui_notify_table_info_success"},
        {"club_table_event", "ui_notify_club_table_succes"},
        {"up_floor_event", "ui_notify_club_up_floor"},
        {"down_floor_event", "ui_notify_club_down_floor"},
        {"club_quick_join_wanfa_event", "ui_notify_quick_join_wanfa"},
        {"club_league_search_event", "ui_notify_club_league_search_success"},
        {"join_league_event", "ui_notify_join_league_succes"},
        {"user_quit_vip", "ui_notify_close_vip"},
        {"update_agId_info", "ui_notify_update_vip"},
        {"club_partner_info_event", "ui_notify_partner_info_succes"},
        {"club_bind_info_event", "ui_notify_bind_info_succes"},
        {"club_unbind_event", "ui_notify_unbind_succes"},
        {"club_allocate_event", "ui_notify_allocate_user_succes"},
        {"club_day_ranking_event", "ui_notify_day_ranking_succes"},
        {"club_week_ranking_event", "ui_notify_week_ranking_succes"}};
    // Each pair is a request id and the name of the event raised for it. None has a handler for a
    // refusal, so a further id of this kind needs only a new pair.
    for (const auto& [id, raised] : relayed) quiet_route(id, relay_answer({raised}), {});
}

}  // namespace

void enter_club_routes() {
    // These requests change something on the server, such as joining, creating, kicking or
    // inviting, where a second sending could do the deed twice. The list stands apart from the
    // routes, so a new request of this kind must be added here as well.
    for (const char* id :
         {"club_join_event", "club_exit_event", "create_wanfa_event", "change_wanfa_event",
          "club_delet_wanfa_event", "club_dismiss_table_event", "request_club_create",
          "club_add_forbidgroup_user_event", "club_apply_event", "club_kick_event", "club_invate_event"})
        routes().never_repeat(id);
    enter_lobby_routes();
    enter_floor_routes();
    enter_settings_routes();
    enter_member_routes();
    enter_record_routes();
    enter_idle_routes();
}

}  // namespace lumora
