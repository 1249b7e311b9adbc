/*
 * Checks player portraits by drawing them to a file and reading single pixels, and by following
 * one portrait through its download. The hooks of the client stand for the service that knows
 * addresses and fetches pictures, and events report their results back to the open view. Pictures
 * are written into the test's folder, where the views find them by name.
 */
#include "core/app/hooks.h"
#include "core/views/resources.h"
#include "core/views/view.h"
#include "engine/drawing/bitmap.h"
#include "engine/system/files.h"
#include "with_client.h"

namespace lumora {
namespace {

constexpr color red{200, 0, 0};

struct heads : with_client {
    void SetUp() override {
        with_client::SetUp();
        start();
        write("test/one.json", R"({"size": [1280, 720], "nodes": [{"image": "im_head", "size": [80, 80]}]})");
    }

    std::string red_square(const std::string& name) {
        bitmap square{64, 64, std::vector<color>(64 * 64, red)};
        save_png(square, folder / name);
        return (folder / name).string();
    }

    // The node's own picture of `size` by `size`.
    bitmap drawn(node& what, int size) {
        // Goes through a real file, so the pixels checked are those that were rendered; a missing
        // file makes value() throw and fails the test.
        const auto file = folder / "drawn.png";
        EXPECT_TRUE(the_screen().draw_to_file(what, {float(size), float(size)}, file));
        return decode_picture(read_whole(file.string()).value());
    }
};

// A head from a file and one from a sheet, whose part of the texture is not the whole.
TEST_F(heads, are_round_and_lie_in_their_ring) {
    // The frame takes the 32 by 32 part at 32, 32 of a 64 by 64 picture. A round mask reckoned
    // over the whole texture would miss its middle.
    write("test/sheet.plist",
          R"({"picture": "sheet.png", "frames": {"test/sheet_head.png": [32, 32, 32, 32]}})");
    red_square("test/sheet.png");
    ASSERT_TRUE(pictures().load_sheet("test/sheet.plist"));

    constexpr int size = 120, middle = size / 2;
    for (const std::string& picture : {red_square("head.png"), std::string("test/sheet_head.png")}) {
        auto& around = scene->add<node>();
        around.set_size({size, size});
        auto& place = around.add<image>(HEAD_COMMON_URL);
        place.set_size({100, 100});
        place.set_position({middle, middle});
        ASSERT_TRUE(api_create_circle_ImageView(picture, place, &around));

        const bitmap seen = drawn(around, size);
        // Pixels lie row by row, so y counts whole rows of 120.
        auto at = [&](int x, int y) { return seen.pixels[y * size + x]; };
        EXPECT_EQ(at(middle, middle), red) << picture;
        // The head spans 10 to 110. This point is inside that square but about 64 from the middle,
        // beyond the radius of 50, so it must be clear.
        EXPECT_EQ(at(15, 15).a, 0) << picture << " has a corner";
        // 51 above the middle is just past the radius. The red of the head has no green, so a high
        // green value can only come from the ring.
        const color ring = at(middle, middle - 51);
        EXPECT_TRUE(ring.a > 200 && ring.g > 200) << picture << " has no ring";
        around.remove();
    }
}

TEST_F(heads, replace_the_one_at_their_own_place_only) {
    auto& around = scene->add<node>();
    // Both places have the same parent, so a replacement has to go by the place and not by the
    // parent.
    auto &left = around.add<image>(HEAD_COMMON_URL), &right = around.add<image>(HEAD_COMMON_URL);
    const handle<> first = api_create_circle_ImageView(HEAD_COMMON_URL, left, &around);
    const handle<> beside = api_create_circle_ImageView(HEAD_COMMON_URL, right, &around);
    api_create_circle_ImageView(HEAD_COMMON_URL, right, &around);
    // A step without any time lets the removal take effect before the handles are asked.
    running.step(0);
    EXPECT_TRUE(first);
    EXPECT_FALSE(beside);
}

// Lifts the view's protected portrait methods into reach of the tests.
struct card final : view {
    static constexpr auto layout = "test/one";
    using view::get;
    using view::show_portrait;
};

TEST_F(heads, come_when_they_are_there_and_only_to_their_player) {
    std::set<int> without_address{7};
    // Player 7 counts as still waiting for an address until the set is emptied; the download hook
    // then answers at once, within the call.
    client->hooks.heads.await_address = [&](int user) { return without_address.contains(user); };
    client->hooks.heads.address = [](int user) { return "head of " + std::to_string(user); };
    client->hooks.heads.download = [](int user, const std::string& url) {
        events().raise(ui_notify_headimg_download_success, {user, url});
    };
    card& shown = *open<card>(*scene);
    auto& head = shown.get<image>("im_head");
    auto shows = [&] { return head.picture(); };
    red_square("head of 7");
    red_square("head of 8");

    shown.show_portrait(head, 7);
    running.pass(0.1);
    EXPECT_EQ(shows(), HEAD_COMMON_URL);
    without_address.clear();
    // Emptying the set alone changes nothing on screen; this event makes the view ask again for 7.
    events().raise(ui_notify_update_new_head_url, {7});
    running.pass(0.1);
    EXPECT_EQ(shows(), "head of 7");

    shown.show_portrait(head, 8);
    running.pass(0.1);
    EXPECT_EQ(shows(), "head of 8");
    // A late answer for 7 arrives after the image was given to 8 and must not overwrite it.
    events().raise(ui_notify_headimg_download_success, {7, "head of 7"});
    EXPECT_EQ(shows(), "head of 8") << "the row has another player by now";
}

// A screen full of players must not blink when it opens.
TEST_F(heads, show_in_the_first_picture_when_they_are_at_hand) {
    client->hooks.heads.at_hand = [](int user) { return "head of " + std::to_string(user); };
    red_square("head of 7");
    card& shown = *open<card>(*scene);
    auto& head = shown.get<image>("im_head");
    // No time passes before the check, so the picture has to be set within this very call.
    shown.show_portrait(head, 7);
    EXPECT_EQ(head.picture(), "head of 7");
}

}  // namespace
}  // namespace lumora
