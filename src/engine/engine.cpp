/*
 * Holds the parts of the 2D layer in one state and drives them frame by frame. run() follows real
 * time and sleeps in the io loop until something is due, while step() and pass() move the clock by
 * the seconds they are given. Either way a frame enters the next scene, serves sockets, moves the
 * clock, draws and closes with end_frame(), which reads the scene_changed flag set at its
 * beginning.
 */
#include "engine/engine.h"

#include "engine/drawing/fonts.h"
#include "engine/drawing/picture.h"
#include "engine/net/http.h"
#include "engine/net/look_up.h"
#include "engine/scene/clip.h"
#include "engine/scene/events.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"
#include "engine/sound/sound.h"
#include "engine/system/clock.h"
#include "engine/system/files.h"
#include "engine/system/io.h"
#include "engine/system/settings.h"

namespace lumora {

namespace {

engine* current = nullptr;

constexpr double frame_seconds = 1. / 60;
constexpr double shortest_frame = 0.9 * frame_seconds;  // leaves the exact beat to the display

}  // namespace

// In the order in which they need each other.
struct engine::state {
    // The parameter hides the member of the same name and has been moved from, so the parts read
    // this->start; it must stay declared before them.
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
    name_book names;
    http_client web;
    sound_player sounds;
    font_store fonts;
    picture_store pictures;
    screen window;
    bool scene_changed = false;  // in this frame
    bool ending = false;
};

engine::engine(engine_settings settings) {
    self = std::make_unique<state>(std::move(settings));
    current = this;
    self->window.set_frame_size(self->start.window);
}

// Scenes, removed nodes and clips go while the parts still stand and the_engine() still answers.
// The parts fall last, in the reverse of their order.
engine::~engine() {
    self->window.end_scenes();
    tree::sweep();
    clip::drop_files();
    current = nullptr;
    self.reset();
}

void engine::run() {
    frame_clock& clock = self->clock;
    screen& window = self->window;
    const auto input = window.watch_input();

    const auto& monotonic = the_world().monotonic;
    // Goes on from where the clock stands: with the clock at 5 and monotonic at 1000 the origin is
    // 995, so the first reading is 5.
    const auto real_time = [&monotonic, origin = monotonic() - clock.now()] { return monotonic() - origin; };
    double last_frame = clock.now();
    clock.follow(real_time);
    while (!self->ending) {
        const double due = std::min({clock.until_next(), window.until_drawing(), window.until_input()});
        // Even if something is overdue, the next frame waits until 0.015 s after the last one
        // ended. The loop reckons anew after each wait, as a socket may have ended it early.
        const double left = std::max(due, last_frame + shortest_frame - clock.now());
        window.may_sleep(left);
        if (left > 0) {
            self->io.wait(left);
        } else {
            live_frame();
            last_frame = clock.now();
            clock.follow(real_time);
        }
        window.serve_window();  // drawing too may have fetched what the player did
    }
    window.may_sleep(std::numeric_limits<double>::infinity());
    clock.follow(nullptr);
    self->ending = false;
}

// What has come is heard first: it is not too late, however long this frame was in coming. Nor is what came
// while the hearing took long.
void engine::live_frame() {
    const double began = self->clock.now();
    listen();
    enter_next_scene();
    if (self->clock.now() - began > frame_seconds) listen();
    self->clock.step(0);
    self->window.draw_changes();
    end_frame();
}

void engine::step(double seconds) {
    enter_next_scene();
    self->clock.step(seconds);
    self->io.drain();
    self->window.draw_wanted();
    end_frame();
}

void engine::listen() {
    self->io.poll();
    self->window.serve_window();
}

void engine::enter_next_scene() {
    // Must be asked before the scene is entered, while the old one is still there to compare with.
    self->scene_changed = self->window.next_scene() != self->window.scene();
    self->window.enter_next_scene();
}

void engine::end_frame() {
    tree::sweep();
    // Or every head and poster of the evening would stay.
    if (self->scene_changed) self->pictures.drop_unused();
}

void engine::pass(double seconds) {
    // The last frame takes what is left: 0.04 s make two of a sixtieth and one of about 0.0067.
    // The millionth taken off keeps a rounding error from adding an empty frame; 0 seconds make
    // none.
    const auto frames = std::int64_t(std::ceil(seconds / frame_seconds - 1e-6));
    for (std::int64_t i = 0; i < frames; ++i)
        step(std::min(frame_seconds, seconds - double(i) * frame_seconds));
}

void engine::quit() { self->ending = true; }

const engine_settings& engine::start_settings() const { return self->start; }

engine& the_engine() { return *current; }
bool engine_runs() { return current != nullptr; }

}  // namespace lumora
