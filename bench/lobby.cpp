// The lobby before the stand-in hall, whose own work runs in this thread and is counted too.
#include "core/events.h"
#include "engine/controls/scrolling.h"
#include "measuring.h"
#include "stand_in/hall.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {
namespace {

double computed() { return processor_seconds(CLOCK_THREAD_CPUTIME_ID); }

void lobby_first_frame(benchmark::State& state) {
    for (auto _ : state) {
        scripted_client client({.package = LUMORA_PACKAGE});
        client.run("hall\nwait 1\nspoil user/guestLogin late 0.5");
        log_in(client.who);
        run_live(0);  // the log-in screen has been drawn, as on a phone
        client.who.pass(0.4);
        const double asked = computed();
        client.who.wait_for("hall_view");
        run_live(0);
        state.SetIterationTime(computed() - asked);
    }
    tell(state, "from just before the log-in's answer to the drawn lobby (at most 300 ms)");
}
BENCHMARK(lobby_first_frame)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

void lobby_untouched(benchmark::State& state) {
    constexpr double seconds = 5;
    scripted_client client({.package = LUMORA_PACKAGE});
    client.run("lobby\nwait 6");
    for (auto _ : state) {
        const auto before = the_screen().drawn().frames_drawn;
        run_live(seconds);
        const auto drawn = the_screen().drawn();
        tell(state, drawn.draw_calls, " draw calls (at most 15), ",
             std::lround(double(drawn.frames_drawn - before) / seconds), " frames a second (at most 30)");
    }
}
BENCHMARK(lobby_untouched)->Iterations(1)->Unit(benchmark::kMillisecond);

void scroll_a_coin_ranking(benchmark::State& state) {
    constexpr int ranked = 5000;
    scripted_client client({.package = LUMORA_PACKAGE});
    auto all = nlohmann::json::array();
    for (int rank = 1; rank <= ranked; ++rank)
        all.push_back({{"userId", 9000 + rank}, {"nickname", "牌友"}, {"coin", rank}});
    open_hall(client.who).web.answer("/api/rank/coin", {{"code", 200}, {"data", all}});
    client.run("lobby\npress ImageRankBg\nsee \"牌友\"");
    auto& list =
        dynamic_cast<reuse_list&>(*client.who.wait_for("hall_rank_list_view/auto_bg").children().back());
    list.set_offset({0, 130});  // as many rows as can ever be in sight
    const auto rows = list.rows_made();
    for (auto _ : state)
        for (float offset = 0; offset < list.greatest_offset().y; offset += 66) list.set_offset({0, offset});
    tell(state, "through ", ranked, " ranks on ", rows, " rows, with ", list.rows_made() - rows,
         " new ones (none)");
}
BENCHMARK(scroll_a_coin_ranking)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumora
