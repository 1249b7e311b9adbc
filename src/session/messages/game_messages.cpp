/*
 * Turns a binary frame into a game_message whose command and body no longer depend on the game.
 * load_game_schema() must choose the schema first; parse() then reads the frame as that schema's
 * Response, stops at a refusal, checks the bounds and calls read(). The overloads of read() handle
 * what is special to their games and leave the rest to read_alike(). The chosen schema is shared:
 * the refusal tests ask for it again when they look at a message.
 */
#include "session/messages/game_messages.h"

#include <nlohmann/json.hpp>

#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "session/messages/game_schemas.h"
#include "session/messages/message_check.h"
#include "session/messages/room_from_message.h"

namespace lumora {

namespace {

// Set by load_game_schema() alone. The first alternative stands for no schema, and a frame read in
// that state is logged and dropped.
game_schema current;

using content = decltype(game_message::body);

// What read() hands to parse(). Left as it is, it stands for a command that nobody here knows:
// `other`, with an empty body.
struct reading {
    game_command cmd = game_command::other;
    content body = {};
};

template <class Value>
content content_if(std::optional<Value> value) {
    // An unreadable value becomes an empty body while the command is kept, so a handler must look
    // at the body and not trust the command alone.
    return value ? content(std::move(*value)) : content();
}

content read_chat(const auto& from) {
    // The chat's content is itself JSON; the sender's id comes from the message field beside it.
    const auto record = parse_json(from.content(), "chat");
    return record ? content_if(read_table_chat(*record, from.userid())) : content();
}

// The clock is set by it: a beat without the time is only a beat.
content read_beat(const auto& from) {
    return from.currenttime() > 0 ? content(heart_beat{from.currenttime()}) : content();
}

// Its list tells of players who are known already, by their ids.
user_ready read_ready(const auto& from) {
    user_ready read{from.userid(), from.state(), {}};
    for (const auto& entry : from.users()) {
        // Only the fields set here are filled; the others keep their defaults. The entry has to be
        // merged into the known player by userId, as putting it in his place would wipe the rest.
        room_user& user = read.users.emplace_back();
        user.userId = entry.userid();
        user.state = entry.state();
        // Where the entry type has no coin field, the default stays.
        if constexpr (requires { entry.coin(); }) user.coin = entry.coin();
    }
    return read;
}

// Like the readers below, this fills its struct by position: a change in the order of the members
// has to be made here too, and two swapped members of one type would compile unnoticed.
dismiss_vote read_vote(const auto& from) {
    return {from.applicant(), from.applytime(), from.startapplytime()};
}

dismiss_answer read_answer(const auto& from) { return {from.userid(), from.applicant(), from.agree()}; }

dismiss_result read_result(const auto& from) { return {from.applicant(), from.res(), from.notagreeuserid()}; }

count_down read_count_down(const auto& from) { return {from.time(), from.type(), from.userid()}; }

user_recharge read_recharge(const auto& from) {
    return {from.coin(), from.userid(), from.position(), from.leaguecoin()};
}

template <class Schema>
content read_table(const auto& from) {
    // A table that cannot be made from the snapshot leaves the body empty, yet its command is
    // still told.
    return content_if(room_from_message<typename Schema::Snapshot>(from));
}

// What all three schemas call by one name.
template <class Schema>
reading read_alike(const typename Schema::Response& from) {
    using sent = typename Schema::Request;
    using enum game_command;
    // The values of sent:: are the schema's own numbers, those returned are the common ones. Both
    // carry the same names here, so the case needs the prefix.
    switch (from.cmd()) {
        case sent::CREATE_TABLE: return {CREATE_TABLE, read_table<Schema>(from.createtableresponse())};
        case sent::JOIN_TABLE: return {JOIN_TABLE, read_table<Schema>(from.jointableresponse())};
        case sent::USER_RECONNECT: return {USER_RECONNECT, read_table<Schema>(from.userreconnectresponse())};
        case sent::SEND_HEART_BEAT: return {SEND_HEART_BEAT, read_beat(from.sendheartbeatresponse())};
        case sent::SEND_MESSAGE: return {SEND_MESSAGE, read_chat(from.sendmessageresponse())};
        case sent::SEND_JOIN_TABLE:
            return {SEND_JOIN_TABLE, content_if(room_user_from_message(from.sendjointableresponse().user()))};
        case sent::SEND_USER_READY: return {SEND_USER_READY, read_ready(from.senduserreadyresponse())};
        case sent::SEND_USER_QUIT: {
            const auto& who = from.senduserquitresponse();
            // The table's id comes as text; one that is no number becomes 0.
            return {SEND_USER_QUIT,
                    user_quit{who.userid(), who.isownerquit(), parse_number<int>(who.tableid()).value_or(0)}};
        }
        case sent::SEND_USER_RECONNECT: {
            const auto& who = from.senduserreconnectresponse();
            return {SEND_USER_RECONNECT, user_link{who.userid(), who.online()}};
        }
        // The same user_link as for a reconnect, but filled from leavestate instead of online: its
        // second value can only be understood together with the command.
        case sent::SEND_USER_ONBACK: {
            const auto& who = from.senduseronbackresponse();
            return {SEND_USER_ONBACK, user_link{who.userid(), who.leavestate()}};
        }
        case sent::SEND_DISMISS_RESULT:
            return {SEND_DISMISS_RESULT, read_result(from.senddismissresultresponse())};
        case sent::DELAY_CHECK: return {DELAY_CHECK};
        // An unknown command is no failure: parse() still returns a message, with `other` as its
        // command.
        default: return {};
    }
}

reading read(mahjong_schema, const proto::mahjong::Response& from) {
    using sent = proto::mahjong::Request;
    using enum game_command;
    switch (from.cmd()) {
        case sent::SEND_RECONNECT_QUIT: return {SEND_RECONNECT_QUIT};
        case sent::SEND_USERQUIT_BY_ADMIN: return {SEND_USERQUIT_BY_ADMIN};
        case sent::SEND_USER_READY: {
            // Here only his own entry counts: the others' may be left unfilled.
            user_ready ready = read_ready(from.senduserreadyresponse());
            // This case stands before read_alike(), which would keep the whole list. With userId 8
            // and entries for 7, 8 and 9, only the one for 8 remains.
            std::erase_if(ready.users, [&](const room_user& user) { return user.userId != ready.userId; });
            return {SEND_USER_READY, std::move(ready)};
        }
        case sent::SEND_GAME_READY_START: return {SEND_GAME_READY_START};
        case sent::SEND_APPLY_DISMISS:
            return {SEND_APPLY_DISMISS, read_vote(from.sendapplydismissresponse())};
        case sent::SEND_AGREE_DISMISS:
            return {SEND_AGREE_DISMISS, read_answer(from.sendagreedismissresponse())};
        case sent::SEND_AUTO_STATE: {
            const auto& who = from.sendautostateresponse();
            return {SEND_AUTO_STATE, user_trusteeship{who.userid(), who.isauto()}};
        }
        case sent::SEND_REMAIN_TIME:
            return {SEND_REMAIN_TIME, read_count_down(from.sendremaintimeresponse())};
        case sent::SEND_RECHARGE_CLIENT:
            return {SEND_RECHARGE_CLIENT, read_recharge(from.sendrechargeclientresponse())};
        default: return read_alike<mahjong_schema>(from);
    }
}

// The two card games.
template <class Schema>
reading read(Schema, const typename Schema::Response& from) {
    using sent = typename Schema::Request;
    using enum game_command;
    switch (from.cmd()) {
        // The card games have their own names for these four; they are told under mahjong's, so
        // that a handler needs one case for all games.
        case sent::PUSH_RECONNECT_DATA: return {SEND_RECONNECT_QUIT};
        case sent::SEND_APPLY_DISMISS_TABLE:
            return {SEND_APPLY_DISMISS, read_vote(from.sendapplydismissresponse())};
        case sent::SEND_AGREE_DISMISS_TABLE:
            return {SEND_AGREE_DISMISS, read_answer(from.sendagreedismissresponse())};
        case sent::SEND_PUSH_REMAINTIME:
            return {SEND_REMAIN_TIME, read_count_down(from.sendpushremaintime())};
        default: break;
    }
    // Compiled for Chu Dadi alone, so the other schema need not have these names. Dou Dizhu's
    // SEND_CANCEL_AUTO goes on to read_alike(), which has no case for it, and ends as `other`.
    if constexpr (std::is_same_v<Schema, chudadi_schema>) {
        // Dou Dizhu's schema has it too, but its rooms know no trusteeship.
        if (from.cmd() == sent::SEND_CANCEL_AUTO) {
            const auto& who = from.sendcancelautoresponse();
            return {SEND_AUTO_STATE, user_trusteeship{who.userid(), who.isauto()}};
        }
        if (from.cmd() == sent::SEND_GAME_READY_START) return {SEND_GAME_READY_START};
        if (from.cmd() == sent::SEND_RECHARGE_CLIENT)
            return {SEND_RECHARGE_CLIENT, read_recharge(from.sendrechargeclientresponse())};
    }
    // Only what no case above has taken gets here.
    return read_alike<Schema>(from);
}

template <class Schema>
std::optional<game_message> parse(Schema schema, std::string_view frame) {
    game_message message;
    // Parsed in place inside the message, so the full Response stays with it; the refusal tests
    // need its command and error afterwards.
    auto& response = message.response.emplace<typename Schema::Response>();
    // Fails on broken bytes and also when a required field is missing.
    if (!response.ParseFromArray(frame.data(), static_cast<int>(frame.size()))) {
        log_warning("game message: ", frame.size(), " bytes do not parse");
        return {};
    }
    // A refusal returns ahead of the bounds check and of read(), so message.cmd and message.body
    // keep their starting values. Which command was refused can be learned from the Response only.
    message.error = response.error();
    if (message.error != 0) return message;  // whatever else it carries is not meant
    // Has to come before read(), whose readers copy most numbers as they stand.
    if (!keep_in_bounds(response)) {
        log_warning("game message: ", Schema::Request::Command_Name(response.cmd()), " is out of bounds");
        return {};
    }
    // Not const, so that the body, which may be a whole table, can be moved on instead of copied.
    auto [cmd, body] = read(schema, response);
    message.cmd = cmd;
    message.body = std::move(body);
    return message;
}

// Chosen by the visit when no schema is loaded.
std::optional<game_message> parse(std::monostate, std::string_view) {
    log_warning("game message: a binary frame, but the game talks JSON");
    return {};
}

}  // namespace

// An unknown id also clears the schema of the game before; otherwise its frames would be parsed by
// the wrong one. The result tells whether binary frames can be read.
bool load_game_schema(std::string_view game_src_id) {
    if (game_src_id == "10000100")
        current = mahjong_schema();
    else if (game_src_id == "20000040")
        current = doudizhu_schema();
    else if (game_src_id == "20000200")
        current = chudadi_schema();
    else
        current = std::monostate();
    return current.index() != 0;
}

// A reference to the one shared value: after another load it shows the new schema.
const game_schema& current_game_schema() { return current; }

// Empty for bytes that do not parse, values out of bounds or a game without a schema. A refusal is
// not empty: it comes back with its error set.
std::optional<game_message> read_game_message(std::string_view frame) {
    return std::visit([&](auto schema) { return parse(schema, frame); }, current);
}

}  // namespace lumora
