// The events that begin in this module: what its routes tell the lobby and its dialogs, and what those ask of
// the lobby.
#pragma once

#include "create_room/events.h"

namespace lumora {

// ---- after the balances' own events, whenever the player's record was refreshed

inline constexpr event<> ui_notify_wealmall_recharge_ok{"ui_notify_wealmall_recharge_ok"};
inline constexpr event<> ui_notify_bank_update_coin{"ui_notify_bank_update_coin"};
inline constexpr event<> ui_notify_update_newRedPacket{"ui_notify_update_newRedPacket"};
inline constexpr event<> ui_notify_my_roomCount{"ui_notify_my_roomCount"};

// ---- getting into a room

inline constexpr event<> ui_notify_join_succes{"ui_notify_join_succes"};
inline constexpr event<> ui_notify_clear_join_code{"ui_notify_clear_join_code"};
inline constexpr event<nlohmann::json> notify_check_join_help_coin{"notify_check_join_help_coin"};  // refused
inline constexpr event<> notify_check_join_help_finish{"notify_check_join_help_finish"};  // too few coins

// ---- the coin hall; what has come lies in coins/coin_levels.h

inline constexpr event<> ui_notify_update_hall_coin_view{"ui_notify_update_hall_coin_view"};
inline constexpr event<> ui_notify_hall_coin_fail{"ui_notify_hall_coin_fail"};
inline constexpr event<int> ui_notify_hall_fast_join_gameid{"ui_notify_hall_fast_join_gameid"};

// ---- records

struct record_list_wish {
    int gameid = 0;
    std::string room_seq = {};
};
struct look_up_wish {
    bool is_coin = false;
};
struct coin_record {
    int gameId = 0;
    std::string createTime;
    std::optional<int> tableType;
    std::int64_t score = 0;
};
inline constexpr event<> ui_notify_open_record_list_view{
    "ui_notify_open_record_list_view"};  // after a replay
inline constexpr event<record_list_wish> ui_notify_open_battle_record_list_view{
    "ui_notify_open_battle_record_list_view"};
inline constexpr event<look_up_wish> ui_notify_open_battle_look_up_view{"ui_notify_open_battle_look_up_view"};
inline constexpr event<> ui_notify_close_battle_look_up{"ui_notify_close_battle_look_up"};
inline constexpr event<std::vector<coin_record>> ui_notify_get_recordcoin_success{
    "ui_notify_get_recordcoin_success"};

// ---- rankings; records/rankings.h has their rows

struct coin_rank_page;
struct contest_ranking;
inline constexpr event<coin_rank_page> ui_notify_hall_rank_list{"ui_notify_hall_rank_list"};
inline constexpr event<> ui_notify_close_rank_list_view{"ui_notify_close_rank_list_view"};
inline constexpr event<> ui_notify_check_match_rank_success{"ui_notify_check_match_rank_success"};
inline constexpr event<contest_ranking> ui_notify_hall_match_rank_success{
    "ui_notify_hall_match_rank_success"};

// ---- who the player is

struct identification_state {
    bool isshow = false;  // his real name is still to be proved
};
struct phone_wish {
    bool change = false;
};
inline constexpr event<identification_state> ui_notify_show_identification_bt{
    "ui_notify_show_identification_bt"};
inline constexpr event<> ui_notify_close_identification_view{"ui_notify_close_identification_view"};
inline constexpr event<phone_wish> ui_show_bind_new_phone{"ui_show_bind_new_phone"};
inline constexpr event<> ui_notify_close_task_iphone_view{"ui_notify_close_task_iphone_view"};
inline constexpr event<> ui_notify_updata_userinfo{"ui_notify_updata_userinfo"};  // name or head is new

inline constexpr event<> ui_notify_open_mall_view{"ui_notify_open_mall_view"};

// ---- features

inline constexpr event<> ui_notify_hall_zbs_state_update{"ui_notify_hall_zbs_state_update"};
inline constexpr event<> ui_notify_hall_dzp_state_update{"ui_notify_hall_dzp_state_update"};
inline constexpr event<> ui_notify_game_icon_visible_update{"ui_notify_game_icon_visible_update"};

}  // namespace lumora
