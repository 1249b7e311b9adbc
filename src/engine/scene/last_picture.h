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
    bool shows(node& scene, node& control, vec2 at);

private:
    struct place {
        handle<> control;
        rect area;
    };
    // One part of what lies under a finger. A button that grows while it is held stays where it is.
    struct part {
        handle<> what;
        vec2 place;
        bool visible;

        bool is_as_it_was() const;
    };
    struct press {
        vec2 at;
        handle<> control;
        std::vector<part> parts;
    };

    static void add_parts(node& of, vec2 at, std::vector<part>& into);
    bool offered(const node& control, vec2 at) const;

    std::vector<place> touchable;  // in drawing order
    std::vector<press> presses;    // since it was shown
};

}  // namespace lumora
