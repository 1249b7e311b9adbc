// The events of Dou Dizhu: what its readers make of the game server's messages, and what its results ask of
// the table. Other games use some of these names for records of their own, but never at the same time.
#pragma once

#include "doudizhu/messages/moves.h"
#include "engine/scene/events.h"

namespace lumora {
struct final_standing;
}

namespace lumora::ddz {

// ---- the course of a round

inline constexpr event<round_deal> ui_notify_game_start{"ui_notify_game_start"};
inline constexpr event<landlord_call> ui_notify_scene_user_call_score{"ui_notify_scene_user_call_score"};
inline constexpr event<landlord_found> ui_notify_scene_rob_landlord_end{"ui_notify_scene_rob_landlord_end"};
inline constexpr event<open_hand> ui_notify_scene_user_open_card{"ui_notify_scene_user_open_card"};
inline constexpr event<turn_taken> ui_notify_scene_user_play_card{"ui_notify_scene_user_play_card"};
inline constexpr event<round_outcome> ui_notify_scene_single_end_show_ani{
    "ui_notify_scene_single_end_show_ani"};

// ---- the results

inline constexpr event<final_standing> ui_notify_game_allend{"ui_notify_game_allend"};
inline constexpr event<> ui_notify_user_start_ready{"ui_notify_user_start_ready"};

// ---- heard by the table, though nobody raises them today

inline constexpr event<> ui_notify_scene_chupai_faild{"ui_notify_scene_chupai_faild"};
inline constexpr event<> ui_notify_clear_scene{"ui_notify_clear_scene"};
inline constexpr event<round_outcome> ui_notify_game_round_end{"ui_notify_game_round_end"};
inline constexpr event<std::vector<seat_cards>> ui_notify_record_jump{
    "ui_notify_record_jump"};  // by a replay

}  // namespace lumora::ddz
