// An engine that draws off screen, with an empty scene, for one benchmark.
#pragma once

#include "engine/clock.h"
#include "engine/engine.h"
#include "engine/picture.h"
#include "engine/screen.h"

namespace lumora {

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
