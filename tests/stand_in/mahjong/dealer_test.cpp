/*
 * Checks the judge on written hands, and the dealer at a table whose hands, draws and horses are
 * stacked in advance. Most table tests begin with deal, which seats the client, starts the round
 * and holds the other seats, so that the test itself acts for each seat through ask and discard.
 * These return the name of an error, or an empty string when the move is accepted. What the client
 * was sent is read back through last, heard and take_commands. The closing tests let bots play and
 * check the coins and the count of tiles.
 */
#include "stand_in/mahjong/hands.h"
#include "stand_in/table/with_table.h"

namespace lumora::mahjong_rules {
namespace {

using namespace GAME_IDS;
using nlohmann::json;
using testing::ElementsAre;
using testing::IsEmpty;

int tile(const char* name) { return tiles_named(name).front(); }

TEST(mahjong_hands, wait_for_these_tiles) {
    // 5z is the ghost and the last argument admits seven pairs; the judge at the end of this test
    // is given neither and finds no wait in such a hand.
    const judge rules{faces_of(HZGMJ, false), {tile("5z")}, true};
    const std::pair<const char*, const char*> cases[] = {
        {"123456789m23p11s", "14p5z"},     {"1112345678999m", "123456789m5z"},
        {"123456789m89p11s", "7p5z"},       // no run goes round the corner
        {"123456789m11s12z", ""},           // nor through honours
        {"123456789m9p11s5z", "789p1s5z"},  // a ghost closes the run from below
        {"1133m5577p2299s1z", "15z"},       // seven pairs
        {"1133m5577p22s125z", "125z"},      // with a ghost
        {"147m258p369s1234z", ""},
    };
    for (const auto& [hand, waits] : cases)
        EXPECT_EQ(name_of(rules.waits(tiles_named(hand))), name_of(tiles_named(waits))) << hand;
    // Four sets stand complete and the ghost pairs with whatever comes, so every face is a wait.
    EXPECT_EQ(rules.waits(tiles_named("123456789m123p5z")), rules.faces);
    EXPECT_THAT(judge{rules.faces}.waits(tiles_named("1133m5577p2299s1z")), IsEmpty());
}

TEST(mahjong_hands, a_turned_tile_names_the_next_of_its_suit) {
    const judge whole{faces_of(HZGMJ, false)}, without_winds{faces_of(HZGMJ, true)};
    EXPECT_EQ(whole.tile_after(tile("9m")), tile("1m"));
    EXPECT_EQ(whole.tile_after(tile("4z")), tile("5z"));
    EXPECT_EQ(whole.tile_after(tile("7z")), tile("1z"));
    EXPECT_EQ(without_winds.tile_after(tile("7z")), tile("5z"));
}

struct mahjong_table : with_table {
    static constexpr const char* junk[] = {"147m258p369s1234z", "147m258p369s1234z", "258m369p147s1234z"};

    // The client sits at that seat; all bots wait. Seats without a hand get one that can claim nothing.
    void deal(int seat, std::map<std::string, const char*> stacked, const json& rules = json::object(),
              const json& switches = json::object()) {
        stand_in_room& room = open(HZGMJ, rules, switches);
        // There are three spare hands, so at a table of four the caller must stack at least one
        // seat.
        for (int other = 0, spare = 0; other < table->seats(); ++other)
            if (!stacked.contains(std::to_string(other))) stacked[std::to_string(other)] = junk[spare++];
        for (const auto& [place, names] : stacked) room.stacked[place] = tiles_named(names);
        // Bots fill the seats before the client's, so that he comes to sit at the wanted one when
        // he enters.
        for (int before = 0; before < seat; ++before) table->seat_bot();
        enter();
        start();
        for (int other = 0; other < table->seats(); ++other) table->hold(other, other != seat);
    }

    std::string discard(int seat, const char* name) {
        return ask(seat, "USER_DISCARD", {{"card", tile(name)}});
    }
    json user(int seat) const { return table->snapshot_with_play()["users"][seat]; }

    std::vector<int> scores() const {
        std::vector<int> all;
        // Copying the users gives the loop a value of its own; a reference into a temporary would
        // not outlive the loop's first line.
        for (const json& one : json(last("SEND_ROUND_RECORD")["users"])) all.push_back(one["currentScore"]);
        return all;
    }

    // Seat 0 pungs 5m from seat 1, and on its next turn adds the fourth, which seat 2 waits for.
    void add_to_pung(int viewer) {
        deal(viewer, {{"0", "55m11223344p678s"},
                      {"2", "46m789p123789s66z"},
                      {"draws", "7z5m777z5m9m"},
                      {"horses", "222m333m"}});
        // Seat 0 draws and throws 7z, seat 1 draws and throws 5m, seat 2 passes up its win and
        // seat 0 pungs. The next three draws are the 7z that seats 1 to 3 throw, then seat 0 gets
        // the fourth 5m; 9m is left for its replacement draw.
        discard(0, "7z"), discard(1, "5m");
        ask(2, "USER_PASSCARD");
        ask(0, "USER_PENGCARD", {{"card", 5}});
        discard(0, "1p");
        for (int seat : {1, 2, 3}) ASSERT_EQ(discard(seat, "7z"), "");
        heard.clear();
        ASSERT_EQ(ask(0, "USER_GANGCARD", {{"card", 5}}), "");
    }
};

TEST_F(mahjong_table, a_draw_tells_what_each_discard_would_wait_for_and_hides_the_others) {
    deal(0, {{"0", "123456789m9p11s5z"}, {"draws", "6z"}});
    const json drawn = last("SEND_PAI_DRAW");
    EXPECT_EQ(drawn["act"], R"([{"7":7}])");
    EXPECT_EQ(drawn["drawCardUserRemainCards"].size(), 13u);
    // Four hands of 13 and the one drawn tile make the 53.
    EXPECT_EQ(drawn["remainCardsNum"], 136 - 53);
    EXPECT_EQ(drawn["huhintList"].back()["outCanHuCard"], tile("6z"));
    // The keys are 7p, 8p, 9p, 1s and 5z, and a value is four less the copies seat 0 holds: it has
    // two 1s, so 2. Two spare hands hold an 8p, yet that stays at 4, since other hands are hidden
    // from him.
    EXPECT_EQ(drawn["huhintList"].back()["huCardMap"],
              json::parse(R"([{"key":23,"value":4},{"key":24,"value":4},
        {"key":25,"value":3},{"key":33,"value":2},{"key":53,"value":3}])"));
    EXPECT_EQ(last("SEND_CARDS")["users"][1]["remainCards"], tiles(13, 0));
}

TEST_F(mahjong_table, refuses_what_is_not_allowed) {
    deal(0, {{"0", "111m23456789p11s"},
             {"1", junk[2]},
             {"2", junk[2]},
             {"3", "369m147p258s1234z"},
             {"draws", "1m"}});
    EXPECT_EQ(discard(1, "2m"), "DISCARD_ERROR");
    // The fourth 1m opens an offer of a kong, which must be taken or passed before a throw. Once
    // passed it is gone, so a second pass is refused.
    EXPECT_EQ(discard(0, "1m"), "USER_DISCARD_NOPASS");
    EXPECT_EQ(ask(0, "USER_HUCARD"), "HUPAI_ERROR");
    EXPECT_EQ(ask(0, "USER_GANGCARD", {{"card", tile("1s")}}), "GANGPAI_ERROR");
    EXPECT_EQ(ask(0, "USER_PASSCARD"), "");
    EXPECT_EQ(last("USER_PASSCARD")["nextDiscardPos"], 0);
    EXPECT_EQ(ask(0, "USER_PASSCARD"), "PASS_ERROR");
    EXPECT_EQ(discard(0, "7z"), "USER_NORHAVE_CARD");
    EXPECT_EQ(discard(0, "1m"), "");
}

TEST_F(mahjong_table, a_pung_waits_for_a_win_and_goes_before_a_chow) {
    deal(
        2,
        {{"1", "46m147p147s12367z"}, {"2", "55m147p147s12367z"}, {"3", "46m123789p123s66z"}, {"draws", "5m"}},
        json::object(), {{"chow", true}});
    // On this 5m seat 1 could chow, seat 2 pung and seat 3 win.
    discard(0, "5m");
    EXPECT_EQ(user(2)["act"], R"([{"1":[{"card":5}],"3":[{"card":5}]}])");
    EXPECT_EQ(table->snapshot_with_play()["nextDiscardPos"], -1);
    heard.clear();
    ask(2, "USER_PENGCARD", {{"card", 5}});
    // The pung is held back without a word, because seat 3 might still win.
    EXPECT_THAT(heard, IsEmpty());
    EXPECT_EQ(user(2)["act"], "");
    ask(3, "USER_PASSCARD");
    EXPECT_THAT(take_commands(), ElementsAre("SEND_USER_PENGCARD"));
    // Seat 1 never answered: its chow ranks below the pung, so it was not waited for.
    EXPECT_FALSE(table->awaits(1));
    EXPECT_EQ(user(2)["isPeng"], true);
    EXPECT_THAT(user(0)["usedCards"], IsEmpty());
}

TEST_F(mahjong_table, two_win_on_one_discard_and_the_ghostless_one_turns_two_more_horses) {
    deal(0,
         {{"1", "46m123789p123s66z"},
          {"3", "4m5z123456p456s77z"},
          {"draws", "5m"},
          {"horses", "9m2m3m3m9s9s"}},
         {{"maMode", 4}, {"wuGui", 2}});
    discard(0, "5m");
    ask(3, "USER_HUCARD");
    // Seat 1 could win too and is waited for, so the first win does not end the round.
    EXPECT_TRUE(table->running());
    ask(1, "USER_HUCARD");
    // Seat 0 threw the tile and pays both winners, 4 and 2; seat 2 neither pays nor gains.
    EXPECT_THAT(scores(), ElementsAre(-6, 4, 0, 2));
    const json result = last("SEND_ROUND_RECORD");
    EXPECT_EQ(result["mapai"].size(), 6u);
    EXPECT_EQ(result["users"][1]["newHuType"], json::array({5}));
    EXPECT_EQ(result["users"][1]["remainCards"].size(), 13u);
}

TEST_F(mahjong_table, a_robbed_kong_is_a_pung_again) {
    add_to_pung(2);
    // The added 5m is pushed like a discard but does not lie among those of seat 0, which are
    // still 7z and 1p.
    EXPECT_EQ(last("SEND_USER_DISCARD")["disCardUserUsedCards"], tiles_named("7z1p"));
    EXPECT_THAT(take_commands(), ElementsAre("SEND_USER_GANGCARD", "SEND_USER_DISCARD"));
    ask(2, "USER_HUCARD");
    const json result = last("SEND_ROUND_RECORD");
    EXPECT_EQ(result["huResult"], 3);
    EXPECT_EQ(result["users"][0]["disAct"], R"([{"3":{"card":5,"userId":1003}}])");
    EXPECT_THAT(scores(), ElementsAre(-1, 0, 1, 0));
}

TEST_F(mahjong_table, the_maker_of_a_kong_holds_his_draw_locked_until_all_have_passed) {
    add_to_pung(0);
    // The replacement is shown before seat 2 has answered, but may not be thrown yet; the pass
    // then pushes it anew, unlocked.
    EXPECT_EQ(last("SEND_PAI_DRAW")["isActionLock"], true);
    EXPECT_EQ(user(0)["cardGrab"], tile("9m"));
    EXPECT_EQ(discard(0, "9m"), "WAITING_RESOPNSE");
    ask(2, "USER_PASSCARD");
    EXPECT_EQ(last("SEND_PAI_DRAW")["isActionLock"], false);
    EXPECT_EQ(discard(0, "9m"), "");
}

TEST_F(mahjong_table, a_silent_player_is_played_for_until_he_cancels) {
    deal(0, {{"0", "369m147p258s1234z"}}, {{"auto", 10}});
    wait(10.5);
    EXPECT_EQ(last("SEND_REMAIN_TIME")["time"], 1);
    wait(2);
    EXPECT_EQ(user(0)["usedCards"].size(), 1u);
    // While he is played for, his own throws are refused until he cancels.
    EXPECT_EQ(discard(0, "3m"), "USER_AUTO_ERROR");
    EXPECT_EQ(ask(0, "CANCEL_AUTO"), "");
    EXPECT_EQ(ask(0, "CANCEL_AUTO"), "USER_AUTO_STATE_ERROR");  // he waits for nothing
}

TEST_F(mahjong_table, who_leaves_a_coin_match_is_played_for_and_paid_out) {
    open(HZG_COIN);
    enter();
    start();
    EXPECT_EQ(ask(0, "USER_QUIT"), "");
    play_until([&] { return table->is_over(); });
    const auto& scores = hall.records.back().rounds.back().scores;
    // Seat 0 left after the start, yet its coins move by the round's score just as those of the
    // others do.
    for (int seat = 0; seat < 4; ++seat) EXPECT_EQ(table->player_at(seat).coin, 19950 + scores[seat]);
}

// No tile is made or lost in any step of a record, and bots find their wins.
TEST_F(mahjong_table, bots_play_whole_rooms_of_every_kind) {
    const std::tuple<int, int, const char*> kinds[] = {
        {HZGMJ, 136, R"({})"}, {TDHMJ, 120, R"({"noFeng":1,"guiMode":4,"peopleNum":2})"},
        {TDH100MJ, 100, "{}"}, {ZJMJ, 136, R"({"guiMode":3,"maMode":100})"},
        {WCMJ, 136, "{}"},     {P2MJ, 64, "{}"}};
    for (const auto& [game, tiles_in_all, rules] : kinds) {
        // The given rules are laid over the defaults of the game. noFeng takes out the four winds,
        // 16 tiles, which leaves 120 of 136.
        json gameInfo = default_rules(game);
        gameInfo.update(json::parse(rules));
        const kept_room& kept =
            play_room(hall, {.gameId = game, .gameInfo = gameInfo, .totalRound = 4, .seed = 3});
        int wins = 0;
        for (const kept_round& round : kept.rounds) {
            wins += !round.content.back()["winners"].empty();
            for (const json& step : round.content) {
                if (step.value("act", 0) != 1) continue;
                // Each tile lies in one place: the wall, the turned fanCard, a hand, the discards
                // or a meld. The comparison adds 1 when a tile is turned.
                int count = step["remainCardsNum"].get<int>() + (round.content[0]["fanCard"] > 0);
                for (const json& seat : step["users"]) {
                    count += int(seat["remainCards"].size() + seat["usedCards"].size());
                    // disAct is JSON held in a string, hence the second parse; a meld with the key
                    // 4 has four tiles, another three.
                    for (const json& meld : json::parse(seat["disAct"].get<std::string>()))
                        count += meld.contains("4") ? 4 : 3;
                }
                ASSERT_EQ(count, tiles_in_all) << game;
            }
        }
        // At least three of the four rounds must end in a win; the seed is fixed, so that a
        // failure can be repeated.
        EXPECT_GE(wins, 3) << game;
    }
}

}  // namespace
}  // namespace lumora::mahjong_rules
