// The game server: reads what the client says on either carrier, finds his table, and answers what needs
// none.
#include "core/games/catalogue.h"
#include "core/wire/read_json.h"
#include "stand_in/hall.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {

// One connection of the client. A table speaks only into the one on which he entered it.
struct client_line {
    // The line is copied into callbacks and delayed calls. The copies share seeks_table, so a
    // change through one is seen by all, and hold the guest weakly, so that none keeps a closed
    // connection alive.
    stand_in_hall& hall;
    std::weak_ptr<socket_guest> guest;
    int game = hall.my_game;  // the client may be on his way to another
    // While another table is sought for him, the old one does not hear him. On a new line he is back there.
    std::shared_ptr<bool> seeks_table = std::make_shared<bool>(false);

    // What is said to a connection that has gone is dropped without an error.
    void send(const table_message& message, bool as_text) const {
        const auto there = guest.lock();
        if (!there) return;
        for (int times = switched("says_twice") ? 2 : 1; times > 0; --times)
            if (as_text)
                there->send_text(to_text(message));
            else
                there->send_binary(bytes_of(message));
    }

    std::string bytes_of(const table_message& message) const {
        const std::string bytes = to_binary(game, message);
        return switched("omits_defaults") ? without_defaults(game, bytes) : bytes;
    }

    // Looks the room up anew for each question, so the answer follows the client when he changes
    // rooms; without a room no switch is on.
    bool switched(std::string_view key) const {
        const auto room = hall.rooms.find(hall.my_room);
        return room != hall.rooms.end() && has(room->second.switches, key);
    }

    // In the carrier of the game's play.
    void operator()(const table_message& message) const {
        send(message, gt::getProtoType(game) == proto_type::json);
    }
};

bool asks_for_seat(const std::string& cmd) {
    return cmd == "CREATE_TABLE" || cmd == "JOIN_TABLE" || cmd == "JOIN_COIN" || cmd == "USER_RECONNECT";
}

stand_in_table* clients_table(stand_in_hall& hall) {
    const auto room = hall.rooms.find(hall.my_room);
    return room == hall.rooms.end() ? nullptr : &table_of(hall, room->second);
}

// Null unless the room already has a table and the client has entered it. Requests that need a
// seat go by this one, while clients_table() serves those who are about to enter.
stand_in_table* entered_table(stand_in_hall& hall) {
    const auto room = hall.rooms.find(hall.my_room);
    stand_in_table* table = room == hall.rooms.end() ? nullptr : room->second.table.get();
    return table && table->has_client() ? table : nullptr;
}

stand_in_table* finished_table(stand_in_hall& hall) {
    const auto room = hall.closed_rooms.find(hall.my_finished_room);
    return room == hall.closed_rooms.end() ? nullptr : room->second.table.get();
}

// False where no switch has a say in this re-entry.
bool answer_impolitely(const client_line& client, const std::string& cmd) {
    const stand_in_table* finished = finished_table(client.hall);
    // A finished table goes before the current one, but "lingers" counts only for a finished
    // table. "forgets" is tested first and wins over the other two switches.
    const stand_in_table* table = finished ? finished : entered_table(client.hall);
    if (client.switched("forgets") || (finished && finished->switched("forgets")))
        client({"SEND_RECONNECT_QUIT", {{"userId", client.hall.my_id}}});
    else if (table && table->switched("refuses_reentry"))
        client(
            table->refusing(cmd, {table->switched_error("refuses_reentry", "RECONNET_ERROR"), "重连失败"}));
    else if (finished && finished->switched("lingers"))
        client({cmd, finished->snapshot()});
    else
        return false;
    return true;
}

// Normally the probe goes back just as it came, on the carrier it came by.
void answer_probe(const client_line& client, const table_message& probe, bool as_text) {
    const stand_in_table* finished = finished_table(client.hall);
    if (!finished || !finished->switched("refuses_probes")) return client.send(probe, as_text);
    client(
        finished->refusing(probe.cmd, {finished->switched_error("refuses_probes", "DELAY_CHECK_ERROR"), ""}));
}

// The steps build on each other: switches may spoil a re-entry, then the table must exist, then it
// must admit him. Only after that is a snapshot sent. The reply goes by the request's carrier,
// except that a re-entry is answered in the carrier of the game's play unless "json_reentry" keeps
// it in text.
void enter(const client_line& client, const table_message& request, bool as_text) {
    if (request.cmd == "USER_RECONNECT" && answer_impolitely(client, request.cmd)) return;
    stand_in_table* table = clients_table(client.hall);
    if (!table) return client.send({"SEND_RECONNECT_QUIT", {{"userId", client.hall.my_id}}}, as_text);
    if (!table->admit(client, read_text(request.body, "gps"))) {
        // Without this he would still count as a member of the room that turned him away.
        client.hall.my_room = 0;
        return client.send({request.cmd, {{"msg", "房间已满"}}, "TABLE_NO_POSITION_ERROR"}, as_text);
    }
    if (request.cmd != "USER_RECONNECT")  // a watcher asks for the play by himself
        client.send({request.cmd, table->viewer() < 0 ? table->snapshot() : table->snapshot_with_play()},
                    as_text);
    else if (as_text && table->switched("json_reentry"))
        client.send({request.cmd, table->snapshot_with_play()}, true);
    else
        client({request.cmd, table->snapshot_with_play()});
}

// Delays entry by the hall's `ponders`: 0 answers at once, for_ever leaves the request without an
// answer, and another value waits that many seconds.
void consider(const client_line& client, const table_message& request, bool as_text) {
    const double seconds = client.hall.ponders;
    if (seconds == 0) return enter(client, request, as_text);
    if (seconds == stand_in_hall::for_ever) return;
    // Captures copies, since the caller's request is gone by the time this runs. If the connection
    // closes during the wait, nobody is seated.
    client.hall.after(seconds, [=] {
        if (!client.guest.expired()) enter(client, request, as_text);
    });
}

void move_to_next_table(const client_line& client) {
    // Looked up here and not handed over by change_table(), because the client may have left the
    // table during the wait.
    stand_in_table* table = entered_table(client.hall);
    if (!table) return;
    *client.seeks_table = false;
    // The old table's room is the pattern for the new one, so this comes before he leaves. enter()
    // comes last, as it finds the table by the client's current room.
    send_client_to(client.hall, open_room_like(client.hall, table->room));
    table->leave_unnoticed();
    enter(client, {"JOIN_COIN"}, true);
}

void change_table(const client_line& client, stand_in_table& table) {
    if (client.hall.ponders == stand_in_hall::for_ever) return;
    constexpr int too_poor = 3090, not_now = 3000;
    const auto refuse = [&](int code, const char* msg) {
        client.send({"SEND_CHANGE_TABLE", {{"code", code}, {"msg", msg}}}, true);
    };
    // The checks run in a fixed order: the switch, then the state of the match, then the coins.
    // Someone who is both in a round and short of coins is told that he can't change now.
    if (table.switched("refuses_change"))
        return client.send(table.refusing("SEND_CHANGE_TABLE", table.refuse_once("refuses_change", "")),
                           true);
    if (!table.is_coin_match() || table.in_round()) return refuse(not_now, "现在不能换桌");
    if (client.hall.me().coin < table.rule("minCoinLimit")) return refuse(too_poor, "金币不足，不能继续游戏");

    if (client.hall.ponders == 0) return move_to_next_table(client);
    *client.seeks_table = true;
    // From here until move_to_next_table() clears the flag, hear() passes none of his moves to the
    // old table.
    client.hall.after(client.hall.ponders, [client] {
        if (!client.guest.expired()) move_to_next_table(client);
    });
}

// From a coin match's result the client goes to the lobby without a word. Some servers keep his seat.
void hang_up(stand_in_hall& hall) {
    stand_in_table* table = entered_table(hall);
    // Only a coin match between rounds, with at least one round begun, gives up the seat here; in
    // other cases the table isn't told of the lost connection.
    if (!table || !table->is_coin_match() || table->room.currentRound == 0 || table->in_round()) return;
    if (table->switched("keeps_seat"))
        table->set_away(table->viewer(), true, true);
    else
        table->leave_unnoticed();
}

// Requests that could be read are logged before they are judged, so those that get no answer are
// in the list too. Seat requests and probes come before the table lookup because they must work
// without an entered table; the rest is dropped without one.
void hear(const client_line& client, const std::optional<table_message>& request, bool as_text) {
    if (!request) return;
    client.hall.requests.push_back(*request);
    if (asks_for_seat(request->cmd)) return consider(client, *request, as_text);
    if (request->cmd == "DELAY_CHECK") return answer_probe(client, *request, as_text);
    stand_in_table* table = entered_table(client.hall);
    if (!table || *client.seeks_table) return;
    if (request->cmd == "CHANGE_TABLE") return change_table(client, *table);
    table->hear(table->viewer(), *request);
}

}  // namespace

void serve_tables(stand_in_hall& hall) {
    hall.game.receive("/websocket", [&hall](const std::shared_ptr<socket_guest>& guest) {
        // The game is fixed as the connection opens, so its frames keep being read by that game's
        // schema even if the hall's my_game changes.
        const client_line client{hall, guest};
        guest->on_hang_up = [&hall] { hang_up(hall); };
        guest->on_text = [client](const std::string& frame) {
            // The parsed frame is stored before from_text() interprets it, so one that yields no
            // request is still on record. json::parse() throws on text that isn't JSON.
            hear(client, from_text(client.hall.told_to_game.emplace_back(json::parse(frame))), true);
        };
        guest->on_binary = [client](const std::string& frame) {
            // Stored as raw bytes first, so a frame that from_binary() can't read is kept as well.
            client.hall.sent_to_game.push_back(frame);
            hear(client, from_binary(client.game, frame), false);
        };
    });
}

}  // namespace lumora
