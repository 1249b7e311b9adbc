// The course of a round on the screen: the table drawn from a snapshot, and each move after it. It hears the
// moves itself. Owned by the table's view.
#pragma once

#include "mahjong/play/own_hand.h"

namespace lumora::mahjong {

class round_play {
public:
    explicit round_play(table_parts& parts);

    // For a deal, an entry and a re-entry alike, at any moment and any number of times.
    void render_game_start_scene(const snapshot& info, bool is_deal);

    void end_turns();     // nobody is to act, nothing is offered; the tiles stay
    void initGameView();  // and they go too

private:
    void render_users_card(const snapshot& info);
    void render_seat(int position, seat_snapshot seat);
    void show_operator_tips(const snapshot& info);
    void give_turn(int position);

    void user_fell_card_ack(const draw_move& move);
    void user_out_card_ack(const discard_move& move);
    void user_operator_push(const discard_move& move);
    void user_operator_ack(const claim_move& move);
    void announce(int position, const claim_move& move);
    void user_pass_ack(const pass_move& move);
    void update_count_down(const count_down& push);

    table_parts& parts;
    own_hand hand{parts};
    bool win_is_called = false;
};

}  // namespace lumora::mahjong
