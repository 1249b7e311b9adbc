// A request that names another row than the finger was on is found.
#include "visit/truth/pointing.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

struct a_finger : in_the_lobby {
    a_finger() { run("lobby\npress bt_mail\nsee mail_1 mail_3"); }

    void point_at(const std::string& path) { finger.finger_down(visitor::middle_of(who.wait_for(path))); }

    pointing finger{hall()};
};

TEST_F(a_finger, asks_for_the_row_that_it_pressed) {
    who.pass(1);
    point_at("mail_1");
    run("press mail_1 mail_view/bt_reward\nasked api/mail/reward mailId=1");
    EXPECT_NO_THROW(finger.judge_requests());
}

TEST_F(a_finger, is_not_taken_to_another_row) {
    who.pass(1);
    point_at("mail_3");
    run("press mail_1 mail_view/bt_reward\nasked api/mail/reward mailId=1");
    EXPECT_THROW(finger.judge_requests(), step_failed);
}

}  // namespace
}  // namespace lumora
