/*
 * Reads and sends the protocol buffers messages of rooms among friends. hear_message() looks at
 * the command and takes the matching part of the Response; the part's type then picks a read(),
 * and the record it returns picks the tell(). The game's end is the exception, held as a final
 * result instead of told. Moves go the other way through `on_protocol_buffers`: each fills one
 * part of a Request, and send() puts the command on it.
 */
#include "doudizhu/messages/carrier.h"
#include "doudizhu/messages/game_data.h"
#include "doudizhu/table/round_state.h"
#include "proto/doudizhu.pb.h"
#include "session/links/network.h"
#include "session/messages/room_from_message.h"
#include "session/messages/table_requests.h"
#include "table/cards/final_result.h"
#include "table/cards/recorded_hands.h"
#include "table/table_state.h"

namespace lumora::ddz {

namespace {

using namespace proto::doudizhu;

// ---- reading

template <class List>
card_bytes cards(const List& list) {
    return sound_cards({list.begin(), list.end()});
}

// Each is a card that the farmer need not play, and he has no more than he was dealt.
int calls_and_robs(int passPaiCount) { return std::clamp(passPaiCount, 0, cards_dealt); }

template <class Users>
std::vector<seat_cards> read_seats(const Users& users) {
    // `handCardsSize` is the length of the list in the message, not of what sound_cards returns
    // for it.
    std::vector<seat_cards> seats;
    for (const User& user : users)
        seats.push_back({.position = user.position(),
                         .handCards = cards(user.handcards()),
                         .handCardsSize = user.handcards_size(),
                         .changeCards = cards(user.changecards())});
    return seats;
}

round_deal read(const SendCardsResponse& from) {
    return {.currentRound = from.currentround(),
            .totalRound = from.totalround(),
            .zhuangPos = from.zhuangpos(),
            .users = read_seats(from.users()),
            .piaoPai = from.piaopai(),
            .piaoPaiPosition = from.piaopaiposition()};
}

landlord_call read(const SendUserQDZResponse& from) {
    return {.position = from.position(),
            .score = from.score(),
            .nextPosition = from.nextposition(),
            .difen = from.difen(),
            .passPaiCount = calls_and_robs(from.passpaicount())};
}

landlord_found read(const SendUserQDZ2Response& from) {
    return {.position = from.position(),
            .difen = from.difen(),
            .godCard = wild_card_of(from.godcard()),
            .leftCards = cards(from.leftcards()),
            .lordHandCards = cards(from.lordhandcards())};
}

turn_taken read(const SendDisCardResponse& from) {
    // `handCards` is always set here, so an empty list reads as a hand played out, not as unknown.
    // `currTimes` stays unset when the message lacks it, which keeps a missing multiple apart from
    // a sent one.
    return {.userId = from.userid(),
            .handCards = cards(from.handcards()),
            .changeCards = cards(from.changecards()),
            .nextPlayer = from.nextplayer(),
            .lastPlayer = from.lastplayer(),
            .currTimes = from.has_currtimes() ? std::optional(from.currtimes()) : std::nullopt};
}

turn_taken read(const SendPassPaiResponse& from) {
    // The empty `changeCards` is what makes this a pass to the table. `handCards` stays unset as
    // well: no news of the hand, rather than an empty one.
    return {.userId = from.userid(), .nextPlayer = from.nextplayer(), .lastPlayer = from.lastplayer()};
}

round_outcome read(const SendPushRoundResultResponse& from) {
    // `coin`, `showAll` and `fengding` keep their defaults, since they belong to coin matches.
    round_outcome result{.landlord_won = from.winners() == 1,
                         .zhuangPos = from.zhuangpos(),
                         .springInfo = from.springinfo(),
                         .currBaseScore = from.currbasescore(),
                         .currTimes = from.currtimes()};
    for (const User& user : from.users())
        result.users.push_back({.userId = user.userid(),
                                .position = user.position(),
                                .nickname = clean_text(user.nickname()),
                                .currentScore = user.currentscore(),
                                .totalScore = user.totalscore(),
                                .handCards = cards(user.handcards())});
    return result;
}

final_standing read(const SendGameOverResponse& from) {
    final_standing result{.time = clean_text(from.time()),
                          .currentRound = from.currentround(),
                          .totalRound = from.totalround(),
                          .users = {}};
    // The four `values` go without names, so whoever shows them must know them by place:
    // `maxscore`, `totalbomb`, `victorycount`, `failurecount`. Another one put before the end
    // would shift those behind it.
    for (const User& user : from.users())
        result.users.push_back(
            {.userId = user.userid(),
             .nickname = clean_text(user.nickname()),
             .totalScore = user.totalscore(),
             .values = {user.maxscore(), user.totalbomb(), user.victorycount(), user.failurecount()}});
    return result;
}

round_snapshot read_snapshot(const room_info& room) {
    // Null when the room stores nothing or something other than a UserReconnectResponse. The
    // default snapshot has no seat due and multiples of 1.
    const auto* from = std::any_cast<UserReconnectResponse>(&room.play);
    if (!from) return {};
    // Given two iterators, the braces of `callScoreInfo` copy the whole range, so places stay
    // seats and a value below 0 still means not called. A missing `currTimes` or `beilv` becomes
    // 1, the multiple that changes nothing.
    return {.curQDZPos = from->curqdzpos(),
            .callScoreInfo = {from->callscoreinfo().begin(), from->callscoreinfo().end()},
            .zhuangPos = from->zhuangpos(),
            .discardPos = from->discardpos(),
            .nextDiscardPos = from->nextdiscardpos(),
            .godCard = wild_card_of(from->godcard()),
            .leftCards = cards(from->leftcards()),
            .currBaseScore = from->currbasescore(),
            .currTimes = from->has_currtimes() ? from->currtimes() : 1,
            .passPaiCount = calls_and_robs(from->passpaicount()),
            .beilv = from->has_beilv() ? from->beilv() : 1,
            .users = read_seats(from->users())};
}

// ---- sending

void send(Request::Command cmd, Request request) {
    // The caller has filled its part already, and a refused move merely discards it. `cmd` must
    // name that same part, as nothing here compares the two.
    if (!may_move()) return;
    request.set_cmd(cmd);
    g_net->ws_request_data(request.SerializeAsString());
}

void request_user_callscore(int score) {
    Request request;
    request.mutable_userqdzrequest()->set_score(score);
    send(Request::USER_QDZ, std::move(request));
}

void send_user_outcard(const card_bytes& played) {
    Request request;
    request.mutable_discardrequest()->mutable_outcard()->Add(played.begin(), played.end());
    send(Request::DIS_CARD, std::move(request));
}

void request_user_pass(bool cannot_beat) {
    Request request;
    // The flag travels as a number: 1 when he cannot beat the play, 0 otherwise.
    request.mutable_passpairequest()->set_score(cannot_beat ? 1 : 0);
    send(Request::PASS_PAI, std::move(request));
}

}  // namespace

const carrier on_protocol_buffers{request_user_callscore, send_user_outcard, request_user_pass,
                                  read_snapshot};

void proto_data::hear_message(const game_message& message) {
    const auto* answer = message.as<Response>();
    if (!answer) return;
    switch (answer->cmd()) {
        case Request::SEND_CARDS: return tell(read(answer->sendcardsresponse()));
        case Request::SEND_USER_QDZ: return tell(read(answer->senduserqdzresponse()));
        case Request::SEND_USER_QDZ2: return tell(read(answer->senduserqdz2response()));
        case Request::SEND_DIS_CARD: return tell(read(answer->senddiscardresponse()));
        case Request::SEND_PASS_PAI: return tell(read(answer->sendpasspairesponse()));
        case Request::SEND_PUSH_ROUND_RESULT: return tell(read(answer->sendpushroundresultresponse()));
        case Request::SEND_GAME_OVER: {
            const auto& over = answer->sendgameoverresponse();
            // This part skips tell(): the standing is held with the `agid` and `ruleid` it came
            // with, and this reader raises no event for it.
            return hold_final_result(read(over), over.agid(), over.ruleid());
        }
        default: return;
    }
}

}  // namespace lumora::ddz
