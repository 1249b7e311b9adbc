// What the benchmarks share: a scene of their own, off screen, the processor's time, and a sentence on what
// came out.
#pragma once

#include <benchmark/benchmark.h>

#include <iomanip>

#include "engine/scene/picture.h"
#include "engine/system/clock.h"
#include "engine/system/engine.h"
#include "engine/system/screen.h"

namespace lumora {

// Used so far by this process or thread, whatever else the machine does.
inline double processor_seconds(clockid_t whose) {
    timespec used;
    clock_gettime(whose, &used);
    return double(used.tv_sec) + double(used.tv_nsec) * 1e-9;
}

// Printed beside the figures: what was measured, the bare figure, and what it may be at most.
template <class... Parts>
void tell(benchmark::State& state, const Parts&... parts) {
    std::ostringstream line;
    line << std::setprecision(2);
    (line << ... << parts);
    state.SetLabel(line.str());
}

// The client's own loop, which draws, in real time.
inline void run_live(double seconds) {
    the_clock().after(seconds, [] { the_engine().quit(); });
    the_engine().run();
}

class bench_scene {
public:
    bench_scene() {
        the_screen().replace_scene(std::make_unique<node>());
        running.step(0);
    }
    ~bench_scene() { std::filesystem::remove_all(folder); }

    // The client's own loop, in real time.
    void run(double seconds) {
        the_clock().after(seconds, [this] { running.quit(); });
        running.run();
    }

    node& scene() { return *the_screen().scene(); }

private:
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lumora_bench";
    engine running{{.offscreen = true, .muted = true, .package = LUMORA_PACKAGE, .writable = folder}};
};

}  // namespace lumora
