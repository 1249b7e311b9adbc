/*
 * Builds small scenes, has the screen capture a frame into a PNG, decodes that again and compares
 * single pixels with the colours expected there. A test first arranges its nodes, then calls
 * look(), and only then asks at(), which reads the picture taken last and knows nothing of later
 * changes. Other tests need no captured frame: they measure texts, draw one branch into a file, or
 * follow through weak pointers which pictures the store lets go.
 */
#include "engine/drawing/bitmap.h"
#include "engine/scene/image.h"
#include "engine/scene/text.h"
#include "engine/system/files.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

constexpr color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white, black{0, 0, 0};

struct drawing_nodes : with_engine {
    // What the window shows now.
    bitmap seen;

    // The callback has to run within step(0), for it writes to a local variable that is checked
    // right afterwards.
    void look() {
        const auto picture = folder / "seen.png";
        bool saved = false;
        the_screen().capture(picture, [&](bool written) { saved = written; });
        running.step(0);
        ASSERT_TRUE(saved);
        seen = decode_picture(*read_whole(picture.string()));
        // at() takes its scale from this width, so the picture must be exactly as wide as the
        // frame.
        ASSERT_EQ(seen.width, int(the_screen().frame_size().width));
    }

    // In design units.
    color at(float x, float y) const {
        // Design units count upwards from the bottom, rows of pixels downwards from the top. With
        // a scale of 1 and 720 rows, y = 0 reads row 719.
        const float scale = float(seen.width) / the_screen().design_size().width;
        return seen.pixels[std::size_t(seen.height - 1 - int(y * scale)) * std::size_t(seen.width) +
                           std::size_t(x * scale)];
    }

    // A panel is placed by its lower left corner, whereas the tests below place an image by its
    // centre.
    panel& square(node& in, vec2 at, color with, float side = 100) {
        auto& made = in.add<panel>(extent{side, side}, with);
        made.set_position(at);
        return made;
    }

    // Fields of ten pixels each, in rows from the top.
    frame fields(int in_row, std::vector<color> with) {
        // Four colours, two in a row, give 20 by 20 pixels. The pixel at x = 12, y = 13 takes
        // colour 13 / 10 * 2 + 12 / 10 = 3, the last one.
        const int rows = int(with.size()) / in_row;
        std::vector<color> pixels;
        for (int y = 0; y < rows * 10; ++y)
            for (int x = 0; x < in_row * 10; ++x) pixels.push_back(with[y / 10 * in_row + x / 10]);
        return pictures().from_pixels(in_row * 10, rows * 10, pixels);
    }
    frame four() { return fields(2, {red, green, blue, white}); }
};

TEST_F(drawing_nodes, back_to_front_with_colours_that_cascade) {
    panel& box = square(*scene, {100, 100}, white);
    square(box, {0, 0}, white).set_z_order(-1);
    square(box, {50, 50}, white);
    // Set when the white children are already there, so it has to reach them too: white times red
    // is red. The blue one that is added later comes out black, since blue and red share no
    // channel.
    box.set_color(red);
    panel& fading = square(*scene, {400, 100}, white);
    square(fading, {100, 0}, green);
    fading.set_opacity(0);
    // Without this the opacity of 0 would make the green child vanish as well.
    fading.cascade_opacity(false);
    panel& lifted = square(box, {0, 0}, blue, 20);
    // The green square of 30 that follows would cover this one of 20. The global order lifts it
    // above, so (110, 110) shows it and (125, 125) the green beyond its edge.
    lifted.set_global_order(1);
    square(*scene, {100, 100}, green, 30);
    look();
    EXPECT_EQ(at(150, 120), red);
    EXPECT_EQ(at(180, 180), red);    // tinted by its parent
    EXPECT_EQ(at(450, 150), black);  // clear itself
    EXPECT_EQ(at(550, 150), green);  // and its child is not
    EXPECT_EQ(at(125, 125), green);
    EXPECT_EQ(at(110, 110), black);  // blue, seen through the red of its parent, above all
}

TEST_F(drawing_nodes, pictures_the_right_way_up) {
    // The middles of the four quarters of a picture 100 wide, in reading order: the upper two
    // first, as y grows upwards.
    auto shows = [this](float x, float y) {
        return std::array{at(x - 25, y + 25), at(x + 25, y + 25), at(x - 25, y - 25), at(x + 25, y - 25)};
    };
    auto& plain = scene->add<image>();
    plain.show_frame(four());
    EXPECT_EQ(plain.size(), (extent{20, 20}));
    // From 20 units to 100, so that shows() finds the same places as in the pictures with a size
    // of their own.
    plain.set_scale(5);
    plain.set_position({100, 100});
    auto& mirrored = scene->add<image>();
    mirrored.set_size({100, 100});
    // With true the frame is fitted into the size set before. Otherwise the picture would be 20
    // wide, and the samples 25 away from its centre would miss it.
    mirrored.show_frame(four(), true);
    mirrored.set_flipped(true, false);
    mirrored.set_position({300, 100});
    auto& turned = scene->add<image>();
    turned.set_size({100, 100});
    turned.show_frame(four(), true);
    // Clockwise: the blue field from the lower left ends up at the upper left, and the red one at
    // the upper right.
    turned.set_rotation(90);
    turned.set_position({500, 100});
    look();
    EXPECT_EQ(shows(100, 100), (std::array{red, green, blue, white}));
    EXPECT_EQ(shows(300, 100), (std::array{green, red, white, blue}));
    EXPECT_EQ(shows(500, 100), (std::array{blue, red, white, green}));
}

// And out of more textures than it holds.
TEST_F(drawing_nodes, more_pictures_than_fit_into_a_batch) {
    const auto color_of = [](int i) { return color{0, 255, std::uint8_t(i % 11 * 25)}; };
    // Rows of 250, five units apart, while each picture is four wide, so no two overlap and each
    // centre shows one picture alone. The last of the 68 rows lies at 67 * 5 + 3 = 338.
    const auto place_of = [](int i) { return vec2{float(i % 250 * 5 + 3), float(i / 250 * 5 + 3)}; };
    std::vector<frame> sheets;
    // Eleven separate textures, used in turn. A picture drawn with its neighbour's texture shows
    // another blue: number 12 needs 25, number 13 needs 50.
    for (int i = 0; i < 11; ++i) sheets.push_back(fields(1, {color_of(i)}));
    for (int i = 0; i < 17'000; ++i) {
        auto& one = scene->add<image>();
        one.show_frame(sheets[std::size_t(i) % sheets.size()], true);
        one.set_size({4, 4});
        one.set_position(place_of(i));
    }
    look();
    int wrong = 0;
    for (int i = 0; i < 17'000; ++i) wrong += at(place_of(i).x, place_of(i).y) != color_of(i);
    EXPECT_EQ(wrong, 0);
}

TEST_F(drawing_nodes, a_picture_decoded_ahead_and_again_for_the_next_window) {
    const auto file = folder / "ahead.png";
    ASSERT_TRUE(save_png({1, 1, {green}}, file));
    scene->add<image>(file.string()).set_size({200, 200});
    pictures().decode_ahead();
    for (int window = 0; window < 2; ++window) {
        look();
        EXPECT_EQ(at(50, 50), green);
        // Takes effect for the second round, in which the same node must show its picture again in
        // a frame of this size.
        the_screen().set_frame_size({1280, 720});
    }
}

TEST_F(drawing_nodes, stretches_the_middle_of_a_nine_slice) {
    auto& field = scene->add<image>();
    field.show_frame(fields(3, {red, red, red, red, green, red, red, red, red}));
    // The picture of 30 by 30 pixels is drawn from 50 to 150. Its borders stay 10 wide, so green
    // runs from 60 to 140. Stretched evenly, each field would be 33 wide, and both 65 and 135
    // would be red.
    field.set_nine_slice({10, 10, 10, 10});
    field.set_size({100, 100});
    field.set_position({100, 100});
    look();
    EXPECT_EQ(at(55, 100), red);
    EXPECT_EQ(at(65, 65), green);
    EXPECT_EQ(at(135, 135), green);
}

TEST_F(drawing_nodes, only_within_clips_and_masks) {
    panel& window = square(*scene, {100, 100}, blue);
    window.set_clipping(true);
    // Reaches from 150 to 250, past the edge of its parent at 200, so (225, 175) must stay black.
    square(window, {50, 50}, red);

    // A green square of 100 seen through a hole of 60 that begins 20 from its corner. At x = 300
    // the hole spans 320 to 380. Inverted, the green shows everywhere but in the hole.
    auto cut = [this](vec2 at, bool inverted) {
        auto& made = scene->add<clipping>();
        made.set_position(at);
        auto hole = std::make_unique<panel>(extent{60, 60}, white);
        hole->set_position({20, 20});
        made.set_mask(std::move(hole));
        made.set_inverted(inverted);
        square(made, {0, 0}, green);
        return &made;
    };
    cut({300, 100}, false);
    clipping* around = cut({500, 100}, true);
    // Within another one.
    auto& inner = around->add<clipping>();
    // Lets red through in the lower half only, and the hole of the outer clipping still applies:
    // (505, 105) is red, (505, 195) keeps the green, and (550, 150) in the hole is black.
    inner.set_mask(std::make_unique<panel>(extent{100, 50}, white));
    square(inner, {0, 0}, red);
    square(*scene, {700, 100}, blue);
    look();
    EXPECT_EQ(at(175, 175), red);
    EXPECT_EQ(at(225, 175), black);
    EXPECT_EQ(at(350, 150), green);
    EXPECT_EQ(at(305, 105), black);
    EXPECT_EQ(at(550, 150), black);
    EXPECT_EQ(at(505, 105), red);
    EXPECT_EQ(at(505, 195), green);
    EXPECT_EQ(at(750, 150), blue);  // the masks are gone
}

TEST_F(drawing_nodes, with_programs_of_its_own) {
    auto shown = [this](float x, std::shared_ptr<effect> how) {
        auto& made = scene->add<image>();
        made.set_size({100, 100});
        made.show_frame(four(), true);
        made.set_position({x, 100});
        made.set_effect(std::move(how));
        made.set_opacity(128);
    };
    shown(100, grey_effect());
    // The left half of the mask is opaque, the right half clear. Its black does not darken the red
    // on the left, so only its alpha counts. There the opacity of 128 does apply and gives 128 of
    // red on black.
    shown(300, mask_effect(fields(2, {black, {0, 0, 0, 0}})));
    // The program replaces the whole result, alpha included, so full red is expected in spite of
    // the opacity of 128.
    auto red_only = effect::make("result = vec4(much, 0.0, 0.0, 1.0);", {"much"});
    red_only->set("much", 1);
    shown(500, red_only);
    look();
    EXPECT_EQ(at(75, 125), (color{76, 76, 76}));  // the opacity does not count
    EXPECT_EQ(at(275, 125), (color{128, 0, 0}));
    EXPECT_EQ(at(325, 125), black);
    EXPECT_EQ(at(500, 100), red);
}

TEST_F(drawing_nodes, one_branch_into_a_file_on_a_clear_ground) {
    panel ground({40, 20}, red);
    ground.set_opacity(128);
    const auto file = folder / "part.png";
    ASSERT_TRUE(the_screen().draw_to_file(ground, {80, 20}, file));
    const auto bytes = *read_whole(file.string());
    EXPECT_EQ(picture_size(bytes), (extent{80, 20}));
    const bitmap drawn = decode_picture(bytes);
    // Row 10, column 20 lies within the panel of 40 units. Column 60 below lies to the right of
    // it, where nothing was drawn.
    EXPECT_EQ(drawn.pixels[10 * 80 + 20].a, 128);
    EXPECT_EQ(drawn.pixels[10 * 80 + 60].a, 0);
}

TEST_F(drawing_nodes, on_screens_of_any_shape) {
    for (auto [window, units] :
         {std::pair{extent{1024, 768}, extent{960, 720}}, {extent{1584, 720}, extent{1584, 720}}}) {
        the_screen().set_frame_size(window);
        the_screen().set_design_size(units);
        scene->remove_children();
        // In the upper right corner, which moves with the design size. A wrong scale or offset
        // would push it away from the samples two units from the edges.
        square(*scene, {units.width - 100, units.height - 100}, green);
        look();
        EXPECT_EQ(at(units.width - 2, units.height - 2), green);
        EXPECT_EQ(at(units.width - 102, units.height - 2), black);
    }
}

TEST_F(drawing_nodes, pictures_from_files_sheets_and_their_parts) {
    panel sheet({40, 20}, red);
    auto& right = sheet.add<panel>(extent{20, 20}, green);
    right.set_position({20, 0});
    ASSERT_TRUE(the_screen().draw_to_file(sheet, {40, 20}, folder / "icons.png"));
    // The four numbers are x, y, width and height, so the coin is the green right half of the
    // sheet.
    write("icons.plist", R"({"picture": "icons.png", "frames": {"coin.png": [20, 0, 20, 20]}})");
    write("bare.plist", R"({"picture": "gone.png", "frames": {}})");
    write("broken.plist", R"({"picture": "icons.png", "frames": {"coin.png": [20]}})");

    EXPECT_FALSE(pictures().has("coin.png"));
    EXPECT_TRUE(pictures().load_sheet("icons.plist"));
    // Neither failing sheet may disturb the good one: the coin below still comes from it. Each
    // adds one warning, which makes the two counted further down.
    EXPECT_FALSE(pictures().load_sheet("broken.plist"));
    EXPECT_FALSE(pictures().load_sheet("bare.plist"));
    auto& coin = scene->add<image>("coin.png");
    EXPECT_EQ(coin.size(), (extent{20, 20}));
    coin.set_position({10, 10});
    auto& part = scene->add<image>();
    // The left ten pixels of the red half. At x = 105 the part covers 100 to 110, clear of the
    // coin.
    EXPECT_TRUE(part.show_part("icons.png", {{0, 0}, {10, 20}}));
    part.set_position({105, 10});
    EXPECT_EQ(warnings.size(), 2u);

    auto& missing = scene->add<image>("nothing.png");
    EXPECT_FALSE(missing.show_picture("nothing.png"));
    EXPECT_EQ(warnings.size(), 3u);  // logged once
    look();
    EXPECT_EQ(at(10, 10), green);
    EXPECT_EQ(at(105, 10), red);
}

TEST_F(drawing_nodes, no_picture_that_lies_about_itself) {
    // Headers that ask for 64 GB, for nothing, and for more than there is.
    std::string huge =
        "\x89PNG\r\n\x1a\n" + std::string("\0\0\0\rIHDR\0\1\0\0\0\1\0\0", 16) + std::string(20, '\0');
    EXPECT_FALSE(pictures().decode(huge));
    EXPECT_FALSE(pictures().decode(""));
    EXPECT_FALSE(pictures().decode("<html>not found</html>"));
    EXPECT_FALSE(pictures().decode("\xff\xd8\xff\xe0\xff\xff"));

    const std::string whole = encode_png({16, 16, std::vector<color>(16 * 16, red)});
    // Cut four bytes into the compressed data. The header is intact, so there is a frame of the
    // right size, but nothing red may appear in it.
    const frame broken = pictures().decode(whole.substr(0, whole.find("IDAT") + 8));
    ASSERT_TRUE(broken);
    auto& shown = scene->add<image>();
    shown.show_frame(broken);
    shown.set_position({8, 8});
    look();
    EXPECT_EQ(at(8, 8), black);
}

// --- texts

TEST_F(drawing_nodes, texts_that_wrap_where_a_reader_expects_it) {
    const text_style style{.size = 20};
    EXPECT_EQ(measure_text("加入房间", style), (extent{80, 25}));
    // Two characters of 20 fit into 45, a third does not. The width is that of the widest line,
    // 40, and not the limit. Each line is 25 high.
    EXPECT_EQ(measure_text("加入房间", style, 45), (extent{40, 50}));
    EXPECT_EQ(measure_text("加入，房间", style, 45), (extent{40, 75}));  // no line begins with a comma
    // The empty line between the two counts as a line: 3 * 25 = 75.
    EXPECT_EQ(measure_text("一\n\n二", style), (extent{20, 75}));
    EXPECT_EQ(measure_text("go to Lumora", style, 75).height, 50);
    EXPECT_GT(measure_text("加", {.size = 20, .heavy = weight::bold}).width, 0);
    // What no font has
    EXPECT_EQ(measure_text("牌友👨‍👩‍👧😀", style), measure_text("牌友☆", style));
    EXPECT_EQ(measure_text("a\tb\r", style), measure_text("ab", style));

    label words("加入房间", 20);
    words.set_area({45, 0});
    // An area with a width fixes the width of the label at 45, though the text is only 40 wide.
    // The height of 0 leaves the height to the text.
    EXPECT_EQ(words.size(), (extent{45, 50}));
    words.set_area({});
    EXPECT_EQ(words.size(), (extent{80, 25}));
}

TEST_F(drawing_nodes, letters_in_their_colour_and_place) {
    auto& solid = scene->add<label>("■", 100, red);  // as wide as a Chinese character
    solid.set_area({300, 200});
    // The area spans 0 to 300 and 0 to 200. At size 100 a line is 125 high, so the character
    // stands between x = 200 and 300 with its middle near y = 62, and y = 180 lies above it.
    solid.set_alignment(align::right, align_vertical::bottom);
    solid.set_position({150, 100});
    look();
    EXPECT_EQ(at(250, 62), red);
    EXPECT_EQ(at(50, 62), black);
    EXPECT_EQ(at(250, 180), black);
}

TEST_F(drawing_nodes, a_new_scene_keeps_only_the_pictures_that_it_shows) {
    const char *shared = "common/load_img/login_wx.png", *left_behind = "common/load_img/login_qq.png";
    for (const char* name : {shared, left_behind}) scene->add<image>(name);
    // Weak pointers, so that the test itself does not keep the pictures alive.
    const std::weak_ptr kept = pictures().find(shared).from, dropped = pictures().find(left_behind).from;
    auto next = std::make_unique<node>();
    // The next scene takes hold of the shared picture before the old one goes, so the very same
    // object must survive and not merely be loaded again.
    next->add<image>(shared);
    the_screen().replace_scene(std::move(next));
    running.step(0);
    EXPECT_EQ(kept.lock(), pictures().find(shared).from);
    EXPECT_TRUE(dropped.expired());
}

TEST_F(drawing_nodes, a_long_list_drops_the_pictures_that_it_has_flown_past) {
    const auto file = [this](int number) { return (folder / (std::to_string(number) + ".png")).string(); };
    // At four bytes a pixel each picture takes 4 MiB once decoded, 48 MiB for all twelve.
    save_png({1024, 1024, std::vector<color>(1024 * 1024, red)}, file(0));
    for (int number = 1; number < 12; ++number) std::filesystem::copy_file(file(0), file(number));
    scene->add<image>(file(0));
    // Number 0 is held by a node in the scene, while nobody shows number 1. So the ten that follow
    // may push out only the latter.
    const std::weak_ptr kept = pictures().find(file(0)).from, passed = pictures().find(file(1)).from;
    for (int number = 2; number < 12; ++number) pictures().find(file(number));
    EXPECT_EQ(kept.lock(), pictures().find(file(0)).from);
    EXPECT_TRUE(passed.expired());
    EXPECT_TRUE(pictures().find(file(1))) << "it comes back";
}

}  // namespace
}  // namespace lumora
