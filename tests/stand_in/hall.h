// The servers that a client needs, with a small hall in memory behind them: players, coins and rooms, for one
// client at a time. It knows what the client's roads need, and is no server for
// players. Each subject has a file of its own beside this one.
#pragma once

#include <deque>
#include <typeindex>

#include <nlohmann/json.hpp>

#include "engine/system/clock.h"
#include "stand_in/server.h"
#include "stand_in/table/records.h"
#include "stand_in/table/wire.h"

namespace lumora {

struct stand_in_player {
    int userId = 0;
    std::string nickname;
    std::int64_t coin = 20000;
    std::int64_t diamond = 12;
    int sex = 1;
    std::string headImg = {};    // a path on the web server, or a whole address
    std::int64_t ticket = 1500;  // hundredths of a yuan
    int vip = 0;
    nlohmann::json more = nlohmann::json::object();  // further members of his account
};

// What a client has to know of a hall, for one that is started before the hall stands.
struct hall_doors {
    certificate identity = the_test_authority().vouch();
    std::optional<int> entry = {}, web = {};  // sockets that listen
};

class stand_in_hall {
public:
    explicit stand_in_hall(const hall_doors& doors = {});
    ~stand_in_hall();

    // Each can be made to fail by itself.
    stand_in_server entry;   // over TLS: configuration, and its store
    stand_in_server web;     // the web API, and pictures
    stand_in_server center;  // web sockets
    stand_in_server game;

    std::map<int, stand_in_player> players;
    std::map<int, stand_in_room> rooms;         // by number; table/room.h opens them
    std::map<int, stand_in_room> closed_rooms;  // played to their end, or dissolved
    std::deque<kept_room> records;              // oldest first
    // Somebody came or left, a round began or ended, or the room has closed.
    std::function<void(const stand_in_room&)> on_room_change;
    std::function<void(const kept_room&)> on_round_kept;  // its last one is new
    int my_id = 1001;                                     // the player whom the next log-in finds
    int my_room = 0;           // where he sits, or was told to go; a number that is no room's: it is gone
    int my_finished_room = 0;  // which has ended while he sat there, until he is sent to another
    int my_game = 0;           // that room's

    bool heartbeats = true;  // of both socket servers
    // Seconds that the game server takes to seat the client or to let him back, while it beats.
    double ponders = 0;
    static constexpr double for_ever = std::numeric_limits<double>::infinity();

    static constexpr const char* test_login_password = "harbour";  // clients are started with it

    stand_in_player& me() { return players.at(my_id); }
    std::string sid() const { return "session-" + std::to_string(my_id); }
    std::string game_server() const { return game.address(); }

    // What a subject keeps, such as the mailbox; made when it is first asked for.
    template <class Ledger>
    Ledger& ledger() {
        auto& kept = ledgers[typeid(Ledger)];
        if (!kept) kept = std::make_shared<Ledger>();
        return *static_cast<Ledger*>(kept.get());
    }

    // Books an award string, "0,10#1,5000", to a player; 0 is the one who is logged in.
    void grant(std::string_view awards, int player = 0);
    // The order is paid: its goods are there, and the center tells so.
    void deliver(const std::string& order);
    // The player has played a round to its end: it counts for his tasks and his next red packet.
    void round_played(bool coin_match, bool self_drawn = false);

    void after(double seconds, std::function<void()> call);  // unless the hall has ended by then

    // To every client there.
    void push_from_center(int command, const nlohmann::json& data);
    void push_from_game(int command, const nlohmann::json& data);
    void push_from_game(const std::string& message);  // a serialized Response
    // Its tables are gone, and for some seconds nobody gets in. The web API still takes the player for
    // seated.
    void restart_game_server();

    // What clients said on the game's socket and the center's, oldest first; binary frames as they came.
    std::vector<nlohmann::json> told_to_game;
    std::vector<std::string> sent_to_game;
    std::vector<nlohmann::json> told_to_center;
    std::vector<table_message> requests;  // of both carriers, as the table reads them

private:
    void beat(bool of_game);

    std::vector<frame_clock::handle> appointments;
    std::map<std::type_index, std::shared_ptr<void>> ledgers;
};

// The socket's frames: both ways an object with `cmd`, and towards the client its `data` is JSON in a text.
std::string socket_frame(int command, const nlohmann::json& data);

// The subjects. Each sets its routes.
void serve_entry(stand_in_hall& hall);
void serve_accounts(stand_in_hall& hall);
void serve_phones(stand_in_hall& hall);
void serve_heads(stand_in_hall& hall);
void serve_rooms(stand_in_hall& hall);
void serve_shop(stand_in_hall& hall);
void serve_activities(stand_in_hall& hall);
void serve_center(stand_in_hall& hall);
void serve_tables(stand_in_hall& hall);

}  // namespace lumora
