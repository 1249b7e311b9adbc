#include "core/player/table_values.h"
#include "core/player/way_back.h"
#include "table/coin/coin_match.h"
#include "table/common/at_test_table.h"

namespace lumora {
namespace {

struct next_match_test : at_test_table {};

TEST_F(next_match_test, of_a_club_is_asked_for_by_the_rule_of_the_last) {
    come_to("CDD matchType=1 club 12345 alone");
    set_last_ruleId(12);  // as if he had come by the club's quick join
    coin_match::enter_anew();
    go(R"(asked api/table/quickJoin '"ruleId":12' '"agId":12345')");
}

// He was on his way from one table to the next when the link fell, and the server has gone on looking.
TEST_F(next_match_test, a_wish_to_play_goes_along_to_the_table_that_a_re_entry_brings) {
    sit("DDZ_COIN alone");
    go("told USER_READY");
    changeable_table.wish = wish_for::next_round;  // said, and not answered
    stand_in_hall& hall = open_hall(who);
    send_client_to(hall, open_room_like(hall, table().room));
    go("link game drops\ntold USER_READY");
}

}  // namespace
}  // namespace lumora
