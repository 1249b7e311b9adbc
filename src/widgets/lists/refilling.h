// What code may do to a list while the player looks at it. He presses the row that he has read: one that
// comes to lie where another was hears nothing for a moment. The name tells rows apart where it holds an id,
// as "club_7" does, else all their words do.
#pragma once

#include "engine/controls/scrolling.h"

namespace lumora {

void rearrange(scroll_view& list, const std::function<void()>& change);

// Other rows in place of those that it has. It stays where he has scrolled to, as far as it reaches.
void refill(list_view& list, const std::function<void()>& fill);

}  // namespace lumora
