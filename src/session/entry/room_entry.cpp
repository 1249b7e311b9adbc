/*
 * Turns a screen's wish for a table into a request: makes the game current, adds the common
 * fields, locks the screen and hands the text to the update manager, which also keeps it as the
 * last wish.
 */
#include "session/entry/room_entry.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/player/room_users.h"
#include "core/player/way_back.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "session/entry/entry_request.h"
#include "session/links/network.h"

namespace lumora {

using nlohmann::json;

void api_join_room_check(json request, g_game_check_type type) {
    const int game_id = read_int(request, "gameId");
    if (game_id <= 0) return;
    if (!has_table(game_id)) return show_box("当前版本没有这个玩法", fairy_type::cry);
    g_net->set_proto_type(gt::getProtoType(game_id));
    api_pb_set_game_id(game_id);
    g_client.isGameLoadingTips = true;
    complete_entry_request(request, game_id);
    lock_screen(10);
    // The request becomes text here, so every field that the server needs must be set above.
    g_update_mgr->request_http_event(type, game_id, entry_address(type), request.dump());
    if (request.contains("agId")) set_last_agId(read_int(request, "agId"));
    // A table that is joined by its number tells of its club's rule only when its room has ended.
    if (request.contains("ruleId") || type == g_game_check_type::join_game)
        set_last_ruleId(read_int(request, "ruleId"));
}

void game_again() {
    if (auto request = game_again_request())
        api_join_room_check(std::move(*request), g_game_check_type::create_game);
}

}  // namespace lumora
