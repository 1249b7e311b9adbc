/*
 * Drives a frame clock by hand and checks when its entries are called: once after a time, or again
 * and again, until they are cancelled.
 */
#include "engine/system/clock.h"

#include <gtest/gtest.h>

namespace lumora {
namespace {

struct time_passes : testing::Test {
    frame_clock clock;
    std::string told;

    void pass(int frames) {
        for (; frames > 0; --frames) clock.step(1. / 60);
    }
};

TEST_F(time_passes, in_order_of_due_time_then_of_making) {
    clock.after(0.2, [&] { told += "c"; });
    clock.after(0.1, [&] { told += "a"; });
    clock.after(0.1, [&] { told += "b"; });
    clock.step(1);
    EXPECT_EQ(told, "abc");
}

TEST_F(time_passes, and_zero_seconds_are_the_next_frame) {
    std::function<void()> again = [&] {
        told += ".";
        clock.after(0, again);
    };
    again();
    EXPECT_EQ(told, ".");
    // However long the step, an entry made during it waits for the next one, or this would never
    // end.
    clock.step(5);
    EXPECT_EQ(told, "..");
}

TEST_F(time_passes, and_a_second_of_frames_is_a_second) {
    clock.after(1, [&] { told += "!"; });
    pass(59);
    EXPECT_EQ(told, "");
    // Sixty times 1/60 may not fall short of 1 by rounding.
    pass(1);
    EXPECT_EQ(told, "!");
}

TEST_F(time_passes, and_what_repeats_gets_all_of_it) {
    int calls = 0, beats = 0;
    double sum = 0;
    clock.every(0.01, [&](double seconds) {
        ++calls;
        sum += seconds;
    });
    clock.every(0.5, [&](double) { ++beats; });
    pass(600);
    EXPECT_EQ(calls, 600);  // shorter than a frame: each frame
    EXPECT_NEAR(sum, 10, 1e-6);
    EXPECT_EQ(beats, 20);  // keeps its beat
    // From 10 to 17.25 s many beats are due but one call is made. The next is due at 17.5, which
    // is 15 frames on.
    clock.step(7.25);      // one late call, then the beat again
    EXPECT_EQ(beats, 21);
    pass(15);
    EXPECT_EQ(beats, 22);
}

TEST_F(time_passes, until_an_entry_is_cancelled_even_by_itself) {
    frame_clock::handle self = 0, victim = 0;
    self = clock.every(0.1, [&](double) {
        told += "s";
        // Both are due in this same step, and the victim, made later, has not been called yet.
        clock.cancel(self);
        clock.cancel(victim);
    });
    victim = clock.after(0.1, [&] { told += "v"; });
    pass(60);
    EXPECT_EQ(told, "s");
    EXPECT_EQ(clock.until_next(), std::numeric_limits<double>::infinity());
}

}  // namespace
}  // namespace lumora
