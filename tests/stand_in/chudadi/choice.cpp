/*
 * Judges and picks plays for a hand by way of the game's own card rules: whether a play may
 * follow, what the first hint is, and what to lead with.
 */
#include "stand_in/chudadi/choice.h"

#include "chudadi/rules/card_data.h"

namespace lumora {

using namespace CDD;

bool cdd_may_follow(const card_bytes& play, const card_bytes& to_beat) {
    if (to_beat.empty()) return getCardTypeByCards(play) != C_TYPES::emUnkoun;
    return follows(play, to_beat);
}

card_bytes cdd_first_hint(const card_bytes& hand, const card_bytes& to_beat, bool next_has_one) {
    CardData help;
    help.setTipsData(hand);
    help.setCompareTipsData(to_beat, next_has_one);
    return help.getNextCanOutCards().value_or(card_bytes());
}

// A `with` other than 0 must be in the play; if no combination has it, that card is led alone.
card_bytes cdd_lead(const card_bytes& hand, int with, bool next_has_one) {
    const auto rank = [](const combination& one) {
        // The smaller tuple wins: more cards first, then the lower smallest card, then the higher
        // type.
        return std::tuple(-std::ssize(one.zhuCards), std::ranges::min(one.zhuCards).number,
                          -int(one.cardType));
    };
    std::optional<combination> best;
    for (const auto& [type, all] : getAllCardTipsData(setStrListToData(hand)))
        for (const combination& one : all)
            if ((!with || std::ranges::count(one.zhuCards, strToData(with))) &&
                (!best || rank(one) < rank(*best)))
                best = one;
    if (best) return setDataListToStr(best->zhuCards);
    return with ? card_bytes{with} : cdd_first_hint(hand, {}, next_has_one);
}

}  // namespace lumora
