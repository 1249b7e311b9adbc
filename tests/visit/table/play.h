// Playing by pressing, a move at a time.
#pragma once

#include "visit/table/at_table.h"

namespace lumora {

// The move that a bot would make for the player. `check_table` has just passed, and the table waits for him.
void make_move(visitor& who, stand_in_table& table);

}  // namespace lumora
