// What a table tells of itself, and where a request goes.
#include "stand_in/table/table.h"

#include "core/app/kinds.h"
#include "core/wire/read_json.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

// A few streets apart, so that the distance check has something to show.
std::string somewhere_in_town(int seat) {
    // Seat 1 gives "113.22,23.11" and seat 2 "113.24,23.12": the seat's digits are joined on as
    // text, not added to a number.
    return "113.2" + std::to_string(seat * 2) + ",23.1" + std::to_string(seat);
}

// Under this command a request is refused.
std::string answer_to(const std::string& cmd) {
    // The one answer whose name does not follow from its request. By the general rule below,
    // APPLY_DISMISS is answered with SEND_APPLY_DISMISS.
    if (cmd == "CANCEL_AUTO") return "SEND_AUTO_STATE";
    return cmd == "USER_PASSCARD" ? cmd : "SEND_" + cmd;
}

}  // namespace

// The number of places comes from the game and its rules, and from then on a seat is an index into
// both places and room.users.
stand_in_table::stand_in_table(stand_in_hall& hall, stand_in_room& room)
    : hall(hall),
      room(room),
      luck(room.seed),
      ways(ways_of(room.gameId)),
      places(seats_of(room.gameId, room.gameInfo)) {
    // Keeps one user for each place, with 0 for a free seat. Without it user_at() would throw for
    // a seat beyond those the room listed.
    room.users.resize(places.size());
    if (!room.owner && !is_coin_match()) room.owner = room.users.front();
    // Comes last because the dealer is handed the table itself, which must have its seats and
    // users by then.
    cards = make_dealer(*this);
}

// For taken seats only: a free one has user 0, so users() tests user_at() before it gets here.
stand_in_player& stand_in_table::player_at(int seat) const { return hall.players.at(user_at(seat)); }

// The line decides first. Once it is gone the client has no seat here, even if the room still
// lists his id.
int stand_in_table::viewer() const { return line ? room.seat_of(hall.my_id) : -1; }

int stand_in_table::rule(std::string_view key, int otherwise) const {
    return read_int(room.gameInfo, key, otherwise);
}

bool stand_in_table::switched(std::string_view key) const { return has(room.switches, key); }

// The switch must be set, or at() throws. A number becomes its text, so 3006 gives "3006"; a
// string is taken as it is; another value, such as true, leaves the choice to the caller.
std::string stand_in_table::switched_error(std::string_view key, std::string otherwise) const {
    const json& value = room.switches.at(std::string(key));
    if (value.is_number()) return value.dump();
    return value.is_string() ? value.get<std::string>() : otherwise;
}

refusal stand_in_table::refuse_once(std::string_view key, std::string otherwise) {
    const refusal once{switched_error(key, std::move(otherwise)), "现在不行"};
    // Erased only after its error has been read. The next request finds the switch off and is
    // judged as usual.
    room.switches.erase(key);
    return once;
}

table_message stand_in_table::refusing(std::string cmd, const refusal& why) const {
    return {std::move(cmd), {{"msg", why.msg}}, why.error, switched("bare_errors")};
}

bool stand_in_table::is_coin_match() const { return rule("matchType") == MATCH_TYPE::coin; }

bool stand_in_table::is_last_round() const {
    // A dissolved room is in its last round wherever it stands: round 3 of 5 counts as soon as
    // dissolved is set, otherwise only round 5 does.
    return !is_coin_match() && (dissolved || room.currentRound >= room.totalRound);
}

std::string stand_in_table::time_text() const { return date_and_time(std::int64_t(the_world().wall())); }

int stand_in_table::state() const {
    if (is_over()) return ways.over;
    // A round that is announced but not yet dealt does not count as running, so it still reads as
    // free, or as 0 before the first round.
    return running() ? ways.playing : room.currentRound > 0 ? ways.free : 0;
}

json stand_in_table::user(int which) const {
    const stand_in_player& player = player_at(which);
    const table_seat& place = seat(which);
    // A picture path that begins with a slash is served by the hall's own web server, other values
    // go out unchanged. Only the client's seat shows the position he sent. A ready player has
    // state 1, which hides the state of the table.
    return {{"userId", player.userId},
            {"nickname", player.nickname},
            {"headImg", player.headImg.starts_with('/') ? hall.web.url(player.headImg) : player.headImg},
            {"sex", player.sex},
            {"ip", "10.0.0." + std::to_string(which + 2)},
            {"gps", which == viewer() ? client_gps : somewhere_in_town(which)},
            {"position", which},
            {"state", place.ready ? 1 : state()},
            {"onLine", int(place.away)},
            {"agree", place.agree},
            {"isAuto", place.isAuto},
            {"coin", player.coin},
            {"currentScore", place.currentScore},
            {"totalScore", place.totalScore},
            {"fengding", place.fengding}};
}

json stand_in_table::users() const {
    // Free seats are left out, so an index in this array is not a seat; each user's "position"
    // tells it.
    json all = json::array();
    for (int which = 0; which < seats(); ++which)
        if (user_at(which)) all.push_back(user(which));
    return all;
}

json stand_in_table::snapshot() const {
    // "applyTime" is the full 60 seconds while a vote runs, not what remains of them; that follows
    // from "startApplyTime". The three positions of play stay at -1 here, as the table itself
    // knows nothing of turns in a game's own terms.
    return {{"tableId", room.tableId},
            {"gameId", room.gameId},
            {"gameInfo", room.gameInfo},
            {"owner", room.owner},
            {"agId", room.agId},
            {"ruleId", room.ruleId},
            {"position", room.position},
            {"state", state()},
            {"currentRound", room.currentRound},
            {"totalRound", room.totalRound},
            {"applicant", vote.applicant},
            {"applyTime", votes() ? vote_seconds : 0},
            {"startApplyTime", vote.since},
            {"zhuangPos", -1},
            {"discardPos", -1},
            {"nextDiscardPos", -1},
            {"users", users()}};
}

json stand_in_table::snapshot_with_play() const {
    json whole = snapshot();
    // Before the first round, or with a seat free, there is no play to show and the plain snapshot
    // goes out. The dealer is given the viewer because what he may see depends on his seat.
    if (room.currentRound > 0 && room.seated() == seats()) cards->show(whole, viewer());
    return whole;
}

void stand_in_table::push(std::string cmd, json body) {
    // Without a client the message is dropped. Bots are not told anything this way.
    if (line) line({std::move(cmd), std::move(body)});
}

void stand_in_table::tell(int seat, std::string cmd, json body) {
    if (seat == viewer()) push(std::move(cmd), std::move(body));
}

std::optional<refusal> stand_in_table::hear(int seat, const table_message& request) {
    // Only the client's requests are lost. They are not judged at all, so they change nothing,
    // while the bots play on.
    const bool is_lost = switched("forgets") && seat == viewer();
    const auto refused =
        is_lost ? refusal{switched_error("forgets", ""), "牌桌不存在"} : judge(seat, request);
    // A refusal with an empty error goes back to the caller but not to the client.
    const bool is_told = refused && !refused->error.empty();
    if (is_told && line && seat == viewer()) line(refusing(answer_to(request.cmd), *refused));
    return refused;
}

std::optional<refusal> stand_in_table::judge(int seat, const table_message& request) {
    const std::string& cmd = request.cmd;
    // Quitting and going away or coming back are handled before the seat is tested, so a watcher,
    // whose seat is -1, may send them. The branches after that test can use the seat as an index.
    // A command not named here is taken for a move and left to the dealer.
    if (cmd == "USER_QUIT") return quit(seat);
    if (cmd == "USER_ONBACK")
        set_away(seat, read_int(request.body, "leaveState") == 1);
    else if (seat < 0)
        return refusal{"NOT_IN_TABLE_ERROR", "您不在牌桌上"};
    else if (cmd == "MESSAGE")
        chat(seat, request.body);
    else if (cmd == "USER_READY")
        return get_ready(seat);
    else if (cmd == "APPLY_DISMISS")
        return apply(seat);
    else if (cmd == "AGREE_DISMISS")
        return answer_vote(seat, read_int(request.body, "agree"));
    else if (cmd == "CANCEL_AUTO")
        return cancel_auto(seat);
    else
        return move(seat, request);
    // Chat and a change of presence end here, as accepted.
    return {};
}

}  // namespace lumora
