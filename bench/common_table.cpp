/*
 * Looks at a card table in the whole client twice: standing alone for its load and pace, and
 * crowded with a volley and speech bubbles for its draw calls.
 */
#include "with_hall.h"

namespace lumora {
namespace {

void wait_at_a_table(benchmark::State& state) {
    measured_client client("table CDD alone\nwait 3");
    const left_alone table(state, 10);
    tell(state, table.load(0.5), ", ", table.pace(1));
}
MEASURED(wait_at_a_table, 1);

void draw_a_volley_and_four_bubbles(benchmark::State& state) {
    measured_client client("hall");
    client.run(R"(table CDD
                  wait 3
                  bot all wait
                  bot 1 throw 4 3
                  wait 0.6
                  bot all say 2
                  bot 0 say 1
                  see im_zidan auto_user_portrait_1/im_text_chatting auto_user_portrait_2/im_text_chatting)");
    // The script ends as soon as the thrown things and the bubbles are seen, and a single short
    // round draws them before they pass.
    for (auto _ : state) run_live(0.1);
    tell(state, draw_calls());
}
BENCHMARK(draw_a_volley_and_four_bubbles)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace lumora
