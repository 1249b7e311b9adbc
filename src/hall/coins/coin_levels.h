// The stakes at which each coin game is played, as the server last told them, and the way into a match.
// Lobby and coin hall share what is kept here; it lasts for the run, also past a log-out.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

class clip;
class node;
struct vec2;

struct stake_level {
    int gameId = 0;
    int level = 0;  // from 0
    std::int64_t baseScore = 0;
    std::int64_t onlineNum = 0;
    std::int64_t minCoin = 0;
    std::int64_t maxCoin = 0;
    bool activitySwitch = false;     // red packets can be won there
    std::optional<int> coinSwtisch;  // 1 open, 0 closed; one that says neither is only never suggested
};

std::string coin_range_text(const stake_level& level);  // 1000-2万, 5万以上

inline constexpr const char* coin_last_game_id = "coin_last_game_id";  // key of the game last joined

namespace gt {

// All by game.
inline std::map<int, std::vector<stake_level>> lastCoinTableData;  // no list is empty
inline std::set<int> lastCoinTableLimite;                          // whose list is fresh
inline std::map<int, bool> CoinActLimite;                          // whether it runs the red-packet activity
void forget_coin_levels();                                         // for a new run

// Both end in ui_notify_update_hall_coin_view.
void requestHallCoinConfig(int game_id, bool announce = false);
void requestHallHbConfig();

inline constexpr double fresh_seconds = 20;
void start_coin_limite(int game_id);  // fresh for so long; a later mark does not prolong an earlier one
void set_coin_act_state(int game_id, bool runs);
bool runs_coin_act(int game_id);

// Index of the dearest open level that the player can afford; else of the first, whatever it is like.
std::size_t get_my_level_data(const std::vector<stake_level>& levels);
void play_coin_game(const stake_level& level);

// At that level; false without a list. A list serves however old it is.
bool start_quickly(int game_id);

// A looping clip on the node; null without its file.
clip* show_ani_atlas(node& parent, const std::string& file, const std::string& movement, vec2 at);

}  // namespace gt

}  // namespace lumora
