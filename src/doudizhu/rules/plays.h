// What a set of cards is as a play of Dou Dizhu, and whether it beats the one on the table. The server
// decides what may be played; the tables name plays by this and hint at answers.
#pragma once

#include "doudizhu/rules/cards.h"

namespace lumora {

enum class card_type {
    CT_ERROR = 0,  // no play
    CT_SINGLE = 1,
    CT_DOUBLE = 2,
    CT_THREE = 3,
    CT_SINGLE_LINE = 4,          // five or more in a row, up to the ace
    CT_DOUBLE_LINE = 5,          // three pairs or more in a row
    CT_THREE_LINE = 6,           // a plane: triples in a row
    CT_THREE_LINE_TAKE_ONE = 7,  // triple or plane with a card for each triple
    CT_THREE_LINE_TAKE_TWO = 8,  // with a pair for each
    CT_FOUR_LINE_TAKE_ONE = 9,   // four with two cards
    CT_FOUR_LINE_TAKE_TWO = 10,  // with two pairs
    CT_RUAN_BOMB = 11,           // soft bomb: a four with the help of wild cards
    CT_BOMB_CARD = 12,
    CT_LAIZI_BOMB = 13,    // four wild cards
    CT_MISSILE_CARD = 14,  // the rocket: both jokers
};

// A play, reduced to what decides between two of them.
struct ranked_play {
    card_type type = card_type::CT_ERROR;
    int cards = 0;
    int value = 0;  // logic value of the highest card in its main group
};

// Wild cards count at face value here; one that stands for another rank has to come as its substitute.
ranked_play rank_play(const card_bytes& play, int wild_card);
card_type api_get_type(const card_bytes& play, int wild_card);

inline bool is_bomb(card_type type) { return type >= card_type::CT_RUAN_BOMB; }  // the rocket too

// Two triples or more in a row, whatever they carry.
inline bool is_plane(const ranked_play& play) {
    return play.type >= card_type::CT_THREE_LINE && play.type <= card_type::CT_THREE_LINE_TAKE_TWO &&
           play.cards >= 6;
}

enum class play_refusal { none, no_play, other_type, too_low };

// Why mine does not beat what was played; `none` when it does.
play_refusal refuse_play(const ranked_play& played, const ranked_play& mine);
bool api_compare_card(const card_bytes& played, const card_bytes& mine, int wild_card);

}  // namespace lumora
