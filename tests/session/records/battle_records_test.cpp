/*
 * Feeds server answers as JSON to the parsers of past games and checks the lists, outcomes and
 * messages that come out. Some parsers hand their result on through an event, so the fixture
 * listens while one runs and returns what was raised; others return it or show a box. Outcomes are
 * seen from the player 1001, whose id the answers mix with those of others.
 */
#include "session/records/battle_records.h"

#include "session/events.h"
#include "session/records/replay_requests.h"
#include "session/with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;

struct battle_records : with_hall {
    // The event's type tells which Records to expect. The listener lasts as long as the variable
    // listening, so it must stand before the parser runs, and the event has to be raised within
    // that call; otherwise an empty Records comes back.
    template <class Records>
    Records parsed(event<Records> raised, auto parser, const char* answer) {
        Records all;
        const auto listening = events().listen(raised, [&](const Records& came) { all = came; });
        parser(json::parse(answer));
        return all;
    }
};

TEST_F(battle_records, rooms_keep_their_order_and_are_judged_by_the_players_own_score) {
    const auto own_rooms = [](const json& answer) { battle_room_response(answer, 20); };
    // As text the keys sort 1, 10, 3, so the expected 1, 3, 10 needs an order by number. The size
    // of two billion must not become a count of items. Room 1 is won with an id sent as text, room
    // 3 is lost by its endScore of -2 despite a totalScore of 5, and room 10 lists another player,
    // which makes a draw.
    const auto rooms = parsed(ui_notify_update_room_list, own_rooms, R"({"data":{"size":2000000000,
        "recordTable_10":{"seq":10,"users":[{"userId":7,"totalScore":5}]},
        "recordTable_3":{"seq":3,"gameId":10000009,"users":[{"userId":1001,"totalScore":5,"endScore":-2}]},
        "recordTable_1":{"seq":1,"users":[{"userId":"1001","totalScore":5}]}}})");
    std::vector<std::pair<std::string, game_outcome>> read;
    for (auto& room : rooms.items) read.emplace_back(room.room_seq, room.win_or_lose);
    EXPECT_EQ(read, decltype(read)(
                        {{"1", game_outcome::win}, {"3", game_outcome::lose}, {"10", game_outcome::draw}}));

    // The empty record 201 is left out, so one item remains.
    const auto of_club =
        battle_club_response(json::parse(R"({"recordTable_200":{"updateTime":"t"},"recordTable_201":{}})"));
    ASSERT_EQ(of_club.items.size(), 1);
    EXPECT_EQ(of_club.items[0].begine_time, "t");
}

TEST_F(battle_records, a_coin_game_is_won_only_against_all_others) {
    // Game 1 ties 4 with 4 and is a draw although the third player lost 8. Game 2 gives the own
    // score as currentScore, 4 against 3. Game 3 falls short, 4 against 5.
    const auto games = parsed(ui_notify_update_room_coin_list, battle_room_coin_response, R"({"size":3,
        "recordCoin_1":{"users":[{"userId":1001,"score":4},{"score":4},{"score":-8}]},
        "recordCoin_2":{"users":[{"userId":1001,"currentScore":4},{"score":3}]},
        "recordCoin_3":{"users":[{"userId":1001,"score":4},{"score":5}]}})");
    std::vector<game_outcome> outcomes;
    for (auto& game : games.items) outcomes.push_back(game.win_or_lose);
    EXPECT_EQ(outcomes, std::vector({game_outcome::draw, game_outcome::win, game_outcome::lose}));
}

TEST_F(battle_records, scores_stand_under_their_players_however_the_round_orders_them) {
    const std::vector<player_score> room = {{"甲", 9, 1}, {"乙", -4, 2}, {"丙", -5, 3}};
    const auto in_round = [&](std::vector<player_score> scores) {
        std::vector<std::int64_t> shown;
        // The last member of each score is the player's number, and scores_of matches by it to put
        // a round into the order of the room.
        for (const player_score& one : scores_of(room, {.scores = std::move(scores)}))
            shown.push_back(one.score);
        return shown;
    };
    using scores = std::vector<std::int64_t>;
    EXPECT_EQ(in_round({{"丙", -3, 3}, {"甲", 5, 1}, {"乙", -2, 2}}), scores({5, -2, -3}));
    // Player 1 is missing from the round and gets 0 in the first place, so the others don't slide
    // under the wrong name.
    EXPECT_EQ(in_round({{"丙", -3, 3}, {"乙", 3, 2}}), scores({0, 3, -3}));
    EXPECT_EQ(in_round({{"", 7}, {"", -7}}), scores({7, -7})) << "without numbers, as they came";
    // A round without scores stays empty and isn't filled up with three zeros.
    EXPECT_EQ(in_round({}), scores());
}

TEST_F(battle_records, nothing_to_show_is_told_in_a_box) {
    battle_record_response(json::parse(R"({"data":{"size":0}})"), "1");
    battle_data_response(json::parse(R"({"content":[]})"), {});
    // The braces build {"content":[{"gameId":...}]}, one record whose game has no replay here;
    // each of the three must tell so once.
    for (int game : {20000030, 40000012, 90000030})  // cards and chess that this client doesn't have
        battle_data_response({{"content", {{{"gameId", game}}}}}, {});
    const std::string unknown = "box 这个玩法的牌局暂时无法回放";
    EXPECT_EQ(take_told(), std::vector<std::string>(
                               {"box 没有录像数据", "box 没有此条战绩记录", unknown, unknown, unknown}));
}

}  // namespace
}  // namespace lumora
