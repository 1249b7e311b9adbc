/*
 * Turns the web API's JSON about a club's statistics into plain records for the tabs and the
 * day-by-day dialog. Each reader gives `read_each` a function that makes one record of one row,
 * and returns the rows as a vector. The readers share no state and may be called in any order.
 */
#include "club/protocol/statistics.h"

#include "core/wire/read_each.h"

namespace lumora {

using nlohmann::json;

std::vector<club_rank_row> read_club_ranking(const json& data) {
    return read_each(data, "data", [](const json& row) {
        // Unlike in the other readers the numbers are parsed: the ranking tests the score's sign
        // and the round count, and sends the user id back in its requests. The score has 64 bits,
        // the rest are ints.
        return club_rank_row{.userId = read_int(row, "userId"),
                             .nickname = read_text(row, "nickname"),
                             .joinTime = read_text(row, "joinTime"),
                             .winNum = read_int(row, "winNum"),
                             .playCount = read_int(row, "playCount"),
                             .score = read_integer(row, "score"),
                             .isClean = read_int(row, "isClean") == 1};
    });
}

// Even the score stays text, since these fields go straight into labels.
std::vector<club_day_row> read_club_days(const json& data) {
    return read_each(data, "data", [](const json& row) {
        return club_day_row{.currentDate = read_text(row, "currentDate"),
                            .playCount = read_text(row, "playCount"),
                            .winNum = read_text(row, "winNum"),
                            .score = read_text(row, "score"),
                            .userId = read_text(row, "userId"),
                            .nickname = read_text(row, "nickname")};
    });
}

club_consumption read_club_consumption(const json& data) {
    const auto read_day = [](const json& row) {
        return club_consume_row{read_text(row, "date"), read_text(row, "playCount"),
                                read_text(row, "consume")};
    };
    // The balance stands beside the rows, not in one of them. It is optional, so that the screen
    // can leave its label alone when none was sent.
    return {read_each(data, "consumes", read_day), find_text(data, "agentDiamond")};
}

std::vector<club_cleaning> read_club_cleanings(const json& data) {
    constexpr int other_operation = 2;
    // No key is named here: the rows are those of `data` itself, not of a member "data" as above.
    return read_each(data, [](const json& row) {
        // Only type 2 is the other kind; a 1 or a 3 would both count as a cleaning.
        return club_cleaning{.is_cleaning = read_int(row, "type") != other_operation,
                             .createTime = read_text(row, "createTime"),
                             .operatorName = read_text(row, "operatorName"),
                             .operatorId = read_text(row, "operatorId"),
                             .userName = read_text(row, "userName"),
                             .userId = read_text(row, "userId"),
                             .recordDate = read_text(row, "recordDate"),
                             .mess = read_text(row, "mess")};
    });
}

}  // namespace lumora
