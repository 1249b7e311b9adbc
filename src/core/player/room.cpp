/*
 * Turns a server's JSON answer into a room_info. room_from_json reads the table's own fields,
 * passes each entry of `users` through room_user_from_json, and keeps those that come back filled.
 * A bad seat costs a user his entry, but a bad banker's seat only becomes -1, so one wrong field
 * does not lose the room.
 */
#include "core/player/room.h"

#include <nlohmann/json.hpp>

#include "core/player/table_phase.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

// Any number below 0 is nobody's.
int told_seat(const json& from, std::string_view key) { return std::max(read_int(from, key, -1), -1); }

// Unlike told_seat, this also turns a seat beyond the largest table into -1, and logs it: 7 is
// logged and gives -1, while -5 gives -1 silently.
int read_seat(const json& from, std::string_view key) {
    const int seat = told_seat(from, key);
    if (is_seat(seat)) return seat;
    log_warning("room: ", key, " is ", seat);
    return -1;
}

}  // namespace

// Allows -1 to 3 whatever the game: -1 is a watcher, and a smaller table is not checked here.
bool is_seat(int position) { return position >= -1 && position < largest_table; }

// The id and seat are checked before the rest is read; a watcher at -1 passes, an id of 0 does
// not.
std::optional<room_user> room_user_from_json(const json& entry) {
    room_user user;
    user.userId = read_int(entry, "userId");
    user.position = told_seat(entry, "position");
    if (user.userId <= 0 || !is_seat(user.position)) {
        log_warning("room: dropped user ", user.userId, " at seat ", user.position);
        return {};
    }
    user.state = read_int(entry, "state");
    user.onLine = read_int(entry, "onLine");
    user.nickname = read_text(entry, "nickname", read_text(entry, "nickName"));
    user.headImg = read_text(entry, "headImg");
    user.sex = read_int(entry, "sex");
    user.ip = read_text(entry, "ip");
    user.pos = read_text(entry, "pos");
    user.gps = read_text(entry, "gps");
    // Left empty when the answer does not tell it, so that the user cache keeps the amount it knew
    // instead of taking 0.
    user.coin = find_integer(entry, "coin");
    user.totalScore = find_integer(entry, "totalScore");
    user.leagueCoin = read_integer(entry, "leagueCoin");
    user.betCoin = read_integer(entry, "betCoin");
    user.vip = find_int(entry, "vip");
    user.agree = read_int(entry, "agree");
    user.isAuto = read_bool(entry, "isAuto");
    user.canExit = read_bool(entry, "canExit");
    return user;
}

room_info room_from_json(const json& answer) {
    room_info table;
    table.tableId = read_int(answer, "tableId");
    table.gameId = read_int(answer, "gameId");
    table.owner = read_int(answer, "owner");
    table.state = read_phase(answer);
    table.currentRound = read_int(answer, "currentRound");
    table.totalRound = read_int(answer, "totalRound");
    table.zhuangPos = read_seat(answer, "zhuangPos");
    table.position = read_int(answer, "position");
    table.applicant = read_int(answer, "applicant", -1);
    table.applyTime = read_int(answer, "applyTime");
    table.startApplyTime = read_integer(answer, "startApplyTime");
    table.userPosition = read_int(answer, "userPosition");
    // Indexing a const json by a key it lacks is undefined, hence the test before the look-up.
    if (answer.is_object() && answer.contains("gameInfo")) table.gameInfo = game_rules(answer["gameInfo"]);
    for (const json& entry : read_list(answer, "users")) {
        auto user = room_user_from_json(entry);
        // The first entry of an id wins. `user` is tested first because a dropped entry has no id
        // to compare.
        const bool is_new = user && !std::ranges::count(table.users, user->userId, &room_user::userId);
        if (is_new) table.users.push_back(std::move(*user));
    }
    table.play = answer;
    return table;
}

}  // namespace lumora
