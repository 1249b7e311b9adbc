// The events that begin in this module and are heard by those behind it.
#pragma once

#include "core/app/hooks.h"
#include "core/events.h"

namespace lumora {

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

struct selected_game {
    std::string info;
};
inline constexpr event<selected_game> ui_notify_select_game{"ui_notify_select_game"};
inline constexpr event<game_update_check> ui_notify_open_hall_coins_view{"ui_notify_open_hall_coins_view"};
inline constexpr event<game_update_check> ui_notify_open_create_room{"ui_notify_open_create_room"};

}  // namespace lumora
