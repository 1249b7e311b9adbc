// The lobby before the stand-in hall.
#include "with_hall.h"

namespace lumora {
namespace {

void lobby_first_frame(benchmark::State& state) {
    measure(state, "from just before the log-in's answer to the drawn lobby", 300, [] {
        // The answer is held back for half a second. The pass of 0.4 below uses up most of that,
        // so the measured part begins about 0.1 before it comes and ends with the lobby drawn.
        measured_client client("hall\nwait 1\nspoil user/guestLogin late 0.5\nlogin");
        run_live(0);  // the log-in screen has been drawn, as on a phone
        client.who.pass(0.4);
        return cost_of([&] {
            client.who.wait_for("hall_view");
            run_live(0);
        });
    });
}
MEASURED(lobby_first_frame, 3);

void lobby_untouched(benchmark::State& state) {
    // The wait lets the lobby's arrival finish, so that only its lasting movements are counted.
    measured_client client("lobby\nwait 6");
    const left_alone lobby(state, 5);
    tell(state, draw_calls(), ", ", lobby.pace(30), ", ", lobby.load(50));
}
MEASURED(lobby_untouched, 1);

void scroll_a_coin_ranking(benchmark::State& state) {
    measured_client client("hall");
    auto all = nlohmann::json::array();
    for (int rank = 1; rank <= 5000; ++rank)
        all.push_back({{"userId", 9000 + rank}, {"nickname", "牌友"}, {"coin", rank}});
    // Given before the client enters the lobby, so that the ranking finds all 5,000 rows when it
    // is opened.
    client.hall().web.answer("/api/rank/coin", {{"code", 200}, {"data", all}});
    client.run("lobby\npress ImageRankBg\nsee \"牌友\"");
    // The list has no name of its own here and is taken as the last child of auto_bg; a node added
    // after it would be scrolled instead.
    scroll_through(state, *client.who.wait_for("hall_rank_list_view/auto_bg").children().back(),
                   "5,000 ranks");
}
MEASURED(scroll_a_coin_ranking, 1);

}  // namespace
}  // namespace lumora
