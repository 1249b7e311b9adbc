#include "engine/scene/action.h"
#include "engine/scene/clip.h"
#include "engine/scene/text.h"
#include "engine/system/clock.h"
#include "measuring.h"

namespace lumora {
namespace {

void show_harbour(node& scene) {
    for (const char* name : {"common/load_img/launch_bg.png", "common/load_img/launch_logo.png"})
        scene.add<image>(name).set_position({640, 360});
    for (int i = 0; i < 20; ++i)
        scene.add<label>("牌桌 " + std::to_string(i), 24).set_position({100, 30.f * float(i)});
}

// The share of one core that the frame loop takes, drawing included: without a graphics card that is the
// processor.
void watch(benchmark::State& state, bench_scene& stage, double seconds, const char* at_most) {
    for (auto _ : state) {
        stage.run(1);  // everything is drawn and at rest
        const auto before = the_screen().drawn().frames_drawn;
        const double used = processor_seconds(CLOCK_PROCESS_CPUTIME_ID);
        stage.run(seconds);
        const double share = (processor_seconds(CLOCK_PROCESS_CPUTIME_ID) - used) / seconds;
        state.SetIterationTime(share);
        const auto frames = double(the_screen().drawn().frames_drawn - before);
        tell(state, share * 100, " % of a core, ", frames / seconds, " pictures a second", at_most);
    }
}

void show_an_unchanged_screen(benchmark::State& state) {
    bench_scene stage;
    show_harbour(stage.scene());
    watch(state, stage, 10, " (at most 0.2 %)");
}
BENCHMARK(show_an_unchanged_screen)->UseManualTime()->Iterations(1);

void show_clips_and_a_notice(benchmark::State& state) {
    bench_scene stage;
    show_harbour(stage.scene());
    const std::vector<std::string> signs = {"common/load_img/login_wx.png",
                                            "common/load_img/login_guest.png"};
    for (int i = 0; i < 4; ++i)
        stage.scene().adopt(flip_book(signs, 0.1)).set_position({200.f * float(i + 1), 200});
    auto& notice = stage.scene().add<label>("欢迎来到灯塔下的牌桌", 26);
    the_clock().every(0.01, [&notice](double passed) {
        const decoration quietly;
        notice.set_x(notice.position().x > 1300 ? 0 : notice.position().x + float(passed) * 60);
    });
    watch(state, stage, 5, "");
}
BENCHMARK(show_clips_and_a_notice)->UseManualTime()->Iterations(1);

}  // namespace
}  // namespace lumora
