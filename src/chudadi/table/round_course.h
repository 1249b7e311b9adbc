// One round on the table, from the deal to the last card: it owns all that lies there and passes the turn
// from seat to seat. It can be drawn from a room's answer at any moment. Owned by the table's view.
#pragma once

#include "chudadi/table/played_cards.h"
#include "chudadi/table/turn_clock.h"
#include "chudadi/table/turn_menu.h"

namespace lumora::cdd {

class round_course {
public:
    explicit round_course(table_screen& table);

    void deal(const round_start& start);
    void take_turn(const turn_taken& move);
    void end(const round_end& result);  // hands and plays stay in sight
    void clear_scene();

    // Draws what a snapshot names, whatever it calls the phase. One that names no hand tells nothing of the
    // round, and the cards stay as they lie.
    void send_card_directly(const running_round& round);

    void setCurOpTime(int seconds) { clock.setCurOpTime(seconds); }
    void follow_trusteeship() { menu.follow_trusteeship(); }
    bool has_show_hand_card() const;

private:
    void finish_deal();
    void show_play(int panel, const turn_taken& move);
    void give_turn(int seat, bool leads);
    void end_turn();

    table_screen& table;
    hands held;
    played_cards played;
    turn_clock clock;
    hand_help help;
    turn_menu menu;

    card_bytes out_card_datas;      // the play to beat
    std::optional<int> dealing_to;  // who will lead, while the cards fly
};

}  // namespace lumora::cdd
