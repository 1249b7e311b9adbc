// What the benchmarks share: whose time it is, the client's own loop, and bounds that fail the run. Every
// figure includes finished drawing; a bound is on the client's share, and the driver's stands beside it.
#pragma once

#include <benchmark/benchmark.h>

#include <fstream>
#include <iomanip>

#include "engine/drawing/driver_time.h"
#include "engine/engine.h"
#include "engine/scene/image.h"
#include "engine/screen.h"
#include "engine/system/clock.h"

namespace lumora {

// ---- telling

inline int bounds_broken = 0;

template <class... Parts>
std::string in_words(const Parts&... parts) {
    std::ostringstream line;
    line << std::setprecision(3);
    (line << ... << parts);
    return line.str();
}

// Printed beside the figures.
template <class... Parts>
void tell(benchmark::State& state, const Parts&... parts) {
    state.SetLabel(in_words(parts...));
}

// "7 draw calls (at most 15)"
inline std::string at_most(double figure, double bound, std::string_view what) {
    const bool holds = figure <= bound;
    bounds_broken += !holds;
    return in_words(figure, " ", what, holds ? " (at most " : " (BROKEN: at most ", bound, ")");
}

// ---- time

// Seconds of the processor. The stand-in servers work in the frame loop's thread, and count as the client.
struct cost {
    double client = 0;
    double driver = 0;  // in that thread and all others

    static cost so_far() {
        const double client = processor_seconds() - driver_seconds;
        return {client, processor_seconds(CLOCK_PROCESS_CPUTIME_ID) - client};
    }
    cost operator-(cost before) const { return {client - before.client, driver - before.driver}; }
    cost operator+(cost more) const { return {client + more.client, driver + more.driver}; }
    cost operator/(double by) const { return {client / by, driver / by}; }
};

template <class Work>
cost cost_of(Work&& work) {
    const cost before = cost::so_far();
    work();
    return cost::so_far() - before;
}

// `once` does the work and gives its cost; the mean of all iterations must keep the bound.
template <class Once>
void measure(benchmark::State& state, std::string_view what, double most_milliseconds, Once&& once) {
    cost all;
    for (auto _ : state) {
        const cost took = once();
        state.SetIterationTime(took.client);
        all = all + took;
    }
    const cost mean = all / (double(state.iterations()) / 1000);
    tell(state, what, ": ", at_most(mean.client, most_milliseconds, "ms"), ", the driver ",
         std::lround(mean.driver), " ms");
}

#define MEASURED(name, times) \
    BENCHMARK(name)->UseManualTime()->Iterations(times)->Unit(benchmark::kMillisecond)

// ---- memory

// What a process, "self" or its number, holds now ("VmRSS:") or has held at most ("VmHWM:").
inline double mebibytes_of(const std::string& process, std::string_view figure) {
    std::ifstream status("/proc/" + process + "/status");
    for (std::string line; std::getline(status, line);)
        if (line.starts_with(figure)) return std::stod(line.substr(figure.size())) / 1024;
    return 0;
}

// ---- the client's own loop, which draws, in real time

inline void run_live(double seconds) {
    the_clock().after(seconds, [] { the_engine().quit(); });
    the_engine().run();
}

// A screen that nobody touches.
struct left_alone {
    left_alone(benchmark::State& state, double seconds) {
        run_live(1);  // everything is drawn and at rest
        const auto before = the_screen().drawn().frames_drawn;
        for (auto _ : state) {
            percent = cost_of([&] { run_live(seconds); }) / (seconds / 100);
            state.SetIterationTime(percent.client / 100);
        }
        // Counted between two instants, one frame more may fall into the time than it has room for.
        frames = std::max(0., double(the_screen().drawn().frames_drawn - before) - 1) / seconds;
    }

    std::string load(double most_percent) const {
        return in_words(at_most(percent.client, most_percent, "% of a core"), ", the driver ", percent.driver,
                        " %");
    }
    std::string pace(double most) const { return at_most(frames, most, "frames a second"); }

    cost percent;  // of one core
    double frames = 0;
};

inline std::string draw_calls() { return at_most(double(the_screen().drawn().draw_calls), 15, "draw calls"); }

// An engine and an empty scene, without the client.
class bench_scene {
public:
    bench_scene() {
        the_screen().replace_scene(std::make_unique<node>());
        running.step(0);
    }
    ~bench_scene() { std::filesystem::remove_all(folder); }

    node& scene() { return *the_screen().scene(); }

private:
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lumora_bench";
    engine running{{.offscreen = true, .muted = true, .package = LUMORA_PACKAGE, .writable = folder}};
};

}  // namespace lumora
