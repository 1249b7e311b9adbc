// The player's finished rooms and coin games, their rounds, and every round by its code. A few from earlier
// evenings are played by bots when the first list is asked for.
#include "core/games/catalogue.h"
#include "core/wire/read_json.h"
#include "stand_in/lobby/lobby.h"

namespace lumora {

using nlohmann::json;
using namespace GAME_IDS;

namespace {

constexpr int hour = 3600;

// One flag for each kind of list, so that asking for rooms does not play the earlier coin games,
// and neither kind is played twice.
struct past {
    bool has_rooms = false;
    bool has_coin_games = false;
};

struct earlier_game {
    int gameId;
    int sign;  // of the player's score
    int hours_ago;
};

constexpr earlier_game earlier_rooms[] = {
    {P2MJ, 0, 51}, {CDD, -1, 49}, {WCMJ, -1, 27}, {DDZ, 1, 25}, {HZGMJ, 1, 3}};
constexpr earlier_game earlier_coin_games[] = {
    {TDH_COIN, 0, 50}, {CDD_COIN, 1, 26}, {DDZ_COIN, -1, 4}, {HZG_COIN, 1, 2}};

// A user who is not in the room gives the number of users, one past the last seat. The callers ask
// only about rooms the player sits in.
int seat_in(const kept_room& room, int user) {
    return int(std::ranges::find_if(room.users, [&](const json& one) { return one.at("userId") == user; }) -
               room.users.begin());
}

// Seeds are tried in turn until the game ends as wanted; a wall that is too short for a win makes a draw.
void play_earlier(stand_in_hall& hall, const earlier_game& game) {
    constexpr unsigned most_tries = 12;
    // The purse is put back at the end, so the earlier games leave the player's coins as they
    // were. Each try starts from the default purse, whatever the one before won or lost.
    const auto coins = hall.me().coin;
    for (unsigned seed = 1; seed <= most_tries; ++seed) {
        hall.me().coin = stand_in_player{}.coin;
        const kept_room& room = play_room(hall,
                                          {.gameId = game.gameId,
                                           .users = {hall.my_id},
                                           .totalRound = is_coin_game(game.gameId) ? 1 : 2,
                                           .seed = seed,
                                           .switches = game.sign == 0 ? json{{"wall", 6}} : json::object()},
                                          game.hours_ago * hour);
        const auto score = read_integer(room.users.at(seat_in(room, hall.my_id)), "totalScore");
        // The difference of the two comparisons is the sign: a score of -8 gives 0 - 1 = -1. The
        // twelfth try is kept however it ended; one that missed before that is taken off the
        // records again.
        if ((score > 0) - (score < 0) == game.sign || seed == most_tries) break;
        hall.records.pop_back();
    }
    hall.me().coin = coins;
}

// Newest first.
std::vector<const kept_room*> my_records(stand_in_hall& hall, bool for_coins) {
    past& played = hall.ledger<past>();
    // exchange sets the flag and returns its old value, so the games are played on the first call
    // alone.
    if (!std::exchange(for_coins ? played.has_coin_games : played.has_rooms, true))
        for (auto& game : for_coins ? std::span<const earlier_game>(earlier_coin_games) : earlier_rooms)
            play_earlier(hall, game);

    // Pointers into hall.records are gathered after the earlier games, since playing those adds to
    // it and removes from it.
    std::vector<const kept_room*> mine;
    for (const kept_room& room : hall.records)
        if (room.has_player(hall.my_id) && is_coin_game(room.gameId) == for_coins) mine.push_back(&room);
    // Rooms of the same time are ordered by seq, the higher first.
    std::ranges::sort(mine, std::greater{}, [](auto* room) { return std::pair(room->time, room->seq); });
    return mine;
}

json numbered_page(const web_question& asked, const std::string& prefix, const json& all) {
    const int first = std::max(0, number_asked(asked, "startIndex"));
    // What is left after the start, cut to the page: 13 rows from 10 on with a pageSize of 10 give
    // 3, under keys ending in 1 to 3. A start beyond the end gives a negative rest, which becomes
    // 0.
    const int size = std::clamp(int(all.size()) - first, 0, std::max(0, number_asked(asked, "pageSize")));
    json page = {{"size", size}};
    for (int at = 0; at < size; ++at) page[prefix + std::to_string(at + 1)] = all[first + at];
    return agreed(page);
}

json list_rooms(stand_in_hall& hall, const web_question& asked) {
    json all = json::array();
    for (const kept_room* room : my_records(hall, false)) all.push_back(room->recordTable());
    return numbered_page(asked, "recordTable_", all);
}

json list_rounds(stand_in_hall& hall, const web_question& asked) {
    json all = json::array();
    for (const kept_room& room : hall.records)
        if (room.seq == number_asked(asked, "seq"))
            for (const kept_round& round : room.rounds) all.push_back(room.recordRound(round));
    return numbered_page(asked, "recordRound_", all);
}

// The rooms come newest first, so the rounds of a room are walked from the back to keep that
// order.
json list_coin_games(stand_in_hall& hall, const web_question&) {
    json all = json::array();
    for (const kept_room* room : my_records(hall, true))
        for (auto round = room->rounds.rbegin(); round != room->rounds.rend(); ++round)
            all.push_back({{"gameId", room->gameId},
                           {"createTime", date_and_time(round->time)},
                           {"tableType", read_int(room->gameInfo, "tableType")},
                           {"score", round->scores.at(seat_in(*room, hall.my_id))}});
    return agreed(all);
}

// The path tells which kind is wanted. With isOthers at 1 the code alone names the round;
// otherwise seq and currentRound must both fit. A round of the other kind is passed over, and when
// none is found the answer is still agreed, but without a recording.
json play_back(stand_in_hall& hall, const web_question& asked) {
    const bool by_code = number_asked(asked, "isOthers") == 1;
    const bool for_coins = asked.path.ends_with("CoinPlayBack");
    for (const kept_room& room : hall.records)
        for (const kept_round& round : room.rounds) {
            const bool meant = by_code ? round.playBackCode == number_asked(asked, "playBackCode")
                                       : room.seq_of(round) == number_asked(asked, "seq") &&
                                             round.currentRound == number_asked(asked, "currentRound");
            if (meant && is_coin_game(room.gameId) == for_coins) return agreed(room.playBack(round));
        }
    return agreed();
}

}  // namespace

// The round is kept among hall.records, so play_back finds it by the returned code, while
// my_records leaves it out for a player who had no seat in it.
int strangers_round(stand_in_hall& hall) {
    return play_room(hall, {.gameId = HZGMJ, .users = {1004}, .totalRound = 1, .seed = 7}, hour)
        .rounds.front()
        .playBackCode;
}

void serve_records(stand_in_hall& hall) {
    serve_json(hall, "/api/record/getRecordTableForPage", list_rooms);
    serve_json(hall, "/api/record/getRecordRoundForPage", list_rounds);
    serve_json(hall, "/api/record/coin/getRecordCoin", list_coin_games);
    serve_json(hall, "/api/record/getRecordPlayBack", play_back);
    serve_json(hall, "/api/record/getOtherCoinPlayBack", play_back);
}

}  // namespace lumora
