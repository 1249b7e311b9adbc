// Finding, making and entering rooms over the web API, which sends the client on to the game server.
#include "core/games/catalogue.h"
#include "core/games/game_rules.h"
#include "core/wire/read_json.h"
#include "stand_in/clubs/clubs.h"
#include "stand_in/lobby/lobby.h"

namespace lumora {

using nlohmann::json;

namespace {

// A length of 2 costs 3 in a DDZ game and 2 in others, where the price stops at 3: a length of 8
// costs 3 too.
int room_cards_for(int game_id, const json& gameInfo) {
    const int length = read_int(gameInfo, "round", 1);
    return gt::isDDZGame(game_id) ? length + 1 : std::min(length, 3);
}

json look_up(stand_in_hall& hall, const web_question& question) {
    const int number = read_int(entry_asked(question), "tableId");
    // Must come before the search, so that a room opened by this call is found.
    open_room_of_club_table(hall, number);
    const auto room = hall.rooms.find(number);
    if (room == hall.rooms.end()) return refused("房间不存在");
    return {{"code", 200}, {"tableId", room->first}, {"gameId", room->second.gameId}};
}

// The number is checked first, so an unknown room is refused even to a seated player. One who is
// seated anywhere is sent back to that room, not to the one asked for.
json join(stand_in_hall& hall, const web_question& question) {
    const int number = read_int(entry_asked(question), "tableId");
    open_room_of_club_table(hall, number);
    if (!hall.rooms.contains(number)) return refused("房间不存在");
    const json seated = still_seated(hall);
    return seated.is_null() ? sent_to(hall, hall.rooms.at(number)) : seated;
}

// A player who is already seated gets that room before the wish is even read. The balance must
// cover the cost, and an equal balance is enough; the cost then goes to the room as its price.
json create(stand_in_hall& hall, const web_question& question) {
    if (json seated = still_seated(hall); !seated.is_null()) return seated;
    const json wish = entry_asked(question);
    const int game_id = read_int(wish, "gameId");
    const json rules = game_rules(wish.value("gameInfo", json::object())).as_json();
    const int cost = room_cards_for(game_id, rules);
    if (hall.me().diamond < cost) return refused("房卡不足");
    return sent_to(
        hall, open_room(hall, {.gameId = game_id, .gameInfo = rules, .owner = hall.my_id, .price = cost}));
}

}  // namespace

// A body that starts with data= holds the JSON right after those five characters; otherwise the
// query must have a data field, or at() throws.
json entry_asked(const web_question& question) {
    return json::parse(question.body.starts_with("data=") ? question.body.substr(5)
                                                          : question.query.at("data"));
}

// Null when the player sits nowhere, which callers test with is_null().
json still_seated(stand_in_hall& hall) {
    constexpr int seated_elsewhere = 4003;
    for (const auto& [number, room] : hall.rooms) {
        if (room.seat_of(hall.my_id) < 0) continue;
        json answer = sent_to(hall, room);
        // sent_to() has put 200 here; update() replaces the code and keeps the table, game and
        // address for the way back.
        answer.update(
            {{"code", seated_elsewhere}, {"msg", "您还在房间" + std::to_string(number) + "中，是否返回？"}});
        return answer;
    }
    return {};
}

json sent_to(stand_in_hall& hall, const stand_in_room& room) {
    send_client_to(hall, room);
    json answer = {
        {"code", 200}, {"tableId", room.tableId}, {"gameId", room.gameId}, {"addr", hall.game_server()}};
    if (room.agId) answer["agId"] = room.agId;
    return answer;
}

void serve_rooms(stand_in_hall& hall) {
    serve_json(hall, "/api/table/getTableInfo", look_up);
    serve_json(hall, "/api/table/join", join);
    serve_json(hall, "/api/table/create", create);
}

}  // namespace lumora
