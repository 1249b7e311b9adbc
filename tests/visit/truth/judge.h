// The hall's truth: what each open screen has to show of lobby, coin hall, clubs, shop and mail.
#pragma once

#include "stand_in/hall.h"
#include "visit/visitor.h"

namespace lumora {

// The first thing on any open screen that is not as the hall has it, in words; else empty.
std::string hall_differs(const node& scene, stand_in_hall& hall);

// Fails unless the open screens come to show the hall as it is.
void check_hall(visitor& who);

}  // namespace lumora
