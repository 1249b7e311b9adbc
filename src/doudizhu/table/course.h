// The course of a round at the table: deal, calls, landlord, plays, and the same drawn at once from a
// snapshot. It is the only one who writes the round's state, and has the others draw it. Owned by the table's
// view.
#pragma once

#include "doudizhu/table/dealing.h"
#include "doudizhu/table/own_turn.h"
#include "doudizhu/table/turn_sweeps.h"
#include "table/cards/warning_lamps.h"
#include "table/table_screen.h"

namespace lumora::ddz {

class course {
public:
    course(table_screen& table, const ddz_config& config, const carrier& sender);

    void game_start(const round_deal& deal);
    void call_score(const landlord_call& call);
    void rob_landlord_end(const landlord_found& landlord);
    void open_card(const open_hand& shown);
    void play_card(const turn_taken& turn);

    // The cards stay; nobody has a turn any more.
    void stop_play();
    // What the others had left, face up.
    void play_game_pushcard_look(const round_outcome& result);

    // Both at any moment, and as often as one likes.
    void clear_scene();
    void restore(round_snapshot snapshot);

    felt& cloth() { return on_felt; }
    own_turn& turn() { return mine; }

private:
    void restore_calls(const round_snapshot& snapshot);
    void restore_play(const round_snapshot& snapshot);
    bool is_of_trick(const seat_cards& seat, int next) const;
    void restore_scores(const round_snapshot& snapshot);

    bool hands_may_open() const;  // between calls and play
    void give_turn(int seat);
    void name_landlord(int seat, int wild_card, const card_bytes& bottom);
    void show_landlord_icon(int seat);
    void send_card_directly(const std::vector<seat_cards>& seats);
    void show_hand(int seat);
    void take_rest_of_hand(const turn_taken& turn, int seat);
    void show_play(int seat, const card_bytes& cards);
    void show_leftcard_tips();

    table_screen& table;
    const ddz_config& config;
    round_state round;
    felt on_felt;
    own_turn mine;
    dealing dealer;
    turn_sweeps sweeps;
    warning_lamps lamps;
};

void show_round_number(table_screen& table, int currentRound, int totalRound);

}  // namespace lumora::ddz
