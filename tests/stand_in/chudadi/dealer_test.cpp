/*
 * Tests the bills and scores with exact numbers, then the dealer at a running table. One test
 * stacks two hands so that each forbidden move meets its own refusal. The last lets bots play a
 * long room and looks at the types of combination in its record.
 */
#include "chudadi/rules/cards.h"
#include "stand_in/chudadi/scoring.h"
#include "stand_in/table/poker_cards.h"
#include "stand_in/table/with_table.h"

namespace lumora {
namespace {

using testing::ElementsAre;

// Splits at blanks and lets cards_named() read each word: "3456789d 2h" gives seven diamonds and a
// two, eight cards.
card_bytes cards(const std::string& words) {
    card_bytes all;
    std::istringstream each(words);
    for (std::string word; each >> word;) std::ranges::copy(cards_named(word), std::back_inserter(all));
    return all;
}

// Eight cards with a heart two make 8 x 2 = 16, since erZaiShou 12 counts for the spade two alone.
// Thirteen with the spade two make 13 x 3 x 2 = 78: shiSanZhang is not set, so shiZhang applies.
TEST(chudadi_scoring, each_factor_is_a_line) {
    const auto rules = game_rules::parse(R"({"baZhang":2,"shiZhang":3,"erZaiShou":12,"siTiaoZaiShou":2})");
    const struct {
        const char* left;
        int points;
        std::size_t lines;
    } cases[] = {{"3456789d", 7, 1}, {"3456789d 2h", 16, 2}, {"3456789d 2s JQKAc 3c", 78, 3}, {"3333", 8, 2}};
    for (const auto& each : cases) {
        const cdd_bill bill = bill_for(cards(each.left), rules);
        EXPECT_EQ(bill.points, each.points) << each.left;
        EXPECT_EQ(bill.billingDetails.size(), each.lines) << each.left;
    }
}

TEST(chudadi_scoring, losers_pay_the_winner_or_each_who_has_fewer) {
    const std::vector<cdd_bill> bills{{0}, {1}, {4}, {10}};
    EXPECT_THAT(cdd_scores(bills, 0, -1, {}), ElementsAre(15, -1, -4, -10));
    EXPECT_THAT(cdd_scores(bills, 0, 1, {}), ElementsAre(15, -15, 0, 0));
    // With calculate 1 seat 1 pays 1 to the winner and gets 4 - 1 = 3 and 10 - 1 = 9 from the
    // others, which leaves 11.
    EXPECT_THAT(cdd_scores(bills, 0, -1, game_rules::parse(R"({"calculate":1})")),
                ElementsAre(15, 11, -1, -25));
}

using chudadi_dealer = with_table;

TEST_F(chudadi_dealer, refuses_what_the_rules_forbid) {
    open(GAME_IDS::CDD, {{"chuFa", 1}}).stacked = {{"0", cards("3d 4d 4c")}, {"1", cards("3c 5d 5c")}};
    enter();
    start();
    const auto play = [&](int seat, const char* words) {
        return ask(seat, "DIS_CARD", {{"outCard", cards(words)}});
    };
    EXPECT_EQ(play(1, "3c"), "USER_DISCARD_NO_PASS_ERROR");
    EXPECT_EQ(ask(0, "PASS_PAI"), "USER_DISCARD_NO_PASS_ERROR");
    EXPECT_EQ(play(0, "3c"), "USER_NOT_HAVE_CARD");
    EXPECT_EQ(play(0, "3d 4d"), "DISCARD_ERROR");
    EXPECT_EQ(play(0, "4d 4c"), "DISCARD_ERROR_F3");
    EXPECT_EQ(play(0, "3d"), "");
    // A pair cannot answer a single, although its cards are higher.
    EXPECT_EQ(play(1, "5d 5c"), "DISCARD_ERROR");
    // A single 5 would beat the 3, so chuFa forbids the pass.
    EXPECT_EQ(ask(1, "PASS_PAI"), "DISCARD_ERROR_YC");
    EXPECT_EQ(last("SEND_CARDS")["users"][1]["handCards"], json(card_bytes(13, 0)));
}

// The fixed seed is there so that the hundred rounds can be repeated. Passes have no changeCards
// and are skipped.
TEST_F(chudadi_dealer, bots_come_to_play_all_eight_types) {
    std::set<CDD::C_TYPES> seen;
    for (const kept_round& round :
         play_room(hall, {.gameId = GAME_IDS::CDD, .totalRound = 100, .seed = 3}).rounds)
        for (const json& step : round.content)
            if (step.contains("changeCards")) seen.insert(CDD::getCardTypeByCards(step["changeCards"]));
    EXPECT_EQ(seen.size(), 8u);
    EXPECT_FALSE(seen.contains(CDD::C_TYPES::emUnkoun));
}

}  // namespace
}  // namespace lumora
