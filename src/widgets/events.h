// What the shared boxes, cards and dialogs tell others, and what closes them.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/scene/events.h"

namespace lumora {

// Names the events by which boxes, cards and dialogs are closed or report something, each with the
// type of what it carries. A sender and its listeners share only the constant, so neither needs to
// know the other.
inline constexpr event<> ui_notify_close_msg_box{"ui_notify_close_msg_box"};
inline constexpr event<> ui_notify_question_lapses{"ui_notify_question_lapses"};

struct loading_timeout {
    std::string loading_name;
};
inline constexpr event<loading_timeout> ui_notify_loading_timeout{"ui_notify_loading_timeout"};

inline constexpr event<> ui_notify_refresh_hall_userinfo{"ui_notify_refresh_hall_userinfo"};
inline constexpr event<nlohmann::json> ui_notify_help_coin_suc{"ui_notify_help_coin_suc"};
inline constexpr event<> frame_notify_close_user_info{"frame_notify_close_user_info"};
// The answer names the other player in `toUserId` and has a `result` of 1 for friends.
inline constexpr event<nlohmann::json> ui_notify_user_freindship{"ui_notify_user_freindship"};
inline constexpr event<> ui_notify_close_guide{"ui_notify_close_guide"};

}  // namespace lumora
