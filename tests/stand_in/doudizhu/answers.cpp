#include "stand_in/doudizhu/answers.h"

#include "doudizhu/rules/plays.h"

namespace lumora {

namespace {

// Whether some play of that many cards beats the one on the table. Wild cards stand for any rank beside
// others, and for their own when alone; a pair of them stands for any, unless the hand holds nothing else.
class every_play {
public:
    every_play(const card_bytes& hand, const card_bytes& played, int wild_card)
        : played(rank_play(played, wild_card)), wild_card(wild_card) {
        for (const int card : hand)
            (is_wild(card, wild_card) ? wild : held[GetLogicValue(card)]).push_back(card);
        all_wild = wild.size() == hand.size();
    }

    bool wins(std::size_t count, std::size_t value = 3) {
        if (play.size() == count || value == held.size()) return wins_with_wild_cards(count);
        if (wins(count, value + 1)) return true;
        const std::size_t before = play.size(), most = std::min<std::size_t>(count - before, 4);
        const bool has_substitute = value < 16 && GetLogicValue(wild_card) != static_cast<int>(value);
        const std::size_t most_wild = has_substitute ? wild.size() - used : 0;
        const int substitute = has_substitute ? all_substitutes[value - 3] : 0;
        bool found = false;
        for (std::size_t natural = 0; natural <= std::min(held[value].size(), most); ++natural)
            for (std::size_t other = 0; other <= std::min(most_wild, most - natural) && !found; ++other) {
                if (natural + other == 0) continue;
                play.insert(play.end(), held[value].begin(), held[value].begin() + natural);
                play.insert(play.end(), other, substitute);
                used += other;
                found = wins(count, value + 1);
                used -= other;
                play.resize(before);
            }
        return found;
    }

private:
    // They fill what is missing as themselves.
    bool wins_with_wild_cards(std::size_t count) {
        const std::size_t before = play.size(), missing = count - before;
        if (missing > wild.size() - used) return false;
        const bool alone = api_get_use_laizi_count(play) == std::ssize(play);
        if (used > 0 && alone && (all_wild || count != 2)) return false;
        play.insert(play.end(), wild.begin(), wild.begin() + missing);
        const bool found = refuse_play(played, rank_play(play, wild_card)) == play_refusal::none;
        play.resize(before);
        return found;
    }

    const ranked_play played;
    const int wild_card;
    bool all_wild = false;
    std::array<card_bytes, 18> held;
    card_bytes wild, play;
    std::size_t used = 0;
};

}  // namespace

bool can_beat(const card_bytes& hand, const card_bytes& played, int wild_card) {
    every_play plays(hand, played, wild_card);
    return plays.wins(2) || plays.wins(4) || plays.wins(played.size());  // rocket, bomb, or its like
}

}  // namespace lumora
