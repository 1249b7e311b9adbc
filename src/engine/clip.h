// Small animations out of a few pictures, by keys or by flipping. The format:
//
// {"size": [w, h], "movements": {"laugh": {"seconds": 0.8, "parts": [PART, ...]}, ...}}
//
// PART: "picture": name, or "flip": [names], "each": seconds; "at": [x, y] from the clip's centre; "anchor":
// [x, y];
//       "color"; "parts": [...] move with it; and by keys, each [[second, value], ...] with an easing word as
//       a third value where it is not even ("in", "out", "in_out", "hold"): "move": [x, y], "rotate":
//       degrees, "scale": s | [x, y], "opacity": 0..255.
#pragma once

#include "engine/node.h"

namespace lumora {

class clip : public node {
public:
    // Files are registered before their clips are made by name. Of a pair ".json" and ".atlas" only the first
    // exists.
    static bool add_file(const std::string& path);
    static void drop_file(const std::string& path);
    // By the file's name without folder and ending; null when it is not registered.
    static std::unique_ptr<clip> make(const std::string& name);
    // Straight from a file, which stays registered.
    static std::unique_ptr<clip> from_file(const std::string& path);

    ~clip() override;

    // A movement by name; the first one when the name is empty or unknown. Played once, a clip removes itself
    // afterwards unless told to stay on its last frame.
    void play(const std::string& movement = "", bool looping = false);
    void stay_at_end(bool yes);
    void set_speed(double factor);
    void hold();
    void resume();
    bool playing() const;
    double seconds() const;  // length of the movement

    // After each finished cycle, also the last.
    void on_cycle(std::function<void()> finished);

    void on_enter() override;
    void on_exit() override;

private:
    clip();
    struct state;
    std::unique_ptr<state> self;
};

// Pictures shown one after the other for ever, each for so many seconds.
std::unique_ptr<node> flip_book(std::vector<std::string> pictures, double each);

}  // namespace lumora
