/*
 * Reads a colour from hex text, strictly by length.
 */
#include "engine/drawing/geometry.h"

#include <charconv>

namespace lumora {

color parse_color(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
    std::uint32_t value = 0;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return {};
    // Six digits get full alpha: "#ff8000" is read as 0xff8000 and becomes 0xff8000ff.
    if (text.size() == 7) value = value << 8 | 0xff;
    return {std::uint8_t(value >> 24), std::uint8_t(value >> 16), std::uint8_t(value >> 8),
            std::uint8_t(value)};
}

}  // namespace lumora
