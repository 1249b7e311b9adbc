// The harbour behind the lobby, and how all of it fits a screen that is narrower than the layout.
#include "core/views/screen_adapter.h"
#include "engine/controls/layout.h"
#include "engine/scene/clip.h"
#include "hall/coins/coin_levels.h"
#include "hall/lobby/hall_view.h"

namespace lumora {

namespace {

constexpr float tablet_width = 960;
constexpr vec2 lamp{128, 306};            // in the lighthouse's picture
constexpr vec2 clip_from_lamp{-28, 192};  // where the beam's clip must lie for its light to start there

// On a tablet, against where the layout would have it there.
struct narrowed {
    const char* name;
    float scale;
    vec2 way;
};

constexpr narrowed on_a_tablet[] = {
    {"Image_left", 0.72f, {-16, 0}}, {"im_wordmark", 0.66f, {0, 0}}, {"im_boat", 0.7f, {-100, -20}},
    {"im_hua", 0.72f, {-72, -110}},  {"center_left", 1, {-9, 43}},   {"panel_center", 0.75f, {-63, 48}},
    {"panel_right", 1, {-19, -72}},
};

// Where the balances leave it too little room to be read, the notice gets a line of its own.
void fit_notice(node& notice, const node& balances) {
    constexpr float least_width = 240, line_height = 64;
    if (notice.size().width >= least_width) return;
    const float left = balances.position().x, right = notice.position().x + notice.size().width;
    notice.set_size({right - left, notice.size().height});
    notice.set_position({left, notice.position().y - line_height});
    arrange_layout(notice);
}

}  // namespace

// Screens between a tablet's and the layout's go a part of the way.
void hall_view::fit_screen() {
    const float laid_out = screen_adapter::getDesignResolution().width;
    const float share = std::max(0.f, (laid_out - winWidth()) / (laid_out - tablet_width));
    for (const auto& [name, scale, way] : on_a_tablet) {
        node& one = get(name);
        one.set_scale(one.scale() * std::lerp(1.f, scale, share));
        one.set_position(one.position() + way * share);
    }
    fit_notice(get("panel_notice"), get("panel_balances"));
    node& harbour = get("im_harbour");
    harbour.set_scale(std::max(1.f, winWidth() / harbour.size().width));
}

// The beam always shines; by chance either it turns, or the water glints.
void hall_view::add_effect() {
    node& sky = get("f_bg");
    add_sky(sky);
    const node& lighthouse = get("Image_left");
    clip* beam = gt::show_ani_atlas(sky, "common/animation/anim/wofa/xnyh.json", "xnyh",
                                    sky.from_window(lighthouse.to_window(lamp + clip_from_lamp)));
    if (!beam) return;
    beam->set_scale(lighthouse.scale());
    if (random_between(1, 2) == 1) return;
    beam->hold();
    node& gulls = get("im_hua");
    add_glints(gulls, {gulls.size().width / 2 - 20, gulls.size().height / 2});
}

}  // namespace lumora
