/*
 * Reads keys from JSON and blends between the two keys around a moment. Bad input throws while it
 * is read, so at() can rely on at least one key and on their order in time. A track ties such keys
 * to one setter of a node, looked up by name once and then called for each moment applied.
 */
#include "engine/scene/key_frames.h"

#include "engine/scene/action.h"
#include "engine/scene/node.h"

namespace lumora {

using nlohmann::ordered_json;

namespace {

float even(float share) { return share; }
// Stays at 0, so the value waits at its key and jumps when the next is reached.
float hold(float) { return 0; }
float in_out(float share) { return share * share * (3 - 2 * share); }

float (*pace_named(const std::string& word))(float) {
    if (word == "in") return ease::cubic_in;
    if (word == "out") return ease::cubic_out;
    if (word == "in_out") return in_out;
    if (word == "hold") return hold;
    throw std::invalid_argument("unknown pace \"" + word + "\"");
}

}  // namespace

vec2 read_vec2(const ordered_json& value) {
    if (value.is_number()) return {value.get<float>(), value.get<float>()};
    if (!value.is_array() || value.size() != 2) throw std::invalid_argument("wants two numbers");
    return {value[0].get<float>(), value[1].get<float>()};
}

key_frames::key_frames(const ordered_json& list) {
    // [3, 4] is one value for two axes, since a list of keys holds arrays, not numbers. It becomes
    // a single key.
    if (list.is_number() || (list.is_array() && !list.empty() && list[0].is_number())) {
        keys.push_back({0, read_vec2(list), even});
        return;
    }
    if (!list.is_array() || list.empty()) throw std::invalid_argument("wants keys [[second, value], ...]");
    for (auto& one : list) {
        if (!one.is_array() || one.size() < 2) throw std::invalid_argument("a key wants [second, value]");
        keys.push_back({one[0].get<double>(), read_vec2(one[1]),
                        one.size() > 2 ? pace_named(one[2].get<std::string>()) : even});
        // Equal seconds pass and make a jump: at() then goes on from the later of the two.
        if (keys.size() > 1 && keys.back().second < keys[keys.size() - 2].second)
            throw std::invalid_argument("keys out of order");
    }
}

vec2 key_frames::at(double seconds) const {
    const auto next = std::find_if(keys.begin(), keys.end(), [=](auto& key) { return key.second > seconds; });
    if (next == keys.begin()) return next->value;
    const auto& from = *std::prev(next);
    if (next == keys.end()) return from.value;
    // Does not divide by 0, as `next` lies after `seconds` and `from` does not. Keys of 0 at
    // second 0 and 10 at second 2 give, at 0.5, a share of 0.25 and, at an even pace, 2.5.
    const auto share = static_cast<float>((seconds - from.second) / (next->second - from.second));
    return from.value + (next->value - from.value) * from.pace(share);
}

const std::map<std::string, node_track::setter>& node_track::setters() {
    static const std::map<std::string, setter> all = {
        {"at", [](node& target, vec2 value, vec2) { target.set_position(value); }},
        {"move", [](node& target, vec2 value, vec2 origin) { target.set_position(origin + value); }},
        {"scale", [](node& target, vec2 value, vec2) { target.set_scale(value); }},
        {"rotate", [](node& target, vec2 value, vec2) { target.set_rotation(value.x); }},
        {"opacity",
         [](node& target, vec2 value, vec2) { target.set_opacity(static_cast<int>(std::lround(value.x))); }},
    };
    return all;
}

bool node_track::knows(const std::string& property) { return setters().contains(property); }

// An unknown property throws std::out_of_range here; knows() tells beforehand.
node_track::node_track(const std::string& property, const ordered_json& keys, vec2 origin)
    : keys(keys), set(setters().at(property)), origin(origin) {}

void node_track::apply(node& target, double seconds) const { set(target, keys.at(seconds), origin); }

}  // namespace lumora
