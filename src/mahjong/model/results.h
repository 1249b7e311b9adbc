// How a round ended, and how a room did.
#pragma once

#include "core/player/room.h"
#include "mahjong/model/snapshot.h"

namespace lumora::mahjong {

// `huResult`
namespace hu_result {
enum : int { tie = 0, on_discard = 1, self_drawn = 2, robbed_kong = 3, wall_exhausted = 4, kong_draw = 5 };
}

struct player_result {
    room_user user;  // with his total, or his coins, after the round
    seat_tiles cards;
    std::int64_t currentScore = 0;
    int huType = 0;  // above 0: won on another's tile
    std::vector<int> newHuType;
    int chengBaoType = 0;  // 1 to 3: pays for all
    int fengding = 0;      // 1 the score was capped, 2 bankrupt
    std::string billingDetails;
    tiles zhongMapai;  // horses that hit for him
    int maNum = 0;
};

struct round_outcome {
    int huResult = hu_result::tie;
    std::vector<int> winners;
    int discard = no_tile;  // the winning tile
    int discardUserId = -1;
    int zhuangPos = -1;
    int currentRound = 0;
    int totalRound = 0;
    int fanCard = 0;
    tiles piziCard;  // the ghosts
    tiles mapai;     // horses, as they were turned
    std::vector<player_result> users;

    bool is_drawn() const { return huResult == hu_result::tie || huResult == hu_result::wall_exhausted; }
    bool won_on_anothers_tile() const {
        return huResult == hu_result::on_discard || huResult == hu_result::robbed_kong;
    }
    bool is_first_winner(int userId) const { return !winners.empty() && winners.front() == userId; }
    const player_result* row_of(int userId) const;
};

// The last step of a replay; throws `unreadable`.
round_outcome round_outcome_from_json(const nlohmann::json& report);

// The horses as they concern one player.
struct won_horses {
    tiles hit = {};
    bool no_count = false;  // he neither won nor paid: he is told no number
    int count = 0;
};
won_horses GetZhongmaMjs(const round_outcome& round, int my_id);

// A pattern that is named over the winner's seat.
struct score_type {
    int id;  // of `newHuType`
    const char* name;
    const char* img;
    int sort;
};
inline constexpr int QIANG_GANG = 7;
const score_type* GetHutypeData(int id);  // null for the patterns that have no picture
std::vector<score_type> score_types_of(const player_result& player);  // in the order in which they stand

struct player_total {
    int userId = 0;
    std::string nickname;
    std::int64_t totalScore = 0;
    int zimoNum = 0;
    int zhongMaNum = 0;
    int minggangNum = 0;
    int huigangNum = 0;
    int angangNum = 0;
    int dianPaoNum = 0;
};

struct final_record {
    int owner = 0;
    int currentRound = 0;
    int totalRound = 0;
    std::string time;
    std::vector<player_total> users;
};

}  // namespace lumora::mahjong
