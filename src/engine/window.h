// The system's window with its graphics context, or a picture in memory where there is no display. Made when
// the first frame is drawn; owned by the screen.
#pragma once

#include "engine/drawing/bitmap.h"

struct SDL_Window;

namespace lumora {

class canvas;
class screen;

class window {
public:
    // Throws when nothing can be drawn here at all.
    window(const std::string& title, extent pixels, bool offscreen);
    ~window();
    window(const window&) = delete;

    bool offscreen() const { return in_memory; }
    std::string driver() const;
    bool minimised() const;
    extent pixels() const;
    void resize(extent pixels);

    // Draws into the window, as far as it differs from what is there: not at all, when nothing does. What is
    // behind can be read until show().
    using painter = std::function<void(canvas&)>;
    void paint(extent units, const painter& paint);
    bitmap read() const;
    void show();

    // Draws into a picture of its own, on a clear ground.
    bitmap paint_apart(extent units, const painter& paint);

    // Of the last frame: the batches that all of it makes, and the share of its pixels that were painted.
    std::uint64_t draw_calls() const { return calls; }
    double painted_share() const { return share; }

    // Gives what the player did to the screen.
    void serve_events(screen& to);
    // Opens the system's input methods, or takes them along when the cursor moves; the place is in units.
    void type_at(rect cursor, extent units);
    // Takes letters as the keys have them, past the input methods: those would show a password to choose
    // from.
    void type_secretly();
    void stop_typing();
    // Becomes readable when there is something to serve; −1 when one has to look again and again.
    int descriptor() const;

private:
    int picture_age() const;
    void serve_state(int what, screen& to);
    void release_mouse();

    SDL_Window* shown = nullptr;
    void* context = nullptr;
    bool in_memory;
    std::optional<rect> typed_at;  // in the system's points, from the top left; secrets nowhere
    bool away = false;             // minimised, and the application knows
    bool is_stale = true;          // the system has lost or resized the picture
    bool has_news = false;         // painted, and not shown yet
    std::uint64_t calls = 0;
    double share = 0;
    struct tools;
    std::unique_ptr<tools> with;
};

// Whether the system can show a window.
bool has_display();

}  // namespace lumora
