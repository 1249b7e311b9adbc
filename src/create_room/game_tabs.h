// A column of games as tabs, as the create dialog, the rules and the coin hall have it.
#pragma once

namespace lumora {

class list_view;
class node;

// A copy of the hidden model for each game, tagged with its id and named "tab_1" and so on.
void add_game_tabs(list_view& list, node& model, const std::vector<int>& games,
                   const std::function<void(int game_id)>& chosen);
void mark_game_tab(list_view& list, int game_id);

// That game if it is among them, else the first one.
int game_among(const std::vector<int>& games, int game_id);

// Where the list begins with one of its last games, it is scrolled to its end.
void reveal_game_tab(list_view& list, int game_id);

}  // namespace lumora
