/*
 * Tests the laying out of nine cards in three rows of three that must rise in strength. The first
 * two tests call the row check and the recommendation directly. The others open a formation_card
 * on the screen of a scripted client, touch its cards, frames and buttons, and read the result
 * from the cards in named nodes. What the card hands to its two callbacks collects in sent, in
 * order.
 */
#include "doudizhu/dormant/formation_card.h"

#include <gmock/gmock.h>

#include "engine/screen.h"
#include "stand_in/table/poker_cards.h"
#include "visit/scripted_client.h"
#include "visit/table/card_screen.h"

namespace lumora::ddz {
namespace {

card_bytes cards(const std::string& words) {
    std::istringstream each(words);
    card_bytes all;
    for (std::string word; each >> word;) std::ranges::copy(cards_named(word), std::back_inserter(all));
    return all;
}

TEST(nine_cards, rows_rise_by_type_and_then_by_their_cards) {
    // Neighbours differ by type or, within a type, by their cards. A 2 3 is the lowest run and Q K
    // A the highest, and a "c" breaks the common suit: "Q Kc A" is a plain run, while "QKA" is a
    // run in one suit and tops the list.
    const char* rising[] = {"K Qc 9", "A 4c 2", "22 A", "33 4", "A 2c 3", "2 3c 4",
                            "Q Kc A", "2 3 5",  "222",  "A23",  "QKA"};
    for (std::size_t at = 2; at < std::size(rising); ++at) {
        three_rows rows{cards(rising[at - 2]), cards(rising[at - 1]), cards(rising[at])};
        EXPECT_TRUE(calc_special_card_type_for_combination(rows).is_legal) << rising[at];
        // The first row stays the lowest, so only the step from the second row to the third now
        // falls, and that alone must make the rows illegal.
        std::swap(rows[1], rows[2]);
        EXPECT_FALSE(calc_special_card_type_for_combination(rows).is_legal) << rising[at];
    }
}

TEST(nine_cards, a_doubled_head_row_changes_what_is_recommended) {
    table_luck luck(1);
    int stronger_heads = 0;
    for (int deal = 0; deal < 20; ++deal) {
        const card_bytes hand = card_pile(pack_of_cards(false), {}, luck).take("hand", 9);
        const arrangement plain = calc_recommend_card_type(hand, false).at(0);
        const arrangement doubled = calc_recommend_card_type(hand, true).at(0);
        EXPECT_GE(doubled.card_type[0], plain.card_type[0]) << card_words(hand);
        // Counts the deals where doubling gives a stronger head row. Without at least one, the
        // flag could do nothing and the comparison above would still hold.
        stronger_heads += doubled.card_type[0] > plain.card_type[0];
    }
    EXPECT_GT(stronger_heads, 0);
}

struct arrangement_screen : testing::Test, scripted_client {
    explicit arrangement_screen(extent window = {1280, 720}) : scripted_client({.window = window}) {}

    std::vector<std::string> sent;

    void deal(const std::string& hand, const std::string& rules = "") {
        run("table DDZ alone " + rules);
        open<formation_card>(
            *the_screen().scene(), cards(hand),
            formation_card::requests{[this](const card_bytes& all) { sent.push_back(card_words(all)); },
                                     [this] { sent.push_back("given up"); }});
        who.pass(0.1);
    }

    vec2 in_hand(const std::string& word) {
        const auto lying = cards_in(who.wait_for("layer_card"));
        return visitor::middle_of(**std::ranges::find(lying, cards_named(word)[0], &zp_card::get_data));
    }
    // The number is ten times the row plus the place, so 23 is the third place of the second row.
    vec2 frame(int number) {
        return visitor::middle_of(who.wait_for("im_cardFram" + std::to_string(number)));
    }

    void tap(const std::string& words) {
        for (const int card : cards(words)) who.press(in_hand(card_words({card})));
    }
    // Holds the card for 0.7 seconds before moving, which picks it up. A drag without the wait, as
    // who.drag does in the hand, swipes over cards and chooses them instead.
    void hold_and_drag(vec2 from, vec2 to) {
        the_screen().press(from);
        who.pass(0.7);
        the_screen().drag(to);
        the_screen().release(to);
        who.pass(0.3);
    }

    std::string raised() { return card_words(cards_raised(who, "layer_card")); }
    // Lets half a second pass for cards in flight, then reads the places from left to right. An
    // empty place adds nothing.
    std::string row(int way) {
        who.pass(0.5);
        card_bytes all;
        for (int at = 1; at <= way_cards_num; ++at)
            std::ranges::copy(cards_shown(who, "im_cardFram" + std::to_string(10 * way + at)),
                              std::back_inserter(all));
        return card_words(all);
    }
};

TEST_F(arrangement_screen, taps_swipes_and_type_buttons_choose_cards) {
    deal("KK 99 7c 5s 4h 2c Qs");
    tap("K 9 7c 2c");
    EXPECT_EQ(raised(), "Kd 9d 7c") << "and no fourth";
    // The swipe crosses 9d, 7c and 5s and turns each over: the first two were raised and go down,
    // 5s comes up, and Kd is not touched.
    who.drag(in_hand("9"), in_hand("5s"));
    EXPECT_EQ(raised(), "Kd 5s");
    for (const char* pair : {"Kc Kd", "9c 9d", "Kc Kd"}) {
        who.press("bt_cardType1");
        EXPECT_EQ(raised(), pair);
    }
    run("expect bt_cardType4 disabled");
}

TEST_F(arrangement_screen, the_last_row_fills_itself_and_only_rising_rows_are_sent) {
    deal("KK 9 A 2c 3h 4 6c Js");
    tap("KK 9");
    who.press(frame(11));
    EXPECT_EQ(row(1), "Kc Kd 9d");
    tap("4 6c");
    who.press(frame(22));
    EXPECT_EQ(row(2), "6c 4d");
    hold_and_drag(in_hand("Js"), frame(23));
    EXPECT_EQ(row(3), "3h 2c Ad");
    run("see label_misarranged\ngone label_misarranged\npress bt_outCard\nsee label_misarranged");
    EXPECT_THAT(sent, testing::IsEmpty());

    // Each drag swaps two cards and the rows then sort themselves. The first trades Kc for 6c,
    // which leaves Kd at the head of row one and Js second in row two. The second trades those
    // two, so the pair of kings ends in row two.
    who.drag(frame(11), frame(22));
    who.drag(frame(11), frame(22));
    EXPECT_EQ(row(2), "Kc Kd 4d");
    who.press("bt_outCard");
    // The rows go out as one list, first row first. The run shown as 3h 2c Ad is sent with its ace
    // in front.
    EXPECT_THAT(sent, testing::ElementsAre("Js 9d 6c Kc Kd 4d Ad 3h 2c"));
}

TEST_F(arrangement_screen, cards_that_are_dropped_elsewhere_go_back_to_the_hand) {
    deal("KK 9 A 2c 3h 4 6c Js", "discard=0");
    hold_and_drag(in_hand("9"), {100, 700});
    EXPECT_EQ(cards_shown(who, "layer_card").size(), 9);
    hold_and_drag(in_hand("9"), frame(13));
    hold_and_drag(in_hand("4"), frame(11));
    // row reads all three places, so 4d alone means that the 9 dropped before has left the row.
    EXPECT_EQ(row(1), "4d");
    who.drag(frame(11), {640, 100});
    run("holds layer_card 9\ngone bt_qipai");
}

struct arrangement_screen_of_size : arrangement_screen, testing::WithParamInterface<int> {
    // GetParam can be used here because googletest sets the parameter before it constructs the
    // fixture.
    arrangement_screen_of_size() : arrangement_screen({float(GetParam()), 1080}) {}
};

TEST_P(arrangement_screen_of_size, has_its_outer_cards_frames_and_buttons_in_reach) {
    deal("KK 9 A 2c 3h 4 6c Js");
    hold_and_drag(in_hand("A"), frame(11));
    tap("2c 3h");
    who.press(frame(13));
    EXPECT_EQ(row(1), "3h 2c Ad");
    run("press bt_cancle1 bt_cardType1 bt_auto_peipai bt_outCard bt_qipai");
    // One entry comes from bt_outCard and one from bt_qipai. The recommendation is pressed first
    // so that legal rows are ready to send.
    EXPECT_EQ(sent.size(), 2);
}
INSTANTIATE_TEST_SUITE_P(phone_and_tablet, arrangement_screen_of_size, testing::Values(2340, 1440));

TEST_F(arrangement_screen, a_recommendation_flies_in_row_by_row_and_again_after_a_change) {
    deal("234 5 6h 7 9 10h J");
    run("dealer push SEND_REMAIN_TIME '{\"type\": 2, \"time\": 9}'\nexpect naozhong_time \"9\"\n"
        "press bt_auto_peipai\nsee auto_touched im_special_1 im_special_3\ngone auto_touched\n"
        "press bt_cancle2\nholds layer_card 3\npress bt_auto_peipai\nholds layer_card 9\n"
        "press bt_outCard bt_qipai bt_cancelOutCard\nholds layer_card 9");
    // The mixed run 5 6 7 is weakest, the mixed run 9 10 J follows, and 2 3 4 in one suit comes
    // last, so the recommended rows rise.
    EXPECT_THAT(sent, testing::ElementsAre("7d 6h 5d Jd 10h 9d 4d 3d 2d", "given up"));
    events().raise(ui_notify_close_frmation_card);
    run("gone formation_card");
}

}  // namespace
}  // namespace lumora::ddz
