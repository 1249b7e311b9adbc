// The player's own tiles: what he holds, whether he may discard, and the marks that help him choose. His
// discard is drawn at once and sent afterwards; until the server has answered there is no saved hand, and
// without one nothing unlocks it. Owned by the table's view.
#pragma once

#include "mahjong/model/moves.h"
#include "mahjong/play/table_parts.h"

namespace lumora::mahjong {

class own_hand {
public:
    explicit own_hand(table_parts& parts);

    // What the server has said of it.
    void restore(const seat_snapshot& seat);
    void has_drawn(const draw_move& move);
    void has_claimed(const claim_move& move);
    void has_discarded(const discard_move& move);

    void allow_discard(bool yes);  // if nothing else forbids it
    void follow_trusteeship();
    void clear();

    bool awaits_answer() const { return sent_ahead.has_value(); }
    bool is_held() const { return isActionLock; }  // by the server: no discard, no menu

    // The banker is told to begin, when he has not done so a second after his first draw.
    void checkIsMyFirstOutCard();
    bool isZhuangFirst = false;

private:
    void save_my_cards(const seat_tiles& cards, const hu_hints& hints);
    void show(bool last_apart);
    void out_card_event(int code);
    void attached_flag_for_mj(int position, mj_card& tile) const;
    bool has_turn() const;

    table_parts& parts;

    std::optional<seat_tiles> my_cards;
    hu_hints huhintList;
    std::optional<int> sent_ahead;    // the discard that is drawn and not answered
    std::optional<int> only_discard;  // he has declared ready, and may not change his hand
    bool isActionLock = false;
};

}  // namespace lumora::mahjong
