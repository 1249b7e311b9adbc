// The line that warns a club's waiting table of its time limit.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

// Puts it on the table or takes it away, as room and phase have it now.
void show_club_tip(node& root);

}  // namespace lumora
