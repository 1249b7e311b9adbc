/*
 * Registers the game's message reader and table view with the hall under 20000200, and gives the
 * folder returned for it a callback that opens a recorded round instead.
 */
#include "chudadi/install.h"

#include "chudadi/game_config.h"
#include "chudadi/messages/game_data.h"
#include "chudadi/replay/record_view.h"
#include "chudadi/table/game_view.h"
#include "table/install_game.h"
#include "table/replay/record_frame.h"

namespace lumora {

void install_chudadi(module_hooks& hooks) {
    game_folder& folder =
        install_game<cdd::game_data, cdd::game_view>(hooks, "20000200", cdd::chudadi_table());
    folder.replay = [](state_parts& parts, node& scene) {
        show_replay<cdd::record_view>(parts, scene, cdd::chudadi_replay());
    };
}

}  // namespace lumora
