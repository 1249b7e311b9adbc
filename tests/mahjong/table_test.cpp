// The whole table before the stand-in hall, with pushes that no fair dealer sends and at moments that a
// script can't hit.
#include <gmock/gmock.h>

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/sound/sound.h"
#include "mahjong/events.h"
#include "mahjong/model/results.h"
#include "mahjong/tiles/mj_card.h"
#include "stand_in/scripted_phone.h"
#include "table/events.h"
#include "table/table_state.h"
#include "visit/scripted_client.h"
#include "visit/strokes.h"

namespace lumora::mahjong {
namespace {

using nlohmann::json;

// Plays a real client by script and goes past the script where timing or content matters: push
// sends any body as a server message, and events().raise skips the wire. The tests share the deals
// below and look at the screen, the hall's request log or both.
struct mahjong_table_test : testing::Test, scripted_client {
    // The player is the banker, and has drawn a tile of no use.
    void deal(const std::string& words = "TDHMJ guiMode=0", const std::string& hand = "147m147p147s1234z") {
        // Tiles are stacked before the table opens because the deal takes them. The default 13
        // have no pair, and 5z matches none of them, so no menu gets in the way. The bots are
        // ready first, so the player's own press starts the round.
        run("stack 0 " + hand + "\nstack draws 5z 9m 9p 9s 6z\ntable " + words +
            "\nbot all ready\nbot all wait\npress auto_bt_ready\nsee auto_handcard_1/drawn\nwait 1");
    }
    // Seat 1 makes a kong that the player may rob. The last discard was his own.
    void add_to_pung() {
        // The player's 123456789p46m11s lacks only 5m. He passes when seat 2 discards one, seat 1
        // makes its pung from 55m, and after a turn of all three seats it draws the last 5m and
        // adds it. That tile is what op_5 lets the player rob.
        run(R"(stack 0 123456789p46m11s
               stack 1 55m147s1234567z9m
               stack 2 5m258s1234567z19m
               stack draws 9s 8s 7s 6s 3s 5m
               table WCMJ guiMode=0 noFeng=0
               bot all ready
               bot all wait
               press auto_bt_ready
               move discard 9s
               bot 1 move discard 8s
               bot 2 move discard 5m
               move pass
               bot 1 move pung 5m
               bot 1 move discard 9m
               bot 2 move discard 6s
               move discard 3s
               bot 1 move kong 5m
               see op_5)");
    }
    void push(const std::string& cmd, json body) {
        table().push(cmd, std::move(body));
        // The short step lets the client handle the message before the caller looks at the screen.
        who.pass(0.05);
    }
    // The first tap raises the tile and the second plays it.
    void tap_twice(const std::string& tile) {
        run("press auto_handcard_1/" + tile + " auto_handcard_1/" + tile);
    }
    // Counts since the hall opened, so a test that has already made moves compares with an earlier
    // count.
    int sent(const std::string& cmd) {
        return int(std::ranges::count(open_hall(who).requests, cmd, &table_message::cmd));
    }
    int code_of(const std::string& path) { return static_cast<mj_card&>(who.wait_for(path)).get_data(); }
    int me() { return table().user_at(0); }

    // From now on the server takes the player's moves for nothing, as if they were still on their way.
    void lose_moves() { open_hall(who).game.be_silent(true); }
};

TEST_F(mahjong_table_test, the_hand_stays_locked_until_the_own_discard_is_answered) {
    deal("TDHMJ guiMode=0", "1111m147p147s123z");
    lose_moves();
    tap_twice("drawn");
    unlock_screen();  // as any frame does
    // Neither this acknowledgement nor the refresh after it answers the discard, so the next two
    // taps must not lay a second tile.
    events().raise(ui_notify_guo_ack, {me(), 0});
    events().raise(notify_frame_update_user_state);
    tap_twice("hand_5");
    EXPECT_TRUE(who.find("auto_outcard_1/out_1"));
    EXPECT_FALSE(who.find("auto_outcard_1/out_2"));
    run("see \"服务器加载数据中\"");
}

TEST_F(mahjong_table_test, a_robbed_kong_is_called_once_however_many_have_robbed_it) {
    add_to_pung();
    run("press op_5\nsee mj_txt_qianggang");
    // The player's own robbery has already been called. Seat 2 now robs the same kong, and the
    // sound must not be started a second time.
    events().raise(ui_notify_operator_ack, claim_move{.userId = table().user_at(2),
                                                      .discardUserType = operatortype::hu,
                                                      .huResult = hu_result::robbed_kong});
    EXPECT_EQ(std::ranges::count_if(sounds().playing(),
                                    [](const auto& one) { return one.file.ends_with("qiangganghu.mp3"); }),
              1);
}

TEST_F(mahjong_table_test, a_kong_that_he_lets_pass_after_a_cut_does_not_wait_for_his_discard) {
    add_to_pung();
    // In this snapshot the last discard is the player's own: position 0 and 0x23, the 3s that he
    // laid at the end of add_to_pung. His pass on the kong must go out at once all the same.
    json table_now = table().snapshot_with_play();
    table_now.update({{"discardPos", 0}, {"discard", 0x23}});
    push("USER_RECONNECT", table_now);
    push("SEND_PAI_DRAW", {{"userId", table().user_at(1)}, {"card", 0}});
    // The script of add_to_pung has passed once already, on seat 2's 5m, so only the increase
    // counts.
    const int before = sent("USER_PASSCARD");
    run("see op_5\npress op_1");
    EXPECT_EQ(sent("USER_PASSCARD"), before + 1);
}

TEST_F(mahjong_table_test, a_discard_that_the_server_made_meanwhile_replaces_the_one_drawn_ahead) {
    deal();
    lose_moves();
    tap_twice("hand_1");
    // The tapped 1m lies on the table ahead of its answer when the server reports 5z (0x35)
    // instead. The discard has to change to that tile, and the hand is laid again from cards.hand,
    // which brings the 1m (code 1) back to its first place.
    discard_move made{
        .userId = me(), .card = 0x35, .cards = {.hand = {1, 4, 7, 9}, .discards = {0x35}}, .act = {}};
    events().raise(ui_notify_user_outcard, made);
    EXPECT_EQ(code_of("auto_outcard_1/out_1"), 0x35);
    EXPECT_EQ(code_of("auto_handcard_1/hand_1"), 1);
}

TEST_F(mahjong_table_test, a_discard_that_the_answer_to_a_kong_overtakes_comes_off_the_table) {
    deal("TDHMJ guiMode=0", "1111m147p147s123z");
    lose_moves();
    run("press op_4");
    // The kong is still unanswered. Unlocking the screen lets the player tap on, so a discard is
    // drawn ahead while the kong is open.
    unlock_screen();
    tap_twice("hand_5");
    run("see auto_outcard_1/out_1");
    // The answer lists the hand left after the kong and no discards, so the tile that was drawn
    // ahead has to go.
    claim_move kong{.userId = me(), .discardUserType = operatortype::gang};
    kong.cards.hand = {0x11, 0x14, 0x17, 0x21};
    events().raise(ui_notify_operator_ack, kong);
    EXPECT_FALSE(who.find("auto_outcard_1/out_1"));
}

TEST_F(mahjong_table_test, a_ready_that_was_not_taken_can_be_pressed_again) {
    deal();
    run("bot 1 move end\nsee game_end");
    // With a dealer that forgets, the ready sent by closing the panel has no effect. The ready
    // button goes at first and has to come back for another try.
    run("dealer forgets\npress auto_bt_return\ngone game_end auto_bt_ready\nsee auto_bt_ready");
}

TEST_F(mahjong_table_test, the_phone_shakes_at_three_seconds_of_the_own_count) {
    run("phone");
    deal();
    const auto& shakes = who.companion<scripted_phone>().vibrations;
    // Neither a 4 of his own nor a 3 of somebody else may shake the phone: both the number and the
    // seat have to fit.
    push("SEND_REMAIN_TIME", {{"time", 4}, {"userId", me()}});
    push("SEND_REMAIN_TIME", {{"time", 3}, {"userId", table().user_at(1)}});
    EXPECT_THAT(shakes, testing::IsEmpty());
    // The 9 puts 09 on the label. The count of type 1 that follows does shake the phone, but must
    // leave the label as it is.
    push("SEND_REMAIN_TIME", {{"time", 9}, {"userId", me()}});
    push("SEND_REMAIN_TIME",
         {{"time", 3}, {"userId", me()}, {"type", 1}});  // a count to leaving shows nothing
    EXPECT_THAT(shakes, testing::ElementsAre(1));
    run("expect label_timer \"09\"");
}

TEST_F(mahjong_table_test, no_vote_stands_before_the_final_result) {
    deal();
    const json vote = {{"applicant", me()}, {"applyTime", 60}};
    push("SEND_APPLY_DISMISS", vote);
    run("see zp_dissolution");
    push("SEND_GAME_OVER", {{"users", {{{"userId", me()}}}}});
    EXPECT_FALSE(who.find("zp_dissolution"));
    // This vote comes when the final result is already up. The press on bt_return reaches the hall
    // only if no vote lies over the button.
    push("SEND_APPLY_DISMISS", vote);
    run("press game_allend/bt_return\nsee hall_view");
}

TEST_F(mahjong_table_test, a_stray_start_leaves_the_way_to_the_final_result) {
    // With a single round, closing its result has to lead to the final one.
    deal("TDHMJ guiMode=0 rounds 1");
    run("bot 1 move end\nsee game_end");
    // A start with an empty body and cards without users look like a new round. They may raise a
    // warning, but must not make the client forget that the game is over.
    push("SEND_GAME_READY_START", json::object());
    push("SEND_CARDS", {{"state", 2}});
    run("warns \"gives no users\"\npress auto_bt_close\nsee game_allend");
}

TEST_F(mahjong_table_test, an_action_lock_outlasts_a_seat_refresh_but_not_its_round) {
    deal();
    // The offer travels as text inside the JSON body, hence the dump() at each use.
    const json offer = json::array({{{"3", {{{"card", 1}}}}, {"1", json::array()}}});
    push("SEND_PAI_DRAW", {{"userId", me()},
                           {"card", 9},
                           {"drawCardUserRemainCards", {1, 2, 3, 4}},
                           {"act", offer.dump()},
                           {"isActionLock", true}});
    // A bot that goes away has the seats refreshed, which takes the menu down. The lock must hold
    // without it, so the tapped tile sends nothing.
    run("bot 1 away\ngone op_menu");
    tap_twice("hand_1");
    EXPECT_EQ(sent("USER_DISCARD"), 0);

    run("bot 1 move end\nbot all ready\npress auto_bt_return\nexpect label_round \"2/8局\"");
    // In round 2 the same offer comes without isActionLock and has to open the menu; a lock left
    // over from round 1 would show here.
    push("SEND_USER_DISCARD", {{"userId", table().user_at(1)}, {"card", 1}, {"act", offer.dump()}});
    run("see op_menu");
}

TEST_F(mahjong_table_test, another_players_declaration_does_not_freeze_the_hand_after_a_pung) {
    deal();
    // Seat 1 declares and may play only 9m. If that limit were applied to the player, the 1m that
    // he taps after his pung would be refused.
    push("SEND_PAI_DRAW", {{"userId", table().user_at(1)}, {"hasBaoTing", true}, {"canUserCards", {9}}});
    push("SEND_USER_PENGCARD",
         {{"userId", me()}, {"remainCards", {1, 4}}, {"disAct", R"([{"3":{"card":2}}])"}});
    tap_twice("hand_1");
    run("told USER_DISCARD card 1");
}

TEST_F(mahjong_table_test, other_hands_stay_hidden_whatever_codes_arrive) {
    deal("TDHMJ with open_hands");
    EXPECT_EQ(code_of("auto_handcard_2/hand_1"), face_down);
    // The table sent after a lost link brings the codes by another way than the deal, and they
    // have to be hidden there too.
    run("link game drops\nsee \"您的网络刚才开小差啦~\"");
    EXPECT_EQ(code_of("auto_handcard_3/hand_13"), face_down);
}

TEST_F(mahjong_table_test, strangers_and_unreadable_texts_change_nothing) {
    deal();
    for (const char* warning : {"has no seat here", "does not parse", "is no list"}) who.announce(warning);
    // Nobody at the table has the id 77, while discardUserId names the player, so a handler that
    // looks up only one of the two would still change his tiles.
    for (const char* cmd : {"SEND_PAI_DRAW", "SEND_USER_DISCARD", "SEND_USER_PENGCARD", "SEND_USER_HUCARD"})
        push(cmd, {{"userId", 77}, {"discardUserId", me()}});
    // From here on the user is known but the act text breaks off. The bodies also carry cards,
    // such as a hand of a single 1m, so a message applied by halves would fail the check at the
    // end.
    push("SEND_USER_DISCARD", {{"userId", me()}, {"card", 1}, {"disCardUserUsedCards", {1}}, {"act", "[{"}});
    push("SEND_PAI_DRAW", {{"userId", me()}, {"drawCardUserRemainCards", {1}}, {"act", "[{"}});
    push("SEND_CARDS", {{"users", {{{"userId", me()}, {"remainCards", {1}}, {"act", "[{"}}}}});
    push("SEND_ROUND_RECORD", {{"mapai", {1}}, {"users", {{{"userId", me()}, {"disAct", "[{"}}}}});
    run("check");
}

TEST_F(mahjong_table_test, a_ready_that_comes_after_the_deal_leaves_the_tiles) {
    deal();
    // Raised without the server while the round is running: if it cleared the table as a ready
    // between rounds does, the check would miss the hand.
    events().raise(ui_notify_user_ready);
    run("see \"游戏已开始，已是准备状态\"\ncheck");
}

TEST_F(mahjong_table_test, a_deal_for_more_players_than_are_known_brings_the_table_anew) {
    run("table TDHMJ\nbot all ready\nbot all wait");
    // Only the client forgets this user. The deal then names a player whom it can't place, and it
    // has to enter again to learn who sits there.
    remove_room_users_info(table().user_at(2));
    run("press auto_bt_ready\nsee auto_user_portrait_3\ncheck");
    // One entry is the player's first, the other the renewal.
    EXPECT_EQ(table().tally.entries, 2);
}

TEST_F(mahjong_table_test, a_result_without_coins_leaves_the_players_alone_and_ends_with_the_table) {
    deal();
    const auto coins = get_my_coin();
    // The record names the player but gives no coins. His purse must stay as it was, not drop to
    // zero.
    push("SEND_ROUND_RECORD", {{"huResult", 4}, {"users", {{{"userId", me()}, {"position", 0}}}}});
    EXPECT_TRUE(round_result_pending());
    EXPECT_EQ(get_my_coin(), coins);
    run("see game_end");
    // He leaves while the result is still pending, so closing the table has to clear that state,
    // or it would reach into the next one.
    push("SEND_USER_QUIT", {{"userId", me()}});
    run("gone game_view");
    EXPECT_FALSE(round_result_pending());
}

TEST_F(mahjong_table_test, the_panel_opens_when_patterns_and_horses_have_had_their_time) {
    deal("TDHMJ guiMode=0 maMode=0");
    run(R"(dealer result={"mapai":[1,2,3,4,5,6,7]})"
        "\nbot 1 move end\nwait 2.55");
    // The panel is due between 2.55 and 2.75 seconds after the end of the round, and the seven
    // horses have to be gone when it opens.
    EXPECT_FALSE(who.find("game_end"));
    who.pass(0.2);
    EXPECT_TRUE(who.find("game_end"));
    EXPECT_FALSE(who.find("node_fanpai/horse_1"));
}

TEST_F(mahjong_table_test, a_deal_in_the_middle_of_a_rounds_end_leaves_nothing_of_it) {
    deal("TDHMJ guiMode=0 maMode=10");
    run("bot 1 move end\nsee horse_10\nbot all ready");
    // The player's ready is spoken straight to the table, because the panel with its button isn't
    // open yet. The next deal thus arrives while the horses are still showing.
    table().hear(0, {"USER_READY"});
    run("expect label_round \"2/8局\"\nwait 0.1");
    EXPECT_FALSE(who.find("horse_1"));
    // Five seconds are meant to outlast what the old round's end had still to show; a step that
    // was not cancelled would bring up one of the nodes below.
    run("wait 5\ncheck");
    for (const char* name : {"game_end", "font_zhongma", "img_noma", "img_fanma_bg"})
        EXPECT_FALSE(who.find(name)) << name;
}

TEST_F(mahjong_table_test, a_closed_scene_keeps_nothing_of_the_round_until_the_table_comes_anew) {
    deal();
    run("crowd from=1 offer=31\nsee op_3 out_card_flag label_timer\nbot 1 apply\nsee zp_dissolution");
    events().raise(ui_notify_user_trusteeship, {me()});
    run("see auto_auto_mask");
    events().raise(ui_notify_clear_scene);
    run("patience 1\ngone op_3 out_card_flag label_timer hand_1 zp_dissolution auto_auto_mask");
    // The hall still has the round and the open vote, so both have to return with the table, not
    // only the tiles.
    run("patience 10\nlink game drops\nsee label_timer hand_1 zp_dissolution");
}

TEST_F(mahjong_table_test, a_silent_table_is_asked_for_again_without_a_word) {
    deal();
    tap_twice("drawn");
    // Seat 1 has drawn and makes no move, so the table falls silent. The raised tile and the open
    // settings are there to show whether the renewal disturbs the player.
    run("see auto_handcard_2/drawn\npress auto_handcard_1/hand_3 btn_more auto_bt_settings\nwait 22");
    const int asked = sent("USER_RECONNECT");
    const float raised = who.wait_for("auto_handcard_1/hand_3").position().y;
    // The request has to fall within these three seconds, after about 22 of silence.
    who.pass(3);
    EXPECT_EQ(sent("USER_RECONNECT"), asked + 1);
    EXPECT_FALSE(who.sees_text("网络") || who.sees_text("加载"));
    run("see img_tab_btn zp_setting\nexpect label_timer \"00\"");
    EXPECT_EQ(who.wait_for("auto_handcard_1/hand_3").position().y, raised);
    EXPECT_GT(raised, 0);
}

// The link was lost between a discard and the player's draw, when it was nobody's turn.
TEST_F(mahjong_table_test, a_player_who_thinks_is_not_taken_for_a_silent_table) {
    // The player sits at seat 1, so the second stack is his. Seat 2 holds 55p and may claim the 5p
    // that seat 0 discards, which keeps the turn open while the link is lost.
    run("stack 0 5p1478m147s12345z\nstack 1 369m258p2345z159s\nstack 2 55p123789m1134s7z");
    run("table TDHMJ guiMode=0 seat 1\ntold USER_RECONNECT\nbot all ready\nbot all wait");
    run("press auto_bt_ready");
    run("bot 0 move discard 5p\nlink game drops\ntold USER_RECONNECT\nwait 1\nbot 2 move pass");
    // This is longer than the silence after which the test above expects a request, but now the
    // table is waiting for the player himself.
    run("see auto_handcard_1/drawn\nwait 27\ntold no USER_RECONNECT");
}

TEST_F(mahjong_table_test, a_timed_table_is_asked_for_only_after_a_long_absence) {
    deal("TDHMJ guiMode=0 auto=60");
    tap_twice("drawn");
    const int asked = sent("USER_RECONNECT");
    // On a timed table 27 seconds away are not enough and 31 are, so the limit lies between them.
    run("away 27\nwait 1");
    EXPECT_EQ(sent("USER_RECONNECT"), asked);
    run("away 31\nsee \"中途离开过久\"\ngone \"中途离开过久\"\ncheck");
    EXPECT_EQ(sent("USER_RECONNECT"), asked + 1);
}

TEST_F(mahjong_table_test, five_bad_spells_in_a_minute_bring_the_tip) {
    deal();
    const auto falter = [&](int spells) {
        // Two delays of 1000 or more and then a 999 make one spell. Four spells thus hold eight
        // slow ticks and still bring no tip: runs are counted, not ticks.
        for (int i = 0; i < spells; ++i)
            for (const int delay : {1000, 2000, 999}) events().raise(ui_notify_net_tick, {delay});
        // Goes just past the minute, so that one call's spells don't add to those of the next.
        who.pass(60.1);
    };
    falter(4);
    EXPECT_FALSE(who.find("img_web_tips"));
    falter(5);
    run("press img_web_tips\ngone img_web_tips");
    // The tip has been closed by hand. Going on faltering has to bring it back.
    falter(5);
    falter(5);
    EXPECT_TRUE(who.find("img_web_tips"));
    who.pass(60);  // in which nothing falters
    EXPECT_FALSE(who.find("img_web_tips"));
}

TEST_F(mahjong_table_test, the_lit_wind_faces_the_seat_that_is_to_act) {
    run("table WCMJ with banker=2\nbot all ready\nbot all wait\npress auto_bt_ready\nsee im_east");
    // With banker 2, east belongs to the seat on the player's left, south to himself and west to
    // the seat on his right. The dial is turned to match, so the lit wind must lie on the side of
    // whoever acts.
    EXPECT_EQ(who.wait_for("im_dir").rotation(), -270);
    const float middle = visitor::middle_of(who.wait_for("auto_im_timer")).x;
    EXPECT_LT(visitor::middle_of(who.wait_for("im_east")).x, middle - 40);
    push("SEND_PAI_DRAW", {{"userId", me()}, {"card", 1}});
    run("see im_south\ngone im_east\nhears timeup_alarm\nexpect label_timer \"00\"");
    push("SEND_PAI_DRAW", {{"userId", table().user_at(1)}});
    EXPECT_GT(visitor::middle_of(who.wait_for("im_west")).x, middle + 40);
}

TEST_F(mahjong_table_test, the_lit_winds_letter_outlasts_the_blink) {
    deal();
    const node& light = who.wait_for("im_east");
    // At the lowest point of the blink the light itself is transparent. What is still drawn then
    // is what the player can read.
    who.until("the light does not fade", [&] { return light.opacity() == 0; });
    std::vector<float> left;  // its ground, then the letter
    for (const stroke& one : strokes_of(light))
        if (one.opacity > 0) left.push_back(one.opacity);
    EXPECT_THAT(left, testing::ElementsAre(testing::Gt(0.6f), 1));
}

TEST_F(mahjong_table_test, a_replay_shows_the_winds_as_they_were_at_the_table) {
    run("replay WCMJ with banker=2\nsee record_view");
    // The same banker as in the live test has to give the same turn of the dial.
    EXPECT_EQ(who.wait_for("im_dir").rotation(), -270);
}

}  // namespace
}  // namespace lumora::mahjong
