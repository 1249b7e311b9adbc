#include "widgets/lists/refilling.h"

namespace lumora {

void refill(scroll_view& list, const std::function<void()>& fill) {
    const vec2 before = list.offset();
    fill();
    const vec2 most = list.greatest_offset();
    list.set_offset({std::min(before.x, most.x), std::min(before.y, most.y)});
}

}  // namespace lumora
