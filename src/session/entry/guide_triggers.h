// What a player has done that the new player's guide may be waiting for.
#pragma once

#include "core/app/hook.h"

namespace lumora {

enum class g_guide_event { select_hall_game = 1, select_coin_level = 2, reward_price = 3 };

inline hook<void(g_guide_event)> tell_guide;  // filled by the module that has the guide

}  // namespace lumora
