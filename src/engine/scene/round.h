// Cuts a picture to the ellipse that fits into it. Unlike other effects it is made of triangles and needs no
// draw call of its own: a club shows dozens of heads at once.
#pragma once

#include "engine/scene/picture.h"

namespace lumora {

const std::shared_ptr<effect>& round_effect();

}  // namespace lumora
