// What a player can name as his head: pictures that are made to cost their reader all that they can, and
// honest ones that are merely large or odd. All that are sound are of one colour, `hard_picture::all_over`.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

struct hard_picture {
    static constexpr color all_over{200, 40, 120};

    const char* name;
    bool is_shown;
    std::string (*bytes)();

    friend std::ostream& operator<<(std::ostream& to, const hard_picture& one) { return to << one.name; }
};

std::span<const hard_picture> hard_pictures();

}  // namespace lumora
