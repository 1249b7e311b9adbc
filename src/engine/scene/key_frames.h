// A value that changes over time by keys, [[second, value], ...], as timelines of layouts and clips write it.
// A value alone never changes. A number counts for both axes; a word after the value ("in", "out", "in_out",
// "hold") tells how it goes on from there. Owned by what it moves.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "engine/drawing/geometry.h"

namespace lumora {

class node;

class key_frames {
public:
    // Throws with the reason when the keys are not of that form.
    explicit key_frames(const nlohmann::ordered_json& keys);

    vec2 at(double seconds) const;

private:
    struct key {
        double second;
        vec2 value;
        float (*pace)(float);
    };
    std::vector<key> keys;
};

// A number for both axes, or one for each.
vec2 read_vec2(const nlohmann::ordered_json& value);

// Moves one property of a node: "scale", "rotate", "opacity", and "at" or "move" (from where it lies).
class node_track {
public:
    node_track(const std::string& property, const nlohmann::ordered_json& keys, vec2 origin = {});
    static bool knows(const std::string& property);
    void apply(node& target, double seconds) const;

private:
    using setter = void (*)(node&, vec2 value, vec2 origin);
    static const std::map<std::string, setter>& setters();

    key_frames keys;
    setter set;
    vec2 origin;
};

}  // namespace lumora
