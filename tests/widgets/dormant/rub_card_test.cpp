/*
 * Checks the rubbed card at two levels: first the curl formulas as plain functions, then
 * RubCardLayer in a running client. The rubbing fixture paints plain colours in place of the art,
 * deals a layer, drags its edge and reads pixels back from a captured frame as colour letters.
 * Time moves in steps of a sixtieth of a second, so a test can name the frame on which something
 * happens. The layer's callback raises calls, and the handle turns false once the layer has gone.
 */
#include <numbers>

#include "engine/drawing/bitmap.h"
#include "engine/system/census.h"
#include "engine/system/files.h"
#include "widgets/dormant/rub_card_layer.h"
#include "with_client.h"

namespace lumora {
namespace {

constexpr float pi = std::numbers::pi_v<float>;

TEST(curl_programs, roll_the_edge_over_a_cylinder_and_tip_the_card_about_its_middle) {
    // from and to are measured along the rub, on a card 100 long with a full radius of 10. A short
    // curl has a smaller radius: at ratio 0.2 the half turn is 20 long, so the radius is 20 / pi,
    // and the point at 10, a quarter turn in, lies at 20 - 20 / pi. The full radius is reached at
    // ratio pi / 10.
    const struct {
        float ratio, tilt, from, to;
    } cases[] = {
        {0, 0, 30, 30},
        {0.2f, 0, 0, 20},             // the edge is under the finger
        {0.2f, 0, 10, 20 - 20 / pi},  // on a cylinder that still grows
        {0.2f, 0, 21, 21},
        {pi / 10 - 1e-5f, 0, 5 * pi, 10 * pi - 10},  // no jump where it has its radius
        {pi / 10 + 1e-5f, 0, 5 * pi, 10 * pi - 10},
        {1, 0, 34, 66},      // turned over
        {1, 0, 50, 55.71f},  // the cylinder's lowest
        {0, -pi / 3, 0, 25},
        {0, -pi / 3, 100, 75},
        {1, -pi / 3, 0, 92.32f},  // what lies on top is lifted
    };
    // At ratio 1 the roll begins at (100 + 10 pi) / 2 = 65.71, so the point at 50, a quarter turn
    // in, lies 10 lower at 55.71. Beyond the half turn a point lands at 100 minus its place: 34
    // gives 66. Tilted by 60 degrees, 0 moves to 50 - 25 = 25, and the turned edge, lifted by 20,
    // to 75 + 20 * sin 60 = 92.32.
    for (const auto& [ratio, tilt, from, to] : cases) {
        SCOPED_TRACE(testing::Message() << ratio << " " << tilt << " " << from);
        // The length of 100 is the height for the upward program and the width for the two
        // sideways ones. From right to left must be the mirror image, hence 100 - from and 100 -
        // to.
        const curl_uniforms high{ratio, 10, 300, 100, {}, tilt}, wide{ratio, 10, 100, 300, {}, tilt};
        EXPECT_NEAR(moveGlProgram({{7, from}}, high).at.y, to, 0.01);
        EXPECT_NEAR(lTRGlProgram({{from, 7}}, wide).at.x, to, 0.01);
        EXPECT_NEAR(rTLGlProgram({{100 - from, 7}}, wide).at.x, 100 - to, 0.01);
    }
}

// The card is 595 by 425, in the middle of 1280 by 720.
struct rubbing : with_client {
    // 0x1d is 16 + 13, which is why its face is painted as suit16_13.
    static constexpr int king_of_clubs = 0x1d;
    static constexpr float left = 342.5f, right = 937.5f, bottom = 147.5f, top = 572.5f;
    handle<RubCardLayer> layer;
    int calls = 0;

    void SetUp() override {
        with_client::SetUp();
        start();
        paint("cardback", {500, 700}, "bbbb");
        paint("suit16_13", {425, 595}, "rgyw");
        files().add_search_path(folder / "plain");
    }

    static color ink(char name) {
        const auto has = [name](std::string_view those) {
            return std::uint8_t(those.find(name) != those.npos ? 255 : 0);
        };
        return {has("ryw"), has("gyw"), has("bw")};
    }

    // In place of the art: four plain quarters, from the top left row by row.
    void paint(const std::string& name, extent size, std::string_view quarters) {
        bitmap plain{int(size.width), int(size.height)};
        for (int y = 0; y < plain.height; ++y)
            for (int x = 0; x < plain.width; ++x)
                plain.pixels.push_back(ink(quarters[2 * y / plain.height * 2 + 2 * x / plain.width]));
        files().make_folders("plain/game_common/cuo_pai");
        ASSERT_TRUE(save_png(plain, folder / "plain/game_common/cuo_pai" / (name + ".png")));
    }

    void deal(int card = king_of_clubs) {
        // node::remove is named outright because the layer's own remove can leave it running for a
        // while, as the last test shows.
        if (layer) layer->node::remove();
        auto made = api_create_rub_card_layer(card, [this] { ++calls; });
        // The handle is taken before the layer moves into the scene, since made gives it up there.
        layer = *made;
        scene->adopt(std::move(made));
    }
    void rub(vec2 from, vec2 to) {
        swipe(from, to);
        the_screen().release(to);
    }
    void frames(int count) {
        while (count-- > 0) running.step(1. / 60);
    }
    node* face() const { return layer->child(RubCardLayer::face_tag); }

    // The colours at these places by their letters, a dot for what is none of the card's.
    std::string seen(std::initializer_list<vec2> places) {
        the_screen().capture(folder / "seen.png", [](bool) {});
        running.step(0);
        const bitmap window = decode_picture(read_whole((folder / "seen.png").string()).value());
        std::string letters;
        for (const vec2 at : places) {
            // Points count from the bottom and the rows of the bitmap from the top, so y is turned
            // about.
            const color there = window.pixels.at((window.height - 1 - int(at.y)) * window.width + int(at.x));
            // The dot matches whatever the colour is, so the search ends before the closing zero
            // of the literal.
            letters +=
                *std::ranges::find_if("brgyw.", [&](char name) { return name == '.' || ink(name) == there; });
        }
        return letters;
    }
};

// Upright, the face is red and green above yellow and white.
TEST_F(rubbing, the_turned_part_shows_the_face_unmirrored_from_each_edge) {
    deal();
    EXPECT_EQ(seen({{left + 2, bottom + 2}, {right - 2, top - 2}, {left - 2, 360}, {640, top + 2}}), "bb..");

    // The turned edge follows the finger to 500. Above it the back still shows, below it the face
    // as far down as the fold, and at 342 the card has already left the table.
    swipe({640, bottom}, {640, 500});
    EXPECT_EQ(seen({{500, 504}, {500, 496}, {780, 496}, {500, 355}, {500, 342}}), "bgwg.");
    the_screen().release({640, 500});

    swipe({left, 360}, {800, 360});
    EXPECT_EQ(seen({{804, 450}, {796, 450}, {796, 250}, {612, 450}, {598, 450}}), "brgr.");
    the_screen().release({800, 360});

    swipe({right, 360}, {480, 360});
    EXPECT_EQ(seen({{476, 450}, {484, 450}, {484, 250}, {668, 450}, {682, 450}}), "bywy.");
    the_screen().release({480, 360});
    EXPECT_EQ(seen({{484, 450}, {right - 2, 450}}), "bb") << "it has fallen back";
}

TEST_F(rubbing, only_a_rub_from_an_edge_to_the_opposite_one_opens_it) {
    // A start 140 to either side of the edge still counts, and for the bottom edge it may even lie
    // beside the card, as x = 20 does. The way across must be complete: 4 short of the top opens
    // nothing.
    const struct {
        vec2 from, to;
        std::optional<float> turn;
    } cases[] = {
        {{640, bottom}, {640, top}, -90},
        {{20, bottom - 140}, {20, 700}, -90},
        {{640, bottom}, {640, top - 4}},
        {{left + 140, 400}, {1200, 100}, 90},
        {{right + 140, 400}, {left, 400}, 90},
        {{left + 20, bottom + 20}, {left + 20, 700}},  // in a corner the side wins
        {{left, 400}, {0, 400}},
        {{640, 400}, {640, 700}},
    };
    for (const auto& [from, to, turn] : cases) {
        deal();
        rub(from, to);
        frames(25);
        EXPECT_EQ(face() ? std::optional(face()->rotation()) : std::nullopt, turn) << from.x << " " << from.y;
    }
}

TEST_F(rubbing, it_tips_is_gone_and_lies_open_on_the_twentieth_frame) {
    deal();
    rub({left, 360}, {right + 10, 360});
    // seen() steps a frame as well, so the count runs 10 + 1 + 1 + 1 + 6 = 19 without a call, and
    // the next frame is the twentieth.
    frames(10);
    EXPECT_EQ(seen({{800, 450}, {right - 20, 450}}), "r.");
    frames(1);
    EXPECT_EQ(seen({{800, 450}}), ".");
    tap(vec2{640, bottom});
    frames(6);
    EXPECT_EQ(calls, 0);
    frames(1);
    EXPECT_EQ(calls, 1);
    ASSERT_TRUE(face());
    EXPECT_EQ(face()->rotation(), 90) << "a touch meanwhile turns nothing";
    const std::initializer_list<vec2> quarters{{500, 450}, {780, 450}, {500, 250}, {780, 250}};
    EXPECT_EQ(seen(quarters), "yrwg");
    face()->set_visible(false);
    EXPECT_EQ(seen(quarters), "yrwg") << "the flat pass below it";

    rub({640, bottom}, {640, 700});
    frames(60);
    EXPECT_EQ(calls, 1);
}

TEST_F(rubbing, each_face_is_put_together_from_its_pictures) {
    // The low four bits are the rank and the rest is the suit: 0x2a is 32 + 10 and 79 is 64 + 15.
    // Suits 0 and 32 take red ranks here, 48 a dark one.
    const std::pair<int, const char*> cases[] = {{0x01, "suit0_1 red1 suit0 "},
                                                 {0x2a, "suit32_10 red10 suit32 "},
                                                 {0x3c, "suit48_12 dark12 suit48 "},
                                                 {79, "suit64_15 jack15 "}};
    for (const auto& [card, names] : cases) {
        deal(card);
        rub({640, bottom}, {640, 700});
        frames(20);
        std::string shown;
        for (const auto& each : face()->children())
            shown += std::filesystem::path(static_cast<image&>(*each).picture()).stem().string() + " ";
        EXPECT_EQ(shown, names);
    }
    EXPECT_EQ(warnings, std::vector<std::string>{});
}

TEST_F(rubbing, it_takes_every_touch_until_it_leaves_and_leaves_nothing_behind) {
    // The panel lies below the layer and counts the presses that come through to it.
    int pressed = 0;
    scene->add<panel>(scene->size()).on_touch([&](const touch& what) {
        pressed += what.phase == touch::began;
    });
    seen({});
    const census before = alive;

    deal();
    rub({640, bottom}, {640, 700});
    frames(20);
    seen({});
    tap(vec2{1136, 630});
    EXPECT_TRUE(layer);
    tap(vec2{1135, 665});
    EXPECT_FALSE(layer) << "the close zone, edges included";
    EXPECT_EQ(pressed, 0);
    frames(20);  // the wait for a second tap is a timer too
    seen({});
    EXPECT_EQ(alive, before);

    deal();
    rub({640, bottom}, {640, 700});
    // Removed while it tips, the layer runs on for now. 30 frames later it must have gone with all
    // its objects and without a call.
    layer->remove();
    EXPECT_TRUE(layer->running());
    frames(30);
    EXPECT_EQ(calls, 1) << "the second was taken away while it tipped";
    EXPECT_EQ(alive, before);
}

}  // namespace
}  // namespace lumora
