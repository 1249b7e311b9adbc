/*
 * Keeps the current game in g_client as an id and the folder derived from it. api_set_gameID
 * changes both and stores the id in the settings.
 */
#include "core/games/game_switch.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/games/catalogue.h"
#include "core/player/storage_keys.h"
#include "engine/system/settings.h"

namespace lumora {

std::string game_folder_of(int game_id) {
    if (gt::isMjGame(game_id)) return "10000100";
    if (gt::isCDDGame(game_id)) return "20000200";
    return std::to_string(game_id);
}

bool has_table(int game_id) {
    constexpr int family = 10000000;
    constexpr std::array cards_and_boards = {2, 4, 8, 9};
    // Otherwise the leading digit decides: 10000100 / 10000000 is 1 and passes, 80000020 gives 8
    // and does not. The two card families start with 2 or 4, so they must be let through first.
    return gt::isCDDGame(game_id) || gt::isDDZGame(game_id) ||
           std::ranges::count(cards_and_boards, game_id / family) == 0;
}

void api_set_gameSrc(int game_id) { g_client.game_src_id = game_folder_of(game_id); }

void api_set_gameID(int game_id) {
    g_client.game_id = game_id;
    settings().set_integer(LAST_GAME_ID_CACHE, game_id);
    api_set_gameSrc(game_id);
}

bool api_pb_set_game_id(int game_id) {
    // The folder comes first because load_schema is called with it.
    api_set_gameSrc(game_id);
    if (!hooks().load_schema(g_client.game_src_id)) return false;
    api_set_gameID(game_id);
    hooks().set_proto_type(gt::getProtoType(game_id));
    return true;
}

void api_set_search_path_by_gameid(int game_id) { api_set_gameID(game_id); }

}  // namespace lumora
