/*
 * Turns one JSON chat record into a table_chat, or into nothing as soon as a check fails. The kind
 * is settled first, since it decides which member names the sender. The sender is then held
 * against the envelope, and the seat and duration against their ranges, before the rest is read.
 */
#include "session/messages/table_chat.h"

#include <nlohmann/json.hpp>

#include "core/player/room.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora {

namespace {
constexpr double longest_clip = 60;  // seconds; recording stops after ten
}

std::optional<table_chat> read_table_chat(const nlohmann::json& record, int envelope_user) {
    table_chat chat;
    chat.msgcode = read_int(record, "msgcode");
    chat.len = read_int(record, "len");
    // len must be above 0 for each kind, as it is either the clip's length or the sender's id.
    if (chat.msgcode < chat_kind::phrase || chat.msgcode > chat_kind::prop || chat.len <= 0) return {};

    // Only a clip has a length of its own; the others keep the sender there.
    chat.userId = chat.msgcode == chat_kind::voice ? read_int(record, "userId") : chat.len;
    if (envelope_user != 0 && envelope_user != chat.userId) {
        log_warning("chat: user ", envelope_user, " speaks as ", chat.userId);
        return {};
    }
    chat.chairID = std::max(read_int(record, "chairID", -1), -1);
    chat.duration = read_number(record, "duration");
    if (!is_seat(chat.chairID) || chat.duration < 0 || chat.duration > longest_clip) return {};
    chat.toUserId = read_int(record, "toUserId");
    chat.buff = read_text(record, "buff");
    return chat;
}

}  // namespace lumora
