// A phone that stands still: for so many seconds the client's own loop gets no frame, and the player presses
// what the last picture showed him.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

void stand_still(double seconds, std::vector<vec2> presses);

}  // namespace lumora
