/*
 * Turns the cards left in a hand into points, and the points of all seats into scores. bill_for()
 * starts from the number of cards and multiplies by each factor that applies, adding a line of
 * text for each. cdd_scores() then lets seats pay each other the difference between their bills,
 * and finally moves the losses to the liable seat, if there is one.
 */
#include "stand_in/chudadi/scoring.h"

namespace lumora {

namespace {

// The first is compared with GetLogicValue() of a card, the second with the card byte itself.
constexpr int two = 15, spade_two = 0x32;
constexpr int only_the_spade = 10;  // added to the factor of `erZaiShou`

struct count_rule {
    std::size_t least;
    const char *key, *name;
};
// The highest number comes first because only the first rule that fits is used. A rule whose
// factor is 0 is passed over: thirteen cards without shiSanZhang fall to shiZhang.
constexpr count_rule count_rules[] = {
    {13, "shiSanZhang", "十三张四炒"}, {10, "shiZhang", "十张起三炒"}, {8, "baZhang", "八张起二炒"}};

auto of_value(const card_bytes& cards, int value) { return std::ranges::count(cards, value, GetLogicValue); }

}  // namespace

cdd_bill bill_for(const card_bytes& left, const game_rules& rules) {
    if (left.empty()) return {};
    cdd_bill bill{std::ssize(left), 1, {"剩余" + std::to_string(left.size()) + "张"}};
    const auto multiply = [&](int factor, std::string line) {
        bill.points *= factor;
        bill.billingDetails.push_back(std::move(line));
    };
    const auto times = [](int factor) { return std::to_string(factor) + "倍"; };

    for (const count_rule& rule : count_rules)
        if (const int factor = rules.value(rule.key); factor > 0 && left.size() >= rule.least) {
            // by_count keeps this factor apart from the others, since the dealer counts lost
            // rounds by it.
            multiply(bill.by_count = factor, rule.name);
            break;
        }
    const int twos = rules.value("erZaiShou");
    // A setting of 12 doubles the bill for the spade two and ignores the other twos.
    if (twos > only_the_spade && std::ranges::count(left, spade_two))
        multiply(twos - only_the_spade, "黑桃2在手" + times(twos - only_the_spade));
    // Applies once, however many twos are left.
    if (twos > 0 && twos < only_the_spade && of_value(left, two)) multiply(twos, "有2在手" + times(twos));

    const bool has_four =
        std::ranges::any_of(left, [&](int card) { return of_value(left, GetLogicValue(card)) == 4; });
    if (const int factor = rules.value("siTiaoZaiShou"); factor > 0 && has_four)
        multiply(factor, "4条在手" + times(factor));
    return bill;
}

std::vector<std::int64_t> cdd_scores(const std::vector<cdd_bill>& bills, int winner, int liable,
                                     const game_rules& rules) {
    const int seats = int(bills.size());
    std::vector<std::int64_t> scores(seats);
    for (int payer = 0; payer < seats; ++payer)
        for (int payee = 0; payee < seats; ++payee) {
            if (payee != winner && rules.value("calculate") != 1) continue;
            // Only the seat with more points pays, so each pair is charged in one direction and a
            // seat owes itself nothing.
            const std::int64_t due = std::max<std::int64_t>(bills[payer].points - bills[payee].points, 0);
            scores[payer] -= due * rules.value("difen", 1);
            scores[payee] += due * rules.value("difen", 1);
        }
    // Runs on the finished sums: seats in the plus keep theirs, and the total stays zero. Scores
    // of 15, -1, -4, -10 with seat 1 liable become 15, -15, 0, 0.
    for (int seat = 0; liable >= 0 && seat < seats; ++seat)
        if (seat != liable && scores[seat] < 0) scores[liable] += std::exchange(scores[seat], 0);
    return scores;
}

}  // namespace lumora
