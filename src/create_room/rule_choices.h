// What a player has chosen for a room of one game, always in a form that can be sent. It knows the game's
// cache, and no node. Owned by the game's panel.
#pragma once

#include <nlohmann/json.hpp>

#include "core/games/game_rules.h"
#include "create_room/rule_rows.h"

namespace lumora {

class rule_choices {
public:
    // Without robots their row stays at none.
    rule_choices(int game_id, bool offers_robots);

    const game_rows& game() const { return table; }
    bool offers_robots() const { return robots; }

    int choice(const std::string& key) const;  // 0 for a row that the game lacks
    int value(const std::string& key) const;   // as it travels
    bool is_shown(const rule_row& row) const { return !row.shown || row.shown(*this); }
    std::optional<objection> refused(const rule_row& row, int option) const;

    // Other rows give way to it. A refused option changes nothing.
    std::optional<objection> choose(const rule_row& row, int option);

    void initCreate();                   // the defaults
    void updateCacheData();              // what the cache has, over them
    void take(const game_rules& rules);  // what a room has been made with, over them

    // `common`: the options that all games share, with which both begin.
    nlohmann::json getRequestData(nlohmann::json common) const;
    void setCacheData(const nlohmann::json& common) const;
    nlohmann::json getCacheData() const;  // always an object

private:
    int value(const rule_row& row) const;
    std::optional<int> choice_behind(const rule_row& row, int told) const;
    void settle();

    game_rows table;
    std::string game_cache_str;
    bool robots;
    nlohmann::json config = nlohmann::json::object();  // also what older versions have cached
};

}  // namespace lumora
