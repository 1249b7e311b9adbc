// Numbers that come as texts: in answers, award strings, room numbers, options.
#pragma once

#include <charconv>

namespace lumora {

// Empty for a text that holds anything beside the number, or one that does not fit.
template <class Number>
std::optional<Number> parse_number(std::string_view text) {
    Number value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc{} || end != text.data() + text.size()) return {};
    return value;
}

}  // namespace lumora
