// Who comes to a table, and who goes.
#include "session/links/commands.h"
#include "stand_in/hall.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr std::int64_t bots_purse = 20000;

// For a table that needs more players than the hall has.
stand_in_player newcomer(int id) {
    // Names repeat after four ids; only the id tells newcomers apart.
    constexpr const char* names[] = {"阿晴", "桂姨", "阿珍", "小雨"};
    return {.userId = id,
            .nickname = names[id % std::size(names)],
            .sex = 2,
            .headImg = "/heads/" + std::to_string(id) + ".png"};
}

}  // namespace

// Lets the client in and returns false when there is no place for him. One who already has a seat
// simply comes back to it. Otherwise he takes the first free seat, or watches if the game allows
// it and a round has begun.
bool stand_in_table::admit(outlet to_client, const std::string& gps) {
    if (room.seat_of(hall.my_id) < 0) {
        const int free = room.seat_of(0);
        if (free >= 0)
            sit(free, hall.my_id);
        else if (line && switched("seats_watcher"))
            seat_watcher();
        else if (!ways.takes_watchers || room.currentRound == 0)
            return false;
    }
    // Set after he has sat down, so the news of his own seat goes over the old line, if there was
    // one.
    line = std::move(to_client);
    if (!gps.empty()) client_gps = gps;
    if (viewer() >= 0) seat(viewer()).away = false;
    if (viewer() >= 0 && !in_round() && switched("forgets_ready")) put_back(viewer());
    if (awaits(viewer())) prompt(viewer(), 0);  // he may have been played for
    ++tally.entries;
    stir_bots();
    return true;
}

void stand_in_table::sit(int which, int id) {
    room.users.at(which) = id;
    // The seat starts afresh, without the scores of whoever sat there before; only the wish to
    // wait is kept.
    seat(which) = {.waits = seat(which).waits};
    // The first to sit in a room without an owner becomes its owner. Coin matches have none.
    if (!room.owner && !is_coin_match()) room.owner = id;
    kept = nullptr;  // other players, another record
    push("SEND_JOIN_TABLE", {{"user", user(which)}});
    changed();
}

// The player in the last seat is announced as gone and the client takes over, even in the middle
// of a round. If the table was waiting for that seat, the client is asked in his place.
void stand_in_table::seat_watcher() {
    const int which = seats() - 1;
    push("SEND_USER_QUIT", {{"userId", user_at(which)}, {"position", which}, {"tableId", room.tableId}});
    sit(which, hall.my_id);
    if (awaits(which)) prompt(which, 0);
}

// Takes the lowest id that is not the client's, not at this table and not in a running round
// elsewhere. If none is left, the hall gets a new player with the highest id plus one.
int stand_in_table::next_bot() {
    const auto plays_elsewhere = [this](int id) {
        return std::ranges::any_of(hall.rooms, [=](auto& each) {
            const stand_in_room& other = each.second;
            return other.table && other.table->in_round() && other.seat_of(id) >= 0;
        });
    };
    for (const auto& [id, player] : hall.players)
        if (id != hall.my_id && room.seat_of(id) < 0 && !plays_elsewhere(id)) return id;
    const int id = hall.players.rbegin()->first + 1;
    hall.players[id] = newcomer(id);
    return id;
}

void stand_in_table::seat_bot(int which) { sit(which < 0 ? room.seat_of(0) : which, next_bot()); }

void stand_in_table::stir_bots() {
    // A turn already pending is enough, so calling this often does not make the bots faster.
    if (!room.bots_come || bots_turn || in_round() || is_over()) return;
    bots_turn = later.after(room.pace, [this] {
        // Cleared first, or the next call of stir_bots() would take this turn for a pending one
        // and the bots would stop.
        bots_turn = 0;
        if (room.bots_come && !in_round()) bot_steps_up();
    });
}

// One at a time: who sits gets ready before the next one comes.
void stand_in_table::bot_steps_up() {
    for (int which = 0; which < seats(); ++which) {
        if (seat(which).ready || seat(which).waits || which == viewer()) continue;
        if (!user_at(which)) {
            seat_bot(which);
        } else {
            auto& coin = player_at(which).coin;
            // The purse may be too small for the highest level. A bot with nothing and a minimum
            // of 50000 is refused at 20000 and at 40000, and gets ready at 60000 on its third
            // turn.
            if (coin < rule("minCoinLimit")) coin += bots_purse;
            get_ready(which);
        }
        return stir_bots();
    }
}

// Holds a seat's bot back or lets it go on. Whatever may have been waiting for it is stirred
// again: its move, its getting ready and its vote.
void stand_in_table::hold(int which, bool waits) {
    seat(which).waits = waits;
    if (awaits(which)) prompt(which, 0);
    stir_bots();
    stir_voters();
}

void stand_in_table::set_away(int which, bool away, bool link_lost) {
    // A watcher has no seat to be away from.
    if (which < 0) return;
    seat(which).away = away;
    if (link_lost)
        push("SEND_USER_RECONNECT", {{"userId", user_at(which)}, {"onLine", int(away)}});
    else
        push("SEND_USER_ONBACK", {{"userId", user_at(which)}, {"leaveState", int(away)}});
}

void stand_in_table::recharge(int which, std::int64_t coin) {
    // The amount is the new balance, not something added to the old one.
    player_at(which).coin = coin;
    push("SEND_RECHARGE_CLIENT",
         {{"userId", user_at(which)}, {"position", which}, {"coin", coin}, {"leagueCoin", 0}});
}

std::optional<refusal> stand_in_table::quit(int which) {
    // In a coin match only a running round holds a player, and only where nobody would play for
    // him. In a room it is anything past the wait for the first round. A watcher may go at any
    // time.
    const bool has_begun = is_coin_match() ? in_round() && !ways.plays_for_leaver : phase != phases::waiting;
    if (which >= 0 && has_begun) return refusal{"NOT_ALLOW_QUIT", "游戏已经开始，不能退出"};
    leave(which);
    return {};
}

// Announces the leaving, then dissolves the room, leaves the seat to be played for, or frees it.
// The id is read first, since the seat may be empty afterwards.
void stand_in_table::leave(int which) {
    const int id = which < 0 ? hall.my_id : user_at(which);
    const bool is_client = which == viewer();
    // An owner who goes before the first round takes the room with him, unless it is a club's.
    const bool dissolves = which >= 0 && id == room.owner && phase == phases::waiting && !room.agId;
    push("SEND_USER_QUIT", {{"userId", id},
                            {"nickname", hall.players.at(id).nickname},
                            {"position", which},
                            {"tableId", room.tableId},
                            {"isOwnerQuit", dissolves}});
    // After the push, so that the client still hears of his own leaving.
    if (is_client) lose_client();
    if (dissolves) return close();
    if (which < 0) return;
    if (phase == phases::starting && !is_client && (!ways.plays_for_leaver || switched("calls_off")))
        call_off();
    if (in_round()) return hold(which, false);  // played for, to the round's end

    // Must come before the seat is reset and the user removed: it needs both to know whether a fee
    // was paid and by whom.
    put_back(which);
    seat(which) = {.waits = !is_client};  // a bot that was sent away does not come back by itself
    room.users[which] = 0;
    if (id == room.owner) room.owner = 0;
    // A coin table lives only as long as its client stays.
    if (is_client && is_coin_match()) return close();
    changed();
}

void stand_in_table::put_back(int which) {
    // Gives back the fee that get_ready() took. The flag is cleared in the same step, so it can't
    // be paid back twice.
    if (std::exchange(seat(which).ready, false)) player_at(which).coin += rule("revenue");
}

void stand_in_table::leave_unnoticed() {
    // A line that swallows everything takes the place of the real one, so the leaving is carried
    // out in full but not heard by the client.
    line = [](const table_message&) {};
    leave(viewer());
}

void stand_in_table::force_off() {
    // Sent before leaving, while the hall can still tell the client why.
    hall.push_from_game(FRAME_COMMAND::MSG_GAME_QUIT_GAME_TO_LOGIN, json::object());  // in every game
    leave_unnoticed();
    if (switched("hangs_up")) hang_up();
}

// After what has been said already.
void stand_in_table::hang_up() {
    for (const auto& guest : hall.game.guests()) guest->hang_up();
}

// No bot takes the seat that he has left.
void stand_in_table::lose_client() {
    line = nullptr;
    // The number is zeroed with the cancelling, or stir_bots() would believe that a turn is still
    // pending.
    later.cancel(std::exchange(bots_turn, 0));
    if (hall.my_room == room.tableId) hall.my_room = 0;
}

// Ends the table. If the client was meant for this room, the hall remembers it as his finished
// one.
void stand_in_table::close() {
    if (hall.my_room == room.tableId) {
        hall.my_finished_room = std::exchange(hall.my_room, 0);
        if (switched("hangs_up")) hang_up();
    }
    vanish();
}

void stand_in_table::vanish() {
    phase = phases::over;
    // Nothing that was still planned may run at a table that is over.
    later.clear();
    // The map's node is moved whole, so the room keeps its address and can still be reported
    // below. open_room() has removed this number from the closed rooms; if it were still there,
    // the insertion would fail and the room would be lost with its node.
    hall.closed_rooms.insert(hall.rooms.extract(room.tableId));
    changed();
}

void stand_in_table::changed() {
    // Rooms that bots play out in advance stay silent.
    if (hall.on_room_change && !plays_out) hall.on_room_change(room);
}

}  // namespace lumora
