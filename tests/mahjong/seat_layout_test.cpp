// The seat layout on the table's own panels: where tiles lie, and what a finger does to the own hand.
#include <gmock/gmock.h>

#include "core/player/room_users.h"
#include "core/views/screen_adapter.h"
#include "engine/controls/layout.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/tiles/mahjong_layout.h"
#include "table/table_state.h"
#include "with_client.h"

namespace lumora::mahjong {
namespace {

using testing::ElementsAre;
using namespace operatortype;

// Lays the table's real panels and plays the part of the game around them: the two callbacks note
// each tile that is discarded or hinted at.
struct mahjong_seats : with_client {
    std::optional<mahjong_layout> layout;
    node* table = nullptr;
    subscription grants_lock;
    tiles discarded, hinted;

    void lay_table(int seats = 4) {
        start();
        for (int seat = 0; seat < seats; ++seat) {
            // The ids are 100 plus the seat, so the giver 101 in a meld below is the player on the
            // right and 102 the one opposite.
            room_user& user = get_room_users_info().emplace_back();
            user.userId = 100 + seat;
            user.position = seat;
        }
        changeable_table = {};
        g_room.my_seat_pos = 0;
        g_room.max_user_count = seats;
        loading_res();
        table = &scene->adopt(load_layout(table_layout()).root);
        // Built only now, since it needs the loaded panels, which do not exist while the fixture
        // is constructed.
        layout.emplace(*table, *table);
        layout->isIntable = true;
        layout->out_card_callback = [this](int code) { discarded.push_back(code); };
        layout->ting_tips_callback = [this](int code) { hinted.push_back(code); };
        layout->take_touches();
        // The layout asks for the lock before it discards and goes on only when it is granted;
        // without this listener no tile could leave the hand.
        grants_lock =
            events().listen(ui_notify_lock_card, [this](card_lock& asked) { layout->lock(asked.lock); });
    }
    void hold_four_tiles() {
        lay_table();
        show(side::bottom, {.hand = {1, 2, 3, 4}, .drawn = 9});
    }
    void show(int position, const seat_tiles& cards) {
        layout->refresh_user_card(ming::live, position, cards);
        // The long second step lets moving tiles arrive before a test reads their places.
        running.step(0);
        running.step(1);
    }

    mj_card& tile(const std::string& panel, const std::string& name) {
        return *table->find(panel)->find<mj_card>(name);
    }
    mj_card& held(int number) { return tile("auto_handcard_1", "hand_" + std::to_string(number)); }
    vec2 on(int number) { return held(number).to_window({40, 60}); }
    // A swipe leaves the finger down, which is why the tests that look at a tile in mid-drag call
    // it alone and release later.
    void pull(vec2 from, vec2 to) {
        swipe(from, to);
        the_screen().release(to);
    }
};

TEST_F(mahjong_seats, melds_are_chained_and_point_to_who_gave_the_tile) {
    lay_table();
    show(side::bottom, {.down = {{peng, 5, 101},
                                 {angang, 6, 102},
                                 {minggang, 7, 102},
                                 {chi, 2, 103, {1, 2, 3}},
                                 {pigang, 0x35}},
                        .hand = {9}});
    // A meld is named after its first tile; the second hangs on that as child 2, and carries the
    // third as child 3 and the fourth of a kong as child 4.
    const auto middle = [&](int meld) -> node& {
        return *tile("auto_handcard_1", "meld_" + std::to_string(meld)).child(2);
    };
    const auto code = [](node* one) { return static_cast<mj_card*>(one)->get_data(); };

    EXPECT_EQ(middle(1).child("arrow")->rotation(), 180);
    // A concealed kong shows its tile only on the fourth, and has no arrow.
    EXPECT_EQ(code(&middle(2)), face_down);
    EXPECT_EQ(code(middle(2).child(4)), 6);
    EXPECT_FALSE(middle(2).find("arrow"));
    EXPECT_EQ(middle(3).child(4)->child("arrow")->rotation(), 90);
    EXPECT_EQ(code(middle(4).child(3)), 3);
    EXPECT_FALSE(middle(4).find("arrow"));
    EXPECT_EQ(tile("auto_huacard_1", "hua_1").get_data(), 0x35);
    // Four melds of 254 each push the hand to the right. The pigang lies in auto_huacard_1 and
    // takes no room here.
    EXPECT_EQ(held(1).position(), (vec2{21 + 4 * 254, 0}));
}

TEST_F(mahjong_seats, the_meld_hook_gets_all_tiles_but_those_of_another_seat_that_lies_open) {
    lay_table();
    tiles heard;
    layout->draw_down_mj_callback = [&](int, mj_card& one) { heard.push_back(one.get_data()); };
    layout->refresh_user_card(ming::live, side::top, {.down = {{angang, 6}}});
    layout->refresh_user_card(ming::open, side::top, {.down = {{peng, 7}}});
    layout->refresh_user_card(ming::open, side::bottom, {.down = {{peng, 8}}});
    // The first four come from the live kong, three of them face down, and the last three from the
    // own peng; the open peng of the top seat is missing.
    EXPECT_THAT(heard, ElementsAre(face_down, face_down, face_down, 6, 8, 8, 8));
}

TEST_F(mahjong_seats, a_second_page_of_discards_lies_a_little_above_the_first) {
    lay_table(2);
    show(side::bottom, {.discards = tiles(34, 1)});
    const auto place = [&](const char* name) { return tile("auto_outcard_1_2", name).position(); };
    // Eleven lie in a row, so the twelfth starts the next one, 57 lower. Three rows make 33, and
    // the 34th lies over the first, 14 higher.
    EXPECT_EQ(place("out_12"), place("out_1") - (vec2{0, 57}));
    EXPECT_EQ(place("out_34"), place("out_1") + (vec2{0, 14}));
}

TEST_F(mahjong_seats, the_right_seats_only_discard_is_lifted_until_it_is_drawn_again) {
    lay_table();
    show(side::right, {.discards = {1}});
    EXPECT_EQ(tile("auto_outcard_2", "out_1").position(), (vec2{0, 80}));
    show(side::right, {.discards = {1, 2}});
    EXPECT_EQ(tile("auto_outcard_2", "out_1").position(), (vec2{0, 0}));
}

// Grey has to be exactly 120: a tint laid on twice would be darker. The selected tile itself keeps
// its colour.
TEST_F(mahjong_seats, a_selected_tile_greys_each_twin_on_the_table_once) {
    hold_four_tiles();
    show(side::top, {.down = {{chi, 1, -1, {1, 2, 3}}}, .discards = {1, 2}});
    tap(on(1));
    const color grey{120, 120, 120};
    EXPECT_EQ(tile("auto_outcard_3", "out_1").tint(), grey);
    EXPECT_EQ(tile("auto_handcard_3", "meld_1").tint(), grey);
    EXPECT_EQ(tile("auto_outcard_3", "out_2").tint(), color{});
    EXPECT_EQ(held(1).tint(), color{});
    layout->clear_select();
    EXPECT_EQ(tile("auto_outcard_3", "out_1").tint(), color{});
}

TEST_F(mahjong_seats, a_second_tap_discards_also_in_the_gap_below_the_tile) {
    hold_four_tiles();
    // Measured while tile 2 still lies flat. The first tap there raises it and leaves the point in
    // the gap below; the second must still count as a tap on tile 2.
    const vec2 foot = held(2).to_window({40, 10});
    tap(on(1));
    tap(foot);
    EXPECT_FALSE(held(1).get_sit_state());
    EXPECT_TRUE(discarded.empty());
    tap(foot);
    EXPECT_THAT(hinted, ElementsAre(1, 2));
    EXPECT_THAT(discarded, ElementsAre(2));
}

TEST_F(mahjong_seats, a_thumb_that_comes_to_rest_on_the_hand_keeps_no_tile_back) {
    hold_four_tiles();
    tap(on(1));
    the_screen().press(on(1));
    // The last argument is the number of the finger. Finger 1 rests and trembles on tile 4, yet
    // the release of the first finger completes the second tap on tile 1.
    the_screen().press(on(4), 1);
    the_screen().drag(on(4) + vec2{1, 0}, 1);
    the_screen().release(on(1));
    EXPECT_THAT(discarded, ElementsAre(1));
}

TEST_F(mahjong_seats, hit_tests_follow_the_hand_wherever_it_lies) {
    hold_four_tiles();
    node& panel = *table->find("auto_handcard_1");
    panel.set_x(panel.position().x + 20);
    panel.set_scale(0.8f);
    // The point is near the right edge of the tile, where a hit test that ignored the panel's
    // shift or scale would miss it.
    tap(held(3).to_window({85, 60}));
    EXPECT_THAT(hinted, ElementsAre(3));
}

TEST_F(mahjong_seats, a_locked_hand_only_raises_tiles) {
    hold_four_tiles();
    layout->lock(true);
    tap(on(1));
    tap(on(1));
    pull(on(1), {640, 400});
    EXPECT_TRUE(held(1).get_sit_state());
    EXPECT_TRUE(hinted.empty());
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, nothing_is_discarded_unless_the_lock_is_granted) {
    hold_four_tiles();
    // Drops the listener that grants the lock, so the second tap asks in vain.
    grants_lock.reset();
    tap(on(1));
    tap(on(1));
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, a_swipe_selects_the_first_tile_that_it_may_and_discards_none) {
    hold_four_tiles();
    // The swipe begins on this tile, passes it over and selects 2; tiles 3 and 4 then change
    // nothing.
    held(1).can_select = false;
    pull(on(1), on(4));
    EXPECT_THAT(hinted, ElementsAre(2));
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, a_dragged_tile_is_discarded_outside_the_hand_and_put_back_inside) {
    hold_four_tiles();
    swipe(on(2), {200, 400});
    EXPECT_FALSE(held(2).visible());
    // Height 100 is within the hand again. The tile comes back raised, and the copy that followed
    // the finger has to be gone.
    the_screen().drag({200, 100});
    the_screen().release({200, 100});
    EXPECT_TRUE(held(2).visible() && held(2).get_sit_state());
    EXPECT_FALSE(table->find("move_card"));
    EXPECT_TRUE(discarded.empty());

    pull(on(2), {200, 400});
    EXPECT_THAT(discarded, ElementsAre(2));
    EXPECT_FALSE(table->find("move_card"));
}

TEST_F(mahjong_seats, a_dragged_tile_goes_back_from_the_lowest_edge_of_the_window) {
    hold_four_tiles();
    swipe(on(2), {200, 400});
    // Height 0 still counts as inside the hand.
    the_screen().drag({200, 0});
    the_screen().release({200, 0});
    EXPECT_TRUE(held(2).visible());
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, a_dragged_tile_goes_back_when_the_window_loses_the_finger) {
    hold_four_tiles();
    swipe(on(2), {200, 400});
    the_screen().break_off_press();
    EXPECT_TRUE(held(2).visible());
    EXPECT_FALSE(table->find("move_card"));
    // A later tap on the open table must not finish the drag that was broken off.
    tap({600, 400});
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, a_dragged_tile_goes_back_when_the_hand_is_locked_and_leaves_the_next_finger_heard) {
    hold_four_tiles();
    swipe(on(2), {200, 400});
    layout->lock(true);
    // The lock has already put the tile back, so this release finds nothing to discard. A finger
    // with another number must be heard afterwards.
    the_screen().release({200, 400});
    EXPECT_TRUE(held(2).visible());
    EXPECT_FALSE(table->find("move_card"));
    layout->lock(false);
    the_screen().press(on(3), 1);
    the_screen().release(on(3), 1);
    EXPECT_THAT(hinted, ElementsAre(2, 3));
}

TEST_F(mahjong_seats, a_flick_throws_the_tile_that_it_began_on) {
    hold_four_tiles();
    // The path runs to the left over the other tiles, but the tile under the first touch counts.
    swipe(on(4), on(4) + vec2{-240, 160}, 3);
    the_screen().release({200, 400});
    EXPECT_THAT(discarded, ElementsAre(4));
}

TEST_F(mahjong_seats, a_raised_tile_dragged_aslant_goes_and_not_its_neighbour) {
    hold_four_tiles();
    tap(on(2));
    // Begins in the gap below the raised tile and passes over tile 3, which must not be picked up
    // in its place.
    swipe(held(2).to_window({40, -20}), {600, 400});
    EXPECT_TRUE(held(3).visible());
    the_screen().release({600, 400});
    EXPECT_THAT(discarded, ElementsAre(2));
}

TEST_F(mahjong_seats, a_raised_tile_stays_when_the_finger_began_beside_the_hand) {
    hold_four_tiles();
    tap(on(2));
    pull({1000, 100}, {1000, 400});
    EXPECT_TRUE(held(2).visible() && held(2).get_sit_state());
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, a_hand_that_shifts_under_the_finger_loses_no_tile) {
    hold_four_tiles();
    the_screen().press(on(4));
    // The new hand is shorter and pushed aside by a meld, so the tile that was pressed is no
    // longer under the finger.
    show(side::bottom, {.down = {{peng, 7}}, .hand = {1}, .drawn = 2});
    the_screen().drag({300, 400});
    the_screen().release({300, 400});
    EXPECT_TRUE(discarded.empty());
}

TEST_F(mahjong_seats, the_drawn_tile_flies_into_the_hand_and_ends_in_its_latest_place) {
    hold_four_tiles();
    const vec2 apart = layout->fell_card(side::bottom)->position();
    tap(on(1));
    tap(on(1));
    layout->refresh_user_card(ming::live, side::bottom, {.hand = {2, 3, 4, 9}, .discards = {1}}, 1);
    // The 9 now belongs to the hand as its fourth tile, but starts its flight where it lay as the
    // drawn one.
    EXPECT_EQ(held(4).position(), apart);

    // A pung comes before it has landed, and shifts the hand.
    running.step(0.05);
    show(side::bottom, {.down = {{peng, 7}}, .hand = {2, 3, 4, 9}, .discards = {1}});
    // The end of the flight has to follow the shift: 87 to the right of tile 3, not the place it
    // was first sent to.
    EXPECT_EQ(held(4).position(), held(3).position() + (vec2{87, 0}));
}

}  // namespace
}  // namespace lumora::mahjong
