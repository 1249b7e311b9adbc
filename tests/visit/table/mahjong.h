// Mahjong for the steps at a table. Tiles are named 123m, 456p, 789s and 1z to 7z; `stack` knows the places
// `draws`, `horses` and `fan`.
#pragma once

#include "visit/table/game_at_table.h"

namespace lumora {

const game_at_table& mahjong_at_table();

}  // namespace lumora
