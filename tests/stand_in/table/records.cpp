/*
 * Turns kept rooms and rounds into the JSON of the record pages, and makes such records by letting
 * bots play a room to its end. The player list is stored once for each room, as it stood after the
 * last round, and each form adds its own score field to a copy of it. Times are kept in seconds
 * and written as local time.
 */
#include "stand_in/table/records.h"

#include <iomanip>

#include "stand_in/hall.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

bool kept_room::has_player(int user) const {
    return std::ranges::any_of(users, [&](const json& one) { return one.at("userId") == user; });
}

json kept_room::recordTable() const {
    json players = users;
    for (json& player : players) player["endScore"] = player["totalScore"];
    // The time of the last round is read below, so a room must have at least one round.
    return {{"gameId", gameId},
            {"tableId", tableId},
            {"seq", seq},
            {"agId", agId},
            {"ruleId", ruleId},
            {"createTimeToString", date_and_time(time)},
            {"updateTime", date_and_time(rounds.back().time)},
            {"totalRound", rounds.size()},
            {"gameState", int(dissolved)},
            {"matchType", matchType},
            {"users", players}};
}

json kept_room::recordRound(const kept_round& round) const {
    json players = users;
    for (std::size_t seat = 0; seat < players.size(); ++seat)
        players[seat]["currentScore"] = round.scores[seat];
    return {{"currentRound", round.currentRound},
            {"createTimeToString", date_and_time(round.time)},
            {"tableId", tableId},
            {"seq", seq_of(round)},
            {"gameId", gameId},
            {"playBackCode", round.playBackCode},
            {"users", players}};
}

json kept_room::playBack(const kept_round& round) const {
    return {{"createTime", time * 1000}, {"content", round.content}};
}

const kept_room& play_room(stand_in_hall& hall, stand_in_room wish, std::int64_t seconds_ago) {
    constexpr int round_seconds = 200;
    table_of(hall, open_room(hall, std::move(wish))).play_out();
    // The room was played in one go, so its record is the last in the list.
    kept_room& kept = hall.records.back();
    kept.time -= seconds_ago;
    // Rounds are set 200 seconds apart but never later than the present: for a room of 500 seconds
    // ago, round 2 ends at 400 and round 3 at 500, not 600.
    for (kept_round& round : kept.rounds)
        round.time = kept.time + std::min<std::int64_t>(round.currentRound * round_seconds, seconds_ago);
    return kept;
}

std::string date_and_time(std::int64_t second) {
    const std::tm then = the_world().local(second);
    std::ostringstream text;
    text << std::put_time(&then, "%Y-%m-%d %H:%M:%S");
    return text.str();
}

}  // namespace lumora
