// The events of a mahjong table: from its data to its view, and between the view, its tiles and its panels.
#pragma once

#include "engine/scene/events.h"
#include "mahjong/model/moves.h"

namespace lumora::mahjong {

// ---- tiles

struct card_lock {
    bool lock = true;
};

inline constexpr event<> mj_change_style{"mj_change_style"};
inline constexpr event<> mj_bg_change_style{"mj_bg_change_style"};
inline constexpr event<std::optional<int>> mj_change_click{"mj_change_click"};  // the selected tile, or none
inline constexpr event<card_lock> ui_notify_lock_card{"ui_notify_lock_card"};

// ---- a round

inline constexpr event<snapshot> ui_notify_game_start{"ui_notify_game_start"};
inline constexpr event<draw_move> ui_notify_user_fellcard{"ui_notify_user_fellcard"};
inline constexpr event<discard_move> ui_notify_user_outcard{"ui_notify_user_outcard"};
inline constexpr event<discard_move> ui_notify_show_op_tips{"ui_notify_show_op_tips"};
inline constexpr event<claim_move> ui_notify_operator_ack{"ui_notify_operator_ack"};
inline constexpr event<pass_move> ui_notify_guo_ack{"ui_notify_guo_ack"};
inline constexpr event<> ui_notify_game_round_end{"ui_notify_game_round_end"};  // the table holds the result
inline constexpr event<> ui_notify_close_game_end{"ui_notify_close_game_end"};

// ---- heard though nobody raises it today, and raised though nobody hears it

inline constexpr event<> ui_notify_clear_scene{"ui_notify_clear_scene"};
inline constexpr event<> ui_notify_close_pay_view{"ui_notify_close_pay_view"};

}  // namespace lumora::mahjong
