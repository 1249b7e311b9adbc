// The 2D layer in one object: made first, ended last. One at a time; a test makes and ends many.
// Each of its parts is reached by a function of its own, such as the_clock(), events() or the_screen().
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

struct engine_settings {
    std::string title = "Lumora";
    extent window{1280, 720};        // in pixels
    bool offscreen = false;          // no window, drawn all the same
    bool muted = false;              // no sound card
    std::filesystem::path package;   // packaged files; empty: found from the program's own place
    std::filesystem::path writable;  // what is stored; empty: the XDG data folder
    std::filesystem::path ca_file;   // who may vouch for servers; empty: the system's authorities
};

class engine {
public:
    explicit engine(engine_settings settings);
    ~engine();
    engine(const engine&) = delete;

    // Runs frames until quit(): sockets, clock, drawing; then frees what was removed. Sleeps while nothing is
    // due.
    void run();

    // Ends run() after this frame.
    void quit();

    // One frame of a test, drawn only if somebody looks: so many seconds pass, then all sockets are served
    // until none has anything left to say.
    void step(double seconds);

    // So many seconds in frames of a sixtieth.
    void pass(double seconds);

    const engine_settings& start_settings() const;

private:
    void live_frame();
    void listen();
    void enter_next_scene();
    void end_frame();

    struct state;
    std::unique_ptr<state> self;
};

engine& the_engine();
bool engine_runs();

}  // namespace lumora
