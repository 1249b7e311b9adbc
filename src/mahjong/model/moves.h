// What the server tells of a round while it runs. The tiles of a move are all that lie at the mover's seat
// after it.
#pragma once

#include "mahjong/model/snapshot.h"

namespace lumora::mahjong {

struct draw_move {
    int userId = 0;
    seat_tiles cards;
    op_tips act;
    hu_hints huhintList;
    int remainCardsNum = 0;
    bool hasBaoTing = false;
    tiles canUserCards;
    bool isActionLock = false;  // he may do nothing yet: his kong may still be robbed
};

struct discard_move {
    int userId = 0;
    int card = no_tile;
    seat_tiles cards;
    op_tips act;                  // what the receiver may do with it
    bool follows_banker = false;  // all have now repeated the banker's first discard
};

// A chow, pung, kong or win.
struct claim_move {
    int userId = 0;
    int discardUserType = operatortype::peng;
    int discardUserId = -1;  // whose discard was taken
    int discard = no_tile;   // and which
    seat_tiles cards = {};   // none with a win
    hu_hints huhintList = {};
    bool is_concealed = false;
    bool isLuoDi12Zhang = false;  // twelve tiles lie in his melds
    int huResult = 0;
};

struct pass_move {
    int userId = 0;
    int nextDiscardPos = -1;
};

}  // namespace lumora::mahjong
