// What a room's own rules say about it: how many play, and how to ask for another one like it.
#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"

namespace lumora {

using nlohmann::json;

namespace {

// Maps the `peopleNum` code, used as an index, to a number of players; 0 marks a code without a
// meaning. Code 1 gives 2, 3 or 4 players, depending on the branch.
std::array<int, 3> players_by_index(int game_id) {
    using namespace GAME_IDS;
    if (game_id == XY_KAWUXIN || game_id == SY_KAWUXIN || game_id == SZ_KAWUXIN) return {3, 2, 0};
    if (game_id == HG_HH) return {2, 3, 4};
    return {3, 4, 2};
}

// Lists everyone in the room but the player, watchers included, joined by commas: ids 5 and 8 give
// "5,8", nobody gives an empty text.
std::string other_players() {
    std::string ids;
    for (const room_user& user : get_room_users_info())
        if (user.userId != get_my_id()) ids += (ids.empty() ? "" : ",") + std::to_string(user.userId);
    return ids;
}

}  // namespace

// Returns 0 without a room or without the rule. Unless `real` is set, 0 may just as well be the
// first code.
int api_get_people_index(bool real) {
    const room_info& table = get_room_info();
    const auto index = table.gameInfo.find("peopleNum");
    if (table.gameId == 0 || !index) return 0;
    if (!real) return *index;
    const auto players = players_by_index(table.gameId);
    // The code comes from the server, so it is checked against the array before it indexes it.
    return *index >= 0 && *index < std::ssize(players) ? players[*index] : 0;
}

std::optional<json> game_again_request() {
    const room_info& table = get_room_info();
    if (table.gameId == 0) return {};
    json request = {{"gameId", table.gameId}, {"userIds", other_players()}};
    if (table.position == 0) {
        request["gameInfo"] = table.gameInfo.as_json();
        return request;
    }
    // A club's table: the club knows its rules.
    request["position"] = table.position;
    // A rule id of 0 is left out of the request.
    if (g_client.last_ruleId) request["ruleId"] = g_client.last_ruleId;
    if (table.gameInfo.value("matchType") == MATCH_TYPE::league) request["matchType"] = MATCH_TYPE::league;
    return request;
}

}  // namespace lumora
