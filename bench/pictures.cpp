// The worst that another player can name as his head, and that a server can send as a poster.
#include <malloc.h>

#include "core/views/resources.h"
#include "engine/drawing/gl_texture.h"
#include "measuring.h"
#include "session/web/picture_file.h"
#include "stand_in/hard_pictures.h"

namespace lumora {
namespace {

// The most that the process holds during the work, beyond what it held before.
double memory_of(const std::function<void()>& work) {
    malloc_trim(0);
    std::ofstream("/proc/self/clear_refs") << 5;  // forgets the peak so far
    const double before = mebibytes_of("self", "VmRSS:");
    work();
    return mebibytes_of("self", "VmHWM:") - before;
}

// From the downloaded bytes to the frame that shows the head; whether one does.
bool show_as_head(const std::string& bytes, node& scene) {
    const auto file = custom_user_head_path() / "his.jpg";
    store_picture(bytes, picture_use::head, file, [](picture_fate) { the_engine().quit(); });
    the_engine().run();
    if (!is_light_head(file)) return false;
    scene.add<image>(file.string());
    run_live(0);
    return true;
}

void hard_picture_file(benchmark::State& state, const hard_picture& picture) {
    bench_scene stage;
    stage.scene().add<image>(HEAD_COMMON_URL);
    run_live(0);
    const std::string bytes = picture.bytes();
    for (auto _ : state) {
        cost head, poster;
        bool is_shown = false;
        const double memory = memory_of([&] {
            head = cost_of([&] { is_shown = show_as_head(bytes, stage.scene()); });
            poster = cost_of([&] { benchmark::DoNotOptimize(decode_picture(bytes, widest_texture)); });
        });
        state.SetIterationTime(head.client);
        bounds_broken += is_shown != picture.is_shown;
        tell(state, is_shown == picture.is_shown ? "" : "BROKEN: ", is_shown ? "shown: " : "refused: ",
             at_most(head.client * 1000, 30, "ms of the frame loop"), ", ",
             at_most(std::max(head.client + head.driver, poster.client), 2, "s of a core"), ", ",
             at_most(memory, 100, "MiB"));
    }
}

const bool are_entered = [] {
    for (const hard_picture& one : hard_pictures())
        benchmark::RegisterBenchmark(in_words("picture/", one.name).c_str(), hard_picture_file, one)
            ->UseManualTime()
            ->Iterations(1)
            ->Unit(benchmark::kMillisecond);
    return true;
}();

}  // namespace
}  // namespace lumora
