// The moves that a player sends. Each locks the screen invisibly until the server has said something; whether
// the move is allowed is the server's to say. An offer is answered once: a pass may still be on its way when
// he discards, but no second answer follows it.
#pragma once

#include "mahjong/model/tile.h"

namespace lumora::mahjong {

void request_user_discard(int card);
void request_user_pengcard(int card);
void request_user_chicard(int card, const tiles& cards);
void request_user_gangcard(int card);
void request_user_hucard();
void request_user_passcard();

}  // namespace lumora::mahjong
