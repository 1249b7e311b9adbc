/*
 * Tests older panels and effects: a chat panel with two lists, a vote dialog, and animations with
 * their operation buttons. The chat panel is reached by its button at the table, while the dialog
 * and the effects are put on the screen by hand. Several steps save a picture on the way.
 */
#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "table/common/at_test_table.h"
#include "table/dormant/animation.h"
#include "table/dormant/old_dissolution.h"
#include "table/table_screen.h"

namespace lumora {
namespace {

using old_panels = at_test_table;

TEST_F(old_panels, the_frames_chat_panel_shows_one_list_at_a_time) {
    sit("DDZ_COIN alone");
    go(R"(press auto_bt_chatting
          see phrase_1
          gone face_0
          press auto_bt_expression
          gone phrase_1
          save old_chat
          press face_9/im_expression
          told MESSAGE
          gone game_chatting)");
    // The fallback is 0, so a 2 shows that a value was stored.
    EXPECT_EQ(user_get_data("local_voice", 0), 2);
}

TEST_F(old_panels, the_vote_dialog_lists_the_player_from_the_start_and_shows_pictures) {
    // Without the table's own vote panel, the dialog opened below is the only one. This must be
    // set before `sit`.
    game.vote.has_panel = false;
    sit("TDHMJ");
    start_round();
    go("bot all wait\nbot 2 apply");
    open<game_dissolution>(screen().root_node());
    go(R"(see panel_container1/im_applyer panel_container2/im_waitting
          expect panel_container2/label_id "ID:1001"
          press bt_agree
          see panel_container2/im_agree im_waiting_other_tips
          save old_vote
          bot 1 vote no
          gone zp_dissolution)");
}

TEST_F(old_panels, effects_play_once_and_buttons_tell_their_code) {
    sit("TDHMJ alone");
    animation effects(screen().root_node());
    int done = 0, chosen = 0;
    effects.play(3, screen().get("auto_user_portrait_3"), [&] { ++done; });
    animation::show_score(screen().get("auto_user_portrait_1"), 120);
    // An empty list of operations shows nothing, and the result says so.
    EXPECT_FALSE(effects.show_operations({}, {1000, 480}, {}));
    effects.show_operations({3, 5, 1}, {1000, 480}, [&](int code) { chosen = code; });
    go("wait 0.9\nsave old_effects");
    EXPECT_THAT(dynamic_cast<image&>(*who.find("operation_animation")).picture(),
                testing::EndsWith("ani_3_5.png"));
    // The last code in the list stands rightmost, and its button begins 110 left of the given x,
    // at 890.
    EXPECT_FLOAT_EQ(who.find("op_1")->window_bounds().origin.x + 110, 1000);
    go("press op_5\nwait 3\ngone operation_animation");
    // The effect has long ended after 3.9 seconds, and its callback came just once.
    EXPECT_EQ(done, 1);
    EXPECT_EQ(chosen, 5);

    // The cell is cut from x = 28 with a size of 28 by 40, and the node takes that size.
    const image& cell = frame_animation(screen().root_node())
                            .show_cell("common/resources/digits.png", {{28, 0}, {28, 40}}, {100, 100});
    EXPECT_EQ(cell.size(), (extent{28, 40}));
    EXPECT_EQ(cell.z_order(), 1);
}

}  // namespace
}  // namespace lumora
