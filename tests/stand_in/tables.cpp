// The game server: seats for those whom the web API sent, and for those who come back.
#include "core/wire/read_json.h"
#include "session/links/commands.h"
#include "stand_in/game_frames.h"

namespace lumora {

using nlohmann::json;

namespace {

// True while the player's room exists, even if he has no seat in it yet. `take_seat` and `record`
// look the room up with `at`, which throws when it is gone, so this is asked before them.
bool is_seated(stand_in_hall& hall) { return hall.rooms.contains(hall.my_room); }

// An id already in the list isn't added again, so a player who comes back keeps his old place in
// `users`, and with it his position.
void take_seat(stand_in_hall& hall) {
    auto& users = hall.rooms.at(hall.my_room).users;
    if (std::ranges::find(users, hall.my_id) == users.end()) users.push_back(hall.my_id);
}

// Needs a taken seat, because `front` of an empty list is undefined. `users.size()` is read before
// the entry is pushed, so positions count from 0: the owner has 0, the next one 1.
json record(stand_in_hall& hall) {
    const auto& room = hall.rooms.at(hall.my_room);
    json users = json::array();
    for (int id : room.users) {
        const auto& player = hall.players.at(id);
        users.push_back({{"userId", id},
                         {"nickname", player.nickname},
                         {"sex", player.sex},
                         {"coin", player.coin},
                         {"position", users.size()}});
    }
    return {{"code", 200},
            {"tableId", room.tableId},
            {"gameId", room.gameId},
            {"gameInfo", room.gameInfo},
            {"owner", room.users.front()},
            {"users", users}};
}

void hear_json(stand_in_hall& hall, socket_guest& guest, const json& frame) {
    using namespace ENTER_ROOM_COMMAND;
    static const std::map<int, int> answers = {{MSG_CREATE_ENTER_REQUEST, MSG_CREATE_ENTER_ACK},
                                               {MSG_CREATE_JOIN_REQUEST, MSG_CREATE_JOIN_ACK},
                                               {MSG_JOIN_COIN_REQUEST, MSG_JOIN_COIN_ACK},
                                               {MSG_RECONNECT_ENTER_REQUEST, MSG_RECONNECT_ENTER_ACK}};
    // Noted before anything is decided, so a frame that gets no answer is on record too.
    hall.told_to_game.push_back(frame);
    const auto answer = answers.find(read_int(frame, "cmd"));
    if (answer == answers.end()) return;
    if (!is_seated(hall)) return guest.send_text(socket_frame(MSG_RECONNECT_ENTER_FAILED, json::object()));
    take_seat(hall);
    guest.send_text(socket_frame(answer->second, record(hall)));
}

void hear_message(stand_in_hall& hall, socket_guest& guest, const std::string& frame) {
    hall.sent_to_game.push_back(frame);
    // With the room gone there is no `gameId` to read, so the frame is made for `my_game`.
    if (!is_seated(hall)) return guest.send_binary(table_gone_frame(hall.my_game));
    take_seat(hall);
    const auto answer = seat_answer(hall, frame);
    if (!answer.empty()) guest.send_binary(answer);
}

}  // namespace

void serve_tables(stand_in_hall& hall) {
    hall.game.receive("/websocket", [&hall](const std::shared_ptr<socket_guest>& guest) {
        // The guest holds this handler, so a shared pointer to him in it would keep him alive for
        // ever; hence the bare one.
        guest->on_text = [&hall, at = guest.get()](const std::string& frame) {
            hear_json(hall, *at, json::parse(frame));
        };
        guest->on_binary = [&hall, at = guest.get()](const std::string& frame) {
            hear_message(hall, *at, frame);
        };
    });
}

}  // namespace lumora
