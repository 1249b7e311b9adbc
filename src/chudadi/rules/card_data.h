// What helps a player at a Chu Dadi table: how his hand is sorted, what he could play now, and the
// combinations behind the type buttons. The table's view owns one and tells it of every change of the hand
// and every play.
#pragma once

#include "chudadi/rules/combinations.h"

namespace lumora::CDD {

class CardData {
public:
    SORT_TYPE getSortType() const { return curSortType; }
    void setSortType(SORT_TYPE type) { curSortType = type; }

    // The hand has changed. Gives the types whose buttons have something to offer.
    const combinations& setTipsData(const card_bytes& hand);

    // Goes through the combinations of one type, round and round; nothing when there are none.
    std::optional<card_bytes> getNextTipsData(C_TYPES type);
    void initTipsIndex() { tips_z_index_data.reset(); }
    void setMyTurnCompareType(C_TYPES type);  // answering this one starts its button over

    // Somebody has played. Without a play to beat the player leads; with the next seat on its last card, of
    // the singles only the highest may be played. `only_special` leaves fours of a kind and straight flushes.
    void setCompareTipsData(const card_bytes& played, bool is_last_card = false, bool only_special = false);

    // The first lead of a round has to contain that card.
    void keep_tips_with(int byte);

    // Goes through what beats the play, round and round; nothing when nothing does.
    std::optional<card_bytes> getNextCanOutCards();
    void initCanOutIndex() { all_can_out_index = 0; }

    // The cards that take part in any of it: the others are greyed.
    const std::set<int>& getAllCanOutCards() const { return all_can_out_cards; }

private:
    std::vector<combination> getCompareCardDataTips(const cards& played, C_TYPES type) const;
    std::vector<combination> better_of_type(const cards& played, C_TYPES type) const;
    cards may_win_as_straight(const cards& played) const;
    void light(const combination& tip);
    void light_number(int number);

    SORT_TYPE curSortType = SORT_TYPE::NUMBER;
    cards hand;
    combinations all_tips_datas;

    struct cursor {
        C_TYPES type;
        std::size_t next;
    };
    std::optional<cursor> tips_z_index_data;

    std::vector<combination> all_can_out_tips;
    std::size_t all_can_out_index = 0;
    std::set<int> all_can_out_cards;
};

}  // namespace lumora::CDD
