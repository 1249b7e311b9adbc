// How bots play Dou Dizhu: plainly, and with every kind of play that a hand happens to hold.
#include "doudizhu/dormant/shown_play.h"
#include "doudizhu/rules/turn.h"
#include "stand_in/doudizhu/round.h"

namespace lumora {

namespace {

constexpr int two = 15;  // its logic value; no run reaches it

using by_rank = std::map<int, card_bytes>;

int high_card_points(const card_bytes& hand) {
    int points = 2 * int(api_analyse_card_data(hand).fours.size());
    for (const int card : hand) points += std::max(GetLogicValue(card) - two + 1, 0);
    return points;
}

// So many of each rank, from the lowest one upwards for as long as the hand goes along.
card_bytes run_from_lowest(const by_rank& held, int each) {
    card_bytes run;
    for (int value = held.begin()->first; held.contains(value) && std::ssize(held.at(value)) >= each;
         ++value) {
        if (value >= two && !run.empty()) break;
        run.insert(run.end(), held.at(value).begin(), held.at(value).begin() + each);
    }
    return run;
}

// With the lowest singles or pairs, one for each triple.
card_bytes with_wings(card_bytes triples, const by_rank& held, std::size_t size) {
    const std::size_t full = triples.size() / 3 * (3 + size);
    for (const auto& [value, cards] : held)
        if (cards.size() == size && triples.size() < full)
            triples.insert(triples.end(), cards.begin(), cards.end());
    return triples;
}

card_bytes longest_low_combination(const card_bytes& hand, int wild_card) {
    if (!api_get_card_types(hand, wild_card).empty()) return hand;
    by_rank held;
    for (const int card : hand)
        if (!is_wild(card, wild_card)) held[GetLogicValue(card)].push_back(card);

    card_bytes longest = held.begin()->second;
    const card_bytes triples = run_from_lowest(held, 3);
    for (const card_bytes& choice : {run_from_lowest(held, 1), run_from_lowest(held, 2), triples,
                                     with_wings(triples, held, 1), with_wings(triples, held, 2)})
        if (choice.size() > longest.size() && api_get_type(choice, wild_card) != card_type::CT_ERROR)
            longest = choice;
    return longest;
}

}  // namespace

int bots_call(const ddz_round& round) {
    const int points = high_card_points(round.seats.at(round.turn).hand);
    if (round.for_two()) return points >= 3 + round.conceded;
    const int worth = std::min(points / 2 - 1, 3);
    return worth > round.highest_call ? worth : 0;
}

card_bytes bots_play(const ddz_round& round) {
    const card_bytes& hand = round.seats.at(round.turn).hand;
    if (round.leads()) return longest_low_combination(hand, round.wild_card);
    const auto tips = getTipsCard(hand, round.to_beat(), round.wild_card).tips_cards;
    if (tips.empty()) return {};
    const auto raised = cards_to_raise(tips.front(), hand, round.wild_card);
    return {raised.begin(), raised.end()};
}

}  // namespace lumora
