// One script, walked through the client from its first line to its last. Used by the program of that name and
// by its tests.
#pragma once

#include "visit/script.h"
#include "visit/visitor.h"

namespace lumora {

// Throws step_failed where the client does not do what the script says; its text has the line, the reason, a
// picture of the screen and the nodes on it.
void walk(visitor& who, const std::vector<script_line>& script);

// The world that scripts meet: always the same evening, and always the same luck.
void fix_world();
void fix_luck(unsigned seed);

// The calendar goes on, the client's and the hall's, and no link falls silent meanwhile.
void turn_calendar(double seconds);

}  // namespace lumora
