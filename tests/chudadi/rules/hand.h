// Cards as one writes them down: "3d 10c Kh 2s".
#pragma once

#include <sstream>

#include "chudadi/rules/cards.h"
#include "table/cards/faces.h"

namespace lumora::CDD {

// The last letter is the suit: by its place in "dchs" it adds 0, 16, 32 or 48 to what face_of
// gives for the rest of the word.
inline card_bytes hand(const std::string& written) {
    std::istringstream words(written);
    card_bytes bytes;
    for (std::string word; words >> word;) {
        const int suit = static_cast<int>(std::string("dchs").find(word.back()));
        bytes.push_back(suit * 16 + face_of(word.substr(0, word.size() - 1)));
    }
    return bytes;
}

// Undoes hand(): the remainder by 16 names the face and the quotient the suit. The gap is empty
// before the first card, so no cards give an empty text.
inline std::string written(const card_bytes& bytes) {
    std::ostringstream text;
    for (const char* gap = ""; const int byte : bytes) {
        text << gap << card_names[byte % 16] << "dchs"[byte / 16];
        gap = " ";
    }
    return text.str();
}

}  // namespace lumora::CDD
