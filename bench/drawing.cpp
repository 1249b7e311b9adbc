#include "engine/drawing/gl_canvas.h"
#include "engine/scene/text.h"
#include "engine/scene/tree.h"
#include "engine/window.h"
#include "measuring.h"

namespace lumora {
namespace {

template <class Work>
double time_of(Work&& work) {
    const double start = processor_seconds();
    work();
    return processor_seconds() - start;
}

constexpr std::size_t pictures_moved = 10'000;

vec2 somewhere(std::size_t i, float time) {
    return {64 + float(i * 37 % 1150) + time, 64 + float(i * 53 % 590) + time};
}

// The corners of a picture as the driver wants them, and nothing else.
struct bare_corner {
    float x, y, u, v;
    std::uint32_t tint, slot;
};

void write_bare(std::vector<bare_corner>& corners, const std::vector<vec2>& places, float width,
                float height) {
    bare_corner* next = corners.data();
    for (vec2 at : places) {
        const float left = at.x - width / 2, foot = at.y - height / 2, right = left + width,
                    top = foot + height;
        *next++ = {left, foot, 0, 1, ~0u, 0};
        *next++ = {right, foot, 1, 1, ~0u, 0};
        *next++ = {left, top, 0, 0, ~0u, 0};
        *next++ = {right, top, 1, 0, ~0u, 0};
    }
    benchmark::DoNotOptimize(corners.data());
    benchmark::ClobberMemory();
}

void move_ten_thousand_pictures(benchmark::State& state) {
    bench_scene stage;
    window drawn("bench", {1280, 720}, true);
    std::vector<image*> all;
    const frame tile = pictures().from_pixels(2, 2, std::vector<color>(4));
    for (std::size_t i = 0; i < pictures_moved; ++i) {
        all.push_back(&stage.scene().add<image>());
        all.back()->show_frame(tile);
    }
    std::vector<vec2> places(pictures_moved);
    std::vector<bare_corner> corners(pictures_moved * 4);

    double ours = 0, bare = 0;
    float time = 0;
    drawn.paint({1280, 720}, [&](canvas& on) {
        for (auto _ : state) {
            time = time < 10 ? time + 0.1f : 0;
            const double took = time_of([&] {
                for (std::size_t i = 0; i < pictures_moved; ++i) all[i]->set_position(somewhere(i, time));
                tree::draw_scene(stage.scene(), on);
            });
            ours += took;
            state.SetIterationTime(took);
            // Not handed on: the driver here works on the same processor, and would empty its caches.
            static_cast<gl_canvas&>(on).begin({1280, 720}, {1280, 720}, {});
            bare += time_of([&] {
                for (std::size_t i = 0; i < pictures_moved; ++i) places[i] = somewhere(i, time);
                write_bare(corners, places, 2, 2);
            });
        }
    });
    // Each picture is drawn by itself. One loop over all would be twice as fast here, and no faster at a
    // table.
    tell(state, at_most(ours / bare, 8, "times"), " the ", bare / double(state.iterations()) * 1e6,
         " us of a bare loop");
}
BENCHMARK(move_ten_thousand_pictures)->UseManualTime()->Iterations(10000)->Unit(benchmark::kMicrosecond);

// What lies on a mahjong table: 300 pictures out of 11 strips of tiles and four sheets, and 80 texts, in the
// order in which a table puts them there.
void draw_a_table(benchmark::State& state) {
    bench_scene stage;
    window drawn("bench", {1280, 720}, true);
    std::vector<frame> strips, sheets;
    const std::vector<color> pixels(16 * 16, color{250, 240, 220});
    for (int i = 0; i < 11; ++i) strips.push_back(pictures().from_pixels(16, 16, pixels));
    for (int i = 0; i < 4; ++i) sheets.push_back(pictures().from_pixels(16, 16, pixels));

    std::size_t placed = 0, written = 0;
    auto put = [&](node& in, const frame& from, int count) {
        for (; count > 0; --count) {
            auto& one = in.add<image>();
            one.show_frame(from);
            one.set_position(somewhere(placed++, 0));
        }
    };
    auto write = [&](node& in, int count) {
        for (; count > 0; --count, ++written)
            in.add<label>("玩家 " + std::to_string(written), 20).set_position(somewhere(written, 9));
    };
    node& scene = stage.scene();
    put(scene, sheets[0], 8);  // felt, mat, wells
    for (std::size_t seat = 0; seat < 4; ++seat) {
        put(scene, strips[seat % 3], 40);  // what was discarded
        put(scene, strips[3 + seat], 12);  // melds
        put(scene, strips[7 + seat], 14);  // hand
        auto& card = scene.add<panel>(extent{160, 90}, color{10, 40, 50, 120});
        card.set_opacity(200);
        put(card, sheets[1], 3);
        write(card, 15);
        put(card, sheets[2], 2);
    }
    write(scene, 20);
    put(scene, sheets[3], 8);

    for (auto _ : state) {
        scene.set_x(1 - scene.position().x);  // or nothing would have to be painted
        drawn.paint({1280, 720}, [&](canvas& on) { tree::draw_scene(scene, on); });
        drawn.show();
    }
    tell(state, at_most(double(drawn.draw_calls()), 15, "draw calls"), " for ", placed, " pictures and ",
         written, " texts");
}
BENCHMARK(draw_a_table)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace lumora
