#include "measuring.h"
#include "visit/scripted_client.h"

namespace lumora {
namespace {

// In real time, and with the stand-in servers' share of the processor.
void wait_at_a_table(benchmark::State& state) {
    constexpr double seconds = 10;
    scripted_client client({.package = LUMORA_PACKAGE});
    client.run("table CDD alone\nwait 3");
    run_live(1);  // everything is drawn and at rest
    for (auto _ : state) {
        const auto before = the_screen().drawn().frames_drawn;
        const double used = processor_seconds(CLOCK_PROCESS_CPUTIME_ID);
        run_live(seconds);
        const double share = (processor_seconds(CLOCK_PROCESS_CPUTIME_ID) - used) / seconds;
        state.SetIterationTime(share);
        tell(state, share * 100, " % of a core, ",
             double(the_screen().drawn().frames_drawn - before) / seconds,
             " pictures a second (at most 0.5 % and 1)");
    }
}
BENCHMARK(wait_at_a_table)->UseManualTime()->Iterations(1);

void draw_a_volley_and_four_bubbles(benchmark::State& state) {
    scripted_client client({.package = LUMORA_PACKAGE});
    client.run(R"(table CDD
                  wait 3
                  bot all wait
                  bot 1 throw 4 3
                  wait 0.6
                  bot all say 2
                  bot 0 say 1
                  see im_zidan auto_user_portrait_1/im_text_chatting auto_user_portrait_2/im_text_chatting)");
    for (auto _ : state) run_live(0.1);
    tell(state, the_screen().drawn().draw_calls, " draw calls (at most 15)");
}
BENCHMARK(draw_a_volley_and_four_bubbles)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace lumora
