// Texts that hold several values, parted by a separator: award strings, positions, options.
#pragma once

namespace lumora {

// Takes the text up to the separator away from the front of the rest.
std::string_view next_part(std::string_view& rest, char separator);

// Non-empty pieces between any of the separators.
std::vector<std::string> api_split_string(std::string_view text, std::string_view separators);

}  // namespace lumora
