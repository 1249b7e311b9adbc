/*
 * Tests the cards as they are drawn and touched: atlas cells, places in a row, choosing by finger,
 * the deal and the warning lamps. The fixture lays bytes out in one box, 50 apart, and sends
 * presses, drags and releases through the screen to the `card_selection` on that box. The outcome
 * is read from the chosen bytes, or from the positions and tints of the cards. What takes time
 * shows after the client's clock has been stepped.
 */
#include <gmock/gmock.h>

#include "core/player/stored_settings.h"
#include "engine/drawing/gl_texture.h"
#include "table/cards/card_deal.h"
#include "table/cards/card_selection.h"
#include "table/cards/warning_lamps.h"
#include "with_client.h"

namespace lumora {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Diamonds from the three to the king and the ace, then clubs from the three to the ten.
const card_bytes twenty{3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 1, 19, 20, 21, 22, 23, 24, 25, 26};

// The box must exist before `hand`, which is built on it, and the client must have started before
// there is a scene to add it to.
struct cards_on_screen : with_client {
    node* box = nullptr;
    std::optional<card_selection> hand;

    void SetUp() override {
        start();
        box = &scene->add<node>();
        box->set_size({1280, 236});
        hand.emplace(*box).register_handcard_touch();
    }
    void lay(const card_bytes& cards) { lay_out_cards(*box, cards, {.step = 50}); }
    // The middle of the strip that the next card leaves uncovered: card 3 begins at 150 and is
    // touched at 175.
    static vec2 on_card(int index) { return {50.f * float(index) + 25, 100}; }
    void swipe_over(int first, int last) {
        // Eight moves for each card crossed, so the finger is reported several times on each
        // strip. `swipe` leaves the finger down, and the release follows here.
        swipe(on_card(first), on_card(last), 8 * std::abs(last - first) + 1);
        the_screen().release(on_card(last));
        running.step(1. / 60);
    }
    card_bytes faces() const {
        card_bytes all;
        for (const zp_card* card : cards_in(*box)) all.push_back(card->get_data());
        return all;
    }
};

TEST_F(cards_on_screen, a_byte_names_its_cell_and_its_file) {
    // 0x2c is suit 2, face 12: number 2 * 13 + 12 = 38, column 11, row 2. Face 0 has no picture in
    // its suit's row and is sent to row 4.
    EXPECT_EQ(api_zp_data_to_uv(0x2c), (atlas_cell{38, 11, 2}));
    EXPECT_EQ(api_zp_data_to_uv(32), (atlas_cell{26, 2, 4}));
    EXPECT_THAT(get_cur_zp_res(), testing::EndsWith("/1/card_cloth/im_all_card.png"));
    EXPECT_THAT(get_cur_zp_res(3, 0x21), testing::EndsWith("/1/laizi_cloth/open_14.png"));
    EXPECT_TRUE(pictures().has(get_cur_zp_res(1, 0x32)));
}

// The widest fan is Chu Dadi's, and in its replay one row lies 87 below the other.
TEST_F(cards_on_screen, a_fan_shows_nothing_of_a_face_but_its_rank_and_suit) {
    const bitmap atlas = dynamic_cast<picture_texture&>(*pictures().find(get_cur_zp_res()).from).decoded();
    const auto is_blank = [&](atlas_cell cell, int left, int top) {
        for (int y = top; y < 180; ++y)
            for (int x = left; x < 90; ++x) {
                // Across, card units are scaled to the atlas by 138 / 150 after a margin of 6: x =
                // 56 in column 0 is pixel 6 + 51 = 57. Down, they are pixels already. A pixel
                // counts as blank from a blue of 230 up.
                const int across = 150 * cell.column + 6 + x * 138 / 150, down = 186 * cell.row + y;
                if (atlas.pixels[std::size_t(down * atlas.width + across)].b < 230) return false;
            }
        return true;
    };
    for (int suit = 0; suit < 4; ++suit)
        for (int face = 1; face <= 13; ++face) {
            const atlas_cell cell = api_zp_data_to_uv(16 * suit + face);
            // Right of 56 the face must be blank down its whole height, and below 87 already from
            // 12 on. So rank and suit stand in the upper left corner, which a covering card leaves
            // free.
            EXPECT_TRUE(is_blank(cell, 56, 6) && is_blank(cell, 12, 87)) << suit << " " << face;
        }
}

TEST_F(cards_on_screen, what_is_no_card_leaves_the_picture_as_it_was) {
    zp_card card(5);
    // 0x1e is suit 1 with face 14, one past the king. The card keeps its 5 and a warning is
    // logged.
    card.refresh_view(0x1e);
    EXPECT_EQ(card.get_data(), 5);
    EXPECT_THAT(warnings, testing::Contains(testing::HasSubstr("data invalid = 30")));
}

TEST_F(cards_on_screen, rows_are_aligned_broken_and_closed_up) {
    const struct {
        row_shape shape;
        int index, count;
        vec2 place;
    } cases[] = {
        {{.step = 60, .alignment = align::centre}, 0, 20, {-145, 0}},
        {{.step = 60, .alignment = align::centre, .widest = 910}, 19, 20, {805, 0}},
        {{.scale = 0.5, .step = 40, .alignment = align::right}, 2, 3, {925, 0}},
        {{.scale = 0.5, .step = 40, .alignment = align::right, .nominal_width = true}, 2, 3, {850, 0}},
        {{.step = 30, .offset = {5, 50}, .row_length = 10, .row_step = -70}, 12, 13, {65, -20}},
    };
    for (const auto& each : cases)
        EXPECT_EQ(place_in_row(each.shape, 1000, each.index, each.count), each.place);
}

TEST_F(cards_on_screen, a_tap_toggles_the_card_on_top) {
    lay(twenty);
    // Cards 1, 2 and 3 all reach under x = 175, and the uppermost, card 3, takes the tap.
    tap(on_card(3));
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(6));
    EXPECT_EQ(cards_in(*box)[3]->position().y, 50);
    tap(on_card(3));
    EXPECT_THAT(hand->getSelectCards(), IsEmpty());
}

TEST_F(cards_on_screen, a_swipe_lowers_what_stood_and_raises_the_rest) {
    lay(twenty);
    swipe_over(0, 1);
    // The second swipe crosses four cards: the two that stood, 3 and 4, go down, while 5 and 6
    // come up.
    swipe_over(3, 0);
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(5, 6));
}

TEST_F(cards_on_screen, a_long_swipe_raises_its_straight_out_of_the_first_sixteen) {
    lay(twenty);
    swipe_over(0, 19);
    // The first sixteen are the twelve from 3 to the ace and four clubs. The straight has twelve
    // of them, more than half, so the clubs stay down.
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 1));

    // Just odd values, four of each, so there is no straight and all sixteen that count are
    // raised.
    lay({3, 19, 35, 51, 5, 21, 37, 53, 7, 23, 39, 55, 9, 25, 41, 57, 11, 27, 43, 59});
    swipe_over(0, 19);
    EXPECT_EQ(hand->getSelectCards().size(), 16u);
}

// On a weak phone a whole swipe may lie in one frame.
TEST_F(cards_on_screen, a_quick_swipe_takes_all_from_where_it_began) {
    lay(twenty);
    press(on_card(1));
    // Cards 2 and 4 are never under a reported point, so the way between two points counts, and so
    // does the one up to the release.
    the_screen().drag(on_card(3));
    the_screen().release(on_card(5));
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(4, 5, 6, 7, 8));
}

TEST_F(cards_on_screen, a_finger_that_trembles_taps_one_card) {
    lay(twenty);
    // The press is on card 1, which ends at 100, and the release 3 further on card 2. Only the
    // card under the release is chosen.
    press({99, 100});
    the_screen().drag({102, 103});
    the_screen().release({102, 103});
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(5));
}

TEST_F(cards_on_screen, two_thumbs_choose_side_by_side) {
    lay(twenty);
    press(on_card(1));
    // The second finger has its own id, 1. Its tap on the king must neither end the first finger's
    // swipe nor stretch it to card 10.
    the_screen().press(on_card(10), 1);
    the_screen().drag(on_card(2));
    the_screen().release(on_card(10), 1);
    the_screen().release(on_card(3));
    EXPECT_THAT(hand->getSelectCards(), ElementsAre(4, 5, 6, 13));
}

TEST_F(cards_on_screen, a_swipe_that_is_broken_off_chooses_nothing) {
    lay({3, 4});
    swipe(on_card(0), on_card(1));
    the_screen().break_off_press();
    EXPECT_THAT(hand->getSelectCards(), IsEmpty());
    EXPECT_EQ(cards_in(*box)[1]->tint(), color{});
}

TEST_F(cards_on_screen, grey_outlasts_a_swipe) {
    lay({3, 4});
    cards_in(*box)[0]->set_gray(true);
    swipe(on_card(0), on_card(1));
    // The tint of a swipe covers the grey for as long as the finger is down. Afterwards each card
    // gets back its own colour, not plain white.
    EXPECT_EQ(cards_in(*box)[0]->tint(), (color{180, 180, 180}));
    the_screen().release(on_card(1));
    running.step(1. / 60);
    EXPECT_EQ(cards_in(*box)[0]->tint(), (color{150, 150, 150}));
    EXPECT_EQ(cards_in(*box)[1]->tint(), color{});
}

TEST_F(cards_on_screen, backs_never_rise) {
    lay(card_bytes(13, 0));
    tap(on_card(2));
    swipe_over(0, 4);
    EXPECT_THAT(hand->getSelectCards(), IsEmpty());
}

TEST_F(cards_on_screen, a_deal_lands_once_and_ends_with_its_boxes) {
    auto& other = scene->add<node>();
    auto& count = scene->add<label>();
    int landed = 0;
    const card_deal deal{.cards_each = 20,
                         .seats = {{other, {0}, {.scale = 0.5}, count}, {box, twenty, {.step = 50}}},
                         .landed = [&] { ++landed; }};
    deal_cards(deal);
    // The two steps close in on the landing: it comes after 1.27 and by 1.29 seconds.
    running.step(1.27);
    EXPECT_EQ(landed, 0);
    running.step(0.02);
    EXPECT_EQ(landed, 1);
    EXPECT_EQ(faces(), twenty);
    EXPECT_EQ(cards_in(*box).back()->position(), (vec2{950, 0}));
    EXPECT_EQ(count.text(), "20");

    clear_box(*box);
    deal_cards(deal);
    // New cards in the box while the deal is under way put an end to it, though the other seat's
    // box is still there: `landed` isn't called again and the single 3 stays.
    lay({3});
    running.step(2);
    EXPECT_EQ(landed, 1);
    EXPECT_THAT(faces(), ElementsAre(3));
}

TEST_F(cards_on_screen, a_lamp_blinks_once_for_each_seat) {
    warning_lamps lamps(*box);
    lamps.play_warning_action(2, {10, 10});
    // A second warning for the same seat adds no second lamp, for the node is known by its seat
    // number.
    lamps.play_warning_action(2, {20, 20});
    ASSERT_EQ(box->children().size(), 1u);
    const auto& lamp = *box->find<image>("play_warning_action2");
    const std::string dark = lamp.picture();
    running.step(0.11);
    EXPECT_NE(lamp.picture(), dark);
    lamps.remove_warning_action();
    EXPECT_THAT(box->children(), IsEmpty());
}

}  // namespace
}  // namespace lumora
