// What the table does in every game, shown with the dealer that has no cards.
#include "session/messages/game_messages.h"
#include "stand_in/table/with_table.h"

namespace lumora {
namespace {

using namespace GAME_IDS;
using testing::ElementsAre;

// Opens a room with the "bare" switch and lets the client in. He has seat 0 and user 1001, and the
// bots follow as 1002 and 1003.
struct bare_table : with_table {
    void sit_at(int game_id, const json& rules = json::object()) {
        open(game_id, rules, {{"bare", true}});
        enter();
    }
};

struct bare_table_of : bare_table, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(every_schema, bare_table_of, testing::Values(HZGMJ, DDZ, CDD));

TEST_P(bare_table_of, a_vote_reads_the_same_in_the_client_and_ends_the_room) {
    sit_at(GetParam());
    start();
    // What the start has sent must go, so that front() below is the announcement of the vote.
    heard.clear();
    EXPECT_EQ(ask(1, "APPLY_DISMISS"), "");
    // A second application is refused while a vote runs, whoever makes it.
    EXPECT_EQ(ask(0, "APPLY_DISMISS"), "DISMISS_TABLE_ERROR");
    // The applicant is told as a user id, not as seat 1.
    EXPECT_EQ(table->snapshot()["applicant"], 1002);

    load_game_schema(GetParam() == HZGMJ ? "10000100" : std::to_string(GetParam()));
    // Goes through the binary form and the client's own reader, so a field that the two sides name
    // differently would show here.
    const auto read = read_game_message(to_binary(GetParam(), heard.front()));
    ASSERT_TRUE(read && read->get<dismiss_vote>());
    EXPECT_EQ(read->get<dismiss_vote>()->applicant, 1002);

    // The vote lasts 60 seconds. After 50 the client has still not answered, so his missing vote
    // keeps the round running.
    wait(50);
    EXPECT_TRUE(table->running());
    heard.clear();
    wait(10);  // who stays silent has agreed
    // The order matters: the vote ends first, then the broken round is recorded, and the final
    // result comes last.
    EXPECT_THAT(take_commands(), ElementsAre("SEND_DISMISS_RESULT", "SEND_ROUND_RECORD", "SEND_GAME_OVER"));
    EXPECT_EQ(hall.my_room, 0);
    EXPECT_TRUE(hall.records.back().dissolved);
}

TEST_F(bare_table, one_refusal_ends_a_vote_for_good) {
    sit_at(CDD);
    start();
    ask(0, "APPLY_DISMISS");
    // Any answer other than 1 refuses.
    ask(2, "AGREE_DISMISS", {{"agree", 2}});
    EXPECT_EQ(last("SEND_DISMISS_RESULT")["notAgreeUserId"], 1003);
    // Well past the 60 seconds: a time limit left running after the refusal would have dissolved
    // the room by now.
    wait(100);
    EXPECT_TRUE(table->running());
    EXPECT_EQ(table->user(0)["agree"], 0);
}

TEST_F(bare_table, a_room_is_played_to_its_final_result_and_kept) {
    sit_at(DDZ);
    for (int round = 1; round <= 5; ++round) {
        start();
        EXPECT_EQ(ask(0, "USER_QUIT"), "NOT_ALLOW_QUIT");
        // Seat 0 wins four rounds and seat 1 the last. A winner gets 2 and each of two losers pays
        // 1, so seat 0 ends with 4 * 2 - 1 = 7.
        ask(round == 5 ? 1 : 0, "WIN");
    }
    EXPECT_EQ(last("SEND_GAME_OVER")["users"][0]["totalScore"], 7);
    const kept_room& kept = hall.records.back();
    EXPECT_EQ(kept.recordTable()["totalRound"], 5);
    EXPECT_EQ(kept.recordRound(kept.rounds[4])["users"][1]["currentScore"], 2);
    EXPECT_NE(kept.rounds[0].playBackCode, kept.rounds[1].playBackCode);
}

TEST_F(bare_table, an_owner_who_leaves_before_the_first_round_dissolves_the_room) {
    sit_at(HZGMJ);
    ask(0, "USER_QUIT");
    EXPECT_EQ(last("SEND_USER_QUIT")["isOwnerQuit"], true);
    EXPECT_FALSE(hall.rooms.contains(table->room.tableId));
}

TEST_F(bare_table, a_table_that_has_begun_is_watched_or_refuses) {
    for (auto [game, admits] : {std::pair{HZGMJ, true}, {CDD, true}, {DDZ, false}}) {
        // Opened without sit_at(), because the room must be full before the client tries to enter
        // and his success is what is tested.
        open(game, json::object(), {{"bare", true}});
        table->start_with_bots();
        EXPECT_EQ(enter(), admits) << game;
        // Holds for both outcomes: a watcher has no seat, and who was turned away has no line.
        EXPECT_EQ(table->viewer(), -1);
    }
}

TEST_F(bare_table, a_fee_is_taken_once_and_comes_back_to_who_leaves_unplayed) {
    sit_at(DDZ_COIN);
    ask(0, "USER_READY");
    ask(0, "USER_READY");
    // 20000 less a fee of 50. Being ready twice must not take it twice.
    EXPECT_EQ(last("SEND_USER_READY")["coin"], 19950);
    ask(0, "USER_QUIT");
    EXPECT_EQ(hall.me().coin, 20000);
}

TEST_F(bare_table, a_loser_pays_what_he_holds_and_can_not_go_on) {
    // The fee of 50 leaves him 1000, far less than the stake of 5000.
    hall.me().coin = 1050;
    sit_at(DDZ_COIN, {{"difen", 5000}});
    start();
    ask(1, "WIN");
    EXPECT_EQ(hall.me().coin, 0);
    EXPECT_EQ(table->user(0)["fengding"], 2);
    // The winner has paid his fee too. The other bot pays the full 5000, the client only the 1000
    // he had left.
    EXPECT_EQ(hall.players.at(1002).coin, 19950 + 5000 + 1000);
    EXPECT_EQ(ask(0, "USER_READY"), "ENOUGH_ERROR");
    EXPECT_THAT(to_text(heard.back()), testing::HasSubstr("3006"));
}

TEST_F(bare_table, a_bot_throws_back_what_it_was_thrown) {
    sit_at(HZGMJ);
    start();
    ask(0, "MESSAGE", {{"msgcode", 4}, {"duration", 3}, {"len", 1001}, {"chairID", 0}, {"toUserId", 1003}});
    // His own message comes back to him first; the bot's answer follows within the second.
    EXPECT_EQ(last("SEND_MESSAGE")["len"], 1001);
    wait(1);
    // Thrower and target have changed places: "len" now holds the bot's user id, "chairID" its
    // seat and "toUserId" the client.
    EXPECT_EQ(last("SEND_MESSAGE"), (json{{"msgcode", 4},
                                          {"duration", 3},
                                          {"len", 1003},
                                          {"chairID", 2},
                                          {"toUserId", 1001},
                                          {"buf", ""}}));
}

}  // namespace
}  // namespace lumora
