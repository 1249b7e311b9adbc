// What the last picture offered to the finger. A press that came while the phone stood still, or while the
// next picture was made, is meant for this one, and counts only where the same still lies. Owned by the
// screen.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class last_picture {
public:
    last_picture() = default;
    explicit last_picture(node& scene);

    // Whether a press there, which would reach this control now, was meant for it.
    bool shows(node& scene, const node& control, vec2 at);

private:
    struct place {
        handle<> control;
        rect area;
    };
    // A control, then what of it lies under the finger, and where.
    using sight = std::vector<std::pair<const node*, vec2>>;
    struct press {
        vec2 at;
        sight seen;
    };

    static void add_below(const node& above, vec2 at, sight& into);
    static sight look(node& scene, vec2 at);
    bool offered(const node& control, vec2 at) const;

    std::vector<place> touchable;  // in drawing order
    std::vector<press> presses;    // since it was shown
};

}  // namespace lumora
