/*
 * Plays clips from a small movement file written for each test and reads their state from the
 * place of one part. A clip that has played once removes itself from the scene unless told to
 * stay, so tests that reach that point watch it through a handle, which turns false, and no longer
 * through the plain pointer.
 */
#include "engine/scene/clip.h"

#include "engine/scene/image.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct clips : with_engine {
    clip* one = nullptr;
    int cycles = 0;

    void SetUp() override {
        with_engine::SetUp();
        write("ani/face.json", R"({"size": [100, 80], "movements": {
            "laugh": {"seconds": 1, "parts": [{"picture": "", "at": [10, 0], "move": [[0, [0, 0]], [1, [20, 0]]],
                                               "parts": [{"picture": "", "opacity": 100}]}]},
            "cry": {"seconds": 2, "parts": []}}})");
        ASSERT_TRUE(clip::add_file("ani/face.atlas"));
        one = static_cast<clip*>(&scene->adopt(clip::make("face")));
        one->on_cycle([this] { ++cycles; });
    }
    void TearDown() override { clip::drop_file("ani/face.json"); }
    // The middle of the face, (50, 40), and "at" make (60, 40); "move" adds up to 20 to x within
    // the second.
    vec2 part() const { return one->children()[0]->children()[0]->position(); }
};

TEST_F(clips, played_once_remove_themselves_or_stay) {
    one->play("cry");
    EXPECT_EQ(one->seconds(), 2);
    // First means first in the file, "laugh", though "cry" comes before it in the alphabet.
    one->play("unknown");  // the first one
    EXPECT_EQ(part(), (vec2{60, 40}));
    running.pass(0.5);
    EXPECT_NEAR(part().x, 70, 0.5);
    one->stay_at_end(true);
    running.pass(1);
    EXPECT_EQ(part(), (vec2{80, 40}));
    EXPECT_FALSE(one->playing());
    one->stay_at_end(false);
    one->play();
    const handle<clip> still = one;
    running.pass(1.1);
    EXPECT_FALSE(still);
    EXPECT_EQ(cycles, 2);
}

TEST_F(clips, tell_of_each_cycle_and_can_be_held) {
    one->play("laugh", true);
    running.pass(2.5);
    EXPECT_EQ(cycles, 2);
    one->hold();
    running.pass(3);
    EXPECT_EQ(cycles, 2);
    EXPECT_NEAR(part().x, 70, 0.5);
    one->set_speed(2);
    one->resume();
    // Half of the cycle is left, which takes 0.25 seconds at double speed.
    running.pass(0.3);
    EXPECT_EQ(cycles, 3);
}

TEST_F(clips, may_start_anew_when_they_end) {
    // Replaces the counter from SetUp. The clip must look whether it was started anew before it
    // removes itself: it ends at 1, 2 and 3 seconds, and only the last end is final.
    one->on_cycle([this] {
        if (++cycles < 3) one->play();
    });
    one->play();
    const handle<clip> still = one;
    running.pass(2.5);
    EXPECT_TRUE(still);
    running.pass(1);
    EXPECT_FALSE(still);
    EXPECT_EQ(cycles, 3);
}

TEST_F(clips, are_null_when_there_is_none) {
    EXPECT_FALSE(clip::add_file("ani/missing.json"));
    EXPECT_FALSE(clip::make("missing"));
    EXPECT_FALSE(clip::from_file("ani/missing.json"));
}

TEST_F(clips, turn_the_pages_of_a_book) {
    node& book = scene->adopt(flip_book({"a", "b", "c"}, 0.5));
    // Each page stays for 0.5 seconds, so "c" shows from 1 to 1.5, and at 1.6 the book is back at
    // "a".
    running.pass(1.1);
    EXPECT_EQ(static_cast<image&>(book).picture(), "c");
    running.pass(0.5);
    EXPECT_EQ(static_cast<image&>(book).picture(), "a");
}

}  // namespace
}  // namespace lumora
