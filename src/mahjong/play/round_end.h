// From a round's result to its panel: the hands are laid open, the winner's patterns named, the horses
// turned, the coins fly. The next deal may come at any moment of it. Owned by the table's view.
#pragma once

#include "mahjong/play/round_play.h"

namespace lumora::mahjong {

class round_end {
public:
    round_end(table_parts& parts, round_play& play);

    void game_round_end(const round_outcome& round);

    // Drops a pending result, with its panel and all that was still to come of it.
    void clearAllRound();

private:
    void take_players(const round_outcome& round);
    double run_sequence(const round_outcome& round);
    void push_cards_down(const round_outcome& round);
    void play_add_score(const round_outcome& round);
    void open_panel();

    void fly_coins(const round_outcome& round);
    void fly_coins(node& loser, node& winner);
    void update_user_score(const round_outcome& round);

    table_parts& parts;
    round_play& play;
    node& stage;  // runs the sequence, and holds the coins
};

}  // namespace lumora::mahjong
