// What the answers to the clubs' requests become, and what their screens tell each other. The center's pushes
// are in session/events.h.
#pragma once

#include "club/protocol/member_records.h"
#include "club/protocol/statistics.h"
#include "club/protocol/subjects.h"
#include "engine/scene/events.h"
#include "session/records/battle_records.h"

namespace lumora {

// An answer, beside what its request was about.
template <class Subject, class Told>
struct club_answer {
    // Lets a listener compare the answer with what its screen shows now, since the player may have
    // moved on while the request was under way.
    Subject asked;
    Told told;
};

// Where the subject is the club alone, its number.
template <class Told>
using of_club = club_answer<int, Told>;

// ---- the lobby

struct audit_count {
    int agId = 0;
    // Empty is not the same as 0: with 0 a count was given and nobody waits, while empty gives no
    // count at all.
    std::optional<int> auditCount;  // applications that wait
};

using entry_answer = club_answer<club_question, std::optional<entered_club>>;

using entry_failure = club_answer<club_question, std::string>;

// The lobby has come or gone; while it stands nothing of the hall's can be seen.
struct hall_cover {
    // One event tells both, so a listener has to read the value and not merely note that the event
    // came.
    bool covered = false;
};

// Being inline constexpr, an event is one object for the whole program, however many sources
// include it. The type in the brackets is what it carries.
inline constexpr event<hall_cover> ui_notify_club_covers_hall{"ui_notify_club_covers_hall"};
inline constexpr event<club_info> ui_notify_club_info_succes{"ui_notify_club_info_succes"};
// Carries nothing, so unlike a failed entry it can't be matched to a question.
inline constexpr event<> ui_notify_club_info_faild{"ui_notify_club_info_faild"};
// Even on success the entered club is optional, so a listener has to test it before use.
inline constexpr event<entry_answer> ui_notify_club_enter_succes{"ui_notify_club_enter_succes"};
// Brings a text in place of the club, beside the same kind of question, so both outcomes can be
// matched alike.
inline constexpr event<entry_failure> ui_notify_club_enter_fail{"ui_notify_club_enter_fail"};
// The lobby's record of the entered club may be another, its rights and switches too.
inline constexpr event<> ui_notify_club_renewed{"ui_notify_club_renewed"};
inline constexpr event<club_summary> ui_notify_club_newinfo_succes{"ui_notify_club_newinfo_succes"};
inline constexpr event<audit_count> ui_notify_club_player_audithand_succes{
    "ui_notify_club_player_audithand_succes"};

// ---- joining, leaving, founding

inline constexpr event<std::string> ui_notify_search_club_succes{
    "ui_notify_search_club_succes"};  // its number
// This event and the next three carry nothing; a listener that needs to know which club is meant
// must have kept it itself.
inline constexpr event<> ui_notify_club_apply_join_succes{"ui_notify_club_apply_join_succes"};
inline constexpr event<> ui_notify_club_exit_succes{"ui_notify_club_exit_succes"};
inline constexpr event<> ui_notify_club_apply_exit_succes{"ui_notify_club_apply_exit_succes"};
inline constexpr event<> ui_notify_club_create{"ui_notify_club_create"};

// ---- floors and tables

struct rule_options {
    // Says which rule the options belong to, as the event brings those of one rule alone.
    int ruleId = 0;
    game_rules options;
};

inline constexpr event<club_rules> ui_notify_club_sel_wanfa_succes{"ui_notify_club_sel_wanfa_succes"};
// Gives the question back, whereas a failure to get the tables, two events on, gives nothing to
// match.
inline constexpr event<club_question> ui_notify_club_sel_wanfa_fail{"ui_notify_club_sel_wanfa_fail"};
inline constexpr event<club_tables> ui_notify_room_tables_succes{"ui_notify_room_tables_succes"};
inline constexpr event<> ui_notify_room_tables_fail{"ui_notify_room_tables_fail"};
// This event and the next two bring no rules with them; a screen that lists the rules has to get
// the new ones by another way.
inline constexpr event<> ui_notify_club_wanfa_succes{"ui_notify_club_wanfa_succes"};
inline constexpr event<> ui_notify_club_change_wanfa{"ui_notify_club_change_wanfa"};
inline constexpr event<> ui_notify_club_delet_wanfa_succes{"ui_notify_club_delet_wanfa_succes"};
inline constexpr event<rule_options> ui_notify_club_table_game_info_succes{
    "ui_notify_club_table_game_info_succes"};
inline constexpr event<> ui_notify_club_dismiss_table_succes{"ui_notify_club_dismiss_table_succes"};

// ---- settings; each tells what holds now

inline constexpr event<club_settings> ui_notify_club_setting_succes{"ui_notify_club_setting_succes"};
// Has the same payload type as the watch switch below, so the two are told apart by the event and
// not by the type.
inline constexpr event<club_switch> ui_notify_click_open_succes{"ui_notify_click_open_succes"};
inline constexpr event<club_switch> ui_notify_click_open_watch_succes{"ui_notify_click_open_watch_succes"};
inline constexpr event<permission_change> ui_notify_club_manager_rule_succes{
    "ui_notify_club_manager_rule_succes"};
// The rules come with the club's number, as asked is an int in of_club.
inline constexpr event<of_club<manager_rules>> ui_notify_club_setManager_rules_succes{
    "ui_notify_club_setManager_rules_succes"};

// ---- members

struct member_answer {
    // A struct of its own because of the third field. The first two are named as in club_answer,
    // so code that reads asked and told fits both.
    member_query asked;
    club_member_list told;
    // False unless it is set, so an answer made from asked and told alone doesn't count as a
    // search.
    bool isSearch = false;
};
using application_page = club_answer<page_request, std::vector<club_apply_record>>;

inline constexpr event<member_answer> ui_notify_club_member_succes{"ui_notify_club_member_succes"};
inline constexpr event<application_page> ui_notify_club_getaudit_list_succes{
    "ui_notify_club_getaudit_list_succes"};
inline constexpr event<application_answer> ui_notify_club_apply_succes{"ui_notify_club_apply_succes"};
inline constexpr event<of_club<std::vector<club_log_record>>> ui_notify_club_message_succes{
    "ui_notify_club_message_succes"};
inline constexpr event<member_operation> ui_notify_club_kick_succes{"ui_notify_club_kick_succes"};
inline constexpr event<member_remark> ui_notify_remark_succes{"ui_notify_remark_succes"};
inline constexpr event<club_member_record> ui_notify_get_userinfo_success{"ui_notify_get_userinfo_success"};
// A search can succeed and still find nobody: the optional is then empty.
inline constexpr event<std::optional<club_player>> ui_notify_search_user_succes{
    "ui_notify_search_user_succes"};
inline constexpr event<> ui_notify_invite_user_succes{"ui_notify_invite_user_succes"};

// ---- groups

inline constexpr event<of_club<std::vector<club_group_record>>> ui_notify_query_forbidgroup_success{
    "ui_notify_query_forbidgroup_success"};
// The same type as for the club's members but another event, so who listens for the one list
// doesn't receive the other.
inline constexpr event<member_answer> ui_notify_group_member_success{"ui_notify_group_member_success"};
// This event and the two after it name neither group nor user, so a list on the screen can't be
// mended from them alone.
inline constexpr event<> ui_notify_add_forbidgroup_user_success{"ui_notify_add_forbidgroup_user_success"};
inline constexpr event<> ui_notify_delete_forbid_groupuser_success{
    "ui_notify_delete_forbid_groupuser_success"};
inline constexpr event<> ui_notify_delete_all_group_success{"ui_notify_delete_all_group_success"};

// ---- records

using rooms_answer = club_answer<record_query, club_records>;
using ranking_answer = club_answer<record_query, std::vector<club_rank_row>>;

// Holds the whole record_query, so answers to different queries about one club can be told apart.
// The next event brings the same club_records with the club's number only.
inline constexpr event<rooms_answer> ui_notify_club_my_record_succes{"ui_notify_club_my_record_succes"};
inline constexpr event<of_club<club_records>> ui_notify_club_record_succes{"ui_notify_club_record_succes"};
// Here too the whole query comes back, beside rows in place of rooms.
inline constexpr event<ranking_answer> ui_notify_member_count_succes{"ui_notify_member_count_succes"};
inline constexpr event<of_club<std::vector<club_day_row>>> ui_notify_club_receive_detail_info_succes{
    "ui_notify_club_receive_detail_info_succes"};
// Says only that it is done; rows already on a screen are not renewed by it.
inline constexpr event<> ui_notify_club_receive_cleanup_succes{"ui_notify_club_receive_cleanup_succes"};
inline constexpr event<of_club<club_consumption>> ui_notify_club_diamond_info_succes{
    "ui_notify_club_diamond_info_succes"};
inline constexpr event<of_club<std::vector<club_cleaning>>> ui_notify_club_record_opterate_log_succes{
    "ui_notify_club_record_opterate_log_succes"};

// Where the records stood when a room was opened; a replay leads back there.
struct club_record_place {
    // A place made without values is layer 1 and day 1, not 0.
    int layer_idx = 1;
    int day_idx = 1;
    int userId = 0;  // whose rounds are listed
};

struct club_room_rounds {
    std::string room_seq = {};
    // Held by value, so the way back stays as it was when the room was opened, whatever the screen
    // shows since.
    club_record_place record_data;
    std::vector<player_score> user_scores;
};

// Opens without data, whereas the list view's event below brings the rounds and the way back
// along.
inline constexpr event<> ui_notify_open_club_record_view{"ui_notify_open_club_record_view"};
inline constexpr event<club_room_rounds> ui_notify_open_club_record_list_view{
    "ui_notify_open_club_record_list_view"};
inline constexpr event<> ui_notify_close_club_record_list{"ui_notify_close_club_record_list"};

}  // namespace lumora
