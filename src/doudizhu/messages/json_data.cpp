/*
 * Reads and sends a coin match's JSON. An incoming command goes through hear_json(), which turns
 * away refusals, has a read function build the record and passes it to game_data::tell. Missing
 * fields get their defaults on the way, such as -1 for a seat. Moves leave through `on_json`,
 * whose three move functions end in send(). The same carrier lets the table ask for the snapshot
 * of a stored round, which raises no event.
 */
#include "core/app/client.h"
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "doudizhu/messages/carrier.h"
#include "doudizhu/messages/game_data.h"
#include "doudizhu/messages/json_commands.h"
#include "session/links/commands.h"
#include "session/links/network.h"
#include "session/messages/game_errors.h"
#include "session/messages/table_requests.h"
#include "table/cards/recorded_hands.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora::ddz {

using nlohmann::json;
using namespace GAMEROOM_COMMAND;

namespace {

// ---- reading

std::vector<seat_cards> read_seats(const json& from) {
    std::vector<seat_cards> seats;
    for (const json& user : read_list(from, "users")) {
        // Read first because its length is the fallback for `handCardsSize`: three cards and no
        // size give 3.
        const card_bytes hand = read_cards(user, "handCards");
        seats.push_back({.position = read_int(user, "position", -1),
                         .handCards = hand,
                         .handCardsSize = read_int(user, "handCardsSize", int(hand.size())),
                         .changeCards = read_cards(user, "changeCards")});
    }
    return seats;
}

round_deal read_deal(const json& from) {
    // The round numbers stay 0, since this reader takes none from the deal.
    return {.zhuangPos = read_int(from, "zhuangPos", -1), .users = read_seats(from)};
}

landlord_call read_call(const json& from) {
    return {.position = read_int(from, "position", -1),
            .score = read_int(from, "score"),
            .nextPosition = read_int(from, "nextPosition", -1),
            .difen = read_int(from, "difen")};
}

landlord_found read_landlord(const json& from) {
    // `godCard` is filtered: a value from `small_joker` up, or one without a rank, becomes 0,
    // which means no wild cards.
    return {.position = read_int(from, "position", -1),
            .difen = read_int(from, "difen"),
            .godCard = wild_card_of(read_int(from, "godCard")),
            .leftCards = read_cards(from, "leftCards"),
            .lordHandCards = read_cards(from, "lordHandCards")};
}

open_hand read_open_hand(const json& from) {
    // `has` must come first: on a const json, operator[] may not be asked for a missing key.
    return {.start = has(from, "start") && from["start"] != false,
            .showAll = read_int(from, "showAll") == 1,
            .position = read_int(from, "position", -1),
            .cards = read_cards(from, "cards")};
}

turn_taken read_turn(const json& from) {
    // A missing `handCards` stays unset, while an empty list is set and means that no cards are
    // left. `lastPlayer` is a user id and `nextPlayer` a seat, which is why only the latter falls
    // back to -1.
    return {.userId = read_int(from, "userId"),
            .handCards = has(from, "handCards") ? std::optional(read_cards(from, "handCards")) : std::nullopt,
            .changeCards = read_cards(from, "changeCards"),
            .nextPlayer = read_int(from, "nextPlayer", -1),
            .lastPlayer = read_int(from, "lastPlayer"),
            .currTimes = find_int(from, "currTimes")};
}

round_outcome read_result(const json& from) {
    round_outcome result{.landlord_won = read_int(from, "winners") == 1,
                         .zhuangPos = read_int(from, "zhuangPos", -1),
                         .springInfo = read_int(from, "springInfo"),
                         .currBaseScore = read_int(from, "currBaseScore"),
                         .currTimes = read_int(from, "currTimes", 1)};
    for (const json& user : read_list(from, "users"))
        result.users.push_back({.userId = read_int(user, "userId"),
                                .position = read_int(user, "position", -1),
                                .nickname = read_text(user, "nickname"),
                                .currentScore = read_integer(user, "currentScore"),
                                .totalScore = read_integer(user, "totalScore"),
                                .handCards = read_cards(user, "handCards"),
                                .coin = find_integer(user, "coin"),
                                .showAll = read_int(user, "showAll") == 1,
                                .fengding = read_int(user, "fengding")});
    return result;
}

round_snapshot read_snapshot(const room_info& room) {
    // The pointer form of any_cast gives null when the room holds no JSON. The default snapshot
    // then stands: no seat is due, and there are no cards.
    const auto* from = std::any_cast<json>(&room.play);
    if (!from) return {};
    round_snapshot table{.curQDZPos = read_int(*from, "curQDZPos", -1),
                         .zhuangPos = read_int(*from, "zhuangPos", -1),
                         .discardPos = read_int(*from, "discardPos", -1),
                         .nextDiscardPos = read_int(*from, "nextDiscardPos", -1),
                         .godCard = wild_card_of(read_int(*from, "godCard")),
                         .leftCards = read_cards(*from, "leftCards"),
                         .currBaseScore = read_int(*from, "currBaseScore"),
                         .currTimes = read_int(*from, "currTimes", 1),
                         .users = read_seats(*from)};
    // Entries are read as text and then parsed, so "2" becomes 2; what does not parse becomes -1,
    // which the snapshot counts as not yet called. A bad entry still adds its value, because the
    // place in the list is the seat and skipping one would shift the others.
    for (const json& call : read_list(*from, "callScoreInfo"))
        table.callScoreInfo.push_back(parse_number<int>(read_text(call)).value_or(-1));
    return table;
}

// Else the player is told why not.
bool granted(const json& answer) {
    if (!is_refusal(answer)) return true;
    show_box(read_text(answer, "msg"), fairy_type::cry);
    return false;
}

// ---- sending

void send(int command, json request) {
    // A move is dropped here when may_move() refuses it, so the three functions below need not
    // ask.
    if (!may_move()) return;
    request["show_ani"] = lock_look::unseen;
    g_net->ws_request(command, std::move(request));
}

void request_user_callscore(int score) { send(MSG_GAME_CALLSCORE_REQ, {{"score", score}}); }
void send_user_outcard(const card_bytes& cards) {
    send(MSG_GAME_OUTCARD_REQ, {{"lock", false}, {"outCard", cards}});
}
// This protocol has one kind of pass; the flag is there for the carrier's signature and is not
// sent.
void request_user_pass(bool) { send(MSG_GAME_GUO_REQ, {{"lock", false}}); }

}  // namespace

// The extern declaration in carrier.h gives this constant external linkage. Without that include,
// a const at namespace scope would stay private to this file, and the tables could not link to it.
const carrier on_json{request_user_callscore, send_user_outcard, request_user_pass, read_snapshot};

void json_data::hear_json(int command, json& answer) {
    // While the table is being asked for anew, plays are left to the answer.
    const auto tell_turn = [&] {
        if (!g_client.g_check_reconnect) tell(read_turn(answer));
    };
    switch (command) {
        case FRAME_COMMAND::MSG_GAME_ROOM_START_PUSH:
            if (granted(answer)) tell(read_deal(answer));
            return;
        case FRAME_COMMAND::SEND_GAME_READY_START:
            granted(answer);  // the frame has done the rest
            return;
        case FRAME_COMMAND::MSG_GAME_ROOM_READY_PUSH:
            // Its words replace the frame's box. A refusal that the deal has crossed has neither, nor one
            // that leaves him ready.
            if (round_runs() || get_room_user_ready(get_my_id())) return;
            // Without words of its own a refusal must not reach granted(), which would put an
            // empty text in the box.
            if (!read_text(answer, "msg").empty()) granted(answer);
            return;
        case MSG_GAME_CALLSCORE_PUSH:
            if (granted(answer)) tell(read_call(answer));
            return;
        case MSG_GAME_ROBLANDLORDEND_PUSH:
            if (granted(answer)) tell(read_landlord(answer));
            return;
        case MSG_GAME_OPENCARD_PUSH:
            if (granted(answer)) tell(read_open_hand(answer));
            return;
        case MSG_GAME_OUTCARD_PUSH:
            // A refused play is told through the message label, not the box that granted() shows.
            // It is tested before tell_turn, so the words appear even while the table is being
            // asked for anew.
            if (!is_refusal(answer)) return tell_turn();
            return events().raise(ui_notify_open_msg_label, read_text(answer, "msg"));
        case MSG_GAME_GUO_PUSH:
            if (granted(answer)) tell_turn();
            return;
        case FRAME_COMMAND::MSG_GAME_GAMEEND_ACK:
            set_phase(poker_state::free);  // also when it is refused: the round is over
            if (granted(answer)) return tell(read_result(answer));
            return g_net->re_entry.request_table_again();  // what has become of it, the room tells
    }
}

}  // namespace lumora::ddz
