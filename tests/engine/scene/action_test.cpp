/*
 * Runs actions on a node and checks what they leave behind after a given time. The scene has to be
 * entered into the tree, because actions rest outside it, and they move on only when a test steps
 * the clock. pass() does that in frames of a sixtieth of a second; a direct clock.step() stands
 * for one long frame.
 */
#include "engine/scene/action.h"

#include <gtest/gtest.h>

#include "engine/scene/node.h"
#include "engine/scene/tree.h"
#include "engine/system/clock.h"

namespace lumora {
namespace {

struct actions : testing::Test {
    frame_clock clock;
    node scene;
    node& one = scene.add<node>();

    void SetUp() override { tree::enter(scene); }
    void TearDown() override {
        tree::leave(scene);
        tree::sweep();
    }
    void pass(double seconds) {
        // Rounded, since a product that falls just below a whole number would otherwise lose a
        // frame.
        for (int frame = 0; frame < std::lround(seconds * 60); ++frame) clock.step(1.0 / 60);
    }
};

TEST_F(actions, run_in_turn_and_leave_exact_ends) {
    std::string heard;
    one.run(sequence(wait(0.5), move_to(0.5, {100, 40}), call([&] { heard += "there"; }), hide(), wait(1),
                     show(), scale_to(0.5, {2, 3}), rotate_by(0.5, 90), fade_to(0.5, 0)));
    // Half a second of waiting and half of the move, so x is about 50 of 100.
    pass(0.75);
    EXPECT_NEAR(one.position().x, 50, 2);
    pass(0.25);
    EXPECT_EQ(one.position(), (vec2{100, 40}));
    EXPECT_EQ(heard, "there");
    EXPECT_FALSE(one.visible());
    // The wait of 1 second and three changes of 0.5 each.
    pass(2.5);
    EXPECT_TRUE(one.visible());
    EXPECT_EQ(one.scale(), (vec2{2, 3}));
    EXPECT_EQ(one.rotation(), 90);
    EXPECT_EQ(one.opacity(), 0);
    EXPECT_FALSE(one.acting());
}

TEST_F(actions, give_the_same_end_when_one_frame_takes_long) {
    int calls = 0;
    one.run(repeat(sequence(move_by(0.1, {10, 0}), call([&] { ++calls; })), 5));
    // The five rounds need only 0.5 seconds, so what one action leaves of the frame must go to the
    // next, through every round.
    clock.step(3);
    EXPECT_EQ(one.position().x, 50);
    EXPECT_EQ(calls, 5);
}

TEST_F(actions, move_together) {
    // Both branches change the same position, so each has to add its own share instead of setting
    // the whole.
    one.run(together(move_by(1, {30, 0}), sequence(move_by(0.5, {0, 10}), move_by(0.5, {0, -10}))));
    pass(0.5);
    EXPECT_NEAR(one.position().x, 15, 0.01);
    EXPECT_NEAR(one.position().y, 10, 0.01);
    pass(0.5);
    EXPECT_NEAR(one.position().x, 30, 0.01);
    EXPECT_NEAR(one.position().y, 0, 0.01);
}

TEST_F(actions, follow_a_curve_through_places_in_the_parent) {
    one.set_position({10, 10});
    one.run(bezier_to(1, {10, 110}, {110, 110}, {110, 10}));
    pass(0.5);
    // Halfway the four places weigh 1, 3, 3 and 1 eighths: x is (10 + 30 + 330 + 110) / 8 = 60, y
    // is (10 + 330 + 330 + 10) / 8 = 85.
    EXPECT_NEAR(one.position().x, 60, 0.01);
    EXPECT_NEAR(one.position().y, 85, 0.01);
}

TEST_F(actions, leave_a_node_as_visible_as_before_a_blink) {
    for (bool before : {true, false}) {
        one.set_visible(before);
        int changes = 0;
        bool last = before;
        const auto id = one.run(blink(4, 8));
        for (int frame = 0; frame < 110; ++frame) {
            clock.step(1.0 / 60);
            if (std::exchange(last, one.visible()) != one.visible()) ++changes;
        }
        EXPECT_GE(changes, 5);
        // Stopped in the middle, after 110 frames or 1.83 of 4 seconds, whether the node is shown
        // just then or not.
        one.stop(id);
        EXPECT_EQ(one.visible(), before);
        one.run(blink(0.5, 2));
        pass(0.6);
        EXPECT_EQ(one.visible(), before);
    }
}

TEST_F(actions, go_on_with_hidden_nodes_and_rest_outside_the_scene) {
    one.set_visible(false);
    one.run(move_by(1, {60, 0}));
    pass(0.5);
    EXPECT_NEAR(one.position().x, 30, 0.01);
    auto taken = one.take();
    pass(5);
    EXPECT_NEAR(taken->position().x, 30, 0.01);
    // The same node comes back, so the reference one still holds. Its action goes on where it
    // rested: 30 and a quarter of 60 make 45.
    scene.adopt(std::move(taken));
    pass(0.25);
    EXPECT_NEAR(one.position().x, 45, 0.01);
}

TEST_F(actions, end_with_a_node_that_removes_itself_inside_one) {
    bool after = false;
    one.run(sequence(remove_self(), call([&] { after = true; })));
    node& other = scene.add<node>();
    other.run(call([&] { other.take(); }));  // destroyed inside its own action
    pass(0.1);
    // The sweep and the second pass give a call that was only put off the chance to show itself.
    tree::sweep();
    pass(0.1);
    EXPECT_FALSE(after);
    EXPECT_TRUE(scene.children().empty());
}

TEST_F(actions, can_be_stopped_from_inside) {
    int calls = 0;
    // The first round counts to 2, and the second stops at 3, before its other call.
    one.run(for_ever(sequence(wait(0.1), call([&] {
                                  if (++calls == 3) one.stop_actions();
                              }),
                              call([&] { ++calls; }))));
    pass(2);
    EXPECT_EQ(calls, 3);  // the rest of the sequence included
    EXPECT_FALSE(one.acting());
}

TEST_F(actions, let_the_clock_sleep_while_they_only_wait) {
    one.after(2, [] {});
    one.run(for_ever(sequence(wait(5), call([] {}))));
    clock.step(0.1);
    // The nearest thing due is the call after 2 seconds, of which 0.1 have passed; the wait of 5
    // doesn't count.
    EXPECT_NEAR(clock.until_next(), 1.9, 0.01);
}

TEST_F(actions, outlive_an_exception_in_a_call) {
    bool after = false;
    // The exception must neither leave clock.step() nor end the sequence.
    one.run(sequence(call([] { throw std::runtime_error("broken"); }), call([&] { after = true; })));
    pass(0.1);
    EXPECT_TRUE(after);
}

TEST(easing, starts_at_nothing_and_ends_at_all) {
    for (auto pace :
         std::vector<std::function<float(float)>>{ease::cubic_in, ease::cubic_out, ease::bounce_out,
                                                  ease::exponential_in_out, ease::elastic_out(0.5f)}) {
        EXPECT_NEAR(pace(0), 0, 1e-3);
        EXPECT_NEAR(pace(1), 1, 1e-3);
        // Steps of a hundredth, in which even the bounces may not change by 0.2 or more.
        for (float share = 0.01f; share < 1; share += 0.01f)  // no jumps
            EXPECT_LT(std::abs(pace(share) - pace(share - 0.01f)), 0.2f) << share;
    }
    EXPECT_GT(ease::elastic_out(0.5f)(0.3f), 1);  // swings over
    EXPECT_LT(ease::cubic_in(0.5f), 0.5f);
    EXPECT_GT(ease::cubic_out(0.5f), 0.5f);
}

}  // namespace
}  // namespace lumora
