// Chu Dadi's cards and hand types: what a play is and which of two of a kind is the better. Pure rules for
// the table, the replay and the hints. The server decides what may be played; this names it, shows it and
// hints at it.
#pragma once

#include <compare>

#include "table/cards/card_logic.h"

namespace lumora {

namespace CDD {

// The value is the level: among plays of five cards a higher one beats all of a lower one.
enum class C_TYPES {
    emUnkoun = 0,  // no play; four cards never are one
    emHighCard = 1,
    emOnePair = 2,
    emSantiao = 3,
    emStraight = 4,
    emTonghua = 5,    // flush
    emFullHouse = 6,  // 葫芦
    emTieZhi = 7,     // four of a kind with a fifth card
    emStraightFlush = 8,
};

enum class SORT_TYPE { NUMBER = 1, COLOR = 2 };

inline constexpr int every_card_num = 13;  // dealt to each player
inline constexpr int diamond_3 = 3;        // the byte of the lowest card

// In the order of the game: the higher number wins, then the higher suit.
struct card {
    int number = 0;  // 1 the three, 8 the ten, 11 the king, 12 the ace, 13 the two; 0 no card
    int color = 0;   // 1 diamonds, 2 clubs, 3 hearts, 4 spades

    friend auto operator<=>(const card&, const card&) = default;
};

using cards = std::vector<card>;

card strToData(int byte);
int dataToStr(card of);
cards setStrListToData(const card_bytes& bytes);  // lowest first
card_bytes setDataListToStr(const cards& list);   // in the order given

// Five numbers in the order in which hints list them: the two special ones start over behind the ace.
using straight = std::array<int, 5>;

// All whose numbers are there: the lowest first, 23456 and A2345 last.
std::vector<straight> getAllShunziByNumber(const cards& among);
bool is23456Shun(const cards& five);
bool isA2345Shun(const cards& five);

bool of_one_color(const cards& list);

C_TYPES getCardTypeByCards(const card_bytes& play);

// Whether mine beat the played cards, both being of this type.
bool beats(C_TYPES type, const cards& mine, const cards& played);

// Whether the one may be played on the other, by their types too.
bool follows(const card_bytes& mine, const card_bytes& played);

// As cards are shown: the highest first, and what lies face down last.
card_bytes sortHoldCardTiles(card_bytes hand, SORT_TYPE by = SORT_TYPE::NUMBER);

// A play in that order, but with A2345 and 23456 in theirs.
card_bytes getSpecialSort(card_bytes play);

// The voice of a play, below the game's folder of sounds; empty for none.
std::string playCardTypeSound(const card_bytes& play, bool women);

}  // namespace CDD

}  // namespace lumora
