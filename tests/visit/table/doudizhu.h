// Dou Dizhu for visits. Cards are named as poker_cards.h tells; a bot's move is "call SCORE", "pass", or the
// cards that it plays.
#pragma once

#include "visit/table/game_at_table.h"

namespace lumora {

const game_at_table& doudizhu_at_table();

}  // namespace lumora
