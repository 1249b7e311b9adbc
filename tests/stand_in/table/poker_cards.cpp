/*
 * Builds packs, reads cards from short words, writes them back as words and takes them out of a
 * hand. A plain card is one number, sixteen times the suit's place in "dchs" plus a face from 1 to
 * 13, so the ten of hearts is 2 * 16 + 10 = 42. Jokers, backs and substitutes lie outside this
 * scheme and are handled apart.
 */
#include "stand_in/table/poker_cards.h"

#include "table/cards/faces.h"

namespace lumora {

namespace {

constexpr std::string_view suits = "dchs";
constexpr int faces = 13, suit_step = 16;

}  // namespace

card_bytes pack_of_cards(bool with_jokers) {
    card_bytes pack;
    for (int suit = 0; suit < std::ssize(suits); ++suit)
        for (int face = 1; face <= faces; ++face) pack.push_back(suit * suit_step + face);
    if (with_jokers) pack.insert(pack.end(), {small_joker, big_joker});
    return pack;
}

card_bytes cards_named(std::string_view word) {
    if (word == "joker") return {small_joker};
    if (word == "JOKER") return {big_joker};

    // Made before the word is cut up below, so that the message quotes all of it.
    const std::invalid_argument no_card("no card is called " + std::string(word));
    const std::size_t named_suit = word.empty() ? suits.npos : suits.find(word.back());
    if (named_suit != suits.npos) word.remove_suffix(1);
    const int first_suit = named_suit != suits.npos ? int(named_suit) : 0;

    card_bytes cards;
    std::map<int, int> seen;
    // Each repeat of a face moves on one suit and wraps after spades: "333" gives 3, 19, 35, and
    // "33s" gives 51, 3.
    while (!word.empty()) {
        const std::string name(word.substr(0, word.starts_with("10") ? 2 : 1));
        const int face = face_of(name);
        if (face < 1 || face > faces) throw no_card;
        cards.push_back((first_suit + seen[face]++) % int(suits.size()) * suit_step + face);
        word.remove_prefix(name.size());
    }
    // Reached by an empty word and by one that is only a suit.
    if (cards.empty()) throw no_card;
    return cards;
}

std::string card_words(const card_bytes& cards) {
    std::string words;
    for (const int card : cards) {
        if (!words.empty()) words += ' ';
        if (GetLogicValue(card) == 0)
            words += '?';
        else if (card == small_joker || card == big_joker)
            words += card == small_joker ? "joker" : "JOKER";
        else
            (words += card_names[card % suit_step]) += card > substitute_base ? '*' : suits[card / suit_step];
    }
    return words;
}

bool take_cards(card_bytes& hand, const card_bytes& cards) {
    // Works on a copy, so the hand is untouched when a card is missing. Erasing each match means
    // that a card asked for twice must be held twice.
    card_bytes rest = hand;
    for (const int card : cards) {
        const auto held = std::ranges::find(rest, card);
        if (held == rest.end()) return false;
        rest.erase(held);
    }
    hand = std::move(rest);
    return true;
}

}  // namespace lumora
