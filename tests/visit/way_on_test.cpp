// A table without a way on fails whoever looks at it: `check`, and walks at their rests.
#include <gmock/gmock.h>

#include "visit/scripted_client.h"

namespace lumora {
namespace {

using testing::HasSubstr;

struct an_idle_table : testing::Test, scripted_client {
    void take_away(const char* button) {
        for (node* one : who.shown(button)) one->set_position({-5000, 0});  // the client shows it as it likes
    }

    std::string failure_of(const char* line) try {
        run("patience 1");
        run(line);
        return "";
    } catch (const step_failed& failed) {
        return failed.what();
    }
};

TEST_F(an_idle_table, needs_a_button_that_leads_on) {
    run("table HZGMJ alone");
    EXPECT_EQ(failure_of("check"), "");
    take_away("auto_bt_ready");
    EXPECT_THAT(failure_of("check"), HasSubstr("no button leads on"));
    run("dealer push SEND_GAME_OVER");  // its panel has a way out
    EXPECT_EQ(failure_of("check"), "");
}

TEST_F(an_idle_table, for_coins_needs_a_way_that_costs_nothing) {
    run("table DDZ_COIN alone with refuses_ready\nsee auto_bt_ready");
    run("press msg_box/bt_kown");
    EXPECT_EQ(failure_of("check"), "");
    take_away("auto_bt_change");
    take_away("auto_bt_quit_1");
    EXPECT_THAT(failure_of("check"), HasSubstr("only another fee leads on"));
}

}  // namespace
}  // namespace lumora
