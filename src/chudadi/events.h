// What only a Chu Dadi table hears. Those that all tables share are in table/events.h.
#pragma once

#include "chudadi/messages/moves.h"
#include "engine/scene/events.h"

namespace lumora::cdd {

inline constexpr event<round_start> ui_notify_game_start{"ui_notify_game_start"};
inline constexpr event<turn_taken> ui_notify_scene_user_play_card{"ui_notify_scene_user_play_card"};
inline constexpr event<round_end> ui_notify_scene_single_end_show_ani{"ui_notify_scene_single_end_show_ani"};

// Between the table and a round's result.
inline constexpr event<> ui_notify_user_start_ready{"ui_notify_user_start_ready"};
inline constexpr event<> ui_notify_close_game_end{"ui_notify_close_game_end"};

}  // namespace lumora::cdd
