/*
 * Card bytes become cards that compare in the order of the game, and plays are typed, compared,
 * sorted and voiced on that ground. setStrListToData converts and sorts a list, and the typing
 * relies on that order. getCardTypeByCards names a play, follows weighs the types of two plays of
 * equal size, and beats decides between two of one type. Nothing is kept between calls.
 */
#include "chudadi/rules/cards.h"

#include <bitset>

namespace lumora::CDD {

namespace {

// A byte is sixteen times the suit plus a face, and a face's place here plus one is the card's
// number. So 50, three times 16 plus 2, is the two of spades: number 13, color 4.
constexpr std::array ALL_CARDS{3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 1, 2};  // faces, lowest first
constexpr int colors = 4;

// Numbers, not faces: 1 2 3 4 13 are 3 4 5 6 and the two. The order matters to allShunZi, which
// varies the suit of the fifth entry.
constexpr straight straight_23456{1, 2, 3, 4, 13}, straight_A2345{1, 2, 12, 13, 3};
constexpr int ordinary_straights = 8;  // up to 10 J Q K A; the two ends no straight

using numbers = std::bitset<14>;

numbers numbers_of(const cards& list) {
    numbers held;
    for (const card& each : list) held.set(each.number);
    return held;
}

bool holds(const numbers& held, const straight& which) {
    return std::ranges::all_of(which, [&](int number) { return held[number]; });
}

struct most {
    int count, number;
    friend auto operator<=>(const most&, const most&) = default;
};

// The count is compared before the number, so a full house yields its triple: 4 4 4 9 9 gives
// count 3 and number 2, not the higher nines.
most getMaxSameNumber(const cards& list) {
    most found{};
    for (const card& each : list)
        found = std::max(
            found, {static_cast<int>(std::ranges::count(list, each.number, &card::number)), each.number});
    return found;
}

C_TYPES type_of_five(const cards& play) {
    using enum C_TYPES;
    const bool flush = of_one_color(play);
    if (!getAllShunziByNumber(play).empty()) return flush ? emStraightFlush : emStraight;
    if (flush) return emTonghua;
    // Five cards of two numbers split 4+1 or 3+2, so the largest group tells the two types apart.
    if (numbers_of(play).count() != 2) return emUnkoun;
    return getMaxSameNumber(play).count == 4 ? emTieZhi : emFullHouse;
}

// An A2345 beats every other straight. Otherwise the highest card decides, the two of a 23456 among them.
bool compareShunzi(const cards& mine, const cards& played) {
    // A 23456 needs no case of its own: its two, number 13, outranks even the ace, 12, of 10 J Q K
    // A. Between equal top numbers the suit decides.
    if (isA2345Shun(mine) != isA2345Shun(played)) return isA2345Shun(mine);
    return std::ranges::max(mine) > std::ranges::max(played);
}

// The suit comes first, whatever the cards.
bool compareTonghua(const cards& mine, const cards& played) {
    // In a flush the highest card carries both suit and top number. Spades up to the nine, (4, 7),
    // beat hearts with a two, (3, 13).
    const card my_top = std::ranges::max(mine), their_top = std::ranges::max(played);
    return std::pair(my_top.color, my_top.number) > std::pair(their_top.color, their_top.number);
}

}  // namespace

card strToData(int byte) {
    const auto face = std::ranges::find(ALL_CARDS, byte % 16);
    // Face 0 is not in the list, so a face-down 0 becomes the empty card, as does a byte outside
    // the four suits.
    if (byte < 0 || byte / 16 >= colors || face == ALL_CARDS.end()) return {};
    return {static_cast<int>(face - ALL_CARDS.begin()) + 1, byte / 16 + 1};
}

int dataToStr(card of) { return (of.color - 1) * 16 + ALL_CARDS[of.number - 1]; }

cards setStrListToData(const card_bytes& bytes) {
    cards list(bytes.size());
    std::ranges::transform(bytes, list.begin(), strToData);
    std::ranges::sort(list);
    return list;
}

card_bytes setDataListToStr(const cards& list) {
    card_bytes bytes(list.size());
    std::ranges::transform(list, bytes.begin(), dataToStr);
    return bytes;
}

std::vector<straight> getAllShunziByNumber(const cards& among) {
    const numbers held = numbers_of(among);
    std::vector<straight> found;
    for (int low = 1; low <= ordinary_straights; ++low)
        if (const straight run{low, low + 1, low + 2, low + 3, low + 4}; holds(held, run))
            found.push_back(run);
    for (const straight& special : {straight_23456, straight_A2345})
        if (holds(held, special)) found.push_back(special);
    return found;
}

bool is23456Shun(const cards& five) { return five.size() == 5 && holds(numbers_of(five), straight_23456); }
bool isA2345Shun(const cards& five) { return five.size() == 5 && holds(numbers_of(five), straight_A2345); }

bool of_one_color(const cards& list) {
    return std::ranges::all_of(list, [&](const card& each) { return each.color == list.front().color; });
}

C_TYPES getCardTypeByCards(const card_bytes& play) {
    using enum C_TYPES;
    const cards list = setStrListToData(play);
    // Sorting has put empty cards first, so a look at the front finds one anywhere in the play.
    if (list.empty() || list.front() == card{}) return emUnkoun;
    if (list.size() == 5) return type_of_five(list);
    if (list.size() > 3 || list.front().number != list.back().number) return emUnkoun;
    return std::array{emHighCard, emOnePair, emSantiao}[list.size() - 1];
}

bool beats(C_TYPES type, const cards& mine, const cards& played) {
    switch (type) {
        case C_TYPES::emUnkoun: return false;
        case C_TYPES::emStraight:
        case C_TYPES::emStraightFlush: return compareShunzi(mine, played);
        case C_TYPES::emTonghua: return compareTonghua(mine, played);
        case C_TYPES::emFullHouse:
        // Both sides have the same count here, so the number of the triple or the four decides.
        case C_TYPES::emTieZhi: return getMaxSameNumber(mine) > getMaxSameNumber(played);
        default: return std::ranges::max(mine) > std::ranges::max(played);
    }
}

bool follows(const card_bytes& mine, const card_bytes& played) {
    if (mine.size() != played.size()) return false;
    const C_TYPES type = getCardTypeByCards(mine), standing = getCardTypeByCards(played);
    return type != standing ? type > standing : beats(type, setStrListToData(mine), setStrListToData(played));
}

card_bytes sortHoldCardTiles(card_bytes hand, SORT_TYPE by) {
    std::ranges::stable_sort(hand, std::greater(), [by](int byte) {
        const card of = strToData(byte);
        return by == SORT_TYPE::COLOR ? std::pair(of.color, of.number) : std::pair(of.number, of.color);
    });
    return hand;
}

card_bytes getSpecialSort(card_bytes play) {
    const cards list = setStrListToData(play);
    // Expects the highest number first: 2 A 5 4 3 turns into 5 4 3 2 A, and below 2 6 5 4 3 into 6
    // 5 4 3 2.
    if (isA2345Shun(list)) std::ranges::rotate(play, play.begin() + 2);
    if (is23456Shun(list)) std::ranges::rotate(play, play.begin() + 1);
    return play;
}

std::string playCardTypeSound(const card_bytes& play, bool women) {
    using enum C_TYPES;
    const auto named = [women](std::string_view start, std::string rest) {
        return "card/" + std::string(start) + (women ? "_f_" : "_m_") + rest + ".mp3";
    };
    // Runs after the play is recognised, so there is a front card. A pair of kings with women set
    // gives card/c_f_K2.mp3.
    const auto first = [&] { return std::string(1, "?123456789TJQK"[play.front() % 16]); };
    switch (getCardTypeByCards(play)) {
        case emHighCard: return named("c", first());
        case emOnePair: return named("c", first() + "2");
        case emSantiao: return named("v", "w1_03");
        case emStraight: return named("v", "w1_02");
        case emTonghua: return named("v", "w1_04");
        case emFullHouse: return named("v", "w1_05");
        case emTieZhi: return named("v", "w1_06");
        case emStraightFlush: return named("v", "w1_07");
        case emUnkoun: break;
    }
    return {};
}

}  // namespace lumora::CDD
