/*
 * Widens a picture to the window without ever shrinking it: 1500 over 1200 gives scale 1.25, 1000
 * over 1200 stays at 1.
 */
#include "launch/start/harbour.h"

#include "core/views/screen_adapter.h"
#include "engine/scene/node.h"

namespace lumora {

void fit_harbour(node& picture) {
    picture.set_scale(std::max(1.f, winWidth() / picture.size().width));
    picture.set_x(std::max(winWidth(), screen_adapter::getDesignResolution().width) / 2);
}

}  // namespace lumora
