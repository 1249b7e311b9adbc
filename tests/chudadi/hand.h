// Cards as one writes them down: "3d 10c Kh 2s".
#pragma once

#include <sstream>

#include "chudadi/cards.h"

namespace lumora::CDD {

// The last letter of a word is the suit and its place in "dchs" counts 16; the rest is the face.
// So 10c is 1 * 16 + 10 = 26 and Kh is 2 * 16 + 13 = 45. Other faces than numbers and A, J, Q, K
// make std::stoi throw.
inline card_bytes hand(const std::string& written) {
    std::istringstream words(written);
    card_bytes bytes;
    for (std::string word; words >> word;) {
        const std::string face = word.substr(0, word.size() - 1);
        const int value = face == "A"   ? 1
                          : face == "J" ? 11
                          : face == "Q" ? 12
                          : face == "K" ? 13
                                        : std::stoi(face);
        bytes.push_back(static_cast<int>(std::string("dchs").find(word.back())) * 16 + value);
    }
    return bytes;
}

// Undoes hand(): 45 leaves 13, a K, and 45 / 16 is 2, an h. A back, byte 0, comes out as "?d".
inline std::string written(const card_bytes& bytes) {
    static constexpr const char* faces[] = {"?", "A", "2", "3",  "4", "5", "6",
                                            "7", "8", "9", "10", "J", "Q", "K"};
    std::ostringstream text;
    for (const char* gap = ""; const int byte : bytes) {
        text << gap << faces[byte % 16] << "dchs"[byte / 16];
        gap = " ";
    }
    return text.str();
}

}  // namespace lumora::CDD
