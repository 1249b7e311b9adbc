/*
 * Registers the table's data and view under the mahjong folder's id, passes the result on to the
 * replay, and tells the robots how many chat phrases there are.
 */
#include "mahjong/install.h"

#include "mahjong/game_view.h"
#include "mahjong/messages/game_data.h"
#include "mahjong/replay/record_view.h"
#include "mahjong/robots/robot_manager.h"
#include "table/install_game.h"

namespace lumora {

void install_mahjong(module_hooks& hooks) {
    const table_game game = mahjong::mahjong_table();
    mahjong::install_replay(
        install_game<mahjong::game_data, mahjong::game_view>(hooks, mahjong::game_src_id, game));
    mahjong::install_robots(hooks, int(game.chat.chat_phrase.size()));
}

}  // namespace lumora
