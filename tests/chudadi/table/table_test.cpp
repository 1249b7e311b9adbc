// What a script can't see at a Chu Dadi table: which cards stand or are grey, and what sounds.
#include <gmock/gmock.h>

#include "core/app/notify_center.h"
#include "core/player/stored_settings.h"
#include "engine/sound/sound.h"
#include "stand_in/table/poker_cards.h"
#include "table/cards/card_rows.h"
#include "visit/scripted_client.h"
#include "visit/table/card_screen.h"

namespace lumora {
namespace {

constexpr const char* own_hand = "auto_card_pos1";

// Reads cards and sounds as the player meets them, off the screen and the speaker, not out of the
// state of the table. A test first calls deal() or sets up a table of its own.
struct chudadi_table : testing::Test, scripted_client {
    // The player sits at seat 1; seat 0 leads, and waits to be told what.
    void deal(const std::string& rules = "") {
        // Both hands of 13 are fixed, and the tests count on them: the player has a run from 3 to
        // 7, three nines and the 2s, the opponent two straight flushes, two eights and a jack. The
        // rules end up on the table line, so they have to be words of that command.
        run("stack 0 34567d 8d 8c 3s 4s 5s 6s 7s Jd\n"
            "stack 1 3c 4c 5c 6c 7h 9d 9c 9h 10d Qh Ks Ah 2s\n"
            "table CDD peopleNum=2 priority=1 seat 1 " +
            rules +
            "\n"
            "bot 0 ready\nbot 0 wait\npress auto_bt_ready\ncheck");
    }
    std::string raised() { return card_words(cards_raised(who, own_hand)); }
    std::string raised_by(const std::string& button) {
        who.press(button);
        return raised();
    }
    std::string bright() {
        card_bytes cards;
        // A bright card has the default colour as its tint, so any other tint counts as grey.
        for (const zp_card* card : cards_in(*who.find(own_hand)))
            if (card->tint() == color{}) cards.push_back(card->get_data());
        return card_words(cards);
    }
    // The opponent's cards, at the moment when he has played them.
    std::vector<zp_card*> enters(const std::string& play) {
        run("bot 0 move " + play);
        node& box = *who.find("auto_outcard_pos_3");
        // Stops as soon as the cards are there, so that a test can measure their movement from its
        // start.
        who.until("the play", [&] { return !cards_in(box).empty(); });
        return cards_in(box);
    }
    // How often it begins to sound in that time, or sounds already.
    int heard(const std::string& file, double seconds = 0.1) {
        // Kept by id, so a sound that lasts over several steps of 0.05 seconds counts once and a
        // repeat counts again. The first look comes before any time passes.
        std::set<sound_id> starts;
        for (; seconds > 0; seconds -= 0.05, who.pass(0.05))
            for (const auto& sound : sounds().playing())
                if (sound.file.ends_with(file)) starts.insert(sound.id);
        return int(starts.size());
    }
};

TEST_F(chudadi_table, type_buttons_walk_on_any_turn_and_start_over) {
    deal();
    // The nines are the only rank held more than once, so the pairs on this button all come from
    // them.
    const std::string first = raised_by("btn_tips_2"), second = raised_by("btn_tips_2");
    EXPECT_NE(second, first);
    EXPECT_EQ(raised_by("btn_tips_4"), "7h 6c 5c 4c 3c");
    // Using another type's button in between sends the pairs back to their first.
    EXPECT_EQ(raised_by("btn_tips_2"), first);

    // Taps 0.6 seconds apart stay two single taps and leave the cards up. The tap 0.3 seconds
    // after the second makes a double tap with it, and that lowers them.
    run("press 640,520\nwait 0.6\npress 640,520");
    EXPECT_EQ(raised(), first);
    run("wait 0.3\npress 640,520");
    EXPECT_EQ(raised(), "");
    EXPECT_EQ(raised_by("btn_tips_2"), first);

    // A new turn also starts the walk over: the press before this one had shown the first pair
    // already, so otherwise the second would follow.
    run("bot 0 move 8d 8c");
    EXPECT_EQ(raised_by("btn_tips_2"), first);
}

TEST_F(chudadi_table, only_taps_reset_the_hand) {
    deal();
    const std::string nines = raised_by("btn_tips_3");
    // Two quick drags over the place where a double tap would lower the hand; the nines have to
    // stay up.
    run("drag 640,520 300,520\ndrag 300,520 640,520");
    EXPECT_EQ(raised(), nines);
    run("drag 90,150 190,295\ndrag 190,150 90,295");  // each ends above the cards
    // Which cards the swipes raise does not matter, only that there is something for the double
    // tap to lower.
    EXPECT_NE(raised(), "");
    run("press 90,295\nwait 0.3\npress 90,295");
    EXPECT_EQ(raised(), "");
}

TEST_F(chudadi_table, grey_lasts_through_a_swipe_and_a_sort_but_only_for_the_turn) {
    deal();
    const std::string whole = bright();
    run("bot 0 move Jd");
    // The jack leaves only the cards above it bright: queen, king, ace and 2.
    EXPECT_EQ(bright(), "2s Ah Ks Qh");
    run("drag 1100,150 700,150");
    EXPECT_EQ(bright(), "2s Ah Ks Qh");
    run("press btn_sort\nexpect bt_OutCard disabled");
    // Sorted by suit now, so both spades come before both hearts; the same four cards are still
    // bright.
    EXPECT_EQ(bright(), "2s Ks Ah Qh");
    // Single hints rise from the queen to the 2 and then begin again.
    for (const char* hint : {"Qh", "Ks", "Ah", "2s", "Qh"}) EXPECT_EQ(raised_by("bt_Tips"), hint);

    run("press bt_Pass\ntold PASS_PAI score 0\ncheck");
    // The hand lies in another order since the sort, so only the lengths of the two texts can be
    // compared.
    EXPECT_EQ(bright().size(), whole.size());
    run("bot 0 play\nplay 1\nwait 2\npress bt_confirm\nsee panel_type_tips");
    const card_bytes next = cards_shown(who, own_hand);
    // The order chosen in the last round holds for the next deal too: suits fall from spades to
    // diamonds.
    EXPECT_TRUE(std::ranges::is_sorted(next, std::greater(), [](int card) { return card / 16; }));
}

TEST_F(chudadi_table, before_a_seat_with_one_card_tips_offers_the_highest_single) {
    deal();
    // Two plays of five leave the opponent three cards. 8d makes it two, with no warning yet, and
    // 8c leaves the jack alone, which brings the warning and its sound.
    for (const char* play : {"34567d", "34567s"}) run("bot 0 move " + std::string(play) + "\npress bt_Pass");
    run("bot 0 move 8d\ngone cdd_one_card_tips\npress bt_Pass\nbot 0 move 8c\nsee cdd_one_card_tips");
    EXPECT_EQ(heard("Special_Baojingjiacheng.mp3"), 1);
    EXPECT_EQ(raised_by("bt_Tips"), "2s");
    // There is a single hint to walk through, so a second press gives the 2s again and not a lower
    // card.
    EXPECT_EQ(raised_by("bt_Tips"), "2s");

    // Playing 9d against the hint lets the jack win, and the result marks the player's seat with
    // img_chengbao.
    pick_cards(who, own_hand, cards_named("9d"));
    run("press bt_OutCard\nbot 0 move Jd\nsee img_tuoshou_3 user_layer1/img_chengbao");
}

TEST_F(chudadi_table, only_the_own_last_three_seconds_sound) {
    deal();
    // The opponent's turn is listened to for 16 seconds and has to stay silent throughout.
    EXPECT_EQ(heard("timeup_alarm.mp3", 16), 0);
    // The jack hands the turn to the player, whose clock is seen at 14. The next 11.5 seconds are
    // silent, and the three alarms fall into the 5 after them.
    run("gone turn_time_3\nsee auto_user_portrait_3/im_curturn\nbot 0 move Jd\nexpect turn_time_1 \"14\"");
    EXPECT_EQ(heard("timeup_alarm.mp3", 11.5), 0);
    EXPECT_EQ(heard("timeup_alarm.mp3", 5), 3);
    // The clock has run out by now, and the client must not have passed on its own account.
    run("told no PASS_PAI");
}

TEST_F(chudadi_table, who_has_not_said_passes_in_a_womans_voice) {
    deal();
    // Changed at the table after the deal, so the link is dropped to have the client take in the
    // table again before the pass is heard.
    table().player_at(0).sex = 0;
    run("link game drops\nwait 2\ncheck\nbot 0 move Jd\npress bt_Tips bt_OutCard\nbot 0 move pass");
    EXPECT_EQ(heard("v_f_pass.mp3"), 1);
}

TEST_F(chudadi_table, the_double_tap_hint_shows_once_a_table_and_four_times_on_a_device) {
    deal();
    // With three showings on record this one is the fourth and last. The second press and the one
    // after the restart show nothing, and the count stays at 4.
    user_storage_data("cdd_click_num", 3);
    run("press btn_tips_2\nsee \"双击其他区域可以重置手牌~\"\nwait 5\npress btn_tips_2");
    EXPECT_FALSE(who.find("im_click_tips"));
    run("restart\nlogin\ncheck\npress btn_tips_2");
    EXPECT_FALSE(who.find("im_click_tips"));
    EXPECT_EQ(user_get_data("cdd_click_num", 0), 4);
}

TEST_F(chudadi_table, a_new_play_cancels_the_word_of_the_last) {
    deal();
    // The jack follows the straight flush at once, and 0.6 seconds give a late word time to appear
    // if it was not cancelled.
    run("bot 0 move 34567d\npress bt_Pass\nbot 0 move Jd\nwait 0.6");
    EXPECT_FALSE(who.find("tonghuashun"));
}

TEST_F(chudadi_table, each_type_comes_onto_the_table_in_its_own_way) {
    constexpr float at_rest = 0.666f;
    deal();
    auto cards = enters("34567d");
    // The cards swell one after another, so at 0.3 seconds the last is at its largest, 0.2 above
    // rest, while the front one is still at rest.
    who.pass(0.3);
    EXPECT_FLOAT_EQ(cards.front()->scale().x, at_rest);  // the ripple has not reached the last one
    EXPECT_FLOAT_EQ(cards.back()->scale().x, at_rest + 0.2f);

    run("press bt_Pass\nholds auto_outcard_pos_3 0");
    cards = enters("8d 8c");
    const float start = cards.front()->position().x;
    who.pass(0.2);
    // The pair slides in without growing: it moves more than 80 to the left in 0.2 seconds.
    EXPECT_GT(start - cards.front()->position().x, 80);  // from the right
    EXPECT_FLOAT_EQ(cards.front()->scale().x, at_rest);

    // Three of a kind can't answer a single, so the player first beats the 3s, the opponent
    // passes, and the lead is the player's.
    run("press bt_Pass\nbot 0 move 3s\npress bt_Tips bt_OutCard\nbot 0 move pass\nsee bt_Tips");
    run("press btn_tips_3 bt_OutCard\nholds auto_outcard_pos_1 3");
    const zp_card& nine = *cards_in(*who.find("auto_outcard_pos_1")).front();
    const vec2 place = nine.position();
    EXPECT_LT(nine.scale().x, 0.4f);
    who.pass(0.3);
    EXPECT_FLOAT_EQ(nine.scale().x, 0.733f);
    // The nines grow where they lie, from below 0.4 to 0.733, so their place must not have
    // changed.
    EXPECT_EQ(nine.position(), place);
}

TEST_F(chudadi_table, dealt_cards_land_where_the_hand_will_lie) {
    run("table CDD peopleNum=2 priority=1 seat 1\nbot 0 ready\nbot 0 wait\npress auto_bt_ready");
    // The place is taken while the type panel is still away and compared once it is there, so a
    // hand that jumps between dealing and play is noticed.
    run("holds auto_card_pos1 13\nwait 1\ngone panel_type_tips");
    const auto last_place = [&] { return cards_in(*who.find(own_hand)).back()->position(); };
    const vec2 landed = last_place();
    run("hears v_m_start\nsee panel_type_tips");
    EXPECT_EQ(last_place(), landed);
}

TEST_F(chudadi_table, a_winners_coins_fly_and_then_roll) {
    // The winner's 13 cards go out in three plays, which keeps the game short while three others
    // pass.
    run("stack 0 34567d 10JQKAs 2d 2c 2s\ntable CDD_COIN\nsee bt_Tips\nbot all wait");
    const std::string had = std::to_string(table().player_at(0).coin);
    for (const char* play : {"34567d", "10JQKAs"})
        run("move " + std::string(play) + "\nbot 1 move pass\nbot 2 move pass\nbot 3 move pass");
    run("move 2d 2c 2s\nhears v_m_win\nhears v_m_w2_0");
    const auto flying = [&] { return who.shown("user_layer1/flying_coin").size(); };
    const auto total = [&] { return visitor::text_of(*who.find("user_layer1/label_score")); };
    EXPECT_THAT(flying(), testing::AllOf(testing::Ge(6u), testing::Le(8u)));
    // The label still shows the old total while the coins are in the air; it may change only after
    // they land.
    EXPECT_EQ(total(), had);

    EXPECT_EQ(heard("award_fly.mp3", 2), 2);
    EXPECT_EQ(flying(), 0u);
    EXPECT_NE(total(), had);
    EXPECT_EQ(total(), std::to_string(table().player_at(0).coin));
}

TEST_F(chudadi_table, a_result_whose_table_has_ended_leads_to_the_lobby) {
    run("table CDD peopleNum=2 priority=1 rounds 1\nplay 1\nsee auto_bt_close");
    // Sends the client through its re-entry while the result is still open, so that the close
    // button has no table to go back to.
    g_notifyer->enter_again_state();
    run("wait 3\npress auto_bt_close\nsee label_diamonds_count\ngone game_allend");
}

TEST_F(chudadi_table, a_watchers_taps_and_clock_do_nothing) {
    run("table CDD watching pace 100\ncheck\npress 640,150\ndrag 300,150 900,150");
    EXPECT_EQ(raised(), "");
    // Each move is chosen for the seat whose turn it is, so the game goes on by legal steps until
    // it waits for seat 3.
    while (!table().awaits(3)) {
        const int seat = table().snapshot_with_play()["nextDiscardPos"];
        table().hear(seat, table().the_dealer().choose(seat));
    }
    run("see turn_time_1");
    // The clock at turn_time_1 runs for seat 3 here, so the alarm that a player would hear at that
    // place has to stay silent.
    EXPECT_EQ(heard("timeup_alarm.mp3", 16), 0);
    EXPECT_FALSE(who.find("im_click_tips"));
}

TEST_F(chudadi_table, a_replay_shows_the_low_straight_from_its_five) {
    run("stack 0 3d A245c 8d 9h Jd Qh Kh 9s Js 7h\nreplay CDD\nsee auto_outcard_pos_1/she");
    // By strength the 2 and the ace would stand in front; in the low straight they go to the end,
    // from 5 down to the ace.
    EXPECT_EQ(card_words(cards_shown(who, "auto_outcard_pos_1")), "5c 4c 3d 2c Ac");
}

}  // namespace
}  // namespace lumora
