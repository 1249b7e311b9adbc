// The rules of a game that no table offers today: nine cards are laid out in three rows, which must rise in
// strength from the head row to the tail row. The arrangement screen asks these and judges nothing itself.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora::ddz {

inline constexpr int way_count = 3, way_cards_num = 3;  // rows, and cards in each

// What a row can be, rising. Equal ones compare by their cards from the highest; ace-2-3 is the lowest
// straight.
namespace cards_type {
enum : int { high_card, pair, straight, flush, triple, straight_flush, count };
}

namespace special_cardtype {
enum : int { all_red = 1, all_black, three_straights };
}

using three_rows = std::array<card_bytes, way_count>;  // the head row first

struct arrangement {
    three_rows combination;
    std::array<int, way_count> card_type;
    bool special;
};

struct verdict {
    bool is_legal;
    std::vector<int> sepcial_type;
};

card_bytes sort_card_by_max(card_bytes hand);  // aces first

// By type, each way in which the hand holds it: two cards for a pair, else three.
std::array<std::vector<card_bytes>, cards_type::count> calc_all_common_card_type(const card_bytes& hand);

// Up to three cards as their row shows them: what counts most comes first.
card_bytes calc_common_card_type_for_way(const card_bytes& row);

// The best first, five at most, and no two with the same types. None unless the hand has nine cards.
std::vector<arrangement> calc_recommend_card_type(const card_bytes& hand, bool head_counts_double);

verdict calc_special_card_type_for_combination(const three_rows& rows);

}  // namespace lumora::ddz
