// What servers answer and push, and what the connections themselves have to tell. Payloads refer to answers
// and pushes, since an event is heard by all before it returns.
#pragma once

#include "core/app/hooks.h"
#include "core/events.h"

namespace lumora {

struct game_message;

// ---- what the connections hear

enum class server_kind { game, center };

struct ws_response {
    int event_name;  // command id
    nlohmann::json& response_data;
    server_kind from = server_kind::game;
};

struct ws_response_pb {
    std::string_view response_data;         // the frame's bytes
    const game_message* message = nullptr;  // what they say; none for bytes that mean nothing
};

struct http_response {
    std::string event_name;  // the id that the request was started under
    nlohmann::json& response_data;
    std::any about = {};  // what the request carried
};

struct http_failure {
    std::string event_name;
    nlohmann::json& response_data;  // a text for the player, empty after a time-out; downloads give members
    int response_code = 0;          // these three only when an answer came and said no
    int gameId = 0;
    nlohmann::json* lua_json = nullptr;  // that answer, whole
    std::any about = {};
    bool was_sent = true;  // the server may have heard the request
};

// What the request of an answer or a failure was about; null where it carried nothing of that type.
template <class Subject>
const Subject* asked_about(const auto& answer) {
    return std::any_cast<Subject>(&answer.about);
}

inline constexpr event<ws_response> core_notify_ws_response{"core_notify_ws_response"};
inline constexpr event<ws_response_pb> core_notify_ws_response_pb{"core_notify_ws_response_pb"};
inline constexpr event<http_response> core_notify_http_response_successful{
    "core_notify_http_response_successful"};
inline constexpr event<http_failure> core_notify_http_response_failed{"core_notify_http_response_failed"};

// ---- links that were lost

inline constexpr event<> ui_notify_reconnect_scene{"ui_notify_reconnect_scene"};  // the stored room is new
// The table was asked for in vain, and the player is still in front of it.
inline constexpr event<> ui_notify_reconnect_failed{"ui_notify_reconnect_failed"};
inline constexpr event<> ui_notify_center_reconnect_successful{"ui_notify_center_reconnect_successful"};
inline constexpr event<> ui_notify_center_reconnect_failed{"ui_notify_center_reconnect_failed"};

// ---- a box beside the usual ones

inline constexpr event<msg_box_data> ui_notify_socket_msg_box{"ui_notify_socket_msg_box"};  // replaces no box

// ---- the center's link is open: for the first time since the log-in, or again

inline constexpr event<> ui_notify_center_link_up{"ui_notify_center_link_up"};

// ---- red packets; how far the player is lies in `hb_data` of the common data

inline constexpr event<> ui_notify_redpacket_num_suc{"ui_notify_redpacket_num_suc"};
inline constexpr event<> ui_notify_redpacket_num_fail{"ui_notify_redpacket_num_fail"};
struct opened_packet;
inline constexpr event<opened_packet> ui_notify_redpacket_award_suc{"ui_notify_redpacket_award_suc"};
inline constexpr event<opened_packet> ui_notify_redpacket_award_fail{"ui_notify_redpacket_award_fail"};

// What was won flies over the running scene.
inline constexpr event<granted> ui_notify_show_awardani{"ui_notify_show_awardani"};

// ---- records, as records/battle_records.h has them, and what closes when a replay begins

struct room_records;
struct round_records;
struct coin_room_records;
inline constexpr event<room_records> ui_notify_update_room_list{"ui_notify_update_room_list"};
inline constexpr event<round_records> ui_notify_update_record_list{"ui_notify_update_record_list"};
inline constexpr event<coin_room_records> ui_notify_update_room_coin_list{"ui_notify_update_room_coin_list"};
inline constexpr event<> ui_notify_close_battle_room_list{"ui_notify_close_battle_room_list"};
inline constexpr event<> ui_notify_close_battle_record_list{"ui_notify_close_battle_record_list"};
inline constexpr event<> ui_notify_close_common_code_input{"ui_notify_close_common_code_input"};

// ---- wishes that the update manager has kept until their game was checked

struct game_update_check {
    int game_id;
};
inline constexpr event<game_update_check> notify_check_game_update{"notify_check_game_update"};
struct selected_game {
    std::string info;
};
inline constexpr event<selected_game> ui_notify_select_game{"ui_notify_select_game"};
inline constexpr event<game_update_check> ui_notify_open_hall_coins_view{"ui_notify_open_hall_coins_view"};
inline constexpr event<game_update_check> ui_notify_open_create_room{"ui_notify_open_create_room"};

// ---- where another player is

struct user_location {
    std::string distance;
    std::string address;
    std::string city;
    std::string sign;
};

inline constexpr event<nlohmann::json> ui_notify_get_user_info{"ui_notify_get_user_info"};
inline constexpr event<user_location> ui_notify_update_user_loaction{"ui_notify_update_user_loaction"};

// ---- binding a phone

struct im_code_picture {
    std::string im_path;
};

inline constexpr event<> ui_notify_bind_close{"ui_notify_bind_close"};
inline constexpr event<> ui_notify_phone_bind{"ui_notify_phone_bind"};
inline constexpr event<> ui_notify_count_down_timer{"ui_notify_count_down_timer"};
inline constexpr event<> ui_notify_show_bt{"ui_notify_show_bt"};
inline constexpr event<> ui_notify_close_im_code_view{"ui_notify_close_im_code_view"};
inline constexpr event<im_code_picture> ui_notify_show_im_code{"ui_notify_show_im_code"};
inline constexpr event<nlohmann::json> ui_notify_save_sid{"ui_notify_save_sid"};

// ---- orders

struct order_result {
    int goodId = 0;
    int money_type = 0;  // good_type
};

struct mall_recharge {
    std::int64_t moneynum = 0;
    int money_type = 0;
};

inline constexpr event<nlohmann::json> ui_notify_platform{"ui_notify_platform"};  // an order's number: pay
inline constexpr event<order_result> ui_notify_order_state_ack{"ui_notify_order_state_ack"};
inline constexpr event<nlohmann::json> ui_notify_order_of_goods{"ui_notify_order_of_goods"};
inline constexpr event<mall_recharge> ui_notify_tovu_close_mall{"ui_notify_tovu_close_mall"};

// ---- the center's other pushes

inline constexpr event<nlohmann::json> notify_frame_game_gonggao{"notify_frame_game_gonggao"};  // maintenance
inline constexpr event<> ui_notify_no_again{"ui_notify_no_again"};

// ---- pushes of the center server: clubs and leagues

inline constexpr event<nlohmann::json> ui_notify_club_table_update{"ui_notify_club_table_update"};
inline constexpr event<nlohmann::json> ui_notify_club_pass{"ui_notify_club_pass"};
inline constexpr event<nlohmann::json> ui_notify_club_no_pass{"ui_notify_club_no_pass"};
inline constexpr event<nlohmann::json> ui_notify_club_kick{"ui_notify_club_kick"};
inline constexpr event<> ui_notify_show_apply_tips{"ui_notify_show_apply_tips"};
inline constexpr event<> ui_notify_hide_apply_tips{"ui_notify_hide_apply_tips"};
inline constexpr event<std::string> ui_notify_refresh_club_notice_succes{
    "ui_notify_refresh_club_notice_succes"};
inline constexpr event<std::string> ui_notify_set_club_name_success{"ui_notify_set_club_name_success"};
inline constexpr event<nlohmann::json> ui_notify_refresh_club_gamerule_succes{
    "ui_notify_refresh_club_gamerule_succes"};
inline constexpr event<nlohmann::json> ui_notify_dismiss_club_succes{"ui_notify_dismiss_club_succes"};
inline constexpr event<nlohmann::json> ui_notify_club_set_manager_succes{"ui_notify_club_set_manager_succes"};
inline constexpr event<> ui_notify_club_pay_success{"ui_notify_club_pay_success"};
inline constexpr event<nlohmann::json> ui_notify_league_table_update{"ui_notify_league_table_update"};
inline constexpr event<nlohmann::json> ui_notify_league_pass{"ui_notify_league_pass"};
inline constexpr event<> ui_notify_league_kick{"ui_notify_league_kick"};
inline constexpr event<nlohmann::json> notify_league_energy_push{"notify_league_energy_push"};
inline constexpr event<nlohmann::json> data_notify_league_member{"data_notify_league_member"};
inline constexpr event<nlohmann::json> data_notify_yuanbao_update_table{"data_notify_yuanbao_update_table"};

// ---- pushes of the center server: chat and friends

inline constexpr event<nlohmann::json> ui_notify_club_chat_history_msg{"ui_notify_club_chat_history_msg"};
inline constexpr event<nlohmann::json> ui_notify_club_chat_voice_buff{"ui_notify_club_chat_voice_buff"};
inline constexpr event<nlohmann::json> ui_notify_club_chat_room_remove{"ui_notify_club_chat_room_remove"};
inline constexpr event<nlohmann::json> ui_notify_friend_chat_history_msg{"ui_notify_friend_chat_history_msg"};
inline constexpr event<nlohmann::json> ui_notify_friend_chat_voice_buff{"ui_notify_friend_chat_voice_buff"};
inline constexpr event<nlohmann::json> ui_notify_friend_act_friend{"ui_notify_friend_act_friend"};
inline constexpr event<nlohmann::json> ui_notify_friend_act_notice_operate{
    "ui_notify_friend_act_notice_operate"};
inline constexpr event<nlohmann::json> ui_notify_friend_act_invite_game{"ui_notify_friend_act_invite_game"};
inline constexpr event<nlohmann::json> ui_notify_friend_search_success{"ui_notify_friend_search_success"};
inline constexpr event<nlohmann::json> ui_notify_friend_reqadd_success{"ui_notify_friend_reqadd_success"};
inline constexpr event<nlohmann::json> ui_notify_friend_del_friend_success{
    "ui_notify_friend_del_friend_success"};
inline constexpr event<nlohmann::json> ui_notify_friend_on_off_line{"ui_notify_friend_on_off_line"};
inline constexpr event<nlohmann::json> ui_notify_friend_view_last_chat_id{
    "ui_notify_friend_view_last_chat_id"};

}  // namespace lumora
