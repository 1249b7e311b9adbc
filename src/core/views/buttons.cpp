/*
 * Gives nodes a click handler with a sound and a short change of size, and offers a wobble, a back
 * key listener and a grey effect. The size at rest is kept as a value on the node itself, where
 * feedback() finds it at each touch.
 */
#include "core/views/buttons.h"

#include "core/views/audio_manager.h"
#include "engine/scene/action.h"
#include "engine/scene/events.h"

namespace lumora {

namespace gt {

namespace {

float factor(press_scale scale) {
    switch (scale) {
        case press_scale::much: return 1.2f;
        case press_scale::some: return 1.08f;
        case press_scale::none: return 1;
        default: return 1.02f;
    }
}

constexpr const char* rest_scale = "initScale";

void feedback(node& button, touch::kind phase, press_scale scale) {
    if (scale == press_scale::none || phase == touch::moved) return;
    // Scaling from the resting size keeps repeated presses from adding up: 0.5 with factor 1.08
    // goes to 0.54 and back to 0.5, also when the touch is cancelled.
    const vec2 rest = button.value<vec2>(rest_scale, {1, 1});
    if (phase == touch::began)
        button.set_scale(rest * factor(scale));
    else
        button.run(scale_to(0.1, rest));
}

}  // namespace

void addWidgetBtnTouchListener(node& button, std::function<void()> on_click, press_scale scale) {
    if (!on_click) return;
    // Stored only once; a second registration during a press would otherwise take the enlarged
    // size for the resting one.
    if (!button.has_value(rest_scale)) button.set_value(rest_scale, button.scale());
    // Read before on_touch() and put back after it, so that a button that was switched off stays
    // off.
    const bool disabled = dynamic_cast<lumora::button*>(&button) && !button.touchable();
    button.on_touch([on_click = std::move(on_click), scale](const touch& what) {
        feedback(what.target, what.phase, scale);
        if (what.phase != touch::ended) return;
        g_audio->play_effects();
        auto clicked = on_click;  // it may end the button
        clicked();
    });
    if (disabled) button.set_touchable(false);
}

void touch_button_action_jelly(node& what) {
    auto step = [](double seconds, vec2 scale) {
        return together(scale_to(seconds, scale), fade_to(seconds, 255));
    };
    what.run(sequence(wait(0.07), step(0.06, {0.63f, 1.3f}), step(0.12, {1.1f, 0.7f}),
                      step(0.07, {0.8f, 1.1f}), step(0.07, {1.1f, 0.95f}), step(0.07, {1, 1})));
}

void addKeyBoardBackListener(node& owner, std::function<void()> pressed) {
    events().listen(owner, notify_app_back_key, std::move(pressed));
}

}  // namespace gt

void add_gray_to_node(image& control) { control.set_effect(grey_effect()); }
void remove_gray_to_node(image& control) { control.set_effect(nullptr); }

}  // namespace lumora
