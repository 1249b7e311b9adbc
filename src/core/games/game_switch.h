// The client serves one game at a time: its id, the folder that serves it, the schema of its messages and how
// they travel. Everybody who enters a room or opens a replay switches here first.
#pragma once

namespace lumora {

// "10000100" for every mahjong id and for ids that the catalogue does not know.
std::string game_folder_of(int game_id);

// Whether there is one. Card and board games each need their own.
bool has_table(int game_id);

void api_set_gameSrc(int game_id);
void api_set_gameID(int game_id);  // and remembers it as the last one played

// For a room's messages. False for a game that has no schema (it talks JSON): then the folder is switched
// alone, and the game id follows when the server has let the player in.
bool api_pb_set_game_id(int game_id);

// When a server has let the player in, and before a replay. The name is older than the code: all games share
// one search path, and nothing but the game changes.
void api_set_search_path_by_gameid(int game_id);

}  // namespace lumora
