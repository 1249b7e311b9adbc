/*
 * Owns the parts of the client and drives them frame by frame. run() takes its time from
 * the_world() and waits in io until something is due, while step() and pass() are told how much
 * time goes by; all of them end in frame(). A frame enters the next scene, steps the clock, draws
 * and then sweeps the tree.
 */
#include "engine/system/engine.h"

#include "engine/drawing/fonts.h"
#include "engine/net/http.h"
#include "engine/scene/clip.h"
#include "engine/scene/events.h"
#include "engine/scene/picture.h"
#include "engine/scene/tree.h"
#include "engine/sound/sound.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "engine/system/screen.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

engine* current = nullptr;

constexpr double frame_seconds = 1. / 60;
constexpr double shortest_frame = 0.9 * frame_seconds;  // leaves the exact beat to the display

}  // namespace

// In the order in which they need each other.
struct engine::state {
    // Reads this->start, since the parameter of the same name has been moved from. settings needs
    // files to be there already.
    explicit state(engine_settings start)
        : start(std::move(start)),
          files(this->start.package, this->start.writable),
          settings(files.writable() / "settings"),
          web(this->start.ca_file),
          sounds(this->start.muted) {}

    engine_settings start;
    file_store files;
    setting_store settings;
    frame_clock clock;
    dispatcher events;
    io_loop io;
    http_client web;
    sound_player sounds;
    font_store fonts;
    picture_store pictures;
    screen window;
    bool ending = false;
};

engine::engine(engine_settings settings) {
    // Set first, so that the_engine() answers while the parts are built; self stays null until all
    // of them are.
    current = this;
    self = std::make_unique<state>(std::move(settings));
    self->window.set_frame_size(self->start.window);
}

engine::~engine() {
    // These three run while the parts still live, which self.reset() then destroys in reverse
    // order.
    self->window.end_scenes();
    tree::sweep();
    clip::drop_files();
    self.reset();
    current = nullptr;
}

void engine::run() {
    const auto& monotonic = the_world().monotonic;
    screen& window = self->window;
    window.serve_window();
    const auto input = window.watch_input();

    double last = monotonic();
    while (!self->ending) {
        const double due = std::min({self->clock.until_next(), window.until_drawing(), window.until_input()});
        // Counted from the start of the last frame: even with something due at once, the next one
        // waits until 0.015 seconds after it.
        const double left = last + std::max(due, shortest_frame) - monotonic();
        if (left > 0) {
            self->io.wait(left);
        } else {
            const double now = monotonic();
            frame(now - std::exchange(last, now), true);
        }
        window.serve_window();  // drawing too may have fetched what the player did
    }
    // Cleared on the way out, so a quit() before run() still ends it at once.
    self->ending = false;
}

void engine::frame(double seconds, bool live) {
    if (live) self->io.poll();  // first: what has come is not too late, however long this frame was in coming
    // Asked before the scene is entered, but used only after the sweep.
    const bool scene_changes = self->window.next_scene() != self->window.scene();
    self->window.enter_next_scene();
    self->clock.step(seconds);
    if (live) {
        self->window.draw_changes();
    } else {
        self->io.drain();
        self->window.draw_wanted();
    }
    tree::sweep();
    if (scene_changes) self->pictures.drop_unused();  // or every head and poster of the evening would stay
}

void engine::step(double seconds) { frame(seconds, false); }

void engine::pass(double seconds) {
    // A rest becomes a shorter frame: 0.04 seconds are 2.4 frames, so 3 steps, the last of about
    // 0.0067. The 1e-6 keeps a rounding error from adding one more.
    const auto frames = std::int64_t(std::ceil(seconds / frame_seconds - 1e-6));
    for (std::int64_t i = 0; i < frames; ++i)
        step(std::min(frame_seconds, seconds - double(i) * frame_seconds));
}

// Only sets a flag, so the frame that is running is finished first.
void engine::quit() { self->ending = true; }

const engine_settings& engine::start_settings() const { return self->start; }

engine& the_engine() { return *current; }
bool engine_runs() { return current != nullptr; }

}  // namespace lumora
