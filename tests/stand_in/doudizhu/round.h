// One round of Dou Dizhu as a server keeps it: who holds what, who may do what, and what it is worth in the
// end. It knows no message and no table. Owned by the dealer, anew with each deal.
#pragma once

#include "doudizhu/rules/plays.h"
#include "stand_in/table/dealer.h"

namespace lumora {

struct ddz_round {
    enum class stages { calling, nobody_called, playing, over };

    struct seat {
        card_bytes hand;
        card_bytes shown = {};  // his last play, until he passes or the rocket flies
        int call = -1;
        int plays = 0;
        int bombs = 0;
    };

    // As dealt.
    std::vector<seat> seats = {};
    card_bytes bottom = {};
    int wild_card = 0;   // counts once the landlord is known
    int most_bombs = 3;  // that double

    stages stage = stages::calling;
    int turn = -1;
    int landlord = -1;  // during the calls, who would be
    int highest_call = 0;
    int conceded = 0;  // for two: calls and robs
    int times = 1;
    int standing = -1;  // whose play is to be beaten
    int springInfo = 0;
    bool landlord_won = false;

    // A refused move changes nothing.
    std::optional<refusal> call(int from, int score);
    std::optional<refusal> play(int from, const card_bytes& cards);
    std::optional<refusal> pass(int from);

    bool for_two() const { return seats.size() == 2; }
    int after(int from) const { return (from + 1) % int(seats.size()); }
    bool leads() const { return standing < 0 || standing == turn; }
    const card_bytes& to_beat() const { return seats.at(standing).shown; }

    // What each farmer wins or loses, in stakes.
    int worth() const { return (for_two() ? 1 : highest_call) * times; }

private:
    bool calls_are_over(int score) const;
    void end_calls();
    std::optional<card_bytes> form_that_beats(const card_bytes& cards) const;
    void count_bomb(seat& thrower);
    void end_with(int winner);
};

// What a bot does whose turn it is. No cards are a pass.
int bots_call(const ddz_round& round);
card_bytes bots_play(const ddz_round& round);

}  // namespace lumora
