#include "core/app/client.h"
#include "engine/scene/clip.h"
#include "table/common/at_test_table.h"
#include "table/table_screen.h"

namespace lumora {
namespace {

struct chat : at_test_table {
    // Counts direct children alone; a node of that name deeper in the layer is left out.
    std::size_t on_layer(const std::string& name) const {
        return std::ranges::count(screen().ui_layer().children(), name,
                                  [](auto& one) { return one->name(); });
    }
};

TEST_P(on_each_carrier, phrases_faces_and_props_go_out_and_show_when_they_come_back) {
    sit(GetParam());
    go(R"(bot all wait
          press auto_bt_chatting_1 phrase_3/im_item_bg
          told MESSAGE
          gone game_chatting
          expect auto_user_portrait_1/im_text_chatting "不要走")");
    EXPECT_TRUE(sounds_like("man_3.mp3"));
    go("wait 10\npress auto_bt_chatting_1 face_7/im_expression\ngone game_chatting");
    EXPECT_TRUE(sounds_like("face_0_07.mp3"));
    go("press auto_user_portrait_2 bt_anim_2\nsee im_fanqie");
    // The pause after a prop is counted in seconds: 5 at the throw, and 2 once three seconds have
    // passed.
    EXPECT_EQ(click_face_anim_time(), 5);
    go("wait 3");
    EXPECT_EQ(click_face_anim_time(), 2);
}

TEST_F(chat, the_button_rests_from_the_echo_on_whatever_happens_at_the_seats) {
    sit("TDHMJ");
    const node& button = screen().get("auto_bt_chatting_1");
    go("bot all wait\nbot 1 say 1");
    // What a bot says doesn't make the player's own button rest.
    EXPECT_TRUE(button.touchable());

    const table_chat own{.msgcode = chat_kind::phrase, .userId = 1001, .chairID = 0, .duration = 1};
    events().raise(ui_notify_user_chatting, table_chat(own));
    go("wait 6\nbot 1 away");
    EXPECT_FALSE(button.touchable());
    // The second echo starts the rest anew: 9 seconds later the button still rests, although 15
    // have passed since the first, and 1.1 more set it free. There is still one `cool_down`, not
    // two.
    events().raise(ui_notify_user_chatting, table_chat(own));
    go("wait 9");
    EXPECT_FALSE(button.touchable());
    EXPECT_EQ(count("cool_down"), 1);
    go("wait 1.1");
    EXPECT_TRUE(button.touchable());
}

TEST_F(chat, every_prop_plays_sounds_and_clears_up) {
    sit("CDD");
    go("bot all wait");
    // Taken after the bots have fallen silent, so that no bubble of theirs is counted as part of
    // the empty layer.
    const std::size_t at_rest = screen().ui_layer().children().size();
    for (int prop = 0; prop < 14; ++prop) {
        go("bot 1 throw " + std::to_string(prop) + " 3");
        const auto plays = [&] {
            return std::ranges::any_of(screen().ui_layer().children(),
                                       [](auto& one) { return dynamic_cast<clip*>(one.get()); });
        };
        // The clip needn't be there at once, so this waits for it; the sound is then looked for
        // while the prop still plays. Props count from 0 and their sounds from 1.
        who.until("no clip of prop " + std::to_string(prop), plays);
        EXPECT_TRUE(sounds_like("anim/" + std::to_string(prop + 1) + ".mp3")) << prop;
        go("wait 6");
        EXPECT_EQ(screen().ui_layer().children().size(), at_rest) << prop;
    }
}

TEST_F(chat, the_gun_fires_only_at_who_is_far_enough) {
    sit("CDD");
    // The gun itself shows at both distances, the bullets just at the longer one. In the test
    // layout, portraits 1 and 4 stand 210 apart, 1 and 2 more than 1100.
    go("bot all wait\nbot 3 throw 4 0");
    EXPECT_EQ(on_layer("im_zidan"), 0);
    EXPECT_EQ(on_layer("jiqiang4"), 1);
    go("bot 1 throw 4 0");
    EXPECT_EQ(on_layer("im_zidan"), 39);
}

TEST_F(chat, a_flood_of_props_is_cut_down_for_its_sender_alone) {
    sit("CDD");
    go("bot all wait");
    // Said straight to the table, so that all thousand arrive with no step between them. Five are
    // shown; the bomb of bot 2 still gets through, and after four seconds bot 1 may throw again.
    for (int i = 0; i < 1000; ++i) table().say(1, chat_kind::prop, 2, 3);
    go("bot 2 throw 9 0\nwait 0.3");
    EXPECT_EQ(on_layer("im_fanqie"), 5);
    EXPECT_EQ(on_layer("im_zhadan"), 1);
    go("wait 4\nbot 1 throw 2 0\nsee im_fanqie");
}

TEST_F(chat, a_rose_for_the_player_opens_twice_in_the_middle_of_the_screen) {
    sit("CDD");
    go("bot all wait\nbot 1 throw 6 0\nsee meiguiqiand\nsee meigui");
    EXPECT_EQ(who.find("meigui")->position(), (vec2{640, 360}));
    EXPECT_EQ(who.find("meigui")->scale().x, 2);
    EXPECT_TRUE(sounds_like("7_1.mp3"));
}

TEST_F(chat, bubbles_stay_on_the_screen_and_are_silent_while_somebody_speaks) {
    // A long phrase makes a wide bubble, which would stick out at the seats near the edge. It must
    // be set before `sit`, which installs a copy of `game`.
    game.chat.chat_phrase[0] = "我们交个朋友吧，能告诉我你的联系方式么？";
    sit("CDD");
    go("bot all wait\nbot 1 speak 3\nsee im_voice\nbot all say 1");
    EXPECT_FALSE(sounds_like("man_1.mp3"));
    ASSERT_EQ(count("im_text_chatting"), 3);
    for (const node* bubble : who.shown("im_text_chatting")) {
        const rect area = bubble->window_bounds(), whole{{0, 0}, {1280, 720}};
        EXPECT_TRUE(whole.contains(area.origin));
        // With two opposite corners inside, the whole bubble is inside.
        EXPECT_TRUE(whole.contains(area.origin + vec2{area.size.width, area.size.height}));
    }
}

TEST_F(chat, a_head_under_a_face_opens_no_card) {
    sit("CDD");
    go("bot all wait\nbot 1 face 2\npress auto_user_portrait_2");
    EXPECT_EQ(count("user_info_panel"), 0);
    go("wait 5\npress auto_user_portrait_2\nsee user_info_panel");
}

TEST_F(chat, a_table_that_stays_in_sight_after_its_end_has_no_props) {
    sit("CDD");
    go("bot all wait");
    const std::size_t at_rest = screen().ui_layer().children().size();
    go("bot 1 throw 6 0\nbot 1 throw 4 3");
    // Both props are still in flight here. `uninit` must take their nodes away itself, for the
    // screen stays and won't do it by being destroyed.
    screen().uninit();
    go("wait 0.1");
    EXPECT_EQ(screen().ui_layer().children().size(), at_rest);
}

TEST_F(chat, a_room_may_forbid_talk) {
    // The flag makes the game heed the rule and the room sets it. Then voice brings a notice, and
    // the chat button opens no panel and sends nothing.
    game.chat.heeds_disableSticker = true;
    sit("TDHMJ disableSticker=1");
    go(R"(hold auto_bt_voice 1
          see "该房间设置了禁止发表情"
          press auto_bt_chatting_1
          gone game_chatting
          told no MESSAGE)");
}

}  // namespace
}  // namespace lumora
