// The one call by which a game takes its place in the hall:
//     install_game<game_data, game_view>(hooks, "20000200", chudadi_table());
// docs/tables.md tells the rest.
#pragma once

#include "core/app/hooks.h"
#include "core/app/state_parts.h"
#include "table/frame/game_frame.h"
#include "table/table_state.h"

namespace lumora {

// `Data` is a table_data and `View` a table_screen; both are made from the `arguments`, if there are any.
// The folder's replay is a stage of its own.
template <class Data, class View, class... Arguments>
game_folder& install_game(module_hooks& hooks, const std::string& folder, table_game game,
                          Arguments... arguments) {
    game_folder& entry = hooks.games[folder];
    entry.game_musics = game.game_musics;
    entry.table = [game = std::move(game), arguments...](state_parts& parts, node& scene) {
        g_game = game;
        auto& frame = parts.make<game_frame>([&parts, &scene, arguments...]() -> table_screen& {
            scene.remove_children();  // results, too, belong to the table before
            return parts.show<View>(scene, arguments...);
        });
        parts.make<Data>(arguments...);
        frame.come_to_table();
    };
    return entry;
}

}  // namespace lumora
