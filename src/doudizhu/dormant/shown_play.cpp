/*
 * Finds the plays that a set of raw cards can stand for by writing substitutes over its wild cards
 * and asking api_get_type about each result. Sorting puts the wild cards first, so the places
 * below `wild_cards` are the ones rewritten. The two public functions share this search and differ
 * in how many finds stop it.
 */
#include "doudizhu/dormant/shown_play.h"

namespace lumora {

namespace {

class shown_plays {
public:
    shown_plays(const card_bytes& play, int wild_card, std::size_t most)
        : cards(api_sort_handcard(play, wild_card)),
          wild_card(wild_card),
          wild_cards(count_wild(play, wild_card)),
          most(most) {}

    std::vector<shown_play> all() {
        const bool alone = wild_cards == cards.size();
        if (alone) accept();  // as themselves first, and only a pair as others too
        if ((!alone || wild_cards == 2) && !soft_bomb()) replace_from(0, all_substitutes.size());
        // Empties `found`, so an object serves one search; both callers use a temporary.
        return std::move(found);
    }

private:
    void accept() {
        if (const card_type type = api_get_type(cards, wild_card); type != card_type::CT_ERROR)
            found.push_back({type, cards});
    }

    bool soft_bomb() {
        if (cards.size() != 4 || wild_cards == 0 || is_joker(cards.back())) return false;
        card_bytes four = cards;
        // The last card is a natural one here, since four wild cards alone never get this far. Its
        // rank goes to each wild place.
        std::fill_n(four.begin(), wild_cards, substitute_base + four.back() % 16);
        if (api_get_type(four, wild_card) != card_type::CT_RUAN_BOMB) return false;
        found.push_back({card_type::CT_RUAN_BOMB, four});
        return true;
    }

    // Each combination once: no wild card takes a higher place than the one before it.
    void replace_from(std::size_t place, std::size_t choices) {
        if (place == wild_cards) {
            accept();
            return;
        }
        for (; choices > 0 && !enough(); --choices) {
            cards[place] = all_substitutes[choices - 1];
            // Passing `choices` on undiminished lets the next wild card repeat this one. Two wild
            // cards and three substitutes give 33, 32, 31, 22, 21, 11: six tries, not nine.
            replace_from(place + 1, choices);
        }
    }

    bool enough() const {
        return found.size() >= most ||
               (wild_cards > 1 && found.size() == 2 && found[1].type == card_type::CT_SINGLE_LINE);
    }

    card_bytes cards;  // wild cards first
    const int wild_card;
    const std::size_t wild_cards, most;
    std::vector<shown_play> found;
};

}  // namespace

shown_play api_get_card_type(const card_bytes& cards, int wild_card) {
    const auto found = shown_plays(cards, wild_card, 1).all();
    return found.empty() ? shown_play{card_type::CT_ERROR, cards} : found.front();
}

std::vector<shown_play> api_get_card_types(const card_bytes& cards, int wild_card) {
    return shown_plays(cards, wild_card, std::numeric_limits<std::size_t>::max()).all();
}

}  // namespace lumora
