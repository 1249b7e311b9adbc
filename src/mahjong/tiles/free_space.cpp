/*
 * Scales a node down to fit a layout box, then shifts it inside by comparing their bounds in the
 * window.
 */
#include "mahjong/tiles/free_space.h"

namespace lumora::mahjong {

float scale_within(extent size, const node& space) {
    const extent free = space.window_bounds().size;
    return std::min({1.f, free.width / size.width, free.height / size.height});
}

void keep_within(node& what, const node& space) {
    what.set_scale(scale_within(what.size(), space));
    // Measured after the scaling. A box from 100 to 500 lets a node 100 wide start at 400 at most,
    // so one at 450 moves by -50.
    const rect is = what.window_bounds(), free = space.window_bounds();
    const vec2 last = free.origin + vec2{free.size.width - is.size.width, free.size.height - is.size.height};
    const vec2 inside{std::max(free.origin.x, std::min(is.origin.x, last.x)),
                      std::max(free.origin.y, std::min(is.origin.y, last.y))};
    what.set_position(what.position() + inside - is.origin);
}

}  // namespace lumora::mahjong
