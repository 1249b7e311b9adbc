// The hands at a live table: the bottom one in a row, the others as one back with a count, and the lamp of a
// seat that is down to one card. Owned by the table's view.
#pragma once

#include "chudadi/messages/moves.h"
#include "chudadi/panels.h"
#include "chudadi/rules/cards.h"
#include "table/cards/card_rows.h"
#include "table/cards/warning_lamps.h"

namespace lumora::cdd {

class hands {
public:
    hands(node& table, node& layer_effect);

    // Keeps the hands and lets their cards fly. Gives the seconds after which they are to be laid out.
    double send_card(const std::vector<seat_cards>& users);
    void lay_out_all();

    void show_hand_cards(int panel, card_bytes cards);
    void set_order(CDD::SORT_TYPE by);  // lays the own hand out anew

    const card_bytes& of(int panel) const { return hand_card_datas[panel]; }
    bool isLastCard() const;  // of the seat after the player's
    node& box(int panel) const { return seat_node(table, "auto_card_pos", panel); }

    void showTuoshowView(int panel);  // the badge of the seat that went out; 0: of none
    void show_leader(int panel);      // the diamond 3 slides onto his portrait
    void remove_warning_action() { lamps.remove_warning_action(); }
    void clear();  // all but the lamps

private:
    label& count(int panel) const { return seat_node<label>(table, "auto_card_num", panel); }
    node& portrait(int panel) const { return seat_node(table, "auto_user_portrait_", panel); }
    void show_others_hand(int panel);
    void play_warning_action(int panel);

    node& table;
    warning_lamps lamps;
    std::array<card_bytes, all_panels.size() + 1> hand_card_datas;  // by panel
    CDD::SORT_TYPE order = CDD::SORT_TYPE::NUMBER;
    handle<> leader_mark;
};

}  // namespace lumora::cdd
