// The table the player is at: one model for all games. Converters fill it from a JSON answer, from the game
// messages and from replays, so that live play, re-entry and replay feed the same thing. The process holds
// one, `g_room`; room_users.h has the operations on it.
#pragma once

#include "core/games/game_rules.h"

namespace lumora {

inline constexpr int largest_table = 4;  // seats; no game of the hall has more

// A player with a seat.
struct room_user {
    int userId = 0;
    int position = -1;  // seat, from 0
    int state = 0;      // in every game 0 waits and 1 is ready; the others are the game's own
    int onLine = 0;     // 0 online, 1 away
    std::string nickname;
    std::string headImg;
    int sex = 0;  // SOUND_SEX: 2 woman
    std::string ip;
    std::string pos;  // longitude, latitude and address, joined by ","
    std::string gps;  // longitude and latitude, joined by ","; empty when not shared
    std::optional<std::int64_t> coin;
    std::optional<std::int64_t> totalScore;  // over the rounds of this room
    std::int64_t leagueCoin = 0;
    std::int64_t betCoin = 0;
    std::optional<int> vip;
    int agree = 0;         // vote on dissolving the room: 0 pending, 1 agreed
    bool isAuto = false;   // the server plays for him
    bool canExit = false;  // may leave or change table while a round runs
};

struct room_info {
    int tableId = 0;  // the room's number
    int gameId = 0;   // 0: no room
    int owner = 0;    // user id
    int state = 0;    // phase of the table, in the game's own numbers
    int currentRound = 0;
    int totalRound = 0;
    int zhuangPos = -1;               // banker's seat
    int position = 0;                 // which table of a club it is; 0 outside clubs
    int applicant = -1;               // who asked to dissolve the room, while the vote runs
    int applyTime = 0;                // seconds that vote may last
    std::int64_t startApplyTime = 0;  // when it began, server's milliseconds
    int userPosition = 0;             // above 0: the watcher who comes back has sat down meanwhile
    bool is_reconnect = false;        // the player came back to a table that was running
    game_rules gameInfo;
    std::vector<room_user> users;

    // What only this game has (hands, discards, wild tiles), in a type that its converter chooses. Games on
    // JSON messages keep the answer itself here.
    std::any play;
};

// Drops what no table can hold: entries without an id, seats beyond the largest table.
room_info room_from_json(const nlohmann::json& answer);
std::optional<room_user> room_user_from_json(const nlohmann::json& entry);

// For every converter: a seat as a server may send it, -1 for none.
bool is_seat(int position);

}  // namespace lumora
