// What the web API remembers of finished rooms, their rounds and coin games, read into what lists show. The
// lobby's record dialog and the clubs' both ask through here and hear the events of session/events.h.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

struct player_score {
    std::string name;
    std::int64_t score = 0;
    int userId = 0;
};

// For the player at this phone; a room that he did not play in is a draw.
enum class game_outcome { draw = 0, lose = 1, win = 2 };

struct room_record {
    int gameId = 0;
    int room_id = 0;            // the room's number
    std::string room_seq = {};  // its record, by which its rounds are asked for
    std::string begine_time;
    int matchType = 0;
    std::vector<player_score> user_scores;
    game_outcome win_or_lose = game_outcome::draw;
    int round = 0;  // these two in clubs only
    int gameState = 0;
};

struct room_records {
    std::vector<room_record> items;
    int item_size = 0;  // as the answer counts them, those that it lacks too
    int asked_for = 0;  // at most so many
};

struct club_records {
    std::vector<room_record> items;
    int winner_num = 0;
    std::int64_t score = 0;
    int playCount = 0;
};

struct round_record {
    int index = 0;  // in its room, from 1
    std::string time;
    std::vector<player_score> scores;
    int roomid = 0;
    std::string record_id = {};
    int gameId = 0;
    std::string playBackCode;  // what another player types to watch it
};

// What each of the players has won in the round, in their order: the server may name them in another one.
std::vector<player_score> scores_of(const std::vector<player_score>& players, const round_record& round);

struct round_records {
    std::vector<round_record> items;
    int item_size = 0;
    std::string room_seq = {};  // whose rounds were asked for: a list takes no other room's
};

struct coin_room_record {
    int gameId = 0;
    int room_id = 0;
    int game_type = 0;  // 1 room cards, 0 coins
    std::string record_id = {};
    std::string begine_time;
    std::vector<player_score> user_scores;
    game_outcome win_or_lose = game_outcome::draw;
};

struct coin_room_records {
    std::vector<coin_room_record> items;
    int item_size = 0;
};

// Ends in ui_notify_update_record_list, or in a box. `queryId`: the club member whose room it is.
void request_record_rounds(const std::string& room_seq, std::optional<int> queryId = {});

club_records battle_club_response(const nlohmann::json& data);

// Each reads an answer and raises its list.
void battle_room_response(const nlohmann::json& answer, int asked_for);
void battle_record_response(const nlohmann::json& answer, const std::string& room_seq);
void battle_room_coin_response(const nlohmann::json& answer);

}  // namespace lumora
