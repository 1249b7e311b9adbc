/*
 * Tests the rules of a round on small hands named card by card, and then the dealer at a running
 * table. The first group drives ddz_round directly, with calls and plays in turn order, and
 * compares the errors and the final state. The second goes through with_table: it lets bots play
 * whole rooms, or reads the messages that the viewer receives.
 */
#include "stand_in/doudizhu/round.h"
#include "stand_in/table/poker_cards.h"
#include "stand_in/table/with_table.h"

namespace lumora {
namespace {

// Seat 0 always starts, and the bottom stays empty, so a landlord has just the cards named here. A
// wild_card of 0 is the default.
ddz_round dealt(std::initializer_list<const char*> hands, int wild_card = 0) {
    ddz_round round{.wild_card = wild_card, .turn = 0};
    for (const char* hand : hands) round.seats.push_back({cards_named(hand)});
    return round;
}

// An accepted move gives an empty string, so one comparison serves both outcomes.
std::string error_of(const std::optional<refusal>& refused) { return refused ? refused->error : ""; }

TEST(doudizhu_round, says_why_a_move_is_refused) {
    ddz_round round = dealt({"345", "46c", "7"});
    // Each refusal has its own cause: a call out of turn, then one above 3, then one that does not
    // exceed the 2 already called. Seat 0 can still call after its refusal, so a refused call does
    // not use up the turn.
    EXPECT_EQ(error_of(round.call(1, 1)), "USER_QDZ_ERROR_4");
    EXPECT_EQ(error_of(round.call(0, 4)), "USER_QDZ_ERROR_3");
    round.call(0, 2);
    EXPECT_EQ(error_of(round.call(1, 2)), "USER_QDZ_ERROR_2");
    round.call(1, 0);
    round.call(2, 0);
    // Seat 0 is now landlord and has to lead, so it may not pass; seat 1 gets the same error for
    // playing out of turn.
    EXPECT_EQ(error_of(round.pass(0)), "USER_DISCARD_NO_PASS_ERROR");
    EXPECT_EQ(error_of(round.play(1, cards_named("4c"))), "USER_DISCARD_NO_PASS_ERROR");
    // The hand has a single 3, so the same card given twice is more than it holds.
    EXPECT_EQ(error_of(round.play(0, {3, 3})), "USER_NOT_HAVE_CARD");
    EXPECT_EQ(error_of(round.play(0, cards_named("34"))), "DISCARD_ERROR");
    EXPECT_EQ(error_of(round.play(0, cards_named("5"))), "");
    EXPECT_EQ(error_of(round.play(1, cards_named("4c"))), "DISCARD_ERROR");
}

TEST(doudizhu_round, two_call_and_rob_until_one_declines) {
    // Each case lists the calls, then landlord, conceded and times. The first call leaves times at
    // 1 and each further one doubles it: 1, 1, 1, 1 gives 2 x 2 x 2 = 8, and the fourth call ends
    // the matter without anyone declining.
    const std::tuple<std::vector<int>, int, int, int> cases[] = {{{1, 0}, 0, 1, 1},
                                                                 {{0, 1, 0}, 1, 1, 1},
                                                                 {{1, 1, 0}, 1, 2, 2},
                                                                 {{1, 1, 1, 1}, 1, 4, 8},
                                                                 {{0, 0}, -1, 0, 1}};
    for (const auto& [calls, landlord, conceded, times] : cases) {
        ddz_round round = dealt({"3", "4"});
        for (const int score : calls) ASSERT_FALSE(round.call(round.turn, score));
        EXPECT_NE(round.stage, ddz_round::stages::calling);
        EXPECT_EQ(std::tie(round.landlord, round.conceded, round.times), std::tie(landlord, conceded, times));
    }
}

TEST(doudizhu_round, bombs_double_up_to_the_cap_and_a_spring_once_more) {
    ddz_round round = dealt({"3333444455556666", "7", "8"});
    round.call(0, 3);
    for (const char* bomb : {"3333", "4444", "5555", "6666"}) {
        ASSERT_FALSE(round.play(0, cards_named(bomb)));
        round.pass(1);
        round.pass(2);
    }
    // A call of 3, then three doublings to 8, as the fourth bomb is over the cap, then 2 for the
    // spring, since neither farmer laid a card: 48. Without the cap it would be 96.
    EXPECT_EQ(round.worth(), 3 * 8 * 2);
}

TEST(doudizhu_round, a_farmer_for_two_wins_with_the_conceded_cards_left) {
    ddz_round round = dealt({"34", "56"});
    // One call and one refusal concede a single card. Seat 1 therefore wins once its 5 is gone and
    // only the 6 remains.
    round.call(0, 1);
    round.call(1, 0);
    round.play(0, cards_named("3"));
    round.play(1, cards_named("5"));
    EXPECT_EQ(round.stage, ddz_round::stages::over);
    EXPECT_FALSE(round.landlord_won);
    EXPECT_EQ(round.springInfo, 2);
}

TEST(doudizhu_round, two_wild_cards_are_any_pair_unless_he_holds_nothing_else) {
    for (const char* held : {"7734", "77"}) {
        ddz_round round = dealt({"QQ3", held, "5"}, 7);
        round.call(0, 3);
        round.play(0, cards_named("QQ"));
        // In "77" the character at index 2 is the terminating zero, so a refusal is expected: the
        // wild cards are then mere sevens, below the queens. In "7734" it is '3', and the pair may
        // stand for a higher one.
        EXPECT_EQ(error_of(round.play(1, cards_named("77"))), held[2] ? "" : "DISCARD_ERROR");
    }
}

struct doudizhu_dealer : with_table {};

// A bot's move that the dealer refuses throws; so this also holds the hints against the dealer.
TEST_F(doudizhu_dealer, bots_play_whole_rooms_of_every_kind) {
    for (unsigned seed = 0; seed < 40; ++seed) {
        stand_in_room wish{.gameId = GAME_IDS::DDZ, .gameInfo = default_rules(GAME_IDS::DDZ), .seed = seed};
        // Seeds that leave 0 or 1 when divided by 8 play without wild cards, one for each wanfa;
        // that makes 10 rooms of the 40. The seed is printed on failure, so that the room can be
        // played again.
        wish.gameInfo.update({{"wanfa", seed % 2}, {"hasLaizi", int(seed % 8 > 1)}});
        const kept_room& room = play_room(hall, wish);
        ASSERT_EQ(room.rounds.size(), 5) << seed;
        // 7 is where the final step stands in the list by which note numbers the steps, so each
        // record must run to its end.
        for (const kept_round& round : room.rounds) EXPECT_EQ(round.content.back()["act"], 7) << seed;
    }
}

TEST_F(doudizhu_dealer, names_the_open_card_beside_the_closed_hand_that_holds_it) {
    // Seat 1 calls first, so the open card comes from a hand that the viewer in seat 0 sees only
    // as 17 backs.
    open(GAME_IDS::DDZ, {{"wanfa", 1}}, {{"first", 1}});
    enter();
    start();
    const json deal = last("SEND_CARDS");
    EXPECT_EQ(deal["users"][1]["handCards"], json(card_bytes(17, 0)));
    const auto mine = deal["users"][0]["handCards"].get<card_bytes>();
    EXPECT_EQ(std::ranges::count(mine, deal["piaoPai"].get<int>()), 0);
}

TEST_F(doudizhu_dealer, deals_the_same_round_anew_when_nobody_calls) {
    open(GAME_IDS::DDZ, json::object(), {{"first", 0}});
    enter();
    start();
    // Clears away the first deal's messages, so that the SEND_CARDS found below must come from the
    // second.
    take_commands();
    for (int seat = 0; seat < 3; ++seat) ask(seat, "USER_QDZ", {{"score", 0}});
    EXPECT_EQ(last("SEND_CARDS")["currentRound"], 1);
}

}  // namespace
}  // namespace lumora
