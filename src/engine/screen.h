// The window and the scene that runs in it. Owned by the engine.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

class edit_box;
class node;
struct finger;

class screen {
public:
    screen();
    ~screen();

    // The window in pixels, and the design units that fill it. The application sets the latter at boot.
    extent frame_size() const;
    void set_frame_size(extent pixels);
    extent design_size() const;
    void set_design_size(extent units);
    std::string driver();  // the graphics driver's name and version; opens the window

    // The new scene runs from the next frame; what follows in the same call comes first. The old one leaves
    // then.
    void replace_scene(std::unique_ptr<node> scene);
    node* scene() const;       // the running one
    node* next_scene() const;  // the one that waits for the next frame, or the running one

    // The whole window as a PNG, taken in a frame of its own; told whether it was written.
    void capture(const std::filesystem::path& into, std::function<void(bool)> done);
    // One node and what is below it, on a clear ground, at once.
    bool draw_to_file(node& what, extent size, const std::filesystem::path& into);

    // A press, a move or a release by one of the player's fingers, in design units. The desktop's mouse is
    // one too, and so is a test.
    static constexpr std::int64_t mouse = -1;
    void press(vec2 at, std::int64_t finger = mouse);
    void drag(vec2 to, std::int64_t finger = mouse);
    void release(vec2 at, std::int64_t finger = mouse);
    // The mouse's wheel, up and to the right by so many notches. It moves the list that lies there, and
    // presses nothing.
    void turn_wheel(vec2 at, vec2 notches);
    // All presses end without a release: the window has lost the focus.
    void break_off_press();
    // Whether a press there would reach nobody: what lies there hears nothing yet, or it would be the second
    // half of a double tap whose first half has opened or uncovered another screen.
    bool guards(vec2 at) const;
    // Whether this very call follows from a touch or a key: what opens now, the player has asked for.
    bool hears_player() const;
    const finger& heard_finger() const;  // whose touch that is

    // Who gets what is typed, or null. An edit box sets it; a press elsewhere makes the box leave first.
    void set_focus(edit_box* field);
    edit_box* focus() const;

    // Text entry and keys, as from the window.
    void type(std::string_view text);
    void compose(std::string_view unfinished);  // what an input method shows before it is chosen
    void key(std::string_view name);            // "escape", "return", "backspace", "left", ...

    std::string clipboard() const;
    void set_clipboard(const std::string& text);
    // http and https only; given to the system as an argument, never through a shell.
    void open_address(const std::string& address);

    // Counted for benchmarks and tests.
    struct counts {
        std::uint64_t frames_drawn = 0;
        std::uint64_t draw_calls = 0;  // of the last drawn frame
    };
    counts drawn() const;

private:
    friend class engine;
    void enter_next_scene();
    void end_scenes();
    // The loop is back after so many seconds. If it takes half a second longer, the client has stood still,
    // and what he pressed meanwhile counts for nothing: he meant what lay there before.
    void may_sleep(double seconds);
    void serve_window();
    bool draw_wanted();   // only what capture() asked for
    bool draw_changes();  // and the window, when it has to show something new
    // Seconds until there is something to do, for a loop that wants to sleep.
    double until_drawing() const;
    double until_input() const;
    std::shared_ptr<void> watch_input();  // wakes the loop while it is held
    void leave_field();

    struct telling;
    struct state;
    std::unique_ptr<state> self;
};

screen& the_screen();

}  // namespace lumora
