// The own hand under the player's fingers: taps and swipes, the double tap, the seven type buttons, the sort
// button, the next hint, and the grey of cards that can't follow. A watcher's does nothing. Owned by the
// table's view.
#pragma once

#include "chudadi/rules/card_data.h"
#include "chudadi/table/hands.h"
#include "chudadi/table/hint_strip.h"
#include "table/cards/card_selection.h"

namespace lumora::cdd {

class hand_help {
public:
    // `changed`: other cards may stand now.
    hand_help(table_screen& table, hands& held, std::function<void()> changed);

    void updateMyAllCardTips();  // the hand is a new one
    void hide_type_buttons();

    // The player's turn: with nothing to beat, he may play anything.
    void begin_turn(const card_bytes& to_beat, bool next_has_one);
    void end_turn();
    void raise_diamond_3();  // with its hint, if he holds it

    bool raise_next_tip();  // false when nothing beats the table
    void sit_dowmcards() { select_new_card_tips({}); }
    card_bytes getSelectCards() const { return selection.getSelectCards(); }

private:
    void hear_hand(const touch& ended, bool beside);
    void hear_free_tap();  // on no card
    void initCardTypeTipsClick();
    void raise_next_of(CDD::C_TYPES type);
    void switch_order();
    void select_new_card_tips(const card_bytes& cards);
    void updateCanShowCardColor();
    button& type_button(CDD::C_TYPES type) const;

    table_screen& table;
    hands& held;
    std::function<void()> changed;
    card_selection selection;
    hint_strip strip;
    CDD::CardData cardData;
    bool follows = false;  // it is his turn, and there is a play to beat
    std::optional<double> touch_click_time;
};

}  // namespace lumora::cdd
