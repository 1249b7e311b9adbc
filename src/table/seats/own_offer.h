// What the player may answer now, with its buttons; a new one for each offer. The next may come up in the
// last one's place at once: as a screen of its own it hears no second tap that was meant for the one before.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

template <class Ground = node>
class own_offer final : public Ground {
public:
    using Ground::Ground;
    bool is_screen() const override { return true; }
};

}  // namespace lumora
