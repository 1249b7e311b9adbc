// What a script cannot say of the table: sounds and clips for every play, curves, and events that nobody
// raises.
#include <gmock/gmock.h>

#include "core/app/client.h"
#include "core/player/room_users.h"
#include "doudizhu/events.h"
#include "doudizhu/rules/hand.h"
#include "doudizhu/table/action_menu.h"
#include "doudizhu/table/effects.h"
#include "doudizhu/table/voices.h"
#include "engine/sound/sound.h"
#include "table/cards/card_selection.h"
#include "table/table_state.h"
#include "visit/scripted_client.h"
#include "visit/table/card_screen.h"

namespace lumora::ddz {
namespace {

// Every test of this fixture starts in a running round. The script stacks seventeen cards for seat
// 0, from 3 to the two jokers with three twos among them, and lets bot 1 call 3. The hint test
// counts on exactly these cards: another stack would change which hints come and in what order.
struct doudizhu_table : testing::Test, scripted_client {
    doudizhu_table() {
        run("stack 0 3456789 10 JQKA 222 joker JOKER\n"
            "table DDZ with first=1\nwait 2\nbot all wait\npress auto_bt_start\nbot 1 move call 3\ncheck");
    }

    // The file that the call lets sound, without folder and ending.
    static std::string heard(const std::function<void()>& call) {
        // Stopping all first keeps a sound of an earlier call from being taken for one of this
        // call. Silence comes back as an empty string, so a test can expect it like any name.
        sounds().stop_all();
        call();
        const auto playing = sounds().playing();
        return playing.empty() ? "" : std::filesystem::path(playing.back().file).stem().string();
    }

    node& effects() { return who.wait_for("layer_effect"); }
    int user(int seat) { return table().user_at(seat); }
};

// What he had raised would turn into another card once they are sorted.
TEST(doudizhu_deal, takes_no_touch_while_the_cards_fly) {
    // A client of its own, because the fixture's script would already have run past the deal. The
    // first press comes 0.7 seconds after the dealing layer shows and must raise nothing. The same
    // press on the same spot a second later raises one card, which shows that the spot does lie on
    // a card and the first press was refused.
    scripted_client client;
    client.run(
        "table DDZ with first=1\nwait 2\nbot all wait\npress auto_bt_start\nsee layer_deal\nwait 0.7\n"
        "press 400,100\nwait 1");
    const node& hand = client.who.wait_for("auto_card_pos1");
    EXPECT_TRUE(raised_in(hand).empty());
    client.run("press 400,100");
    EXPECT_EQ(raised_in(hand).size(), 1);
}

TEST_F(doudizhu_table, each_play_has_its_voice_and_its_clip) {
    // An empty clip means that the play is heard but shows nothing on the effects layer. The last
    // row is no play at all, so it must give neither.
    const struct {
        const char *cards, *voice, *clip;
    } cases[] = {
        {"A", "Man_1", ""},
        {"joker", "Man_14", ""},
        {"2 2", "Man_dui2", ""},
        {"K K K*", "Man_tuple13", ""},
        {"3 3 3 4", "Man_sandaiyi", ""},
        {"3 3 3 4 4", "Man_sandaiyidui", ""},
        {"3 3 3 3 4 5", "Man_sidaier", ""},
        {"3 3 3 3 4 4 5 5", "Man_sidailiangdui", ""},
        {"3 4 5 6 7", "Man_shunzi", "shunzi"},
        {"3 3 4 4 5 5", "Man_liandui", "liandui"},
        {"3 3 3 4 4 4", "Man_feiji", "feiji"},
        {"3 3 3 4 4 4 5 6", "Man_feiji", "feiji"},
        {"3 3 3 4 4 4 5 5 6 6", "Man_feiji", "feiji"},
        {"3 3 3 3*", "Man_zhadan", "zadanxz"},
        {"9 9 9 9", "Man_zhadan", "zadanxz"},
        {"joker JOKER", "Man_wangzha", "huojian"},
        {"3 4", "", ""},
    };
    // The row of four nines consists of the very rank passed as wild and is still expected to
    // sound and look like a bomb.
    constexpr int wild = 9;
    for (const auto& [cards, voice, clip] : cases) {
        EXPECT_EQ(heard([&] { api_play_ddz_voice(user(1), hand(cards), wild); }), voice);
        // The check below looks at the first child, so a clip left by the row before would be
        // taken for this one's.
        effects().remove_children();
        api_play_out_card_anmi(effects(), rank_play(hand(cards), wild), 1, effects());
        EXPECT_EQ(effects().children().empty() ? "" : effects().children().front()->name(), clip) << cards;
    }
}

TEST_F(doudizhu_table, women_have_their_own_voice_and_nobody_talks_over_a_player) {
    get_room_user_by_deskid(1)->sex = SOUND_SEX::women;
    EXPECT_EQ(heard([&] { api_play_ddz_baojing(user(1), 1); }), "Woman_baojing1");
    EXPECT_EQ(heard([] { api_play_ddz_ready_voice(1); }), "ready_2");
    // Nobody at the table has the id 77, so the call must stay silent and not fail.
    EXPECT_EQ(heard([] { api_play_ddz_buchu(77); }), "");
    // Set after the checks that expect a sound, since from here on the voices are silent. User 1
    // is at the table, so the silence below comes from the recording and not from an unknown id as
    // above.
    g_client.is_voice_recording = true;
    EXPECT_EQ(heard([&] { api_play_ddz_buchu(user(1)); }), "");
    EXPECT_EQ(heard([] { api_play_ddz_end_voice(true); }), "");
}

TEST_F(doudizhu_table, a_bomb_flies_from_its_seat_in_a_curve_and_bursts_in_the_middle) {
    // Each place is paired with the point where the bomb must be after 0.3 seconds, within one
    // unit. All three then burst at the same point, 640 by 432.
    const std::pair<int, vec2> halfway[] = {{1, {177.5, 261}}, {2, {1025, 616}}, {3, {327.5, 616}}};
    for (const auto& [place, expected] : halfway) {
        effects().remove_children();
        api_play_out_card_anmi(effects(), rank_play(hand("3 3 3 3"), 0), place, effects());
        // The clock is moved by hand, so the point on the curve does not depend on how fast the
        // test runs.
        the_clock().step(0.3);
        EXPECT_LT(distance(effects().child("zadanxz")->position(), expected), 1) << place;
        EXPECT_EQ(who.wait_for("zadan").position(), (vec2{640, 432}));
        // Looked at after the burst has appeared: by then the flying clip must have removed
        // itself.
        EXPECT_FALSE(effects().child("zadanxz"));
    }
}

TEST_F(doudizhu_table, hints_go_round_and_a_new_list_starts_at_its_first) {
    // Against a single 2 the stacked hand has three answers: the small joker, the big one, and
    // both together. The fourth press is back at the first. The fifth leaves the round at its
    // second answer, so the next list has something to reset. The 19 here and the 17 below differ
    // by the two aces played in between.
    events().raise(ui_notify_scene_user_play_card, {user(1), card_bytes(19, 0), hand("2"), 0, user(1)});
    run("press bt_Tips\nraised joker\npress bt_Tips\nraised JOKER\npress bt_Tips\nraised joker JOKER\n"
        "press bt_Tips\nraised joker\npress bt_Tips");

    // Against a pair of aces there are only two.
    events().raise(ui_notify_scene_user_play_card, {user(1), card_bytes(17, 0), hand("A A"), 0, user(1)});
    // The two answers are a pair of the three twos and the pair of jokers; the twos must come
    // first although the old list stood elsewhere.
    run("press bt_Tips\nraised 22");
}

TEST_F(doudizhu_table, a_round_whose_deal_was_missed_has_its_music) {
    // Finds the music as the first sound that loops. With no such sound it gives -1, so music
    // turned down to 0 can be told from music that is missing.
    const auto volume = [] {
        const auto playing = sounds().playing();
        const auto music = std::ranges::find(playing, true, &sound_player::playing_sound::looping);
        return music == playing.end() ? -1 : music->volume;
    };
    // The end voice turns the music down to 0, so a volume above 0 later on must come from the
    // reconnecting.
    api_play_ddz_end_voice(true);
    EXPECT_EQ(volume(), 0);
    run("told USER_RECONNECT\nlink game drops\ntold USER_RECONNECT\nwait 0.2");
    EXPECT_GT(volume(), 0);
}

TEST_F(doudizhu_table, hears_the_events_that_nobody_raises) {
    events().raise(ui_notify_scene_chupai_faild);
    run("see play_tips_ani\ngone play_tips_ani");

    // The round end names one user, though more sit at the table, and the signs must still appear
    // on that user's layer.
    events().raise(
        ui_notify_game_round_end,
        {.zhuangPos = 1, .springInfo = spring::of_farmers, .users = {{user(1), 1, "阿海", -6, -6}}});
    run("see daochun\nexpect user_layer1/im_spring im_daochun1.png\nexpect img_title "
        "landloard_win_title.png");

    // Clearing the scene must also empty the player's own hand, which was full until now.
    events().raise(ui_notify_clear_scene);
    run("holds auto_card_pos1 0");
}

TEST_F(doudizhu_table, the_open_hand_menu_has_two_buttons_that_do_nothing) {
    const round_state round;
    // Takes whatever arguments a callback brings, so one function can stand in all four places and
    // report any move.
    const auto fail = [](auto...) { ADD_FAILURE() << "a press was taken for a move"; };
    node& place = effects().add<node>();
    action_menu menu(place, ddz_coin_match.menu, round, {fail, fail, fail, fail});
    menu.show_bt_with_name(menu_name::bt_OpenCardMenu);
    // The click sound proves that each tap hit a button; without it a tap beside the buttons would
    // pass as doing nothing.
    for (const float x : {462.f, 819.f}) EXPECT_EQ(heard([&] { who.tap({x, 365}); }), "menubutton") << x;
    EXPECT_TRUE(menu.shown());
}

TEST(doudizhu_calls, stand_at_even_gaps_around_the_middle) {
    scripted_client client;
    client.run("table DDZ_COIN with first=0\nsee bt_CallScore");
    const auto calls = client.who.shown("bt_CallScore");
    // Stops the test here if the count differs, as the lines below index up to the fourth call.
    ASSERT_EQ(calls.size(), 4u);
    const auto x = [&](int call) { return visitor::middle_of(*calls[call]).x; };
    EXPECT_EQ(x(1) - x(0), x(2) - x(1));
    EXPECT_EQ(x(2) - x(1), x(3) - x(2));
    // 1280 is twice 640, so the outer two are equally far from the middle; with even gaps the
    // inner two are as well.
    EXPECT_EQ(x(0) + x(3), 1280);
}

TEST(doudizhu_for_two, what_is_thrown_at_the_player_lands_large_in_the_middle) {
    scripted_client client;
    client.run("table DDZ wanfa=1\nwait 1\nbot 1 throw 2 0");
    // 640 by 360 is the middle of a screen of 1280 by 720.
    EXPECT_EQ(client.who.wait_for("mjfanqie").position(), (vec2{640, 360}));
}

TEST(doudizhu_coin_replay, turns_trusteeship_over_only_while_it_plays_by_itself) {
    scripted_client client;
    client.run(
        "table DDZ_COIN with first=1\nsee game_start_ani\nbot all wait\nsee auto_card_num2\nbot 2 auto\n"
        "bot 1 move call 3\nbot all play\nplay 1\npress bt_quit\nreplay\n"
        "press auto_bt_forward auto_bt_forward auto_bt_forward");
    // Bot 2 went over to trusteeship in the recorded round. Jumping forward three times must not
    // turn it on, whereas playing from the start until the stamp shows must.
    EXPECT_FALSE(get_room_user_by_deskid(2)->isAuto);
    client.run("press auto_bt_rewind auto_bt_rewind auto_bt_rewind auto_bt_play\nsee im_stamp");
    EXPECT_TRUE(get_room_user_by_deskid(2)->isAuto);

    // Seat 7 does not exist at this table. Its cards must be passed over while seat 0 still gets
    // its two, and the button must show the picture for play again.
    events().raise(ui_notify_record_jump, std::vector<seat_cards>{{0, hand("3 4")}, {7, hand("5")}});
    client.run("holds auto_card_pos1 2\nexpect auto_bt_play record_btn_play.png");
}

TEST(doudizhu_coin_match, an_open_hand_before_the_start_leaves_the_phase_alone) {
    scripted_client client;
    // Positions in the message count from 0 and hands on the screen from 1, so position 1 fills
    // auto_card_pos2. The message comes while the calling is on, and its two cards must appear
    // without moving the state.
    client.run(
        "table DDZ_COIN with first=0\nsee bt_CallScore\n"
        R"(dealer push SEND_USER_MP2 '{"start": false, "showAll": 1, "position": 1, "cards": [3, 4]}')"
        "\nholds auto_card_pos2 2");
    EXPECT_EQ(g_table.GAME_STATE, poker_state::callscore);
}

TEST(doudizhu_coin_match, strangers_stay_unseen_while_the_ready_is_on_its_way) {
    scripted_client client;
    client.run("link game late 1\ntable DDZ_COIN seat 2 alone\nsee loading_match");
    // The portrait exists but is fully transparent, so looking for the node alone would not tell
    // whether the player sees it.
    EXPECT_EQ(client.who.wait_for("auto_user_portrait_2").opacity(), 0);
}

TEST(doudizhu_coin_match, a_hand_is_sorted_though_the_client_stood_still_in_the_deal) {
    // Each run has a client of its own but the same seed, hence the same deal; the runs differ in
    // nothing but what happens meanwhile.
    const auto hand_after = [](const char* meanwhile) {
        scripted_client client;
        client.run("table DDZ_COIN seed 4 with first=0\nholds auto_card_pos1 17");
        client.run(meanwhile);
        client.run("see bt_CallScore");
        return cards_shown(client.who, "auto_card_pos1");
    };
    const card_bytes sorted = hand_after("wait 4");
    // Once the client freezes as soon as all seventeen cards are held, once 0.3 seconds later;
    // both must end in the order of the run that never froze.
    EXPECT_EQ(hand_after("freeze 4"), sorted);
    EXPECT_EQ(hand_after("wait 0.3\nfreeze 4"), sorted);
}

}  // namespace
}  // namespace lumora::ddz
