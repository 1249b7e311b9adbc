// How a visit reads and presses a Chu Dadi table.
#pragma once

#include "visit/table/game_at_table.h"

namespace lumora {

const game_at_table& chudadi_at_table();

}  // namespace lumora
