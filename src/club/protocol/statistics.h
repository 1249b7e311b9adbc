// What the web API has counted in a club: the ranking of a day, a member's days, the room cards spent, and
// who has cleaned the ranking. What is only shown stays the text that was sent.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

struct club_rank_row {
    int userId = 0;
    std::string nickname;
    std::string joinTime;
    int winNum = 0;
    int playCount = 0;
    std::int64_t score = 0;
    bool isClean = false;  // his numbers were cleaned that day
};

struct club_day_row {
    std::string currentDate, playCount, winNum, score, userId, nickname;
};

struct club_consume_row {
    std::string date, playCount, consume;
};

struct club_consumption {
    std::vector<club_consume_row> consumes;
    std::optional<std::string> agentDiamond;  // what is left
};

struct club_cleaning {
    bool is_cleaning = true;  // else `mess` tells all that was done
    std::string createTime, operatorName, operatorId, userName, userId, recordDate, mess;
};

std::vector<club_rank_row> read_club_ranking(const nlohmann::json& data);
std::vector<club_day_row> read_club_days(const nlohmann::json& data);
club_consumption read_club_consumption(const nlohmann::json& data);
std::vector<club_cleaning> read_club_cleanings(const nlohmann::json& data);

}  // namespace lumora
