// For movements that go on while nothing happens: a lamp that blinks, a pointer that bobs.
//     run(as_decoration(for_ever(rotate_by(10, 360))));
#pragma once

#include "engine/scene/action.h"

namespace lumora {

// The same action, whose changes count as `decoration`: they are drawn at most 30 times a second.
action as_decoration(action what);

}  // namespace lumora
