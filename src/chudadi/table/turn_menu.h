// Pass, Tips and Play. It judges no play: the server does, and the menu stays until a push takes it away.
// Owned by the table's view.
#pragma once

#include "chudadi/messages/game_data.h"
#include "chudadi/table/hand_help.h"

namespace lumora::cdd {

enum class menu_kind { bt_OutCardMenu, bt_OperMenu };  // to lead, to follow

class turn_menu {
public:
    turn_menu(table_screen& table, hands& held, hand_help& help);

    void show_bt_with_name(menu_kind kind);
    void remove_bt_with_name();  // what was refused may be tried again from now on
    void follow_trusteeship();   // out of sight while the server plays for him
    void checkOutBtnEnable();

private:
    void renew();
    void play();
    void pass(pass_because why);
    void show_one_card_tip();

    table_screen& table;
    hands& held;
    hand_help& help;
    bool offered = false;
    handle<> offer;  // holds the layout's buttons
    handle<> one_card_tip;
    card_bytes last_card;     // the last move that was sent; a pass has none
    card_bytes refused_card;  // against the rules: it isn't sent again
};

}  // namespace lumora::cdd
