/*
 * Reads a room number strictly and makes text valid UTF-8.
 */
#include "session/room_from_message.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace lumora {

using nlohmann::json;

// "12a", " 12", an empty text and a number beyond int all give 0.
int room_number(const std::string& tableId) {
    int number = 0;
    const char* end = tableId.data() + tableId.size();
    const auto [stop, error] = std::from_chars(tableId.data(), end, number);
    return error == std::errc{} && stop == end ? number : 0;
}

// Bad bytes become U+FFFD here; the default handler would throw.
std::string clean_text(const std::string& text) {
    return json::parse(json(text).dump(-1, ' ', false, json::error_handler_t::replace)).get<std::string>();
}

}  // namespace lumora
