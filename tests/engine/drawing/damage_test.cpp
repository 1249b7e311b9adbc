// Painting only what has changed must not show.
#include <random>

#include "engine/drawing/canvas.h"
#include "engine/scene/image.h"
#include "engine/scene/text.h"
#include "engine/scene/tree.h"
#include "engine/window.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

// The design size, which paint() also passes as the window's size.
constexpr extent units{640, 360};

struct painted_in_parts : with_engine {
    window shown{"test", units, true};
    const window::painter all = [this](canvas& on) { tree::draw_scene(*scene, on); };
    // The seed is fixed, so a run that fails in some frame can be repeated.
    std::mt19937 chance{7};

    float some(float most) { return std::uniform_real_distribution(0.f, most)(chance); }

    // Random red and green in each pixel make a picture that is stale or shifted by a single pixel
    // differ from what belongs there. The alpha decides whether it hides what lies behind it.
    frame noise(std::uint8_t alpha) {
        std::vector<color> pixels(32 * 32);
        for (color& each : pixels) each = {std::uint8_t(chance()), std::uint8_t(chance()), 90, alpha};
        return pictures().from_pixels(32, 32, pixels);
    }
    image& put(node& in, const frame& picture, extent size) {
        auto& made = in.add<image>();
        made.show_frame(picture);
        made.set_size(size);
        made.set_position({units.width / 2, units.height / 2});
        return made;
    }
    double paint() {
        shown.paint(units, all);
        return shown.painted_share();
    }
    // By more than the driver's rounding, which differs between its programs.
    int pixels_unlike_the_whole() {
        // The order matters: what painting in parts has left is read first, and only then is the
        // whole painted to compare with it.
        const bitmap parts = shown.read(), whole = shown.paint_apart(units, all);
        int unlike = 0;
        for (std::size_t i = 0; i < whole.pixels.size(); ++i) {
            const color a = parts.pixels[i], b = whole.pixels[i];
            // The widest of the three differences decides: a channel that is off by 3 passes, one
            // that is off by 4 counts. Alpha is not compared.
            unlike += std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > 3;
        }
        return unlike;
    }
};

TEST_F(painted_in_parts, a_frame_equals_the_frame_painted_whole) {
    put(*scene, noise(255), units);
    auto& masked = scene->add<clipping>();
    masked.set_mask(std::make_unique<panel>(extent{300, 200}, color{}));
    auto& cut = scene->add<panel>(extent{200, 150}, color{0, 0, 90, 120});
    cut.set_clipping(true);
    const auto fading = effect::make("result.a *= share;", {"share"});

    auto& plain = scene->add<panel>(extent{250, 180}, color{200, 40, 40});

    std::vector<node*> things = {masked.mask(), &cut, &plain};
    for (node* in : std::initializer_list<node*>{scene, &masked, &cut})
        for (const int alpha : {255, 255, 130})
            things.push_back(&put(*in, noise(std::uint8_t(alpha)), {some(200), some(200)}));
    // Indices 0 to 2 are the mask, the cut and the plain panel, and 3 to 5 the scene's own
    // pictures. So this is an opaque picture that the effect makes translucent as its share falls.
    static_cast<image*>(things[4])->set_effect(fading);
    auto& words = scene->add<label>("灯塔", 30);
    things.push_back(&words);

    for (int frame = 0; frame < 120; ++frame) {
        node& one = *things[chance() % things.size()];
        switch (chance() % 8) {
            case 0: one.set_rotation(some(1) < 0.5f ? 0 : some(360)); break;
            // A hidden node comes back for certain, and a visible one is hidden about half the
            // time, so the scene does not empty itself.
            case 1: one.set_visible(!one.visible() || some(1) < 0.5f); break;
            case 2: one.set_opacity(some(1) < 0.5f ? 255 : int(some(255))); break;
            case 3: one.set_z_order(1 + int(some(3))); break;
            case 4: words.set_text("第" + std::to_string(frame) + "局"); break;
            case 5: fading->set("share", some(1)); break;
            // Takes 6 and 7, so moves come up twice as often as any other change.
            default: one.set_position({some(units.width), some(units.height)});
        }
        paint();
        ASSERT_EQ(pixels_unlike_the_whole(), 0) << "frame " << frame;
        shown.show();
    }
}

TEST_F(painted_in_parts, only_what_has_changed_and_can_be_seen_is_painted) {
    put(*scene, noise(255), units);
    auto& mover = put(*scene, noise(130), {20, 20});
    paint();
    paint();  // by now it is known what is opaque
    EXPECT_EQ(paint(), 0);
    mover.set_x(330);
    // The old and the new place together cover 30 by 20 units, about 0.26% of the window. The
    // bounds of 0.5% and 3.5% leave room for painting somewhat more than that.
    EXPECT_NEAR(paint(), 0.02, 0.015);

    put(*scene, noise(255), {300, 300});
    paint();
    paint();
    // The picture added last spans 170 to 470 across and 30 to 330 upwards, so it hides the mover
    // both where it was and where it goes.
    mover.set_x(310);
    EXPECT_EQ(paint(), 0);
}

TEST_F(painted_in_parts, a_plain_colour_covers_unless_something_shows_through) {
    auto& mover = put(*scene, noise(130), {20, 20});
    auto& cover = scene->add<panel>(units, color{250, 240, 220});
    for (const int opacity : {255, 254}) {
        cover.set_opacity(opacity);
        paint();
        // The opacity serves as a position that differs in each round, so that the mover really
        // moves.
        mover.set_x(float(opacity));
        EXPECT_EQ(paint() == 0, opacity == 255);
    }
}

}  // namespace
}  // namespace lumora
