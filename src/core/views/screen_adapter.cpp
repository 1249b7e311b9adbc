/*
 * Fits layouts drawn for 1280 units of width to the real window. The design size is set first; its
 * ratio and scale are then kept for adapting nodes by name. The free functions measure the window
 * or the design size anew at each call, so they don't depend on the kept values.
 */
#include "core/views/screen_adapter.h"

#include "core/app/profile.h"
#include "engine/scene/image.h"
#include "engine/screen.h"

namespace lumora {

screen_adapter::screen_adapter() { game_adapter = this; }

screen_adapter::~screen_adapter() { game_adapter = nullptr; }

void screen_adapter::initDesignResolution() {
    ratio = api_get_screen_scale();
    // A 3:2 window gives 1080 by 720 and a scale of 0.84375; 16:9 gives 1280 and 1.
    const extent adapted{720 * ratio, 720};
    the_screen().set_design_size(adapted);
    scale = {adapted.width / getDesignResolution().width, 1};
}

std::optional<bool> screen_adapter::AdapterPosition(node* what) const {
    if (!what) return false;
    if (ratio < 1.5f || ratio > 1.8f) return {};

    const auto first_word = what->name().find('_');
    if (first_word == std::string::npos) return false;
    const auto prefix = std::string_view(what->name()).substr(0, first_word + 1);

    // The shift keeps a centred node centred: at 3:2, x = 640 becomes 640 - 0.15625 * 640 = 540,
    // the middle of 1080. Both branches start from the present position, so each node may pass
    // here only once.
    if (prefix == "f_") {
        what->set_scale(scale);
        what->set_x(what->position().x + (scale.x - 1) * getDesignResolution().width / 2);
    } else if (prefix == "auto_") {
        what->set_scale(what->scale().x * scale.x);
        what->set_x(what->position().x * scale.x);
    }
    // Other first words also give true, though the node was left as it is.
    return true;
}

float api_get_screen_scale() {
    constexpr float tablet = 4.f / 3;  // no layout fits into less: a narrower window has bars above and below
    const extent pixels = the_screen().frame_size();
    return std::max(pixels.width / pixels.height, tablet);
}

bool is_iphonex() { return api_get_screen_scale() > long_screen && the_profile().is_ios(); }

bool is_ipa() { return api_get_screen_scale() < 1.45f; }

float winWidth(float share) { return the_screen().design_size().width * share; }

float winHeight(float share) { return the_screen().design_size().height * share; }

void refresh_panel_size(panel& full_screen) {
    full_screen.set_follow(false);
    if (api_get_screen_scale() < long_screen) return;

    constexpr float share = 1455.f / 1560;
    // Scales each x from its present value: 1000 becomes about 933, and a second call would narrow
    // it again.
    for (auto& child : full_screen.children()) child->set_x(child->position().x * share);
    full_screen.set_size({winWidth(share), winHeight()});
}

void gt::setadaptationSize(node& what, float dw, float dh) {
    what.set_size({what.size().width + dw, what.size().height + dh});
}

void gt::setadaptationPos(node& what, float dx, float dy) {
    what.set_position(what.position() + vec2{dx, dy});
}

}  // namespace lumora
