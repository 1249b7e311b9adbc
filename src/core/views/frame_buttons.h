// The buttons that every table has, on whichever of its panels they lie: voice, chat, settings, the ways out.
// They belong to the table's frame, which hears of them by events. Each view has one of these.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class frame_buttons {
public:
    // Whether the touch was for the frame alone.
    bool hears(const touch& what);

    // Somebody without a seat has nothing to say at the table.
    static bool closed_to_watcher(const touch& what);

private:
    bool hears_voice(const touch& what);

    std::optional<vec2> voice_from;  // where the voice button was held last
};

}  // namespace lumora
