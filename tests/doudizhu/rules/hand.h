// Cards as one writes them down, suits aside: "3 3 10 K A 2 joker JOKER"; "5*" is a wild card in a five's
// place.
#pragma once

#include <sstream>

#include "doudizhu/rules/cards.h"
#include "table/cards/faces.h"

namespace lumora {

// The face of a logic value below the jokers.
inline int face_worth(int value) { return value > 13 ? value - 13 : value; }

// The suits of a rank in turn, so that no card comes twice.
inline card_bytes hand(const std::string& written) {
    std::istringstream words(written);
    std::map<std::string, int> suits;
    card_bytes bytes;
    for (std::string word; words >> word;)
        if (word == "joker")
            bytes.push_back(small_joker);
        else if (word == "JOKER")
            bytes.push_back(big_joker);
        else if (word.back() == '*')
            bytes.push_back(substitute_base + face_of(word.substr(0, word.size() - 1)));
        else
            bytes.push_back(suits[word]++ % 4 * 16 + face_of(word));
    return bytes;
}

inline std::string written(const card_bytes& bytes) {
    std::ostringstream text;
    for (const char* gap = ""; const int byte : bytes) {
        text << std::exchange(gap, " ");
        if (byte == small_joker || byte == big_joker)
            text << (byte == small_joker ? "joker" : "JOKER");
        else
            text << card_names[byte % 16] << (byte > substitute_base ? "*" : "");
    }
    return text.str();
}

}  // namespace lumora
