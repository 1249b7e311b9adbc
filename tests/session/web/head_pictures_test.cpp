// What becomes of the picture that another player names as his head.
#include "core/views/resources.h"
#include "engine/drawing/bitmap.h"
#include "engine/system/files.h"
#include "session/web/head_cache.h"
#include "session/with_hall.h"
#include "stand_in/hard_pictures.h"

namespace lumora {
namespace {

namespace fs = std::filesystem;

// Turns the event of a finished download into a line of text holding the path, so a test can ask
// for a head and look at the file it got.
struct head_pictures : with_hall {
    void SetUp() override {
        // The base comes first, since note listens on what with_hall sets up.
        with_hall::SetUp();
        note(ui_notify_headimg_download_success, [](auto& head) { return head.img_path; });
    }

    // The file that is announced; none for a head that is refused.
    std::optional<fs::path> fetch(int user) {
        download_headimg(user, hall.web.url("/heads/his"));
        wait(0);
        // Taking the announcements also empties them, so a fetch can't report the file of the one
        // before.
        const auto announced = take_told();
        return announced.empty() ? std::nullopt : std::optional(announced.front());
    }
};

struct hard_heads : head_pictures, testing::WithParamInterface<hard_picture> {};

TEST_P(hard_heads, are_shown_small_or_not_at_all_also_from_an_older_cache) {
    // The first fetch is made with a good picture and serves to learn where the cache keeps this
    // user's file.
    const auto kept = fetch(1002);
    ASSERT_TRUE(kept);
    const std::string bytes = GetParam().bytes();
    // The same difficult bytes are put into the cache and on the server, so neither place can
    // supply a good picture instead.
    write_whole(*kept, bytes);
    hall.web.spoil("/heads/", {.body = bytes});

    const auto shown = fetch(1002);
    ASSERT_EQ(shown.has_value(), GetParam().is_shown);
    // The count is taken after the second fetch, so the third has to be answered from what is kept
    // or remembered, be it a picture or a refusal.
    const int asked = hall.web.times_asked("/heads/his");
    EXPECT_EQ(fetch(1002), shown);
    EXPECT_EQ(hall.web.times_asked("/heads/his"), asked) << "kept or refused, it is not fetched again";
    if (!shown) return;
    const bitmap head = decode_picture(read_whole(*shown).value());
    // Whatever the size of the source, the file shown is square and between 64 and 256 pixels
    // wide.
    EXPECT_THAT(head.width, testing::AllOf(testing::Ge(64), testing::Le(256), testing::Eq(head.height)));
    // The picture has one colour throughout. The sum of the three differences may reach 7, which
    // leaves room for rounding when it is scaled or packed, but it must be fully opaque.
    const auto is_true = [](color one) {
        const color wanted = hard_picture::all_over;
        return std::abs(one.r - wanted.r) + std::abs(one.g - wanted.g) + std::abs(one.b - wanted.b) < 8 &&
               one.a == 255;
    };
    EXPECT_TRUE(std::ranges::all_of(head.pixels, is_true));
}
INSTANTIATE_TEST_SUITE_P(, hard_heads, testing::ValuesIn(hard_pictures().begin(), hard_pictures().end()));

TEST_F(head_pictures, are_refused_for_their_size_and_fetched_again_after_a_lost_connection) {
    hall.web.spoil("/heads/", {.cut = true});
    EXPECT_FALSE(fetch(1002));
    // 8 << 20 is 8388608 bytes, and the body is one byte longer, just past the limit.
    hall.web.spoil("/heads/", {.body = std::string((8 << 20) + 1, 'x')});
    EXPECT_FALSE(fetch(1002));
    hall.web.spoil("/heads/");
    EXPECT_FALSE(fetch(1002));
    // The cut download and the oversized one make two. The third fetch went to a healthy server
    // but was refused without asking, so the size was remembered while the lost connection wasn't.
    EXPECT_EQ(hall.web.times_asked("/heads/his"), 2);
}

TEST_F(head_pictures, that_came_spoiled_are_asked_for_again_on_a_later_screen) {
    hall.web.spoil("/heads/", {.body = "<html>no picture</html>"});
    EXPECT_FALSE(fetch(1002));
    hall.web.spoil("/heads/");
    EXPECT_FALSE(fetch(1002));
    // A spoiled picture is refused until this call forgets the requests made so far; only then
    // does the healthy answer get through.
    HeadCacheMgr->clearAllRequestIng();
    EXPECT_TRUE(fetch(1002));
}

TEST_F(head_pictures, make_room_in_their_folder_oldest_first) {
    const auto old = [](int age) { return custom_user_head_path() / ("old" + std::to_string(age)); };
    // The files are made in mixed order, so neither their age in the list nor the order of
    // creation fits by chance.
    for (const int age : {3, 9, 1, 8, 2, 7, 4, 6, 5}) {
        write_whole(old(age), "");
        // Resizing changes the time of writing, so the age is set after it.
        fs::resize_file(old(age), 8 << 20);
        fs::last_write_time(old(age), fs::file_time_type::clock::now() - std::chrono::hours(age));
    }
    const auto head = fetch(1002);
    EXPECT_TRUE(head && fs::exists(*head));
    // Nine files of 8 MiB make 72 MiB. The three oldest go, and the 48 MiB of the other six stay
    // beside the new head.
    for (int age = 1; age <= 9; ++age) EXPECT_EQ(fs::exists(old(age)), age <= 6) << age;
}

}  // namespace
}  // namespace lumora
