// The stand-in's table and its steps, where they need a real client.
#include <gmock/gmock.h>

#include "engine/scene/text.h"
#include "mahjong/tiles/mj_card.h"
#include "visit/scripted_client.h"

namespace lumora::mahjong {
namespace {

// The step `check` is only worth something if it sees what is wrong.
TEST(checking_a_table, fails_on_a_wrong_screen) {
    // The stacked hand holds 1111m, so the first draw offers a kong. That gives the checks below a
    // menu as well as tiles to spoil.
    scripted_client client;
    visitor& who = client.who;
    client.run(R"(table HZGMJ
                  stack 0 1111m258p369s125z
                  stack draws 7z
                  press auto_bt_ready
                  see op_menu
                  check)");
    const auto tile = [&](const char* path) -> mj_card& { return static_cast<mj_card&>(who.wait_for(path)); };
    // Each entry pairs words that the complaint must contain with a change made to one node behind
    // the table's back. In the hand, 0x19 is 9p, which the stacked tiles lack.
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"the hand shows", [&] { tile("auto_handcard_1/hand_7").turn_up(0x19); }},
        {"the hidden hand", [&] { tile("auto_handcard_3/hand_2").turn_up(0x19); }},
        {"the hidden hand", [&] { tile("auto_handcard_2/hand_13").set_visible(false); }},
        {"ghost mark", [&] { tile("auto_handcard_1/drawn").mark_ghost(); }},
        {"the menu offers", [&] { who.wait_for("op_4").set_visible(false); }},
        {"ring", [&] { who.wait_for("auto_user_portrait_2").find("im_curturn")->set_visible(true); }},
        {"wall count", [&] { static_cast<label&>(who.wait_for("label_remain_cards")).set_text("84"); }},
        {"reads 3",
         [&] { static_cast<label&>(who.wait_for("auto_user_portrait_4/label_score")).set_text("3"); }}};
    for (const auto& [complaint, spoil] : faults) {
        spoil();
        // Without patience the check judges the screen as it is now. The run below sets it back to
        // 10.
        who.patience = 0;
        EXPECT_THAT([&] { check_table(who); },
                    testing::ThrowsMessage<step_failed>(testing::HasSubstr(complaint)));
        // Losing the link has the whole table sent again, which repairs the spoilt node; the
        // closing check proves that the next fault starts from a right screen.
        client.run("patience 10\nlink game drops\ntold USER_RECONNECT\nwait 2\ncheck");
    }
}

TEST(a_coin_table, frees_the_seat_of_who_goes_back_to_the_lobby) {
    scripted_client client;
    // The player leaves after a round of play, so the table has to end as well as the seat be
    // freed.
    client.run("table P2_COIN\nplay 1\npress bt_back\ngone game_view\nwait 1");
    EXPECT_TRUE(client.table().is_over());
    EXPECT_EQ(open_hall(client.who).my_room, 0);
}

}  // namespace
}  // namespace lumora::mahjong
