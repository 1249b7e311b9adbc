#include "mahjong/install.h"

#include "mahjong/game_view.h"
#include "mahjong/messages/game_data.h"
#include "table/install_game.h"

namespace lumora {

void install_mahjong(module_hooks& hooks) {
    install_game<mahjong::game_data, mahjong::game_view>(hooks, mahjong::game_src_id,
                                                         mahjong::mahjong_table());
}

}  // namespace lumora
