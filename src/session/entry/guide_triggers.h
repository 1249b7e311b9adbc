// What a player has done that the new player's guide may be waiting for.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

enum class g_guide_event { select_hall_game = 1, select_coin_level = 2, reward_price = 3 };

inline constexpr event<g_guide_event> notify_guide_event{"notify_guide_event"};

}  // namespace lumora
