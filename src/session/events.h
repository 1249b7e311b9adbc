// The events that begin in this module and are heard by those behind it.
#pragma once

#include "core/app/hooks.h"
#include "core/events.h"

namespace lumora {

// ---- red packets; how far the player is lies in `hb_data` of the common data

inline constexpr event<> ui_notify_redpacket_num_suc{"ui_notify_redpacket_num_suc"};
inline constexpr event<> ui_notify_redpacket_num_fail{"ui_notify_redpacket_num_fail"};
inline constexpr event<nlohmann::json> ui_notify_redpacket_award_suc{"ui_notify_redpacket_award_suc"};
inline constexpr event<> ui_notify_redpacket_award_fail{"ui_notify_redpacket_award_fail"};

// What was won flies over the running scene.
inline constexpr event<std::vector<award>> ui_notify_show_awardani{"ui_notify_show_awardani"};

// ---- records, as records/battle_records.h has them, and what closes when a replay begins

struct room_records;
struct round_records;
struct coin_room_records;
inline constexpr event<room_records> ui_notify_update_room_list{"ui_notify_update_room_list"};
inline constexpr event<round_records> ui_notify_update_record_list{"ui_notify_update_record_list"};
inline constexpr event<coin_room_records> ui_notify_update_room_coin_list{"ui_notify_update_room_coin_list"};
inline constexpr event<> ui_notify_close_battle_room_list{"ui_notify_close_battle_room_list"};
inline constexpr event<> ui_notify_close_battle_record_list{"ui_notify_close_battle_record_list"};

}  // namespace lumora
