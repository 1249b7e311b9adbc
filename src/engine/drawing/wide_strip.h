// Strips wider than the textures that every phone takes, such as all tiles of a set in a row. Folded into
// rows that overlap by half, so that any part of up to half a row lies whole in one of them. Used by the
// picture store.
#pragma once

#include "engine/drawing/bitmap.h"
#include "engine/drawing/picture.h"

namespace lumora {

// The part of a strip in its folded texture, which lives as long as somebody shows a part of it. The whole is
// the file as it was opened.
frame part_of_strip(const frame& whole, const std::string& path, rect part);

bitmap folded(const bitmap& strip);
rect folded_part(extent strip, rect part);

}  // namespace lumora
