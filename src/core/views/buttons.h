// Press feedback for buttons that no view has wired, and how a control looks that can't be used.
#pragma once

#include "engine/controls/controls.h"

namespace lumora {

namespace gt {

// How much a button grows while it is held.
enum class press_scale { usual, much, some, none };  // to 1.02, 1.2, 1.08, not at all

// One touch handler: feedback, the click's sound, then the call. The scale at the first registration is the
// one that the button returns to, also after later ones.
void addWidgetBtnTouchListener(node& button, std::function<void()> on_click,
                               press_scale scale = press_scale::usual);

// Wobbles into sight.
void touch_button_action_jelly(node& what);

// The phone's back key while the node is on the scene.
void addKeyBoardBackListener(node& owner, std::function<void()> pressed);

}  // namespace gt

void add_gray_to_node(image& control);
void remove_gray_to_node(image& control);

}  // namespace lumora
