// What the server says of a Chu Dadi round, as plain records: read once, from the schema or from JSON.
#pragma once

#include "table/cards/card_logic.h"

namespace lumora::cdd {

// Cards that the viewer may not see are zeros.
struct seat_cards {
    int position = -1;
    card_bytes handCards;
    card_bytes changeCards = {};  // what he played last
};

struct round_start {
    int currentRound = 0;
    int zhuangPos = -1;
    int nextDiscardPos = -1;  // who leads
    std::vector<seat_cards> users;
};

// A play, or a pass when it has no cards.
struct turn_taken {
    int userId = 0;
    int nextPlayer = -1;  // a seat
    int lastPlayer = 0;   // the user whose play stands
    card_bytes changeCards = {};
    card_bytes handCards = {};  // after a play
};

struct player_result {
    int userId = 0;
    int position = -1;
    std::string nickname;
    std::int64_t currentScore = 0, totalScore = 0, coin = 0;
    card_bytes handCards;
    std::vector<std::string> billingDetails;
    bool isChengBao = false;          // pays for the others
    std::optional<std::int64_t> had;  // his coins or total before the round, if he was in the room
};

struct round_end {
    std::vector<player_result> users;
};

// A round as a room's answer tells it.
struct running_round {
    int discardPos = -1;  // whose play stands; none before the first
    int nextDiscardPos = -1;
    std::vector<seat_cards> users;
};

}  // namespace lumora::cdd
