// Finding, making and entering rooms over the web API, which sends the client on to the game server.
#include "core/wire/read_json.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

// A form body holds the JSON as it is; a query holds it encoded.
json asked(const web_question& question) {
    const std::string_view body = question.body;
    const auto text =
        body.starts_with("data=") ? body.substr(5) : std::string_view(question.query.at("data"));
    return json::parse(text);
}

web_reply told(const json& answer) { return {answer.dump()}; }

web_reply sent_to(stand_in_hall& hall, const stand_in_room& room) {
    hall.my_room = room.tableId;
    hall.my_game = room.gameId;
    return told(
        {{"code", 200}, {"tableId", room.tableId}, {"gameId", room.gameId}, {"addr", hall.game_server()}});
}

web_reply join(stand_in_hall& hall, const web_question& question) {
    const auto room = hall.rooms.find(read_int(asked(question), "tableId"));
    if (room == hall.rooms.end()) return told({{"code", 500}, {"msg", "房间不存在"}});
    return sent_to(hall, room->second);
}

web_reply create(stand_in_hall& hall, const web_question& question) {
    const json wish = asked(question);
    const int number = hall.rooms.empty() ? 100001 : hall.rooms.rbegin()->first + 1;
    hall.rooms[number] = {
        .tableId = number, .gameId = read_int(wish, "gameId"), .gameInfo = read_object(wish, "gameInfo")};
    return sent_to(hall, hall.rooms[number]);
}

}  // namespace

void serve_rooms(stand_in_hall& hall) {
    for (const char* path : {"/api/table/getTableInfo", "/api/table/join"})
        hall.web.answer(path, [&hall](const web_question& question) { return join(hall, question); });
    for (const char* path : {"/api/table/create", "/api/table/quickJoin", "/api/table/coinjoin"})
        hall.web.answer(path, [&hall](const web_question& question) { return create(hall, question); });
}

}  // namespace lumora
