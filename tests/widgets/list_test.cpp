/*
 * Checks lists, tabs and rolling numbers with the bare engine and no client. The tests play the
 * owner of the data: a list asks through its callbacks for a count, for the content of a row or
 * for a page, and the test calls reload_data, add_page or renew when something has changed. Points
 * count from the bottom while offsets count from the top, so in a list 500 high the first row lies
 * around y = 450. Rows of the table lists are 97 high but stand 100 apart, and the offsets and
 * taps below rest on that.
 */
#include "core/wire/amount.h"
#include "engine/controls/layout.h"
#include "engine/scene/action.h"
#include "engine/scene/text.h"
#include "engine/with_engine.h"
#include "widgets/lists/paged_list.h"
#include "widgets/lists/refilling.h"
#include "widgets/lists/table_view.h"
#include "widgets/lists/tabs.h"
#include "widgets/rewards/roll_label.h"

namespace lumora {
namespace {

struct widget : with_engine {};

TEST_F(widget, a_list_that_is_filled_anew_stays_where_it_was_as_far_as_it_reaches) {
    auto& list = scene->add<list_view>(extent{400, 500});
    const auto fill = [&](int rows) {
        refill(list, [&] {
            for (int row = 0; row < rows; ++row) list.push(std::make_unique<panel>(extent{400, 100}));
        });
    };
    // Ten rows of 100 in a window of 500 can scroll as far as 500, so 300 survives the refill. Six
    // rows end at 600 - 500 = 100, and the list is drawn back to there.
    fill(10);
    list.set_offset({0, 300});
    fill(10);
    EXPECT_EQ(list.offset().y, 300);
    fill(6);
    EXPECT_EQ(list.offset().y, 100);
}

TEST_F(widget, a_press_means_the_row_that_was_read_whatever_the_list_does_meanwhile) {
    std::vector<std::string> names = {"a", "b", "c", "d", "e", "f", "g", "h", "i", "j"};
    std::string pressed;
    auto& item = scene->add<panel>(extent{400, 97});
    item.add<label>().set_name("name");
    auto& list = add_table_view(scene->add<panel>(extent{400, 500}), item,
                                {.loading_count_event = [&] { return int(names.size()); },
                                 .loading_data_event =
                                     [&](node& row, int i) {
                                         row.find<label>("name")->set_text(names[i - 1]);
                                         // The name is copied into the handler. Read through names
                                         // at the touch, the index could already mean another row.
                                         row.on_touch([&pressed, name = names[i - 1]](const touch& what) {
                                             if (what.phase == touch::ended) pressed += name;
                                         });
                                     }});
    const auto remove = [&](const char* name) {
        std::erase(names, name);
        list.reload_data();
    };
    // At offset 300 the point y = 350 is 150 + 300 = 450 from the top of the content, in the fifth
    // row; y = 150 is at 650, in the seventh.
    const vec2 second{200, 350}, fourth{200, 150};
    list.set_offset({0, 300});
    tap(second);
    EXPECT_EQ(pressed, "e");

    // f moves up into the fifth place, under a finger that meant e. For a while the place takes no
    // touch, and a second later it does again.
    remove("e");
    EXPECT_EQ(list.offset().y, 300) << "the player has scrolled there";
    tap(second);
    EXPECT_EQ(pressed, "e") << "the second half of a double tap lifts no other ban";
    running.pass(1);
    tap(second);
    EXPECT_EQ(pressed, "ef");

    press(second);
    remove("h");
    the_screen().release(second);
    EXPECT_EQ(pressed, "eff") << "what lies above has not moved";
    // The seventh row is i by now. Without it seven rows are left, which can scroll only to 200,
    // so the list moves under the finger and the release comes over g. Nothing may be pressed,
    // although a second has passed.
    press(fourth);
    remove("i");
    running.pass(1);
    the_screen().release(fourth);
    EXPECT_EQ(pressed, "eff") << "the finger came down on another row";
}

TEST_F(widget, a_row_is_told_by_its_id_and_without_one_by_its_words) {
    auto& list = scene->add<list_view>(extent{400, 500});
    int heard = 0;
    // Fills the list with a single row, taps it at once and tells whether the row heard it. The
    // second that passes afterwards ends the ban, so one call does not disturb the next.
    const auto hears = [&](const char* row, const char* words) {
        refill(list, [&] {
            auto made = std::make_unique<panel>(extent{400, 100});
            made->set_name(row);
            made->add<label>(words, 30.f);
            made->on_touch([&](const touch& what) { heard += what.phase == touch::ended; });
            list.push(std::move(made));
        });
        const int before = heard;
        tap({200, 450});
        running.pass(1);
        return heard > before;
    };
    EXPECT_TRUE(hears("task_7", "3/10"));
    EXPECT_TRUE(hears("task_7", "10/10"));
    EXPECT_FALSE(hears("task_8", "10/10"));
    // These two names do not count as ids, so the words decide. The first call only puts the row
    // in place and its result is of no interest; the same words are then heard and changed words
    // are not.
    for (const char* row : {"row_1", "group_1"}) {
        hears(row, "10/10");
        EXPECT_TRUE(hears(row, "10/10"));
        EXPECT_FALSE(hears(row, "9/10")) << row;
    }
}

TEST_F(widget, a_paged_list_has_one_page_out_and_never_stands_past_its_end) {
    int held = 0;
    std::vector<page_request> asked;
    auto& list = add_paged_list(scene->add<panel>(extent{400, 500}), scene->add<panel>(extent{400, 97}),
                                {.loading_count_event = [&] { return held; }},
                                {.ask = [&](const page_request& page) { asked.push_back(page); }});
    // Drags the list up beyond its end and lets go, which is how a player asks for the next page.
    // The pass gives the list time to settle.
    auto pull = [&] {
        list.set_offset(list.greatest_offset());
        swipe({200, 50}, {200, 450});
        the_screen().release({200, 450});
        running.pass(1.5);
    };
    // The count of held changes inside the callback given to add_page and not before the call, so
    // the list can tell the old rows from the new.
    auto bring = [&](int count) {
        ASSERT_TRUE(list.awaits(asked.back()));
        list.add_page(count, [&] { held += count; });
    };
    // The second start replaces the first, and an answer to the first request is no longer wanted.
    list.start();
    list.start();
    EXPECT_FALSE(list.awaits(asked.front()));
    bring(15);

    // Two starts and one page make three requests; the second pull adds none.
    pull();
    pull();
    ASSERT_EQ(asked.size(), 3u) << "the second page is still out";
    // After a failed page the next pull asks for the same number again.
    asked.back().ended(false);
    pull();
    EXPECT_EQ(asked.back().number, 2);
    bring(15);
    // The list now stands where the new page begins: 15 rows of 100 come before it.
    EXPECT_EQ(list.offset().y, 1500);

    list.set_offset({0, 700});
    // The 30 rows held are asked for as one page of 30, so the place at 700 is still there when
    // they come. Further pages are again counted by 15, which makes the next one number 3.
    list.renew();
    EXPECT_EQ(std::pair(asked.back().number, asked.back().size), std::pair(1, 30));
    held = 0;
    bring(30);
    EXPECT_EQ(list.offset().y, 700);

    pull();
    EXPECT_EQ(asked.back().number, 3);
    bring(2);
    // The top of the new page would be at 3000, but 32 rows reach only to 3200 - 500 = 2700.
    EXPECT_EQ(list.offset(), list.greatest_offset());
    pull();
    EXPECT_EQ(asked.back().number, 3) << "a short page is the last";
}

TEST_F(widget, a_list_that_is_asked_for_anew_loses_nobody_and_keeps_nobody_who_has_gone) {
    using records = std::vector<std::pair<int, char>>;
    // A small server: there is how many records it has, least and most bound the size of a page
    // whatever is asked for, and newest is the number of its first record. Lowering newest puts a
    // new record in front.
    int there = 45, least = 1, most = 15, newest = 100;  // on a page of the server
    // Each record carries the letter of the answer it came with, so a record left over from an
    // earlier answer can be recognised.
    char news = 'a';
    records held;
    page_request asked;
    auto& list = add_paged_list(scene->add<panel>(extent{400, 500}), scene->add<panel>(extent{400, 97}),
                                {.loading_count_event = [&] { return int(held.size()); }},
                                {.ask = [&](const page_request& page) { asked = page; }});
    const auto answer = [&] {
        // One renewal may take several requests. When 30 are wanted and the server gives 15, the
        // list asks on, and the loop runs until it waits for nothing more.
        while (list.awaits(asked)) {
            records came;
            const int at_once = std::clamp(asked.size, least, most), from = (asked.number - 1) * at_once;
            for (int at = from; at < std::min(there, from + at_once); ++at)
                came.emplace_back(newest + at, news);
            list.add_page(came.size(), [&] { merge_page(held, asked, came, &std::pair<int, char>::first); });
        }
    };
    const auto renew = [&] {
        ++news;
        list.renew();
        answer();
        // After a renewal every record held must bear the newest letter; an older one would be
        // somebody who may have gone.
        EXPECT_EQ(std::ranges::count(held, news, &std::pair<int, char>::second), std::ssize(held));
    };
    const auto pull = [&] {
        list.set_offset(list.greatest_offset());
        swipe({200, 50}, {200, 450});
        the_screen().release({200, 450});
        running.pass(1.5);
        answer();
    };
    list.start();
    answer();
    pull();
    ASSERT_EQ(held.size(), 30u);
    renew();
    EXPECT_EQ(held.size(), 30u) << "the server gives no larger page";
    // Record 99 comes in front and pushes the others down by one. The next page then begins one
    // record later than before, and merging must leave neither a gap nor a double.
    --newest;
    list.renew();
    answer();
    pull();
    EXPECT_EQ(held.size(), 45u);
    EXPECT_TRUE(std::ranges::is_sorted(held, {}, &std::pair<int, char>::first)) << "the newest stays on top";
    renew();

    most = 100;
    there = 31;
    renew();
    renew();
    EXPECT_EQ(held.size(), 31u) << "the last, short page stays however often";
    --there;
    pull();
    EXPECT_EQ(held.size(), 30u) << "one has gone, and the others stay";
    for (const int left : {15, 0}) {
        there = left;
        renew();
        EXPECT_EQ(int(held.size()), left);
        pull();  // beyond what may be exactly one page
        renew();
    }

    there = 40;
    // This server gives 20 whatever size is asked for, unlike the 15 the list wants. Neither pulls
    // nor renewals in turn may lose any of the 40 or hold some twice.
    least = most = 20;
    list.start();
    answer();
    for (int pulls = 0; pulls < 3; ++pulls) {
        pull();
        EXPECT_EQ(held.size(), 40u);
        renew();
        EXPECT_EQ(held.size(), 40u);
    }
}

TEST_F(widget, whoever_comes_in_front_meanwhile_makes_nobody_stand_twice) {
    using records = std::vector<std::pair<int, char>>;
    records held;
    const auto merge = [&](int page, const records& came) {
        merge_page(held, {.number = page, .size = 2}, came, &std::pair<int, char>::first);
    };
    merge(1, {{1, 'a'}, {2, 'a'}});
    // Record 2 has slid onto the second page. The copy that comes later wins, and the older one is
    // taken out of the first page.
    merge(2, {{2, 'b'}, {3, 'b'}});
    EXPECT_EQ(held, records({{1, 'a'}, {2, 'b'}, {3, 'b'}}));
    // Page 1 replaces all that was held, even when it is shorter.
    merge(1, {{4, 'c'}});
    EXPECT_EQ(held, records({{4, 'c'}}));
    merge(1, {{0, 'd'}, {0, 'd'}});
    EXPECT_EQ(held, records({{0, 'd'}, {0, 'd'}})) << "0 is nobody's number";
    merge(2, {{0, 'e'}, {0, 'e'}});
    // Page 2 of size 2 begins at index 2, so what stood from there on is cut off before the new
    // records go in. Without numbers to compare, the place alone keeps the page from piling up.
    merge(2, {{0, 'f'}, {0, 'f'}, {0, 'f'}});
    EXPECT_EQ(held, records({{0, 'd'}, {0, 'd'}, {0, 'f'}, {0, 'f'}, {0, 'f'}}));
}

TEST_F(widget, a_list_makes_no_more_rows_than_it_shows) {
    auto& place = scene->add<panel>(extent{400, 500});
    auto& item = scene->add<panel>(extent{400, 97});
    item.add<label>().set_name("name");
    int tapped = 0, filled = 0;
    int count = 5000;
    auto& list = add_table_view(place, item,
                                {.loading_count_event = [&] { return count; },
                                 .loading_data_event =
                                     [&](node& row, int i) {
                                         row.find<label>("name")->set_text(std::to_string(i));
                                         ++filled;
                                     },
                                 .touch_event = [&](int index) { tapped = index; }});
    // Creating the list fills just the five rows that fit into 500, not all 5000.
    EXPECT_EQ(filled, 5);
    running.step(0);
    EXPECT_LE(list.rows_made(), 8u);
    // 250 from the top is the third row. touch_event and loading_data_event count from 1, while
    // row() counts from 0, so row(4002) below shows 4003.
    tap({200, 250});
    EXPECT_EQ(tapped, 3);

    list.set_offset({0, 100 * 4000});
    running.step(0);
    EXPECT_LE(list.rows_made(), 8u);
    ASSERT_TRUE(list.row(4002));
    EXPECT_EQ(list.row(4002)->find<label>("name")->text(), "4003");
    tap({200, 250});
    EXPECT_EQ(tapped, 4003);

    // Two rows do not fill the window, so the offset must return to the top and the rows beyond
    // must go.
    count = 2;
    list.reload_data();
    EXPECT_EQ(list.offset(), vec2{});
    EXPECT_FALSE(list.row(2));

    item.set_size({400, 197});  // later rows are as high as the item is by then
    list.reload_data();
    // The reload has changed what lies at that place, and the pass lets the ban on touches run
    // out. With rows 200 apart, 250 from the top is the second.
    running.pass(1);
    tap({200, 250});
    EXPECT_EQ(tapped, 2);
}

TEST_F(widget, a_tab_shows_its_name_whether_chosen_or_not) {
    node& tab = scene->adopt(load_layout("theme/tab").root);
    name_tab(tab, "好友房");
    for (bool chosen : {true, false}) {
        mark_tab(tab, chosen);
        // The chosen tab takes no touches, so it cannot be chosen again.
        EXPECT_EQ(tab.touchable(), !chosen);
        EXPECT_EQ(tab.find("img_select")->visible(), chosen);
        const auto* shown = tab.find<label>(chosen ? "label_s" : "label_us");
        const auto* other = tab.find<label>(chosen ? "label_us" : "label_s");
        EXPECT_EQ(shown->text(), "好友房");
        EXPECT_TRUE(shown->visible() && !other->visible());
    }
}

TEST_F(widget, a_number_rolls_to_its_target) {
    using numbers = std::vector<std::int64_t>;
    // The difference is divided by the count and rounded away from zero: 60 / 3 gives steps of 20,
    // and 2 / 10 still gives 1. The target stands twice at the end of a roll; without a difference
    // or a count it is the only entry.
    EXPECT_EQ(getRollList(100, 40, 3), (numbers{80, 60, 40, 40}));
    EXPECT_EQ(getRollList(0, 2, 10), (numbers{1, 2, 2}));
    EXPECT_EQ(getRollList(5, 5, 10), numbers{5});
    EXPECT_EQ(getRollList(0, 50, 0), numbers{50});
    // The difference between these two does not fit into a signed 64-bit number, yet the first
    // step has to land on 0 and no later one may wrap around.
    EXPECT_EQ(getRollList(INT64_MIN, INT64_MAX, 2), (numbers{0, largest_amount, INT64_MAX}));

    auto& shows = scene->add<label>("", 30.f);
    RollLabel roll(shows);
    // The plus belongs to a finished roll above zero: the still 10 and the final 0 are shown
    // without it.
    roll.showPlus(true);
    roll.setStillValue(10);
    EXPECT_EQ(shows.text(), "10");
    roll.setRollValue(1010, 10);
    running.pass(0.2);
    EXPECT_NE(shows.text(), "10");
    running.pass(0.6);
    EXPECT_EQ(shows.text(), "+1010");
    EXPECT_GT(shows.scale().x, 1);
    // If the second swell took the enlarged label as its normal size, the scale would not come
    // back to 1.
    roll.setRollValue(0, 1);  // swells again before the first swell is over
    running.pass(2);
    EXPECT_EQ(shows.text(), "0");
    EXPECT_EQ(shows.scale(), (vec2{1, 1}));

    roll.setRollValue(1000);
    // The label goes while its number still rolls, and the steps that are left must not touch it.
    shows.remove();
    running.pass(2);
}

}  // namespace
}  // namespace lumora
