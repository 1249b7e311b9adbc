// What the switches make a table say, where a visit would only see that the client bears it.
#include "stand_in/table/with_table.h"

namespace lumora {
namespace {

using namespace GAME_IDS;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

// A round in one call: everybody gets ready, the cards are dealt, and seat 1 wins at once.
struct impolite_table : with_table {
    void play_a_round() {
        start();
        ask(1, "WIN");
    }
};

TEST_F(impolite_table, a_coin_match_that_is_called_off_begins_with_the_next_player) {
    open(CDD_COIN, json::object(), {{"bare", true}, {"calls_off", true}});
    enter();
    start();
    // Other messages come in between; these three alone show the order of starts, leaving and
    // deal.
    std::vector<std::string> course;
    for (const std::string& cmd : take_commands())
        if (cmd == "SEND_GAME_READY_START" || cmd == "SEND_USER_QUIT" || cmd == "SEND_CARDS")
            course.push_back(cmd);
    // The leaver goes one second into a matching time of two, which cancels the first deal, so
    // cards come only after the second start.
    EXPECT_THAT(course, ElementsAre("SEND_GAME_READY_START", "SEND_USER_QUIT", "SEND_GAME_READY_START",
                                    "SEND_CARDS"));
    // The client stays ready while another player is replaced, so the fee of 50 is taken once and
    // not once for each start.
    EXPECT_EQ(hall.me().coin, 19950);
}

TEST_F(impolite_table, a_final_result_comes_at_the_next_table) {
    open(P2_COIN, json::object(), {{"bare", true}, {"late_game_over", true}});
    enter();
    play_a_round();
    wait(2);
    EXPECT_THAT(take_commands(), Not(Contains("SEND_GAME_OVER")));
    const int last_number = table->room.tableId;
    open(P2_COIN, json::object(), {{"bare", true}});
    enter();
    start();
    // The kept result goes out one second after the deal at the new table.
    wait(1);
    EXPECT_EQ(last("SEND_GAME_OVER")["tableId"], last_number);
}

TEST_F(impolite_table, a_refused_vote_is_announced_again_and_can_not_be_answered) {
    open(HZGMJ, json::object(), {{"bare", true}, {"repeats_vote", true}});
    enter();
    start();
    ask(1, "APPLY_DISMISS");
    ask(2, "AGREE_DISMISS", {{"agree", 2}});
    heard.clear();
    wait(1);
    EXPECT_THAT(take_commands(), ElementsAre("SEND_APPLY_DISMISS"));
    EXPECT_EQ(ask(0, "AGREE_DISMISS", {{"agree", 1}}), "AGREE_DISMISS_TABLE_ERROR");
}

TEST_F(impolite_table, a_watcher_has_a_seat_when_he_comes_back) {
    open(HZGMJ, json::object(), {{"bare", true}, {"seats_watcher", true}});
    // With bots in all the seats and a round begun, the client can only watch.
    table->start_with_bots();
    enter();
    EXPECT_EQ(table->viewer(), -1);
    // Only a second entry gives him a seat, since the switch asks for a line that is already
    // there. He gets the last of four.
    enter();
    EXPECT_EQ(table->viewer(), 3);
    EXPECT_EQ(last("SEND_JOIN_TABLE")["user"]["userId"], hall.my_id);
}

TEST_F(impolite_table, refuses_with_any_number) {
    for (const int game : {HZGMJ, DDZ_COIN}) {
        open(game, json::object(), {{"bare", true}, {"refuses_ready", 3777}});
        enter();
        EXPECT_EQ(ask(0, "USER_READY"), "3777");
        // The refusal is spent by the first request, so the second one passes.
        EXPECT_EQ(ask(0, "USER_READY"), "");
    }
}

}  // namespace
}  // namespace lumora
