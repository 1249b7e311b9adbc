/*
 * The waiting call owns the object until the clock drops it.
 */
#include "core/data.h"

#include "engine/clock.h"

namespace lumora {

void free_later(std::shared_ptr<void> object) {
    the_clock().after(0, [object = std::move(object)] {});
}

}  // namespace lumora
