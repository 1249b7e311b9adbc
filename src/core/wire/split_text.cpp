/*
 * Cuts texts at separators, either one part at a time, where "1,,2" gives an empty middle part, or
 * all at once, where empty pieces are dropped.
 */
#include "core/wire/split_text.h"

namespace lumora {

std::string_view next_part(std::string_view& rest, char separator) {
    const auto end = std::min(rest.find(separator), rest.size());
    const auto part = rest.substr(0, end);
    // The last part has no separator to skip, so the step stops at the end.
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return part;
}

std::vector<std::string> api_split_string(std::string_view text, std::string_view separators) {
    std::vector<std::string> pieces;
    for (auto at = text.find_first_not_of(separators); at != text.npos;) {
        const auto end = text.find_first_of(separators, at);
        pieces.emplace_back(text.substr(at, end - at));
        at = text.find_first_not_of(separators, end);
    }
    return pieces;
}

}  // namespace lumora
