/*
 * Opens the player card on a neighbour at a coin table and checks whom it shows, what it sends to
 * the game when a prop is pressed, and when it refuses. The room is plain shared state: sit fills
 * it, and tests then change its users behind the open card. A throw shows up as a message in
 * thrown, a refusal as a toast, a box or nothing.
 */
#include "widgets/dialogs/user_info_panel.h"

#include "core/games/catalogue.h"
#include "core/player/user_cache.h"
#include "core/views/resources.h"
#include "engine/drawing/picture.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

// A coin table on JSON frames with the player (7, view 1) and a neighbour (8, view 2).
struct player_card : with_hall {
    // A reference, so it shows messages that are sent after the fixture was made.
    const std::vector<nlohmann::json>& thrown = hall.told_to_game;

    void SetUp() override {
        with_hall::SetUp();
        sit_down(GAME_IDS::DDZ_COIN);
        wait(0);  // the table comes with the next frame
        scene = the_screen().scene();
        pictures().load_sheet("common/sprite_frame/common2.plist");
        set_user_info({{"userId", 7}, {"nickname", "阿晴"}});
        sit({});
    }
    // Replaces the whole room, so calling it again brings back players that a test has removed.
    // Positions count from 0 and views from 1: position 1 is view 2.
    void sit(const nlohmann::json& rules) {
        g_room.max_user_count = 3;
        room_info room;
        room.gameId = GAME_IDS::DDZ_COIN;
        room.gameInfo = game_rules(rules);
        room.users.push_back({.userId = 7, .position = 0, .nickname = "阿晴", .coin = 1240});
        room.users.push_back({.userId = 8, .position = 1, .nickname = "桂姨", .coin = 860});
        set_room_info(room);
    }
    // Takes 0.6 s in all, with the tap at 0.5 s; tests that measure time have to count this in.
    void press_prop(view& card, int index) {
        running.pass(0.5);
        tap(*card.find("bt_anim_" + std::to_string(index)));
        running.pass(0.1);
    }
};

TEST_F(player_card, throws_at_whoever_sits_there_now) {
    handle<user_info_panel> card = open<user_info_panel>(*scene, 2);
    EXPECT_EQ(card->find("im_bg_other")->find<label>("label_user_coin")->text(), "860");
    // Changed after the card was opened for view 2. The message must name 9, so the card has to
    // look the player up when throwing instead of keeping the id it opened with.
    get_room_user_by_id(8)->userId = 9;
    press_prop(*card, 12);
    ASSERT_EQ(thrown.size(), 1u);
    EXPECT_EQ(thrown[0]["cmd"], 2060);
    EXPECT_EQ(thrown[0]["data"]["toUserId"], 9);
    EXPECT_EQ(thrown[0]["data"]["duration"], 12);
    running.pass(0.5);
    EXPECT_FALSE(card);
}

TEST_F(player_card, names_the_one_whose_face_it_shows) {
    auto* card = open<user_info_panel>(*scene, 2);
    remove_room_users_info(8);
    add_room_users_info({.userId = 9, .position = 1, .nickname = "老陈", .coin = 50});
    UserCacheMgr.getUserByID(9).nickName = "老陈";
    // Raised after the room and the cache know player 9, because the card is expected to read
    // name, id and coins from them.
    events().raise(ui_notify_headimg_download_success, {9, HEAD_COMMON_URL});
    node& shown = *card->find("im_bg_other");
    EXPECT_EQ(shown.find<label>("label_user_name")->text(), "老陈");
    EXPECT_EQ(shown.find<label>("label_user_id")->text(), "9");
    EXPECT_EQ(shown.find<label>("label_user_coin")->text(), "50");
}

// Of several reasons the first one is told, and the card stays open.
TEST_F(player_card, says_why_nothing_is_thrown) {
    struct refusal {
        nlohmann::json rules;
        bool watching;
        int has_left;  // a player's id
        const char* toast;
        const char* box;
    };
    // The rows fix the order of the checks: disableSticker, watching, the player's own absence,
    // banPic, the neighbour's absence. In the third row banPic is set too, yet nothing is said,
    // because 7 is gone; in the fourth 8 is gone, yet the ban is told.
    for (const refusal& why :
         {refusal{{{"disableSticker", 1}, {"banPic", 1}}, true, 7, "该房间设置了禁止发表情", ""},
          {{{"banPic", 1}}, true, 7, "旁观状态下不能发表情", ""},
          {{{"banPic", 1}}, false, 7, "", ""},
          {{{"banPic", 1}}, false, 8, "", "已禁止使用表情动画，请联系管理员"},
          {{}, false, 8, "", ""}}) {
        sit(why.rules);
        auto* card = open<user_info_panel>(*scene, 2);
        card->setIsLook(why.watching);
        remove_room_users_info(why.has_left);
        press_prop(*card, 0);
        EXPECT_EQ(toast(), why.toast);
        EXPECT_EQ(box ? box->text : "", why.box);
        box.reset();
        EXPECT_FALSE(card->closing());
        static_cast<node*>(card)->remove();
        // Gives the toast time to go, or the third row, which expects none, would still find that
        // of the second.
        running.pass(3);
    }
    EXPECT_TRUE(thrown.empty());
}

TEST_F(player_card, props_rest_for_what_is_left_of_the_cool_down) {
    // With 2 s left, the first tap comes at 0.01 + 0.5 = 0.51 s and throws nothing. The second
    // comes at 0.61 + 1.5 + 0.5 = 2.61 s, when the rest is over.
    auto* card = open<user_info_panel>(*scene, 2, 2.);
    auto* prop = card->find("bt_anim_3");
    running.step(0.01);
    const auto* wipe = dynamic_cast<radial_progress*>(prop->children().back().get());
    ASSERT_TRUE(wipe);
    EXPECT_NEAR(wipe->percent(), 60, 1);
    press_prop(*card, 3);
    EXPECT_TRUE(thrown.empty());
    running.pass(1.5);
    press_prop(*card, 3);
    EXPECT_EQ(thrown.size(), 1u);
}

}  // namespace
}  // namespace lumora
