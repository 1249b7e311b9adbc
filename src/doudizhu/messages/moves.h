// What the game server tells of a round of Dou Dizhu, whichever way it was carried. The two readers fill
// these records, and nothing behind them can tell which one it was. Seats count from 0, and -1 is nobody's.
#pragma once

#include "doudizhu/game_config.h"
#include "doudizhu/rules/cards.h"

namespace lumora::ddz {

inline bool is_table_seat(int seat) { return seat >= 0 && seat < ddz_config::max_user_count; }

template <class Entry>
void keep_seated(std::vector<Entry>& users) {
    std::erase_if(users, [](const Entry& user) { return !is_table_seat(user.position); });
}

// A `godCard` as the rules want it: 0 for whatever names no rank.
inline int wild_card_of(int godCard) {
    return godCard > 0 && godCard < small_joker && GetLogicValue(godCard) > 0 ? godCard : 0;
}

// One seat's cards. A hand that may not be seen is a zero for each card, or one zero for all of them.
struct seat_cards {
    int position = -1;
    card_bytes handCards = {};
    int handCardsSize = 0;
    card_bytes changeCards = {};  // the play that lies before the seat, with substitutes for wild cards
};

struct round_deal {
    int currentRound = 0;
    int totalRound = 0;
    int zhuangPos = -1;  // who calls first
    std::vector<seat_cards> users = {};
    int piaoPai = 0;  // for two: the card that is dealt face up, and its place from 0
    int piaoPaiPosition = 0;
};

struct landlord_call {
    int position = -1;
    int score = 0;  // 0 declines; for two, 1 calls or robs
    int nextPosition = -1;
    int difen = 0;         // the highest call so far; for two, the multiple
    int passPaiCount = 0;  // for two: calls and robs so far, each a card that the farmer need not play
};

struct landlord_found {
    int position = -1;
    int difen = 0;
    int godCard = 0;  // a card of the wild rank; 0 for none
    card_bytes leftCards = {};
    card_bytes lordHandCards = {};
};

struct open_hand {
    bool start = false;  // everybody has chosen, and play begins
    bool showAll = false;
    int position = -1;
    card_bytes cards = {};
};

// A play, or without `changeCards` a pass.
struct turn_taken {
    int userId = 0;
    std::optional<card_bytes> handCards = {};  // what he has left
    card_bytes changeCards = {};
    int nextPlayer = -1;  // a seat
    int lastPlayer = 0;   // the user whose play stands
    std::optional<int> currTimes = {};
};

namespace spring {
enum : int { none = 0, of_landlord = 1, of_farmers = 2 };  // the other side hardly came to play
}

namespace fengding {
enum : int { none = 0, capped = 1, bankrupt = 2 };
}

struct player_result {
    int userId = 0;
    int position = -1;
    std::string nickname;
    std::int64_t currentScore = 0;
    std::int64_t totalScore = 0;
    card_bytes handCards = {};
    std::optional<std::int64_t> coin = {};  // these three in coin matches
    bool showAll = false;
    int fengding = fengding::none;
};

struct round_outcome {
    bool landlord_won = false;
    int zhuangPos = -1;
    int springInfo = spring::none;
    int currBaseScore = 0;
    int currTimes = 1;
    std::vector<player_result> users = {};
};

// The round as it stands, for somebody who enters or comes back.
struct round_snapshot {
    int curQDZPos = -1;                   // whose call is due
    std::vector<int> callScoreInfo = {};  // by seat; below 0 has not called
    int zhuangPos = -1;
    int discardPos = -1;  // whose play stands
    int nextDiscardPos = -1;
    int godCard = 0;
    card_bytes leftCards = {};
    int currBaseScore = 0;
    int currTimes = 1;
    int passPaiCount = 0;  // for two, in place of the last two
    int beilv = 1;
    std::vector<seat_cards> users = {};
};

}  // namespace lumora::ddz
