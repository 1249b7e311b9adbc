// The events between the floor of the client (connections, device, launch, log-in, message boxes, locks) and
// everything above it. Each name has one payload type. Answers and pushes of servers stay JSON; payloads
// refer to them, since an event is heard by all before it returns.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/kinds.h"
#include "engine/scene/events.h"

namespace lumora {

struct game_message;

// ---- message boxes and locks

struct msg_box_data {
    msgbox_type type = msgbox_type::know;
    std::string text;
    std::string title = {};  // empty: the layout's own, as for the captions
    std::string okText = {};
    std::string cancelText = {};
    std::function<void()> confirm = {};
    std::function<void()> cancel = {};
    fairy_type fairy = fairy_type::smile;
};

inline constexpr event<msg_box_data> ui_notify_open_msg_box{"ui_notify_open_msg_box"};
inline constexpr event<msg_box_data> ui_notify_open_msg_box_1{"ui_notify_open_msg_box_1"};  // a second slot
inline constexpr event<msg_box_data> ui_notify_socket_msg_box{"ui_notify_socket_msg_box"};  // replaces no box
inline constexpr event<> ui_notify_close_msg_box{"ui_notify_close_msg_box"};

struct lock_request {
    std::string text = "请等待......";
    double timeout = 5;  // seconds
    int show_ani = 1;    // 1 shows animation and text; anything else locks invisibly
    std::string loading_name = {};
    bool is_strong = false;  // in the lobby only a strong unlock ends it
    bool isShowBg = false;   // dims a mahjong table
};

struct unlock_request {
    bool is_strong = false;
};

struct loading_timeout {
    std::string loading_name;
};

inline constexpr event<lock_request> ui_notify_lock_screen{"ui_notify_lock_screen"};
inline constexpr event<unlock_request> ui_notify_unlock_screen{"ui_notify_unlock_screen"};
inline constexpr event<loading_timeout> ui_notify_loading_timeout{"ui_notify_loading_timeout"};
inline constexpr event<> ui_notify_match_loading_show{"ui_notify_match_loading_show"};
inline constexpr event<> ui_notify_match_loading_hide{"ui_notify_match_loading_hide"};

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

inline constexpr event<> ui_notify_reconnect_scene{"ui_notify_reconnect_scene"};  // the stored room is new
inline constexpr event<> ui_notify_center_reconnect_successful{"ui_notify_center_reconnect_successful"};
inline constexpr event<> ui_notify_center_reconnect_failed{"ui_notify_center_reconnect_failed"};

// ---- what the device and the store channels say

// One of the tokens is set, by the way the player logs in.
struct login_credential {
    std::string token = {};          // WeChat
    std::string token_apple = {};    // with a nickname
    std::string token_channel = {};  // with a nickname
    std::string token_win32 = {};
    std::string nickname = {};  // URL-encoded
};

struct huawei_credential {
    std::string token;  // URL-encoded
};

inline constexpr event<login_credential> bridge_notify_wx_response{"bridge_notify_wx_response"};
inline constexpr event<huawei_credential> bridge_notify_huawei_response{"bridge_notify_huawei_response"};
inline constexpr event<> ui_notify_updateUserDataBack{"ui_notify_updateUserDataBack"};  // real name known

inline constexpr event<> ui_notify_event_user_enterbackground{"ui_notify_event_user_enterbackground"};
inline constexpr event<> ui_notify_event_user_enterforeground{"ui_notify_event_user_enterforeground"};
inline constexpr event<> ui_notify_event_user_enterbackground_hall{
    "ui_notify_event_user_enterbackground_hall"};
inline constexpr event<> ui_notify_event_user_enterforeground_hall{
    "ui_notify_event_user_enterforeground_hall"};
inline constexpr event<> ui_notify_linkPage_open_scene{"ui_notify_linkPage_open_scene"};
inline constexpr event<> ui_notify_app_background{"ui_notify_app_background"};  // while launching

// ---- players

struct head_image {
    int user;
    std::string img_path;
};

struct head_address {
    int uid;
};

struct user_location {
    std::string distance;
    std::string address;
    std::string city;
    std::string sign;
};

inline constexpr event<head_image> ui_notify_headimg_download_success{"ui_notify_headimg_download_success"};
inline constexpr event<head_address> ui_notify_update_new_head_url{"ui_notify_update_new_head_url"};
inline constexpr event<nlohmann::json> ui_notify_get_user_info{"ui_notify_get_user_info"};
inline constexpr event<user_location> ui_notify_update_user_loaction{"ui_notify_update_user_loaction"};
inline constexpr event<nlohmann::json> ui_notify_user_freindship{"ui_notify_user_freindship"};
inline constexpr event<> ui_notify_refresh_hall_userinfo{"ui_notify_refresh_hall_userinfo"};
inline constexpr event<nlohmann::json> ui_notify_help_coin_suc{"ui_notify_help_coin_suc"};
inline constexpr event<nlohmann::json> ui_notify_taskreward_state{"ui_notify_taskreward_state"};
inline constexpr event<> ui_notify_close_guide{"ui_notify_close_guide"};

// ---- the table's frame

struct portrait_press {
    int response_data;  // the portrait's view
};

struct record_logic_state {
    int state;
};

inline constexpr event<> notify_frame_user_quit{"notify_frame_user_quit"};
inline constexpr event<> notify_frame_user_solution{"notify_frame_user_solution"};
inline constexpr event<> notify_frame_user_setting{"notify_frame_user_setting"};
inline constexpr event<> notify_frame_user_chatting{"notify_frame_user_chatting"};
inline constexpr event<> notify_frame_user_start_record{"notify_frame_user_start_record"};
inline constexpr event<> notify_frame_user_move_record{"notify_frame_user_move_record"};
inline constexpr event<> notify_frame_user_stop_record{"notify_frame_user_stop_record"};
inline constexpr event<> notify_frame_user_cancel_record{"notify_frame_user_cancel_record"};
inline constexpr event<> notify_frame_cancel_auto{"notify_frame_cancel_auto"};
inline constexpr event<portrait_press> notify_frame_show_user_info{"notify_frame_show_user_info"};
inline constexpr event<nlohmann::json> notify_frame_game_gonggao{"notify_frame_game_gonggao"};  // maintenance
inline constexpr event<record_logic_state> notify_record_logic_set_state{"notify_record_logic_set_state"};
inline constexpr event<> frame_notify_close_user_info{"frame_notify_close_user_info"};
inline constexpr event<> ui_notify_no_again{"ui_notify_no_again"};

// ---- getting into a room

struct game_update_check {
    int game_id;
};

inline constexpr event<game_update_check> notify_check_game_update{"notify_check_game_update"};
inline constexpr event<nlohmann::json> notify_check_join_help_coin{"notify_check_join_help_coin"};  // refused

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
inline constexpr event<nlohmann::json> ui_notify_club_chat_new_msg{"ui_notify_club_chat_new_msg"};
inline constexpr event<nlohmann::json> ui_notify_club_chat_voice_buff{"ui_notify_club_chat_voice_buff"};
inline constexpr event<nlohmann::json> ui_notify_club_chat_room_remove{"ui_notify_club_chat_room_remove"};
inline constexpr event<nlohmann::json> ui_notify_friend_chat_history_msg{"ui_notify_friend_chat_history_msg"};
inline constexpr event<nlohmann::json> ui_notify_friend_chat_new_msg{"ui_notify_friend_chat_new_msg"};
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

// ---- red dots of clubs and friends

struct club_dot {
    int agId;
    int id;  // last chat read
};

struct friend_dot {
    int userId;
    int id;
};

struct card_dot {
    bool is_show;
};

struct club_members {
    nlohmann::json& userInfo;
    int agId;
};

inline constexpr event<> ui_notify_friend_req_friend{"ui_notify_friend_req_friend"};
inline constexpr event<> ui_notify_friend_req_myclub{"ui_notify_friend_req_myclub"};
inline constexpr event<> ui_notify_friend_req_notice{"ui_notify_friend_req_notice"};
inline constexpr event<nlohmann::json> ui_notify_friend_act_myclub{"ui_notify_friend_act_myclub"};
inline constexpr event<club_dot> ui_notify_friend_club_item_show_dot{"ui_notify_friend_club_item_show_dot"};
inline constexpr event<friend_dot> ui_notify_friend_friend_item_show_dot{
    "ui_notify_friend_friend_item_show_dot"};
inline constexpr event<card_dot> ui_notify_friend_card_show_redot{"ui_notify_friend_card_show_redot"};
inline constexpr event<club_members> ui_notify_friend_update_list_member{
    "ui_notify_friend_update_list_member"};

}  // namespace lumora
