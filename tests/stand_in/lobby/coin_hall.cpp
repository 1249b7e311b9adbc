// The levels of the coin games, the way into a match, and coins for a player who has run out.
#include "core/games/catalogue.h"
#include "core/wire/read_json.h"
#include "stand_in/lobby/lobby.h"
#include "stand_in/open_books.h"
#include "stand_in/table/rules.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int levels = std::size(coin_levels);
constexpr int too_few_coins = 4001, relief_offered = 4004;
constexpr int relief_coins = 2000, reliefs_a_day = 3;

struct relief {
    int claimed = 0;
};

// A pair is a game and a level. One is closed from the start: the highest level of WC_COIN, whose
// index is the number of levels less one.
struct closed {
    std::set<std::pair<int, int>> levels = {{GAME_IDS::WC_COIN, std::size(coin_levels) - 1}};
};

bool is_closed(stand_in_hall& hall, int game_id, int level) {
    return closed_levels(hall).contains({game_id, level});
}

// Both join_match and pay_relief ask this, so what is offered and what is paid follow one rule:
// coins below the minimum of level 0 and a claim still left. With two claimed he may have a third;
// with three he gets none.
bool gets_relief(stand_in_hall& hall) {
    return hall.me().coin < coin_levels[0].minCoinLimit && hall.ledger<relief>().claimed < reliefs_a_day;
}

}  // namespace

// The set itself is handed out, not a copy, so a level closed through it is shown as closed by
// levels_of and refused by join_match.
std::set<std::pair<int, int>>& closed_levels(stand_in_hall& hall) { return hall.ledger<closed>().levels; }

json levels_of(stand_in_hall& hall, int game_id) {
    constexpr int most_coins[levels] = {50'000, 200'000, 1'000'000'000, 1'000'000'000};
    json all = json::array();
    // onlineNum halves with each level: where game_id % 997 is 100, levels 0 to 3 show 1000, 500,
    // 250 and 125. A closed level shows 0.
    for (int level = 0; level < levels; ++level)
        all.push_back({{"gameId", game_id},
                       {"level", level},
                       {"baseScore", coin_levels[level].difen},
                       {"onlineNum", is_closed(hall, game_id, level) ? 0 : (900 + game_id % 997) >> level},
                       {"minCoin", coin_levels[level].minCoinLimit},
                       {"maxCoin", most_coins[level]},
                       {"activitySwitch", int(game_id == GAME_IDS::HZG_COIN)},
                       {"coinSwtisch", int(!is_closed(hall, game_id, level))}});
    return all;
}

namespace {

json list_levels(stand_in_hall& hall, const web_question& asked) {
    return agreed(levels_of(hall, number_asked(asked, "gameId")));
}

json join_match(stand_in_hall& hall, const web_question& asked) {
    if (json seated = still_seated(hall); !seated.is_null()) return seated;
    const json wish = entry_asked(asked);
    const int game_id = read_int(wish, "gameId"), level = read_int(wish, "tableType");
    // The range is tested first because coin_levels is indexed with level further down, and the
    // number comes from the client.
    if (level < 0 || level >= levels || is_closed(hall, game_id, level)) return refused("该场次暂未开放");
    // Whoever may have relief is offered it whatever level he asked for. The plain refusal below
    // is for one who has used up his claims, or who has enough for level 0 but not for this level.
    if (gets_relief(hall))
        return {{"code", relief_offered},
                {"msg", "金币不足"},
                {"data",
                 {{"helpCoin", relief_coins},
                  {"helpTimes", hall.ledger<relief>().claimed},
                  {"helpTimesMax", reliefs_a_day}}}};
    if (hall.me().coin < coin_levels[level].minCoinLimit)
        return {{"code", too_few_coins}, {"msg", "金币不足"}};

    send_client_to(hall, open_coin_room(hall, game_id, level));
    return {{"code", 200},
            {"addr", hall.game_server()},
            {"gameNo", std::to_string(game_id) + "_" + std::to_string(level)}};
}

json pay_relief(stand_in_hall& hall, const web_question&) {
    // Asked anew, as a client can call this without an offer from join_match.
    if (!gets_relief(hall)) return refused("现在不能领取金币补助");
    ++hall.ledger<relief>().claimed;
    hall.me().coin += relief_coins;
    return agreed();
}

}  // namespace

void serve_coin_hall(stand_in_hall& hall) {
    serve_json(hall, "/api/table/getCoinTableInfoList", list_levels);
    hall.web.answer("/api/table/getCoinGameIdByOpenActivity", agreed(json::array({int(GAME_IDS::HZG_COIN)})));
    serve_json(hall, "/api/table/coinjoin", join_match);
    serve_json(hall, "/user/gotHelpCoin", pay_relief);
}

}  // namespace lumora
