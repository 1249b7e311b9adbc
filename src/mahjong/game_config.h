// What every mahjong table and replay has in common: where its files lie, its phases, its phrases
// and its felt.
#pragma once

#include "table/table_game.h"

namespace lumora {
class node;
}

namespace lumora::mahjong {

inline constexpr const char* game_src_id = "10000100";  // the one folder of all kinds of mahjong

// A file of that folder.
std::string game_file(const std::string& name);

// Of a table, and of a player.
namespace game_state {
enum : int { wait = 0, ready = 1, play = 2, free = 3, limit = 4, ting = 5 };
}

constexpr bool is_playing(int state) { return state == game_state::play || state == game_state::ting; }

// Draw positions: the sides of the screen, as the table's panels count them. The player sits at the bottom.
namespace side {
enum : int { none = 0, bottom = 1, right = 2, top = 3, left = 4 };
}

// What the common parts of a table have to know of mahjong.
table_game mahjong_table();

int GetRoomOpTime();  // seconds that a turn may last; 0 in an untimed room

// The sheets of words, marks and results, anew, and the glow of ghost tiles.
void loading_res();

// The layout of tables and replays, for the shape of this screen.
std::string table_layout();
void fit_to_screen(node& table);  // once, on its root
void changeBgStyle(node& table);  // the felt that the player has chosen

}  // namespace lumora::mahjong
