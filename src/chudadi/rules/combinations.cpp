/*
 * A hand is grouped by number and by suit, and the combinations its hints offer are built from
 * those groups. allShunZi makes straights and straight flushes; getAllCardTipsData starts from its
 * result and adds the other types to the same map. A type gets its key with its first combination,
 * so a missing key means the hand has none. Cards need a real suit, since the grouping by suit
 * indexes with it.
 */
#include "chudadi/rules/combinations.h"

namespace lumora::CDD {

namespace {

constexpr int highest_number = 13;

// Each number's cards, the lowest suit first.
using by_number = std::array<cards, highest_number + 1>;

by_number getListByNumber(cards hand) {
    std::ranges::sort(hand);
    by_number held;
    for (const card& each : hand) held[each.number].push_back(each);
    return held;
}

std::array<cards, 4> getAllCardsListByColor(cards hand) {
    std::ranges::sort(hand);
    std::array<cards, 4> suits;
    for (const card& each : hand) suits[each.color - 1].push_back(each);
    return suits;
}

cards lowest(const cards& of, std::ptrdiff_t count) { return {of.begin(), of.begin() + count}; }

void insertResultByType(combinations& into, C_TYPES type, cards first, const cards& second = {}) {
    first.insert(first.end(), second.begin(), second.end());
    into[type].push_back({type, std::move(first)});
}

void allDuizi(combinations& into, const by_number& held) {
    for (const cards& same : held)
        for (std::size_t one = 0; one < same.size(); ++one)
            for (std::size_t other = one + 1; other < same.size(); ++other)
                insertResultByType(into, C_TYPES::emOnePair, {same[one], same[other]});
}

// A suit of six cards gives three flushes: the lowest four with the fifth or the sixth, and the
// next four with the sixth. Straight flushes are left out, as allShunZi lists them under their own
// type.
void allTonghua(combinations& into, const cards& hand) {
    for (const cards& suit : getAllCardsListByColor(hand))
        for (std::size_t start = 0; start + 4 < suit.size(); ++start)
            for (std::size_t fifth = start + 4; fifth < suit.size(); ++fifth) {
                cards flush(suit.begin() + start, suit.begin() + start + 4);
                flush.push_back(suit[fifth]);
                if (getAllShunziByNumber(flush).empty()) insertResultByType(into, C_TYPES::emTonghua, flush);
            }
}

// Single cards complete it, so that no pair or triple is torn; without any, the lowest suit of another
// number.
cards fifth_cards(const by_number& held, const cards& four) {
    cards singles, others;
    for (const cards& same : held) {
        if (same.size() == 1) singles.push_back(same.front());
        if (!same.empty() && same.front().number != four.front().number) others.push_back(same.front());
    }
    // With nothing in the hand beside the four, the result is empty and allTieZhi offers no play,
    // as four cards alone are none.
    if (!singles.empty() || others.empty()) return singles;
    // Here others holds the lowest suit of each other number. Suit is weighed before number, so a
    // king of diamonds is given up before a five of clubs.
    return {
        std::ranges::min(others, {}, [](const card& each) { return std::pair(each.color, each.number); })};
}

void allTieZhi(combinations& into, const by_number& held) {
    for (const cards& four : held)
        if (four.size() == 4)
            for (const card& fifth : fifth_cards(held, four))
                insertResultByType(into, C_TYPES::emTieZhi, four, {fifth});
}

void allSantiao(combinations& into, const by_number& held) {
    for (const cards& same : held)
        if (same.size() >= 3) insertResultByType(into, C_TYPES::emSantiao, lowest(same, 3));
}

// Real pairs complete a triple before others are torn for it.
void allHulu(combinations& into, const by_number& held) {
    for (const cards& triple : held) {
        if (triple.size() < 3) continue;
        for (const cards& pair : held)
            if (pair.size() == 2) insertResultByType(into, C_TYPES::emFullHouse, lowest(triple, 3), pair);
        // A triple or a four lends its two lowest cards. Comparing addresses keeps a triple from
        // being paired with itself.
        for (const cards& other : held)
            if (other.size() >= 3 && &other != &triple)
                insertResultByType(into, C_TYPES::emFullHouse, lowest(triple, 3), lowest(other, 2));
    }
}

// The first of the four lower cards that the hand has in another suit, too.
void mix_suits(cards& five, const by_number& held) {
    for (int at = 0; at < 4; ++at)
        if (const cards& same = held[five[at].number]; same.size() > 1) {
            // The card replaced is the lowest suit of its number, so the second is another suit,
            // and one swap is enough to break the straight flush.
            five[at] = same[1];
            return;
        }
}

}  // namespace

combinations allShunZi(const cards& hand, bool mixed) {
    combinations found;
    for (const cards& suit : getAllCardsListByColor(hand))
        for (const straight& run : getAllShunziByNumber(suit)) {
            cards flush;
            for (const int number : run) flush.push_back({number, suit.front().color});
            insertResultByType(found, C_TYPES::emStraightFlush, flush);
        }

    const by_number held = getListByNumber(hand);
    for (const straight& run : getAllShunziByNumber(hand)) {
        cards four;
        // The first four stay at their lowest suit; 3 4 5 6 with two sevens thus gives two
        // straights, one per seven.
        for (int at = 0; at < 4; ++at) four.push_back(held[run[at]].front());
        for (const card& top : held[run[4]]) {
            cards five = four;
            five.push_back(top);
            if (mixed && of_one_color(five)) mix_suits(five, held);
            // Still of one suit when nothing could be swapped: those five are already listed as a
            // straight flush.
            if (!of_one_color(five)) insertResultByType(found, C_TYPES::emStraight, five);
        }
    }
    return found;
}

combinations getAllCardTipsData(const cards& hand) {
    const by_number held = getListByNumber(hand);
    combinations found = allShunZi(hand);
    allDuizi(found, held);
    allTonghua(found, hand);
    allTieZhi(found, held);
    allSantiao(found, held);
    allHulu(found, held);
    return found;
}

}  // namespace lumora::CDD
