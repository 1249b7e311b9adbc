/*
 * Checks which node a press goes to and what it hears until the finger lifts. Squares append their
 * word and a sign for the phase to a string, so the expected text shows who was touched and in
 * what order. The later tests add several fingers, then dialogs that open or close between two
 * taps, where a quick second tap must not choose what the first has brought up.
 */
#include "engine/scene/touches.h"

#include <gmock/gmock.h>

#include "engine/controls/controls.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct touched_nodes : with_engine {
    std::string told;

    // A square that tells what it is touched with.
    template <class T = node>
    T& square(node& in, vec2 at, std::string word) {
        T& made = in.add<T>();
        made.set_size({100, 100});
        made.set_position(at);
        made.on_touch([this, word](const touch& what) {
            // The phase is the index, so the signs have to stand in the order of the phases:
            // press, move, release that chooses, and touch called off.
            constexpr const char* names[] = {"(", "~", ")", "x"};
            told += word + names[what.phase];
        });
        return made;
    }
};

TEST_F(touched_nodes, keep_what_started_in_them) {
    square(*scene, {0, 0}, "a");
    square(*scene, {50, 0}, "b");
    // Both cover x = 75 and b is drawn last, so b gets the press. It keeps the touch at x = 25,
    // outside its own 50 to 150, and the release back at 60 still chooses it.
    swipe({75, 50}, {25, 50}, 1);  // a lies below b there
    the_screen().release({60, 50});
    EXPECT_EQ(told, "b(b~b)");
    told.clear();
    press({25, 50});
    // Lifting outside the square that was pressed calls the touch off.
    the_screen().release({175, 50});
    EXPECT_EQ(told, "a(ax");
    told.clear();
    tap({500, 500});
    EXPECT_EQ(told, "");
}

TEST_F(touched_nodes, are_asked_in_drawing_order_and_may_let_it_pass) {
    node& back = square(*scene, {0, 0}, "b");
    node& layer = square(*scene, {0, 0}, "l");
    bool claims = true;
    layer.set_claim([&](vec2 at) { return claims && at.x < 50; });
    tap({25, 50});
    tap({75, 50});
    claims = false;
    tap({25, 50});
    // The layer claims the tap at 25 and lets the one at 75 through. Once it claims nothing, 25
    // goes to b as well.
    EXPECT_EQ(told, "l(l)b(b)b(b)");

    told.clear();
    back.set_global_order(1);
    claims = true;
    tap({25, 50});
    EXPECT_EQ(told, "b(b)");
}

TEST_F(touched_nodes, hear_no_more_once_untouchable_or_gone) {
    node& one = square(*scene, {0, 0}, "a");
    press({50, 50});
    one.set_touchable(false);
    the_screen().release({50, 50});
    // Not even an x comes: a node made untouchable or removed hears nothing further of a press it
    // had begun.
    EXPECT_EQ(told, "a(");
    one.set_touchable(true);
    press({50, 50});
    one.remove();
    the_screen().release({50, 50});
    EXPECT_EQ(told, "a(a(");
}

// What has changed under the finger is not what the player has pressed, however long he holds it.
TEST_F(touched_nodes, are_chosen_by_no_press_from_before_they_had_rested) {
    node& one = square(*scene, {0, 0}, "a");
    press({50, 50});
    // The rest begins under the finger and is over before the release, yet this press is spoilt
    // for good.
    let_rest(one, 0.5);
    running.pass(1);
    the_screen().release({50, 50});
    EXPECT_EQ(told, "a(ax");

    told.clear();
    let_rest(one, 0.5);
    press({50, 50});
    running.pass(1);
    the_screen().release({50, 50});
    // Whether the press itself is heard is left open. What counts is that a press begun during the
    // rest never ends in a choice.
    EXPECT_THAT(told, testing::Not(testing::HasSubstr(")")));
    told.clear();
    tap({50, 50});
    EXPECT_EQ(told, "a(a)");
}

TEST_F(touched_nodes, are_out_of_reach_when_hidden_clipped_or_flat_but_not_when_clear) {
    auto& frame = square<panel>(*scene, {0, 0}, "p");
    node& inside = square(frame, {50, 0}, "i");
    // Clear but still there: both taps below reach it, also at 125, beyond the frame's edge at
    // 100, until the frame clips.
    inside.set_opacity(0);
    tap({75, 50});
    tap({125, 50});
    frame.set_clipping(true);
    tap({125, 50});
    inside.set_scale(0);
    // With the scale 0 the inner square covers nothing, so the tap falls to the panel.
    tap({75, 50});
    frame.set_visible(false);
    tap({75, 50});
    EXPECT_EQ(told, "i(i)i(i)p(p)");
}

// As a list does with its rows.
struct taker : node {
    // Beyond x = 60 the finger is taken to drag the list and no longer to press a row.
    bool takes_over(const touch& what) override { return what.phase == touch::moved && what.at.x > 60; }
};

TEST_F(touched_nodes, lose_the_touch_to_one_above_that_takes_it_over) {
    auto& list = square<taker>(*scene, {0, 0}, "l");
    square(list, {0, 0}, "r");
    press({50, 50});
    the_screen().drag({55, 50});
    the_screen().drag({70, 50});
    the_screen().drag({40, 50});
    the_screen().release({40, 50});
    // At 70 the row gets its x and the list goes on with a move, without a press of its own. It
    // keeps the touch at 40 too, though takes_over would say no there.
    EXPECT_EQ(told, "r(r~rxl~l~l)");
}

struct several_fingers : touched_nodes {
    static constexpr int thumb = 1, other = 2;
    // These hide the helpers of the same name in the base, so that a finger has to be named.
    static void press(int finger, vec2 at) { the_screen().press(at, finger); }
    static void release(int finger, vec2 at) { the_screen().release(at, finger); }
};

TEST_F(several_fingers, press_each_by_itself) {
    square(*scene, {0, 0}, "a");
    square(*scene, {200, 0}, "b");
    press(thumb, {50, 50});
    press(other, {250, 50});
    the_screen().drag({260, 50}, other);
    release(thumb, {50, 50});
    press(thumb, {50, 50});
    // This lifts over a, but the finger belongs to b, so b gets an x and a hears nothing.
    release(other, {50, 50});
    release(thumb, {50, 50});
    EXPECT_EQ(told, "a(b(b~a)a(bxa)");
}

TEST_F(several_fingers, press_a_control_once_but_for_one_that_hears_each) {
    node& one = square(*scene, {0, 0}, "a");
    // In the first round the second finger on the same square is ignored. The call at the end of
    // the round makes the second round hear both.
    for (const char* wanted : {"a(a)", "a(a(a)a)"}) {
        press(thumb, {20, 50});
        press(other, {80, 50});
        release(other, {80, 50});
        release(thumb, {20, 50});
        EXPECT_EQ(std::exchange(told, {}), wanted);
        hear_each_finger(one);
    }
    press(thumb, {20, 50});
    // Only 20 apart, where the fingers above were 60 apart, so it counts as part of the first
    // press even though the square hears each finger.
    press(other, {40, 50});  // a broad thumb
    release(other, {40, 50});
    EXPECT_EQ(told, "a(");
}

struct dialog : node {
    bool is_screen() const override { return true; }
};

// "a" lies on the scene, and "d" in a dialog over it.
struct double_taps : touched_nodes {
    node& open_dialog() {
        node& opened = scene->add<dialog>();
        square(opened, {0, 0}, "d");
        return opened;
    }
};

// It keeps the press from what lies below. What he types goes on, and no finger is left over.
TEST_F(double_taps, reach_nobody_where_a_screen_rests) {
    square(*scene, {0, 0}, "a");
    auto& field = scene->add<edit_box>(extent{100, 50});
    field.focus();
    node& opened = open_dialog();
    let_rest(opened);
    // Neither d, which rests, nor a below it gets this press, and the field keeps its focus.
    press({50, 50});
    EXPECT_TRUE(field.focused());
    running.pass(0.5);
    the_screen().release({50, 50});
    EXPECT_EQ(told, "");
    tap({50, 50});
    EXPECT_EQ(told, "d(d)");

    told.clear();
    press({50, 50});
    // The press under way ends in an x, and the tap a second later finds neither d nor a.
    let_rest(opened, for_good);  // as it closes
    running.pass(1);
    the_screen().release({50, 50});
    tap({50, 50});
    EXPECT_EQ(told, "d(dx");
}

TEST_F(double_taps, stay_out_of_what_the_first_tap_has_opened) {
    square(*scene, {0, 0}, "a");
    struct row {
        double pause;
        vec2 second;
        const char* told;
    };
    // The second tap is swallowed if it is both soon and near: 0.25 s and 28 away (20 across, 20
    // up) still is, while 0.3 s or a distance of 31 is enough to count.
    for (const row& each : {row{0, {50, 50}, ""}, row{0.25, {70, 70}, ""}, row{0.3, {50, 50}, "d(d)"},
                            row{0, {81, 50}, "d(d)"}}) {
        tap({50, 50});
        node& opened = open_dialog();
        running.step(each.pause);
        told.clear();
        tap(each.second);
        EXPECT_EQ(told, each.told) << each.pause << " s later at " << each.second.x;
        opened.remove();
        // Lets the tap of this round grow old, or it would swallow the first one of the next.
        running.step(1);
    }
}

TEST_F(double_taps, stay_out_of_what_it_has_uncovered_and_keep_no_third_out) {
    square(*scene, {0, 0}, "a");
    node& opened = open_dialog();
    press({50, 50});
    opened.remove();  // as a press beside a card does, before its release
    the_screen().release({50, 50});
    running.step(0.2);
    tap({50, 50});
    EXPECT_EQ(told, "d(");
    // Now 0.3 s after the first press, but just 0.1 s after the swallowed tap: a swallowed tap
    // does not start the wait anew.
    running.step(0.1);
    tap({50, 50});
    EXPECT_EQ(told, "d(a(a)");
}

TEST_F(double_taps, stay_out_where_a_broad_thumb_comes_down_as_two_fingers) {
    square(*scene, {0, 0}, "a");
    node& opened = open_dialog();
    the_screen().press({50, 50}, 1);
    opened.remove();
    running.step(1. / 60);
    // One frame later and 10 away, by another finger: the rule goes by place and time, not by
    // finger.
    the_screen().press({60, 50}, 2);
    the_screen().release({60, 50}, 2);
    EXPECT_EQ(told, "d(");
}

// Or two orders would go out, the second one under the first one's lock.
TEST_F(double_taps, of_two_fingers_choose_nothing_that_the_first_has_covered) {
    square(*scene, {0, 0}, "a");
    node& opener = square(*scene, {200, 0}, "b");
    // Takes the place of the square's own listener, which is why no b is told.
    opener.on_touch([&](const touch& what) {
        if (what.phase == touch::ended) open_dialog();
    });
    the_screen().press({50, 50}, 1);
    the_screen().press({250, 50}, 2);
    the_screen().release({250, 50}, 2);
    // Finger 1 still lies on a, but the dialog now covers that place, so its release chooses
    // nothing.
    the_screen().release({50, 50}, 1);
    EXPECT_EQ(told, "a(ax");
}

TEST_F(double_taps, are_known_though_another_thumb_comes_down_meanwhile) {
    square(*scene, {0, 0}, "a");
    tap({50, 50});
    open_dialog();
    // A press elsewhere must not make the engine forget the tap that came before the dialog.
    the_screen().press({200, 50}, 1);
    told.clear();
    tap({50, 50});
    EXPECT_EQ(told, "");
}

TEST_F(double_taps, count_twice_on_a_screen_that_stays) {
    node& opened = open_dialog();
    tap({50, 50});
    tap({50, 50});
    // The square is new but its screen is not, so the next tap counts at once: the wait hangs on a
    // change of screen, not of node.
    square(opened, {0, 0}, "e");  // a menu that is built anew
    tap({50, 50});
    EXPECT_EQ(told, "d(d)d(d)e(e)");
}

}  // namespace
}  // namespace lumora
