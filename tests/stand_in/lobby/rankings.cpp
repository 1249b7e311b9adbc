// Fifty players, by their coins and in the contest of three days.
#include <random>

#include "stand_in/lobby/lobby.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int ranked = 50, first_townsman = 7001;

// The client's player and those who are only met here.
std::vector<const stand_in_player*> ranked_players(stand_in_hall& hall) {
    constexpr const char* calls[] = {"阿", "老", "小", "大", "细", "靓仔", "雀神"};
    constexpr const char* names[] = {"梁", "黄", "林", "吴", "郑", "罗", "何"};
    std::vector<const stand_in_player*> all = {&hall.me()};
    // One row is the client's player, so 49 townsmen make up the fifty. The second part of the
    // name shifts by one after every seven, so no two of them share a nickname: numbers 0 and 7
    // both begin with 阿, but go on with 梁 and 黄.
    for (int each = 0; each < ranked - 1; ++each) {
        const int id = first_townsman + each;
        // Coins fall as the number rises: 236000 for 0, 118037 for 1, 78740 for 2.
        const stand_in_player townsman{
            .userId = id,
            .nickname = std::string(calls[each % 7]) + names[(each + each / 7) % 7],
            .coin = 236'000 / (each + 1) + each * 37 % 100,
            .headImg = "/heads/" + std::to_string(id) + ".png"};
        // try_emplace keeps a townsman who is already among the players, so a later request finds
        // him as he was left.
        all.push_back(&hall.players.try_emplace(id, townsman).first->second);
    }
    return all;
}

json sorted_by(json rows, const char* member) {
    std::stable_sort(rows.begin(), rows.end(),
                     [&](auto& one, auto& other) { return one[member] > other[member]; });
    return rows;
}

json by_coins(stand_in_hall& hall, const web_question& asked) {
    json rows = json::array();
    for (auto* player : ranked_players(hall))
        rows.push_back({{"userId", player->userId}, {"nickname", player->nickname}, {"coin", player->coin}});
    return agreed(page_asked(asked, sorted_by(rows, "coin")));
}

json contest(stand_in_hall& hall, const web_question& asked) {
    constexpr const char* measures[] = {"winNum", "playCount", "score"};
    constexpr int day = 86400;
    const int days_ago = number_asked(asked, "searchDay");
    // Seeding by the day gives the same games, wins and scores for each request about that day.
    // The draws must keep their number and order per player, or the later rows change.
    std::minstd_rand luck(unsigned(days_ago) + 11);
    json rows = json::array();
    for (auto* player : ranked_players(hall)) {
        // Games run from 4 to 39, so games / 2 is at least 2 and the remainder for winNum is never
        // taken by zero; 4 games give 0 or 1 wins.
        const int games = 4 + int(luck() % 36);
        rows.push_back(
            {{"userId", player->userId},
             {"nickname", player->nickname},
             {"joinTime", date_and_time(std::int64_t(the_world().wall()) - days_ago * day - games * 200)},
             {"playCount", games},
             {"winNum", luck() % (games / 2)},
             {"score", int(luck() % 600) - 250}});
    }
    return agreed({{"data", sorted_by(rows, measures[std::clamp(number_asked(asked, "orderType"), 0, 2)])}});
}

}  // namespace

void serve_rankings(stand_in_hall& hall) {
    serve_json(hall, "/api/rank/coin", by_coins);
    serve_json(hall, "/api/record/newDayRankBS", contest);
}

}  // namespace lumora
