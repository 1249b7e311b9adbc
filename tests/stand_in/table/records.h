// What the stand-in hall keeps of the rounds played in it, and the forms in which the web API tells of them.
// The hall owns the list; tables add to it.
#pragma once

#include "stand_in/table/room.h"

namespace lumora {

struct kept_round {
    int currentRound = 0;
    int playBackCode = 0;              // six digits, and no two alike
    std::int64_t time = 0;             // seconds since 1970
    std::vector<std::int64_t> scores;  // by seat
    nlohmann::json content;            // the room, the deal, the steps
};

struct kept_room {
    int seq = 0;  // from 1
    int tableId = 0;
    int gameId = 0;
    int agId = 0;
    int ruleId = 0;
    int owner = 0;
    int matchType = 0;
    nlohmann::json gameInfo;
    std::int64_t time = 0;  // of the first deal
    bool dissolved = false;
    nlohmann::json users;  // by seat, as after the last round: userId, nickname, headImg, totalScore, ...
    std::vector<kept_round> rounds;

    bool has_player(int user) const;
    int seq_of(const kept_round& round) const { return seq * 1000 + round.currentRound; }

    nlohmann::json recordTable() const;
    nlohmann::json recordRound(const kept_round& round) const;
    nlohmann::json playBack(const kept_round& round) const;  // `createTime` and `content`
};

// Bots play the whole room at once, as if it had been so many seconds ago. Those of `users` play, the
// client's player too, and others fill up. A room of mahjong takes a noticeable moment: ask when it is first
// needed.
const kept_room& play_room(stand_in_hall& hall, stand_in_room wish, std::int64_t seconds_ago = 0);

std::string date_and_time(std::int64_t second);  // "2026-09-21 20:13:20"

}  // namespace lumora
