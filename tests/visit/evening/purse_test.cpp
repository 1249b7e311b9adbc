// A fee that nobody has asked for is found.
#include "visit/evening/purse.h"
#include "visit/in_the_lobby.h"

namespace lumora {
namespace {

struct his_purse : in_the_lobby {
    // The base is built before this member, so the table is there when begin runs. The purse
    // starts counting after the USER_READY that begin waits for, and judges only later ones.
    purse fees = begin();

    purse begin() {
        run("table HZG_COIN alone\ntold USER_READY");
        return purse(hall());
    }
    void get_ready() { hall().requests.push_back({"USER_READY"}); }
};

TEST_F(his_purse, pays_for_what_he_has_pressed) {
    fees.presses("auto_bt_ready");
    get_ready();
    EXPECT_NO_THROW(fees.watch());
}

TEST_F(his_purse, pays_for_nothing_that_he_has_not_asked_for) {
    get_ready();
    EXPECT_THROW(fees.watch(), step_failed);
}

// The first press asks for a round, and bt_ok withdraws it before the request is seen.
TEST_F(his_purse, pays_for_nothing_that_he_has_taken_back) {
    fees.presses("auto_bt_close");
    fees.presses("bt_ok");
    get_ready();
    EXPECT_THROW(fees.watch(), step_failed);
}

}  // namespace
}  // namespace lumora
