/*
 * Builds a Request for each move, stamps the command on it and sends it serialized over g_net. A
 * discard goes out directly, while answers to an offer are sent only while may_move() holds and
 * are otherwise dropped silently.
 */
#include "mahjong/messages/game_proto.h"

#include "proto/mahjong.pb.h"
#include "session/links/network.h"
#include "session/messages/table_requests.h"

namespace lumora::mahjong {

using proto::mahjong::Request;

namespace {

// The request is a copy, so stamping it leaves the caller's alone. A win and a pass have no body
// and use the empty default.
void send(Request::Command cmd, Request request = {}) {
    request.set_cmd(cmd);
    g_net->ws_request_data(request.SerializeAsString());
}

void answer_offer(Request::Command cmd, Request request = {}) {
    if (may_move()) send(cmd, std::move(request));
}

}  // namespace

void request_user_discard(int card) {
    Request request;
    request.mutable_userdiscardrequest()->set_card(card);
    // re_entry hears of the move before it is sent.
    g_net->re_entry.player_moves();
    send(Request::USER_DISCARD, request);
}

void request_user_pengcard(int card) {
    Request request;
    request.mutable_userpengcardrequest()->set_card(card);
    answer_offer(Request::USER_PENGCARD, request);
}

void request_user_chicard(int card, const tiles& cards) {
    Request request;
    request.mutable_userchicardrequest()->set_card(card);
    // The second mutable call returns the same sub-message, so the card set above stays.
    request.mutable_userchicardrequest()->mutable_cards()->Add(cards.begin(), cards.end());
    answer_offer(Request::USER_CHICARD, request);
}

void request_user_gangcard(int card) {
    Request request;
    request.mutable_usergangcardrequest()->set_card(card);
    answer_offer(Request::USER_GANGCARD, request);
}

void request_user_hucard() { answer_offer(Request::USER_HUCARD); }

void request_user_passcard() { answer_offer(Request::USER_PASSCARD); }

}  // namespace lumora::mahjong
