// What the stand-in's table must know of a game and its rules before any card is dealt.
#pragma once

#include <nlohmann/json.hpp>

namespace lumora {

struct coin_level {
    int difen;         // the stake
    int revenue;       // the fee of a round
    int minCoinLimit;  // what a player must hold to get ready
};

// By `tableType`, the same in every game.
inline constexpr coin_level coin_levels[] = {
    {100, 50, 1000}, {300, 150, 5000}, {1000, 500, 15000}, {3000, 1500, 50000}};

// Those of a fresh create dialog; for a coin game those of its first level.
nlohmann::json default_rules(int game_id);
nlohmann::json coin_rules(int game_id, int level);

int seats_of(int game_id, const nlohmann::json& gameInfo);
int rounds_of(int game_id, const nlohmann::json& gameInfo);

// Where the games' servers differ.
struct game_ways {
    int playing;            // state of table and players during a round,
    int free;               // between two,
    int over;               // and after the last
    bool announces_start;   // when all are ready
    bool takes_watchers;    // at a table that has begun
    bool plays_for_leaver;  // who leaves a coin match in mid-round
};

game_ways ways_of(int game_id);

}  // namespace lumora
