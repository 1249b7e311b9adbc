// Steps for the player's own hand: single moves and single cards, where `play` would choose for him.
#include "stand_in/table/poker_cards.h"
#include "visit/table/at_table.h"
#include "visit/table/card_screen.h"

namespace lumora {

namespace {

using words = std::span<const script_word>;

// Joins the tiles or cards of the words into one list in the order said, read by the game of the
// client's table.
card_bytes cards_said(visitor& who, words said) {
    card_bytes cards;
    for (const script_word& word : said)
        std::ranges::copy(game_at(clients_table(who)).cards(word.text), std::back_inserter(cards));
    return cards;
}

void move(visitor& who, words said) {
    const stand_in_table& table = clients_table(who);
    // The order matters: make() counts on a check that has just passed, and the check comes after
    // the wait so that it judges the table at the player's turn.
    who.until("it is not the player's turn", [&] { return table.awaits(table.viewer()); });
    check_table(who);
    game_at(table).make(who, table, game_at(table).move(said));
}

// Unlike move, this neither waits for the turn nor checks the table first.
void pick(visitor& who, words said) { pick_cards(who, own_poker_hand, cards_said(who, said)); }

void raised(visitor& who, words said) {
    const card_bytes wanted = cards_said(who, said);
    who.wait_while([&]() -> std::string {
        const card_bytes standing = cards_raised(who, own_poker_hand);
        // Order does not count, but number does: two sevens of whatever suits match two other
        // sevens, and a single seven does not match a pair.
        const bool same = std::ranges::is_permutation(standing, wanted, {}, GetLogicValue, GetLogicValue);
        return same ? "" : "raised are [" + card_words(standing) + "]";
    });
}

// Reads two words without a check of its own, so its row in the table below has to ask for 2.
void holds(visitor& who, words said) {
    who.wait_while([&]() -> std::string {
        const card_bytes shown = cards_shown(who, said[0].text);
        return double(shown.size()) == number(said[1]) ? "" : "there lie [" + card_words(shown) + "]";
    });
}

}  // namespace

const std::vector<visit_step>& hand_steps() {
    static const std::vector<visit_step> all = {
        {"move", "...                 the player makes it by pressing; named as for a bot", 1, move},
        {"pick", "[CARD]...           taps a hand of playing cards until just these stand", 0, pick},
        {"raised", "[CARD]...           waits until just these stand, suits aside", 0, raised},
        {"holds", "BOX COUNT           waits until so many playing cards lie there", 2, holds},
    };
    return all;
}

}  // namespace lumora
