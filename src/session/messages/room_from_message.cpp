/*
 * Turns a room's textual id into a number, 0 when parsing fails.
 */
#include "session/messages/room_from_message.h"

#include "core/wire/parse_number.h"

namespace lumora {

int room_number(const std::string& tableId) { return parse_number<int>(tableId).value_or(0); }

}  // namespace lumora
