// What a round of Chu Dadi costs those who still hold cards.
#pragma once

#include "core/games/game_rules.h"
#include "table/cards/card_logic.h"

namespace lumora {

struct cdd_bill {
    std::int64_t points = 0;  // the cards left, times every factor
    int by_count = 1;         // the factor for their number alone
    std::vector<std::string> billingDetails;
};

cdd_bill bill_for(const card_bytes& left, const game_rules& rules);

// By seat, adding up to zero. Who is `liable` pays what all losers would have.
std::vector<std::int64_t> cdd_scores(const std::vector<cdd_bill>& bills, int winner, int liable,
                                     const game_rules& rules);

}  // namespace lumora
