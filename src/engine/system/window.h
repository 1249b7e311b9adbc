// The system's window with its graphics context, or a picture in memory where there is no display. Made when
// the first frame is drawn; owned by the screen.
#pragma once

#include "engine/drawing/bitmap.h"

struct SDL_Window;

namespace lumora {

class canvas;
class gl_canvas;
class screen;

class window {
public:
    // Throws when nothing can be drawn here at all.
    window(const std::string& title, extent pixels, bool offscreen);
    ~window();
    window(const window&) = delete;

    bool offscreen() const { return in_memory; }
    bool minimised() const;
    extent pixels() const;
    void resize(extent pixels);

    // Draws into the window; what is behind can be read until show().
    using painter = std::function<void(canvas&)>;
    void paint(extent units, const painter& paint);
    bitmap read() const;
    void show();

    // Draws into a picture of its own, on a clear ground.
    bitmap paint_apart(extent units, const painter& paint);

    std::uint64_t draw_calls() const;

    // Gives what the player did to the screen.
    void serve_events(screen& to);
    // Opens the system's input methods, or takes them along when the cursor moves; the place is in units.
    void type_at(rect cursor, extent units);
    void stop_typing();
    // Becomes readable when there is something to serve; −1 when one has to look again and again.
    int descriptor() const;

private:
    SDL_Window* shown = nullptr;
    void* context = nullptr;
    bool in_memory;
    std::optional<rect> typed_at;              // in the system's points, from the top left
    std::optional<std::int64_t> first_finger;  // on the glass, by the system's number
    bool away = false;                         // minimised, and the application knows
    std::unique_ptr<gl_canvas> pen;
};

// Whether the system can show a window.
bool has_display();

}  // namespace lumora
