#include "mahjong/messages/game_proto.h"

#include "proto/mahjong.pb.h"
#include "session/links/network.h"

namespace lumora::mahjong {

using proto::mahjong::Request;

namespace {

void send(Request::Command cmd, Request request = {}) {
    request.set_cmd(cmd);
    g_net->ws_request_data(request.SerializeAsString());
}

}  // namespace

void request_user_discard(int card) {
    Request request;
    request.mutable_userdiscardrequest()->set_card(card);
    send(Request::USER_DISCARD, request);
}

void request_user_pengcard(int card) {
    Request request;
    request.mutable_userpengcardrequest()->set_card(card);
    send(Request::USER_PENGCARD, request);
}

void request_user_chicard(int card, const tiles& cards) {
    Request request;
    request.mutable_userchicardrequest()->set_card(card);
    request.mutable_userchicardrequest()->mutable_cards()->Add(cards.begin(), cards.end());
    send(Request::USER_CHICARD, request);
}

void request_user_gangcard(int card) {
    Request request;
    request.mutable_usergangcardrequest()->set_card(card);
    send(Request::USER_GANGCARD, request);
}

void request_user_hucard() { send(Request::USER_HUCARD); }

void request_user_passcard() { send(Request::USER_PASSCARD); }

}  // namespace lumora::mahjong
