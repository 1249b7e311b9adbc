#include "session/messages/room_from_message.h"

#include <nlohmann/json.hpp>

#include "core/wire/parse_number.h"

namespace lumora {

using nlohmann::json;

int room_number(const std::string& tableId) { return parse_number<int>(tableId).value_or(0); }

std::string clean_text(const std::string& text) {
    return json::parse(json(text).dump(-1, ' ', false, json::error_handler_t::replace)).get<std::string>();
}

}  // namespace lumora
