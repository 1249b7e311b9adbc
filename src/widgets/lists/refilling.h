// What code may do to a list while the player looks at it. He presses the row that he has read: one that
// comes to lie where another was hears nothing for a moment. Rows are told apart by their names, words and
// buttons; where the name holds an id, as "club_7" does, its figures may change.
#pragma once

#include "engine/controls/scrolling.h"

namespace lumora {

void rearrange(scroll_view& list, const std::function<void()>& change);

// Other rows in place of those that it has. It stays where he has scrolled to, as far as it reaches.
void refill(list_view& list, const std::function<void()>& fill);

}  // namespace lumora
