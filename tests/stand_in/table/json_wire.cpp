// Table messages as JSON frames.
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "stand_in/hall.h"
#include "stand_in/table/wire.h"

namespace lumora {

using nlohmann::json;

namespace {

// One entry ties a command's name to its number in the frame. Requests and pushes have tables of
// their own, because a name such as DELAY_CHECK goes both ways under different numbers.
struct numbered {
    std::string_view cmd;
    int number;
};

// Searched by number, so no number may stand here twice.
constexpr numbered requests[] = {
    {"CREATE_TABLE", 2000},  {"JOIN_TABLE", 2002}, {"JOIN_COIN", 20006},  {"USER_RECONNECT", 2030},
    {"CHANGE_TABLE", 20004}, {"USER_READY", 2006}, {"USER_QUIT", 2044},   {"APPLY_DISMISS", 2040},
    {"AGREE_DISMISS", 2042}, {"MESSAGE", 2060},    {"USER_ONBACK", 2080}, {"CANCEL_AUTO", 20012},
    {"DELAY_CHECK", 20010},  {"DIS_CARD", 2010},   {"PASS_PAI", 2022},    {"USER_QDZ", 2100},
    {"USER_MP", 2200},
};

// Searched by name, so two names may share a number, as both forms of SEND_USER_MP do with 2201.
constexpr numbered pushes[] = {
    {"CREATE_TABLE", 2001},
    {"JOIN_TABLE", 2003},
    {"JOIN_COIN", 20007},
    {"USER_RECONNECT", 2033},
    {"SEND_RECONNECT_QUIT", 2035},
    {"SEND_CHANGE_TABLE", 20005},
    {"SEND_JOIN_TABLE", 2005},
    {"SEND_USER_READY", 2007},
    {"SEND_USER_QUIT", 2045},
    {"SEND_APPLY_DISMISS", 2041},
    {"SEND_AGREE_DISMISS", 2043},
    {"SEND_DISMISS_RESULT", 2047},
    {"SEND_MESSAGE", 2061},
    {"SEND_USER_RECONNECT", 2031},
    {"SEND_USER_ONBACK", 2081},
    {"SEND_AUTO_STATE", 20013},
    {"DELAY_CHECK", 20011},
    {"SEND_REMAIN_TIME", 20015},
    {"SEND_RECHARGE_CLIENT", 20053},
    {"SEND_USERQUIT_BY_ADMIN", 21003},
    {"SEND_GAME_READY_START", 2500},
    {"SEND_CARDS", 2009},
    {"SEND_USER_QDZ", 2101},
    {"SEND_USER_QDZ2", 2102},
    {"SEND_USER_MP", 2201},
    {"SEND_USER_MP2", 2201},
    {"SEND_DIS_CARD", 2011},
    {"SEND_PASS_PAI", 2023},
    {"SEND_ROUND_RECORD", 2015},
    {"SEND_PUSH_ROUND_RESULT", 2015},
    {"SEND_GAME_OVER", 2017},
};

// No error is 200. A text that is itself a number goes out as that number, so "3777" becomes 3777;
// any name not listed here becomes 500.
int code_of(const std::string& error) {
    if (error.empty()) return 200;
    if (const auto number = parse_number<int>(error)) return *number;
    if (error == "ENOUGH_ERROR") return 3006;
    return error == "DISMISS_TABLE_ERROR" ? 3092 : 500;
}

}  // namespace

std::string to_text(const table_message& message) {
    const auto known = std::ranges::find(pushes, message.cmd, &numbered::cmd);
    // A push that is missing from the table stops the test here instead of vanishing unseen.
    if (known == std::end(pushes)) throw std::logic_error("no JSON frame says " + message.cmd);
    // The JSON frame carries the joining player's fields at the top, not under "user".
    json data = message.cmd == "SEND_JOIN_TABLE" ? message.body.at("user") : message.body;
    // emplace leaves a "code" that the body already has as it is.
    data.emplace("code", code_of(message.error));
    return socket_frame(known->number, data);
}

std::optional<table_message> from_text(const json& frame) {
    const auto known = std::ranges::find(requests, read_int(frame, "cmd"), &numbered::number);
    // An unknown number, or a frame without one, gives no message, and the caller decides what to
    // do.
    if (known == std::end(requests)) return {};
    return table_message{std::string(known->cmd), read_object(frame, "data")};
}

}  // namespace lumora
