/*
 * Moves scroll views and lists with simulated fingers and a clock that the test steps, and checks
 * offsets and the touches that rows hear. A press belongs to the row until the finger has moved
 * far enough; then the row's touch is cancelled and the list follows. After the release the list
 * may run on or swing back as time passes, so it matters whether an offset is read before or after
 * the clock moves. A last test covers a list that makes a few rows and fills them anew.
 */
#include "engine/controls/scrolling.h"

#include "engine/scene/touches.h"
#include "engine/with_engine.h"

namespace lumora {
namespace {

struct scrolling : with_engine {
    // Places the lower left corner at 100 by 100. A list of 200 by 300 thus covers 100 to 300
    // across and 100 to 400 up, with its first row at the top.
    template <class T>
    T& put(extent size) {
        auto& made = scene->add<T>(size);
        made.set_position({100, 100});
        return made;
    }
    static std::unique_ptr<node> row(float height) {
        auto made = std::make_unique<node>();
        made->set_size({200, height});
        return made;
    }
};

TEST_F(scrolling, a_row_keeps_the_press_until_the_finger_has_clearly_moved) {
    auto& list = put<list_view>({200, 300});
    std::string heard;
    for (int i = 0; i < 10; ++i)
        list.push(row(100)).on_touch([&heard, i](const touch& what) {
            // The phase picks the letter: began, moved, ended, cancelled. Moves are left out, as
            // their number depends on the swipe.
            if (what.phase != touch::moved) heard += "bmec"[what.phase] + std::to_string(i) + " ";
        });
    tap({200, 350});
    EXPECT_EQ(heard, "b0 e0 ");
    heard.clear();
    // Ten units are too few to count as a pull, so the row gets its release and the list stays.
    swipe({200, 150}, {200, 160});
    the_screen().release({200, 160});
    EXPECT_EQ(heard, "b2 e2 ");
    EXPECT_EQ(list.offset().y, 0);
    heard.clear();
    swipe({200, 150}, {200, 350}, 20);
    running.pass(0.3);
    the_screen().release({200, 350});
    EXPECT_EQ(heard, "b2 c2 ");
    // Somewhat less than the 200 moved, since the way needed to tell a pull from a press does not
    // count.
    EXPECT_NEAR(list.offset().y, 190, 12);

    // A row that has just changed lets its list be pulled all the same.
    list.set_offset({});
    running.pass(1);
    for (auto& each : list.items()) let_rest(*each, 5);
    swipe({200, 150}, {200, 350}, 20);
    the_screen().release({200, 350});
    EXPECT_NEAR(list.offset().y, 190, 12);
}

// Whether it rests on a row or on the list's own ground.
TEST_F(scrolling, a_thumb_that_rests_in_it_neither_holds_the_list_nor_makes_it_jump) {
    auto& list = put<list_view>({200, 300});
    int taps = 0;
    for (int i = 0; i < 10; ++i)
        list.push(row(i % 2 ? 100.f : 60.f)).on_touch([&](const touch& what) {
            taps += what.phase == touch::ended;
        });
    list.set_gap(40);
    // The first row is 60 high and reaches from 400 down to 340, with the gap below it down to
    // 300. So 380 rests on a row and 320 on the list's own ground.
    for (const vec2 thumb : {vec2{110, 380}, {110, 320}}) {
        list.set_offset({});
        the_screen().press(thumb, 1);
        swipe({250, 150}, {250, 250}, 20);
        // The resting thumb shifts a little while the other finger holds the list; the offset must
        // not follow the thumb.
        the_screen().drag(thumb + vec2{0, 3}, 1);
        EXPECT_NEAR(list.offset().y, 85, 5);
        the_screen().release(thumb, 1);
        running.pass(0.3);
        the_screen().release({250, 250});
        running.pass(1);
        EXPECT_NEAR(list.offset().y, 85, 5);
    }
    EXPECT_EQ(taps, 0);
}

TEST_F(scrolling, a_quick_swipe_runs_on_and_a_press_stops_it) {
    auto& list = put<list_view>({200, 300});
    int taps = 0;
    for (int i = 0; i < 50; ++i)
        list.push(row(100)).on_touch([&](const touch& what) { taps += what.phase == touch::ended; });
    swipe({200, 150}, {200, 350}, 6);
    the_screen().release({200, 350});
    const float at_release = list.offset().y;
    running.pass(0.2);
    EXPECT_GT(list.offset().y, at_release + 100);
    // The press that stops the list is used up by that: the row under it must not take it for a
    // tap.
    tap({200, 200});
    const float stopped = list.offset().y;
    running.pass(1);
    EXPECT_EQ(list.offset().y, stopped);
    EXPECT_EQ(taps, 0);
}

TEST_F(scrolling, moves_that_come_all_at_once_have_no_speed) {
    auto& view = put<scroll_view>({200, 300});
    view.set_content_size({200, 5000});
    the_screen().press({200, 150});
    the_screen().drag({200, 180});
    // 30 units in 0.0001 seconds would be a speed of 300000 a second. The list must not run on
    // from it and stays at the 30 it was dragged.
    running.step(0.0001);
    the_screen().release({200, 180});
    running.pass(2);
    EXPECT_EQ(view.offset().y, 30);
}

TEST_F(scrolling, swings_back_and_tells_of_a_long_pull_only) {
    auto& view = put<scroll_view>({200, 300});
    view.set_content_size({200, 500});
    std::vector<int> pulls;
    int scrolls = 0;
    view.on_over_pull([&](int end) { pulls.push_back(end); });
    view.on_scroll([&] { ++scrolls; });

    // Pulls of 60 and 200 show as 30 and 100 beyond the end. Both swing back to 0, but only the
    // longer one is told, with -1 for the starting end.
    for (const float way : {-60.f, -200.f}) {  // half of it shows beyond an end
        swipe({200, 350}, {200, 350 + way});
        EXPECT_NEAR(view.offset().y, way / 2, 10);
        the_screen().release({200, 350 + way});
        running.pass(0.5);
        EXPECT_EQ(view.offset().y, 0);
    }
    EXPECT_EQ(pulls, std::vector{-1});

    scrolls = 0;
    // The content is 500 high and the view 300, so 200 is the greatest offset. Code may go beyond
    // it and is told of once, then the view swings back.
    view.set_offset({0, 260});
    EXPECT_EQ(view.offset().y, 260);
    EXPECT_EQ(scrolls, 1);
    running.pass(0.5);
    EXPECT_EQ(view.offset().y, view.greatest_offset().y);
}

TEST_F(scrolling, lists_keep_their_items_in_order) {
    auto& list = put<list_view>({200, 300});
    list.set_gap(10);
    node& last = list.push(row(100));
    node& first = list.insert(row(50), 0);
    list.insert(row(200), 1);
    EXPECT_EQ(list.items()[0].get(), &first);
    // Rows of 50, 200 and 100 with two gaps of 10 make 370. Positions count from the bottom, so
    // the first row stands at 320 and the last at 0, and 370 - 300 = 70 is left to scroll.
    EXPECT_EQ(first.position().y, 320);
    EXPECT_EQ(last.position().y, 0);
    list.set_offset(list.greatest_offset());
    EXPECT_EQ(list.offset().y, 70);
    list.items()[1]->remove();
    // Without the middle row 160 remain, less than the 300 shown, so the old offset of 70 has to
    // fall back to 0.
    list.arrange();
    EXPECT_EQ(list.greatest_offset().y, 0);
    EXPECT_EQ(list.offset().y, 0);

    auto copy = list.clone();
    EXPECT_EQ(static_cast<list_view&>(*copy).items().size(), 2u);
}

TEST_F(scrolling, a_list_reuses_its_rows) {
    auto& list = put<reuse_list>({200, 500});
    std::size_t count = 0;
    int fills = 0;
    // The count is read through a reference, so the test changes the number of rows by setting it
    // and calling reload.
    list.set_source({.count = [&] { return count; },
                     .row_size =
                         [](std::size_t) {
                             return extent{0, 100};
                         },
                     .make_row = [] { return row(97); },
                     .fill =
                         [&](node& shown, std::size_t index) {
                             ++fills;
                             shown.set_tag(static_cast<int>(index) + 1);
                         }});
    EXPECT_EQ(fills, 0);
    count = 50;
    list.reload();
    EXPECT_EQ(fills, 5);
    EXPECT_EQ(list.row(0)->window_bounds(), (rect{{100, 500}, {200, 97}}));  // 3 below the top
    // Fifty rows of 100 less the 500 shown give 4500. Steps of 30 bring in at most one new row
    // each, so none is skipped.
    for (float offset = 0; offset <= 4500; offset += 30) list.set_offset({0, offset});
    EXPECT_EQ(list.greatest_offset().y, 4500);
    EXPECT_EQ(list.row(49)->tag(), 50);
    EXPECT_FALSE(list.row(0));
    // Six rows can be partly in view at once, and one more is allowed. Fifty fills for fifty rows
    // mean that no row was filled twice on the way.
    EXPECT_LE(list.rows_made(), 7u);
    EXPECT_EQ(fills, 50);
    count = 2;
    list.reload();
    // The old offset lies far beyond two rows, so the reload must bring it back to 0.
    EXPECT_EQ(list.offset().y, 0);
    EXPECT_FALSE(list.row(2));
    EXPECT_EQ(list.row(1)->tag(), 2);
}

}  // namespace
}  // namespace lumora
