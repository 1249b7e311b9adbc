#include "core/wire/clean_text.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace lumora {

using nlohmann::json;

namespace {

// The half of a pair that an escape at this place names: 0xd800 for the first, 0xdc00 for the second, else 0.
unsigned surrogate_at(std::string_view text, std::size_t at) {
    unsigned unit = 0;
    if (at + 6 > text.size() || text.substr(at, 2) != "\\u") return 0;
    std::from_chars(text.data() + at + 2, text.data() + at + 6, unit, 16);
    return unit >= 0xd800 && unit <= 0xdfff ? unit & 0xfc00 : 0;
}

// The half of an emoji that was written as two escapes becomes U+FFFD.
std::string without_half_characters(std::string text) {
    for (auto at = text.find('\\'); at != text.npos; at = text.find('\\', at + 2)) {
        const unsigned half = surrogate_at(text, at);
        if (half == 0xd800 && surrogate_at(text, at + 6) == 0xdc00)
            at += 6;
        else if (half)
            text.replace(at + 2, 4, "fffd");
    }
    return text;
}

// A tab or the end of a line within a text.
std::string with_escaped_controls(std::string_view text) {
    constexpr auto digits = "0123456789abcdef";
    std::string escaped;
    text_bounds texts;
    for (const char c : text)
        if (texts.contain(c) && c >= 0 && c < ' ')
            escaped += {'\\', 'u', '0', '0', digits[c / 16], digits[c % 16]};
        else
            escaped += c;
    return escaped;
}

}  // namespace

std::string clean_text(std::string_view text) {
    return json::parse(json(text).dump(-1, ' ', false, json::error_handler_t::replace)).get<std::string>();
}

std::string mended_json(std::string_view text) {
    return with_escaped_controls(without_half_characters(clean_text(text)));
}

}  // namespace lumora
