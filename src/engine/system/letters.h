// UTF-8 texts letter by letter, whoever has written them.
#pragma once

namespace lumora {

// Takes the first letter away from a text that is not empty. Broken bytes count as letters too.
inline std::string_view take_letter(std::string_view& rest) {
    constexpr std::size_t longest = 4;
    const bool has_more = static_cast<unsigned char>(rest[0]) >= 0xc0;
    std::size_t end = 1;
    while (has_more && end < std::min(rest.size(), longest) && (rest[end] & 0xc0) == 0x80) ++end;
    return std::exchange(rest, rest.substr(end)).substr(0, end);
}

// Whether others can read it, servers too: nothing broken, longer than it need be, or beyond Unicode.
inline bool is_sound(std::string_view letter) {
    const std::string_view second = letter.substr(1);
    if (letter < "\x80") return letter.size() == 1;
    if (letter < "\xc2") return false;
    if (letter < "\xe0") return letter.size() == 2;
    if (letter < "\xf0")
        return letter.size() == 3 &&
               (letter[0] == '\xe0' ? second >= "\xa0" : letter[0] != '\xed' || second < "\xa0");
    return letter.size() == 4 && letter >= "\xf0\x90" && letter < "\xf4\x90";
}

// What breaks a line or steers a terminal.
inline bool is_control(std::string_view letter) {
    return letter < " " || (letter >= "\x7f" && letter < "\u00a0") || letter == "\u2028" ||
           letter == "\u2029";
}

}  // namespace lumora
