// The table is drawn for a window 1280 wide. A wider one spreads it out, a narrower one shrinks its cards and
// menus, so that all twenty cards and every button stay in reach.
#pragma once

#include "core/views/screen_adapter.h"

namespace lumora::ddz {

inline float window_share() { return winWidth() / screen_adapter::getDesignResolution().width; }

inline vec2 stretched(vec2 at) { return {at.x * window_share(), at.y}; }
inline float spread(float x) { return x * std::max(window_share(), 1.f); }
inline float scale_to_fit() { return std::min(window_share(), 1.f); }

}  // namespace lumora::ddz
