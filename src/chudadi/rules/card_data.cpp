/*
 * Keeps a player's hand and two sets of hints on it: the combinations it holds, by type, and those
 * that beat what was played. setTipsData() has to come first, since the comparison draws on its
 * hand and combinations. setCompareTipsData() then rebuilds the winning hints and, from those that
 * remain, the cards to light. Both kinds of hint are handed out one at a time, going round in a
 * circle.
 */
#include "chudadi/rules/card_data.h"

namespace lumora::CDD {

namespace {

std::vector<combination> single_cards(const cards& list) {
    std::vector<combination> singles;
    for (const card& each : list) singles.push_back({C_TYPES::emHighCard, {each}});
    return singles;
}

const std::vector<combination>& of_type(const combinations& all, C_TYPES type) {
    static const std::vector<combination> none;
    const auto found = all.find(type);
    return found == all.end() ? none : found->second;
}

}  // namespace

const combinations& CardData::setTipsData(const card_bytes& bytes) {
    hand = setStrListToData(bytes);
    std::erase(hand, card{});  // a watcher sees backs
    all_tips_datas = getAllCardTipsData(hand);
    initTipsIndex();
    return all_tips_datas;
}

// Each call gives the next combination of the type: with three, indexes 0, 1, 2 and then 0 again.
// Asking for another type starts at 0. The test for an empty list must come before the modulo,
// which would divide by zero.
std::optional<card_bytes> CardData::getNextTipsData(C_TYPES type) {
    const auto& offered = of_type(all_tips_datas, type);
    if (!tips_z_index_data || tips_z_index_data->type != type) tips_z_index_data = {type, 0};
    if (offered.empty()) return {};
    return setDataListToStr(offered[tips_z_index_data->next++ % offered.size()].zhuCards);
}

void CardData::setMyTurnCompareType(C_TYPES type) {
    if (tips_z_index_data && tips_z_index_data->type == type) initTipsIndex();
}

void CardData::setCompareTipsData(const card_bytes& played, bool is_last_card, bool only_special) {
    all_can_out_tips = getCompareCardDataTips(setStrListToData(played), getCardTypeByCards(played));
    if (only_special)
        std::erase_if(all_can_out_tips, [](const combination& tip) {
            return tip.cardType != C_TYPES::emTieZhi && tip.cardType != C_TYPES::emStraightFlush;
        });
    // Where one single card is a hint, all hints are.
    if (is_last_card && !all_can_out_tips.empty() && all_can_out_tips.back().cardType == C_TYPES::emHighCard)
        all_can_out_tips = {all_can_out_tips.back()};
    initCanOutIndex();

    all_can_out_cards.clear();
    for (const combination& tip : all_can_out_tips) light(tip);
}

std::vector<combination> CardData::getCompareCardDataTips(const cards& played, C_TYPES type) const {
    if (type == C_TYPES::emUnkoun) return single_cards(hand);
    auto tips = better_of_type(played, type);
    // Below emStraight a play is beaten only by its own type. From there on, the combinations of
    // higher types win as well, and are added without a comparison.
    if (type < C_TYPES::emStraight) return tips;
    for (const auto& [higher, all] : all_tips_datas)
        if (higher > type) tips.insert(tips.end(), all.begin(), all.end());
    return tips;
}

// The two decides among A2345, and straights take the lowest suits: without the twos that lose, one that wins
// is found.
cards CardData::may_win_as_straight(const cards& played) const {
    // Works on a copy: the hand itself must keep its twos for other hints.
    cards winning = hand;
    const card top = std::ranges::max(played);
    if (isA2345Shun(played))
        std::erase_if(winning, [&](const card& each) { return each.number == top.number && each < top; });
    return winning;
}

std::vector<combination> CardData::better_of_type(const cards& played, C_TYPES type) const {
    std::vector<combination> tips;
    if (type == C_TYPES::emHighCard) {
        tips = single_cards(hand);
    } else if (type == C_TYPES::emStraight || isA2345Shun(played)) {
        // Straights are built anew because the stored ones may use suits too low to win. tips is a
        // copy, so the erase below leaves all_tips_datas whole.
        tips = of_type(allShunZi(may_win_as_straight(played), true), type);
    } else {
        tips = of_type(all_tips_datas, type);
    }
    std::erase_if(tips, [&](const combination& tip) { return !beats(type, tip.zhuCards, played); });
    return tips;
}

// May leave no hint at all; getNextCanOutCards() then gives nothing. The cards already lit stay as
// they are.
void CardData::keep_tips_with(int byte) {
    std::erase_if(all_can_out_tips, [wanted = strToData(byte)](const combination& tip) {
        return std::ranges::count(tip.zhuCards, wanted) == 0;
    });
    initCanOutIndex();
}

std::optional<card_bytes> CardData::getNextCanOutCards() {
    if (all_can_out_tips.empty()) return {};
    return setDataListToStr(all_can_out_tips[all_can_out_index++ % all_can_out_tips.size()].zhuCards);
}

// Hints name one choice of suits where the player has several: their cards stay bright, too.
void CardData::light(const combination& tip) {
    const auto all_of_number = [&](const card& each) { light_number(each.number); };
    switch (tip.cardType) {
        case C_TYPES::emTieZhi: std::ranges::for_each(hand, all_of_number); break;  // anything completes it
        case C_TYPES::emFullHouse:
            // A number held only once can be neither the three nor the pair, so this hint does not
            // light it.
            for (const card& each : hand)
                if (std::ranges::count(hand, each.number, &card::number) >= 2) light_number(each.number);
            break;
        case C_TYPES::emSantiao: light_number(tip.zhuCards.front().number); break;
        case C_TYPES::emStraight:
            // The other numbers are lit in every suit held, but of the last only the very card in
            // the hint, since its suit can decide the comparison.
            std::for_each(tip.zhuCards.begin(), tip.zhuCards.end() - 1, all_of_number);
            all_can_out_cards.insert(dataToStr(tip.zhuCards.back()));
            break;
        default:
            for (const card& each : tip.zhuCards) all_can_out_cards.insert(dataToStr(each));
    }
}

void CardData::light_number(int number) {
    for (const card& each : hand)
        if (each.number == number) all_can_out_cards.insert(dataToStr(each));
}

}  // namespace lumora::CDD
