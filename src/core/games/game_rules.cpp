/*
 * Decodes a room's rules into one JSON object and looks up integers in it. Both has and value rest
 * on find, so a key counts as present just when find_int yields a number.
 */
#include "core/games/game_rules.h"

#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"

namespace lumora {

using nlohmann::json;

game_rules::game_rules() : game_rules(json::object()) {}

game_rules::game_rules(const json& gameInfo) {
    auto decoded = gameInfo.is_string() ? parse_json(gameInfo.get_ref<const std::string&>(), "gameInfo")
                                        : std::optional(gameInfo);
    // Text that fails to parse, or JSON such as [1] that is no object, becomes an empty object, so
    // the lookups can dereference rules without a test.
    rules =
        std::make_shared<const json>(decoded && decoded->is_object() ? std::move(*decoded) : json::object());
}

game_rules game_rules::parse(std::string_view gameInfo) {
    return gameInfo.empty() ? game_rules() : game_rules(json(gameInfo));
}

bool game_rules::empty() const { return rules->empty(); }

bool game_rules::has(std::string_view key) const { return find(key).has_value(); }

std::optional<int> game_rules::find(std::string_view key) const { return find_int(*rules, key); }

int game_rules::value(std::string_view key, int otherwise) const { return find(key).value_or(otherwise); }

}  // namespace lumora
