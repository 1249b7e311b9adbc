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

}  // namespace
}  // namespace lumora
