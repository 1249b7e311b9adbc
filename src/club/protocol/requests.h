// Everything that the clubs' screens ask of the web API and tell the center. The answers are the events of
// club/events.h. The dialogs' requests lock the screen unless said otherwise; the lobby's don't, since it has
// a loading panel of its own.
#pragma once

#include "club/protocol/club_records.h"
#include "club/protocol/subjects.h"
#include "core/app/notify_center.h"

namespace lumora::club_api {

inline constexpr double lock_seconds = 10;

inline constexpr int members_a_page = 20;
inline constexpr int applications_a_page = 15;
inline constexpr int candidates_a_page = 10;

// ---- the lobby

void request_club_info();
club_question request_enter_club(int agId);
void request_summary(int agId);
void request_player_audithand_num(int agId);
void request_search_club(const std::string& number);
void request_join_club(const std::string& number);
void request_create_club(const std::string& name, request_ended ended);

// The center pushes a club's tables to those who have told it that they are there.
void tell_center_entered(int agId);
void tell_center_left();

// ---- floors and tables, all without a lock but the last three

club_question request_sel_wanfa(int agId);
void request_dele_wanfa(int agId, int ruleId, request_ended ended = {});
void request_room_tables(int agId, int floor, int ruleId, request_ended ended);
void request_game_info(int ruleId);
void request_dismiss_table(int agId, int tableId);
void request_quick_join(int agId, int ruleId, int gameId);  // under any rule for 0
void request_watch_table(int gameId, int tableId);

// ---- settings

void request_save_info(const club_settings& settings);
void request_stop_game(club_switch tables);
void request_stop_watch(club_switch onlookers);
void request_getManager_rules(int agId);
void request_manager_rule(permission_change change, request_ended ended);
void request_exit_club(int agId);  // for its owner, its end

// ---- members

void request_members(const member_query& query);
void request_search_member(const member_query& query, const std::string& number);
void request_applications(int agId, const page_request& page);
void request_answer_application(int agId, application_answer answer, request_ended ended);
void request_message_info(int agId);
void request_club_userinfo(int agId, int userId);
void request_member_operation(int agId, member_operation operation);
void request_user_beizhu(int agId, const member_remark& remark);  // no lock
void request_search_user(const std::string& number);
void request_invite_user(int agId, int userId);

// ---- groups

void request_query_forbid_group(int agId);
void request_add_forbidgroup_user(int agId, std::optional<int> groupId, int userId, request_ended ended);
void request_delete_forbid_groupuser(int agId, int groupId, int userId);
void request_delete_all_group(int agId, int groupId);

// ---- records; the last three without a lock

void request_my_records(record_query query);
void request_club_records(int agId);
void request_ranking(record_query query);
void request_consumption(int agId);
void request_cleanings(int agId);
void request_cleanup(record_query query, int userId);
void request_day_detail(int agId, int userId);

}  // namespace lumora::club_api
