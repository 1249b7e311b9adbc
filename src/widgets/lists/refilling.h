// A list that is filled anew while the player looks at it stays where he has scrolled to.
#pragma once

#include "engine/controls/scrolling.h"

namespace lumora {

void refill(scroll_view& list, const std::function<void()>& fill);

}  // namespace lumora
