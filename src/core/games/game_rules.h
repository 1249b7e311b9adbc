// The rules of a room, as they travel in `gameInfo`: decoded once and asked by key from then on. Rooms, clubs
// and the create-room dialog each hold their own; copies share what was decoded.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

class game_rules {
public:
    game_rules();                                         // no rules
    explicit game_rules(const nlohmann::json& gameInfo);  // the object, or its text
    static game_rules parse(std::string_view gameInfo);

    bool empty() const;
    bool has(std::string_view key) const;
    std::optional<int> find(std::string_view key) const;
    int value(std::string_view key, int otherwise = 0) const;

    const nlohmann::json& as_json() const { return *rules; }

private:
    std::shared_ptr<const nlohmann::json> rules;  // always an object
};

}  // namespace lumora
