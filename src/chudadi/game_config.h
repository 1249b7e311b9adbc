// What the common table, the replay frame and the final result are told of Chu Dadi.
#pragma once

#include "table/cards/final_result.h"
#include "table/replay/replay_rules.h"
#include "table/table_game.h"

namespace lumora::cdd {

table_game chudadi_table();
replay_rules chudadi_replay();
final_style chudadi_final_result();

// Before a layout that shows their pictures is read.
void load_sheets();

// Moves the left seat, and what lies below it, away from a phone's notch.
void clear_notch(node& table);

}  // namespace lumora::cdd
