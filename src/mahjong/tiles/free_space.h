// What comes and goes over the table stays within a box of the layout, in which it hides nothing that the
// player needs.
#pragma once

#include "engine/scene/node.h"

namespace lumora::mahjong {

// The scale, 1 at most, at which something of this size fits into the box.
float scale_within(extent size, const node& space);

// Shrinks it to that, and moves it no further than it must.
void keep_within(node& what, const node& space);

}  // namespace lumora::mahjong
