/*
 * Tells from a game id its family, its shown name, its message format and whether it is played for
 * coins. The family tests list their ids outright, whereas names are kept under room-card ids
 * alone, so getNameByGameID first maps a coin id through getFkGameId. The lists are independent: a
 * game added to one is not picked up by the others.
 */
#include "core/games/catalogue.h"

#include "core/views/words.h"

namespace lumora {

using namespace GAME_IDS;

namespace gt {

namespace {

template <class... Ids>
bool is_one_of(int game_id, Ids... ids) {
    return ((game_id == ids) || ...);
}

struct game_pair {
    int fk, coin;
};

// A coin id without a pair here is returned unchanged by getFkGameId and so ends up with the
// fallback name.
constexpr game_pair sameGameList[] = {
    {HZGMJ, HZG_COIN}, {TDHMJ, TDH_COIN}, {DDZ, DDZ_COIN}, {P2MJ, P2_COIN},
    {WCMJ, WC_COIN},   {ZJMJ, ZJ_COIN},   {CDD, CDD_COIN},
};

struct game_name {
    int id;
    const char* name;
};

constexpr game_name names[] = {
    {HZGMJ, "罗定红中鬼"}, {TDHMJ, push_down_name}, {DDZ, "斗地主"},    {P2MJ, "二人麻将"},
    {TDH100MJ, "100张"},   {WCMJ, "吴川三脚鸡"},    {ZJMJ, "湛江麻将"}, {WUZIQI, "五子棋"},
    {DADISHU, "打地鼠"},   {CDD, "锄大地"},
};

}  // namespace

std::vector<int> getAllGameIDs() { return {HZGMJ, ZJMJ, TDHMJ, CDD, TDH100MJ, WCMJ, P2MJ, DDZ}; }
std::vector<int> getClubAllGameIDs() { return {HZGMJ, ZJMJ, TDHMJ, CDD, TDH100MJ, WCMJ, P2MJ}; }
std::vector<int> getCoinAllGameIDs() { return {HZG_COIN, TDH_COIN, ZJ_COIN, CDD_COIN, WC_COIN, DDZ_COIN}; }

// Lists what is not mahjong, so a new card or board game has to be added here.
bool isMjGame(int game_id) { return !is_one_of(game_id, DDZ, DDZ_COIN, DADISHU, WUZIQI, CDD, CDD_COIN); }
bool isCDDGame(int game_id) { return is_one_of(game_id, CDD, CDD_COIN); }
bool isDDZGame(int game_id) { return is_one_of(game_id, DDZ, DDZ_COIN); }

bool isLuoding(int game_id) { return is_one_of(game_id, HZGMJ, HZG_COIN); }
bool isZhanjiang(int game_id) { return is_one_of(game_id, ZJMJ, ZJ_COIN); }
bool isWuchuan(int game_id) { return is_one_of(game_id, WCMJ, WC_COIN); }
bool isP2MJ(int game_id) { return is_one_of(game_id, P2MJ, P2_COIN); }

bool isHorsePosType(int game_id) { return is_one_of(game_id, TDHMJ, P2MJ, ZJMJ, WCMJ); }

int getFkGameId(int game_id) {
    const auto pair = std::ranges::find(sameGameList, game_id, &game_pair::coin);
    return pair != std::end(sameGameList) ? pair->fk : game_id;
}

// For example 30000500 maps to 10000500, whose entry reads "湛江麻将".
std::string getNameByGameID(int game_id) {
    const auto found = std::ranges::find(names, getFkGameId(game_id), &game_name::id);
    return found != std::end(names) ? found->name : "其他玩法";
}

// Ask with the id as given, not after getFkGameId: DDZ_COIN talks JSON while DDZ does not.
proto_type getProtoType(int game_id) {
    return is_one_of(game_id, DDZ_COIN, DADISHU, WUZIQI) ? proto_type::json : proto_type::pb;
}

}  // namespace gt

bool is_coin_game(int game_id) {
    // Both bounds are exclusive, so 40000012 counts; QIANGHONGBAO, 80000060, lies outside the
    // range and is named apart.
    return (game_id > 30000000 && game_id < 50000000) || game_id == QIANGHONGBAO;
}

}  // namespace lumora
