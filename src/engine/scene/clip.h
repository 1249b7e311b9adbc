// Small animations out of a few pictures, by keys or by flipping. The format:
//
// {"size": [w, h], "movements": {"laugh": {"seconds": 0.8, "parts": [PART, ...]}, ...}}
//
// PART: "picture": name, or "flip": [names], "each": seconds;
//       "at": [x, y] from the centre of the clip, or of the part that it moves with;
//       "anchor": [x, y]; "color"; "parts": [...] move with it;
//       by keys: "move": [x, y] from its place, "rotate": degrees, "scale": s | [x, y], "opacity": 0..255.
//
// Keys are [[second, value], ...], with an easing word as a third value where it is not even ("in", "out",
// "in_out", "hold").
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/scene/node.h"

namespace lumora {

class clip : public node {
public:
    // Files are registered before their clips are made by name. A path may end in ".atlas" as well; the file
    // that is read ends in ".json". False, and logged, when there is none.
    static bool add_file(const std::string& path);
    static void drop_file(const std::string& path);
    static void drop_files();  // the engine's end does
    // By the file's name without folder and ending; null when it is not registered.
    static std::unique_ptr<clip> make(const std::string& name);
    // Straight from a file, which stays registered; null when there is none.
    static std::unique_ptr<clip> from_file(const std::string& path);

    // A movement by name; the first one when the name is empty or unknown. Played once, a clip removes itself
    // afterwards unless told to stay on its last frame.
    void play(const std::string& movement = "", bool looping = false);
    void stay_at_end(bool yes) { stays = yes; }
    void set_speed(double factor) { speed = factor; }
    void hold();
    void resume();
    bool playing() const { return ticking != 0; }
    double seconds() const { return length; }  // of the movement

    // After each finished cycle, also the last.
    void on_cycle(std::function<void()> finished);

private:
    using json = nlohmann::ordered_json;

    explicit clip(std::shared_ptr<const json> file);
    struct part;
    void add_parts(const json& list, node& to);
    void advance(double seconds);
    void show_moment();
    void find_rest(double passed);

    std::shared_ptr<const json> file;
    std::vector<std::shared_ptr<part>> parts;
    handle<> stage;  // has the parts, and the action that moves them
    action_id ticking = 0;
    double time = 0;
    double length = 0;
    double speed = 1;
    double rest = 0;  // of one that loops, until it is next moved
    bool loops = false;
    bool stays = false;
    std::function<void()> finished;
};

// Pictures shown one after the other for ever, each for so many seconds.
std::unique_ptr<node> flip_book(std::vector<std::string> pictures, double each);

}  // namespace lumora
