// The deal as the player sees it: from a pack to three seats, or for two from a row with one card face up. It
// only shows what the round's state holds already. Owned by the course of the game.
#pragma once

#include "doudizhu/table/felt.h"

namespace lumora::ddz {

class dealing {
public:
    dealing(node& root, const ddz_config& config, felt& cloth);

    // On empty boxes. `ended` comes once the own hand is sorted.
    void start(const round_deal& deal, std::function<void()> ended);

    // Nothing more comes of it, and the hand takes touches. Whoever calls lays the hands out, or clears them.
    void cancel();

private:
    void send_card(const round_deal& deal, std::function<void()> sort);
    void send_card_two(const round_deal& deal, std::function<void()> sort);
    void show_middle_row(const round_deal& deal);
    void part_middle_row(const round_deal& deal);

    const ddz_config& config;
    felt& cloth;
    node& stage;  // holds the middle row, and all that is still to come
};

// For two it is whoever holds the open card. Where no hand shows it, as the other's may come face down, the
// server's word counts.
int first_caller(const round_deal& deal);

}  // namespace lumora::ddz
