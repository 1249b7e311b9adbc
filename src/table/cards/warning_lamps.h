// The lamps that blink at seats whose hands are nearly empty. The layer that they are put on owns them; the
// table's view owns this.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class warning_lamps {
public:
    // `tip`: a picture that hangs below each lamp.
    explicit warning_lamps(node& layer, std::string tip = "") : layer(layer), tip(std::move(tip)) {}

    // Lights it with its sound, at a place of the layer; a lamp that burns already stays as it is.
    void play_warning_action(int seat_number, vec2 at);
    void remove_warning_action();

private:
    node& layer;
    std::string tip;
    std::vector<handle<>> shown;
};

}  // namespace lumora
