/*
 * Scales a picture up to the window's width, but never below its own size: 1280 in 1600 gives
 * 1.25.
 */
#include "launch/harbour.h"

#include "core/screen_adapter.h"
#include "engine/node.h"

namespace lumora {

void fit_harbour(node& picture) {
    picture.set_scale(std::max(1.f, winWidth() / picture.size().width));
    picture.set_x(std::max(winWidth(), screen_adapter::getDesignResolution().width) / 2);
}

}  // namespace lumora
