// The player's own part in a round: the cards that he raises, the menu that fits his turn, the hints, and
// sending what he chose. Owned by the course of the game.
#pragma once

#include "doudizhu/messages/carrier.h"
#include "doudizhu/table/action_menu.h"
#include "doudizhu/table/felt.h"
#include "table/cards/card_selection.h"

namespace lumora::ddz {

class own_turn {
public:
    own_turn(node& root, const ddz_config& config, const round_state& round, const felt& cloth,
             const carrier& sender);

    // The menu that the round's state asks for, anew; none when it is not his turn or he is played for.
    void offer();
    void withdraw();

    // The server has taken the seat over, or given it back. A menu that is still right stays as it is.
    void follow_trusteeship();

    void show_seconds(int seconds) { menu.show_seconds(seconds); }

private:
    void offer_answer();
    void select_card_tips();
    void pass(bool cannot_beat);
    void play();

    const ddz_config& config;
    const round_state& round;
    const felt& cloth;
    const carrier& sender;
    card_selection selection;
    action_menu menu;
    std::vector<card_bytes> tips_cards;
    std::size_t card_type_idx = 0;  // the hint that the next press raises
};

}  // namespace lumora::ddz
