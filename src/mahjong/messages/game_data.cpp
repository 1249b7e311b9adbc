/*
 * Routes one server message to the table: the command picks the body, from_message makes the
 * table's own type of it, and the result is raised as an event or, at the end of a round or a
 * room, held as a result. The deal and the two endings are taken first, and other commands count
 * as moves, which are heard only while no reconnect check is on. A body that can't be read throws
 * on the way, and the one catch at the entry logs the command and drops the message whole.
 */
#include "mahjong/messages/game_data.h"

#include "core/app/client.h"
#include "core/player/user_record.h"
#include "engine/system/log.h"
#include "mahjong/events.h"
#include "mahjong/messages/from_message.h"
#include "proto/mahjong.pb.h"
#include "table/table_state.h"

namespace lumora::mahjong {

using wire::Request;
using wire::Response;

namespace {

// Hands the move back so that the check can stand inside the call that raises the event: the throw
// comes before any listener has heard of the move.
template <class Move>
Move of_seated(Move move) {
    if (!panel_of_user(move.userId)) throw unreadable(std::to_string(move.userId) + " has no seat here");
    return move;
}

// One body serves chow, pung, kong and win, since from_message has an overload for each push and
// all four give a claim_move.
template <class Push>
void hear_claim(const Push& push) {
    events().raise(ui_notify_operator_ack, of_seated(from_message(push)));
}

void hear_discard(discard_move move) {
    // The discard is told before the offer on it; without an offer this is the only event.
    events().raise(ui_notify_user_outcard, move);
    if (move.act.is_tips()) events().raise(ui_notify_show_op_tips, move);
}

// That another player has passed is nothing to this one: his own offer may still be open.
void hear_pass(const wire::UserPassCardResponse& answer) {
    if (answer.userid() != get_my_id()) return;
    events().raise(ui_notify_lock_card, {.lock = true});
    events().raise(ui_notify_guo_ack, {answer.userid(), answer.nextdiscardpos()});
}

void hear_move(const Response& said) {
    switch (said.cmd()) {
        case Request::SEND_PAI_DRAW:
            return events().raise(ui_notify_user_fellcard,
                                  of_seated(from_message(said.senddrawcardsresponse())));
        case Request::SEND_USER_DISCARD:
            return hear_discard(of_seated(from_message(said.senduserdiscardresponse())));
        case Request::SEND_USER_CHICARD: return hear_claim(said.senduserchicardresponse());
        case Request::SEND_USER_PENGCARD: return hear_claim(said.senduserpengcardresponse());
        case Request::SEND_USER_GANGCARD: return hear_claim(said.sendusergangcardresponse());
        case Request::SEND_USER_HUCARD: return hear_claim(said.senduserhucardresponse());
        case Request::USER_PASSCARD: return hear_pass(said.userpasscardresponse());
        // Other commands are ignored without a log line.
        default: return;
    }
}

// A room that is dissolved under a round's result reports a drawn one, which nobody has played: he reads on.
void game_round_end(const wire::SendRoundRecordResponse& push) {
    // Both must hold: a dissolved room with no result pending still takes the report.
    if (g_table.is_room_dissmiss && round_result_pending()) return;
    // Converted before it is held, so an unreadable report neither replaces the held result nor
    // raises the event.
    hold_round_result(from_message(push));
    events().raise(ui_notify_game_round_end);
}

void game_round_over(const wire::SendGameOverResponse& push) {
    hold_final_result(from_message(push), push.agid(), push.ruleid());
}

void hear(const Response& said) {
    switch (said.cmd()) {
        case Request::SEND_CARDS:
            return events().raise(ui_notify_game_start, from_message(said.sendcardsresponse()));
        case Request::SEND_ROUND_RECORD: return game_round_end(said.sendroundrecordresponse());
        case Request::SEND_GAME_OVER: return game_round_over(said.sendgameoverresponse());
        default:
            // Who was long away asks for the whole table, and skips the moves that have piled up.
            if (!g_client.g_check_reconnect) hear_move(said);
    }
}

}  // namespace

void game_data::hear_message(const game_message& message) {
    const auto* said = message.as<Response>();
    if (!said) return;
    try {
        // Only unreadable is caught below; any other exception passes on to the caller.
        hear(*said);
    } catch (const unreadable& why) {
        log_warning("mahjong: ", Request::Command_Name(said->cmd()), " is dropped: ", why.what());
    }
}

}  // namespace lumora::mahjong
