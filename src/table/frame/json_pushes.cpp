/*
 * Turns a JSON push of a table into a game_message: read_table_push picks the reader by command,
 * fills the body from the push's keys and wraps both with said. What its switch doesn't know goes
 * on to read_accepted, which sorts out other commands first and refusals second. An empty optional
 * therefore means either a command that isn't read here or a push with nothing to hand on. Nothing
 * is kept between calls.
 */
#include "table/frame/json_pushes.h"

#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"
#include "session/links/commands.h"
#include "session/messages/game_errors.h"

namespace lumora {

using nlohmann::json;

namespace {

// A command without a body carries std::monostate, so callers can leave the second argument out.
template <class Body = std::monostate>
game_message said(game_command cmd, Body body = {}) {
    game_message message;
    message.cmd = cmd;
    message.body = std::move(body);
    return message;
}

// An empty body gives no message at all, rather than a message with an empty body, so a handler
// never has to ask whether its body was readable.
template <class Body>
std::optional<game_message> said_if(game_command cmd, std::optional<Body> body) {
    return body ? std::optional(said(cmd, std::move(*body))) : std::nullopt;
}

// The coins that are left after the fee stand beside the list; the binary message has them in it.
user_ready read_ready(const json& push) {
    constexpr int ready = 1;
    user_ready read{read_int(push, "userId"), ready, {}};
    for (const json& entry : read_list(push, "users")) {
        room_user& user = read.users.emplace_back();
        user.userId = read_int(entry, "userId");
        user.state = read_int(entry, "state");
        user.coin = find_amount(entry, "coin");
    }

    // Searched only once the list is complete, since emplace_back can move the entries and leave
    // an earlier iterator dangling. emplace may do so too, hence own is taken anew from its
    // result.
    auto own = std::ranges::find(read.users, read.userId, &room_user::userId);
    if (own == read.users.end()) {
        own = read.users.emplace(own);
        own->userId = read.userId;
        own->state = ready;
    }
    // The list's word goes before the assumed one. If user 7 is listed with state 0, the message
    // says 0; if he is missing, he is appended with state 1 and the message says 1.
    read.state = own->state;
    if (const auto coin = find_amount(push, "coin")) own->coin = coin;
    return read;
}

// Those that may be refusals.
std::optional<game_message> read_accepted(int command, const json& push) {
    using namespace FRAME_COMMAND;
    // Comes before the test for refusals, and keeps the default below to SEND_GAME_READY_START
    // alone. A command added to the switch must be added here too.
    if (command != MSG_GAME_ROOM_READY_PUSH && command != MSG_USER_VOICE_ACK &&
        command != MSG_USER_SOLUTION_ACK && command != SEND_GAME_READY_START)
        return {};
    if (is_refusal(push)) return {};
    switch (command) {
        case MSG_GAME_ROOM_READY_PUSH: return said(game_command::SEND_USER_READY, read_ready(push));
        case MSG_USER_VOICE_ACK: return said_if(game_command::SEND_MESSAGE, read_table_chat(push));
        case MSG_USER_SOLUTION_ACK:
            return said(game_command::SEND_APPLY_DISMISS,
                        dismiss_vote{read_int(push, "applicant"), read_int(push, "applyTime"),
                                     read_integer(push, "startApplyTime")});
        default: return said(game_command::SEND_GAME_READY_START);
    }
}

}  // namespace

std::optional<game_message> read_table_push(int command, const json& push) {
    using namespace FRAME_COMMAND;
    using cmd = game_command;
    const auto number = [&](const char* key) { return read_int(push, key); };
    switch (command) {
        case MSG_USER_ENTER_ROOM_PUSH: return said_if(cmd::SEND_JOIN_TABLE, room_user_from_json(push));
        // Doesn't pass through read_accepted, so it tests for a refusal itself: one that got
        // through would read as a player who had left.
        case MSG_USER_LEAVE_ROOM_PUSH:
            if (is_refusal(push)) return {};
            return said(cmd::SEND_USER_QUIT,
                        user_quit{number("userId"), read_bool(push, "isOwnerQuit"), number("tableId")});
        case MSG_RECONNECT_ENTER_PUSH:
            return said(cmd::SEND_USER_RECONNECT, user_link{number("userId"), number("onLine")});
        case MSG_APP_STATE_PUSH:
            return said(cmd::SEND_USER_ONBACK, user_link{number("userId"), number("leaveState")});
        case MSG_USER_ISAGREE_ACK:
            return said(cmd::SEND_AGREE_DISMISS,
                        dismiss_answer{number("userId"), number("applicant"), number("agree")});
        case MSG_USER_SOLUTION_RESLUT_PUSH:
            return said(cmd::SEND_DISMISS_RESULT,
                        dismiss_result{number("applicant"), number("res"), number("notAgreeUserId")});
        case MSG_USER_TRUSTEESHIP_ACK:
            return said(cmd::SEND_AUTO_STATE, user_trusteeship{number("userId"), read_bool(push, "isAuto")});
        case MSG_GAME_NOTICE_PAY_RESULT:
            // The fallback keeps a push without "coin" apart from a balance of 0.
            return said(cmd::SEND_RECHARGE_CLIENT,
                        user_recharge{read_integer(push, "coin", coin_untold), number("userId"),
                                      read_int(push, "position", -1), read_integer(push, "leagueCoin")});
        case MSG_GAME_NET_COUNT_DOWN_ACK:
            return said(cmd::SEND_REMAIN_TIME, count_down{number("time"), number("type"), number("userId")});
        case MSG_GAME_QUIT_GAME_TO_LOGIN: return said(cmd::SEND_USERQUIT_BY_ADMIN);
        case MSG_GAME_NET_PING_ACK: return said(cmd::DELAY_CHECK);
        default: return read_accepted(command, push);
    }
}

}  // namespace lumora
