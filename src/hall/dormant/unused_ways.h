// Two ways from the lobby into a game that none of its buttons takes, and a flourish that no label has.
#pragma once

namespace lumora {

class node;

void check_fk_game(int game_id);  // ends in the create dialog

// Into the lowest level of a coin game, asking its server in protocol buffers.
void play_game_with_pb(node& root, int game_id);

void setCoinAction(node& number);  // swells once

}  // namespace lumora
