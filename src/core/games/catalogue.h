// The games of the hall by id: their names, their families and how they talk to their server. Ids are those
// of the servers; each coin game plays the rules of a room-card game.
#pragma once

#include "core/app/kinds.h"

namespace lumora {

namespace GAME_IDS {
enum : int {
    // room cards
    HZGMJ = 10000100,
    TDHMJ = 10000200,
    TDH100MJ = 10000400,
    ZJMJ = 10000500,
    WCMJ = 10000600,
    P2MJ = 10000700,
    DDZ = 20000040,
    CDD = 20000200,

    // coins
    HZG_COIN = 30000100,
    TDH_COIN = 30000200,
    ZJ_COIN = 30000500,
    WC_COIN = 30000600,
    P2_COIN = 30000700,
    DDZ_COIN = 40000040,
    CDD_COIN = 40000200,

    // Not offered here; servers may still name them.
    XY_KAWUXIN = 10000010,
    SY_KAWUXIN = 10000020,
    SZ_KAWUXIN = 10000030,
    YZ_KAWUXIN = 10000050,
    WEIZHI = 10000060,
    YC_XUELIU = 10000120,
    HG_HH = 10000170,
    MENJI = 20000010,
    PDD = 20000020,
    PAODEKUAI = 20000030,
    SANGONG = 20000080,
    MENJ2 = 40000012,
    PINSHI = 40000022,
    PAODEKUAI_COIN = 40000030,
    DADISHU = 80000020,
    QIANGHONGBAO = 80000060,
    WUZIQI2 = 90000010,
    XIANGQI = 90000030,
    TAIQIU = 90000050,
    WUZIQI = 90000100,
};
}

namespace gt {

std::vector<int> getAllGameIDs();  // in the order of the tabs that show them
std::vector<int> getClubAllGameIDs();
std::vector<int> getCoinAllGameIDs();

bool isMjGame(int game_id);  // an unknown game counts as mahjong
bool isCDDGame(int game_id);
bool isDDZGame(int game_id);

bool isLuoding(int game_id);
bool isZhanjiang(int game_id);
bool isWuchuan(int game_id);
bool isP2MJ(int game_id);

// Whether the horse option offers number horses and horse positions. The coin games have other horses than
// the room-card games whose rules they play, so their ids give false.
bool isHorsePosType(int game_id);

int getFkGameId(int game_id);  // the room-card game of a coin game, else the game itself
std::string getNameByGameID(int game_id);
proto_type getProtoType(int game_id);

}  // namespace gt

bool is_coin_game(int game_id);  // also one that this client does not know

}  // namespace lumora
