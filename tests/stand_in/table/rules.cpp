/*
 * Holds the rules that a room starts with and reads from them how many seats and rounds it has.
 * Room-card rules are laid in layers: what all share, then seats and rounds, then the game's own,
 * where a later layer overwrites an earlier one. Coin rules take those of the matching room-card
 * game and put the stakes of the level on top. The last function tells where the games' servers
 * differ in states and manners.
 */
#include "stand_in/table/rules.h"

#include "core/games/catalogue.h"
#include "core/wire/read_json.h"

namespace lumora {

using nlohmann::json;
using namespace GAME_IDS;

namespace {

constexpr const char* common = R"({"gpsLimit":0,"disableSticker":0,"ipLimit":0,"payType":0,"gameType":2})";
constexpr const char* with_seats = R"({"round":1,"peopleNum":1,"robotUserNum":0,"auto":0,"autoReady":0})";

// Only what differs from the shared layers, or adds to them, stands here. A game without a case of
// its own gets the last set.
const char* own_rules(int game_id) {
    switch (game_id) {
        case TDHMJ:
            return R"({"guiMode":1,"wuGui":1,"maMode":6,"maLocationType":0,"maScoreType":2,"noFeng":0,
                "genZhuang":1,"qiDui":2,"qingYiSe":2,"shiSanYao":2,"haoHuaQiDui":2,"gangKai":2,
                "qiangGangChengBao":1,"gangBaoChengBao":1,"liuJuGang":0,"luoDi12Zhang":1,"jieJieGao":0})";
        case TDH100MJ:
            return R"({"guiMode":2,"wuGui":1,"maMode":6,"maScoreType":2,"genZhuang":1,"qiDui":2,"qingYiSe":4,
                "qiangGangChengBao":1,"gangBaoChengBao":1,"liuJuGang":0,"luoDi12Zhang":1,"jieJieGao":0})";
        case ZJMJ: return R"({"guiMode":2,"wuGui":1,"maMode":4,"maLocationType":0,"noFeng":0})";
        case WCMJ: return R"({"peopleNum":0,"maMode":4,"maLocationType":0})";
        case P2MJ:
            return R"({"peopleNum":2,"guiMode":2,"wuGui":0,"maMode":6,"maLocationType":0,"maScoreType":2,
                "qiDui":0,"qingYiSe":1,"liuJuGang":0,"jieJieGao":0})";
        case DDZ: return R"({"round":0,"wanfa":0,"maxBomb":0,"hasLaizi":0})";
        case CDD:
            return R"({"chuFa":0,"priority":0,"calculate":0,"checkType":1,"baZhang":0,"shiZhang":0,
                "shiSanZhang":0,"erZaiShou":0,"siTiaoZaiShou":0})";
        default:
            return R"({"guiMode":1,"wuGui":1,"maMode":6,"maScoreType":2,"noFeng":0,"genZhuang":1,"qiDui":2,
                "qingYiSe":2,"shiSanYao":2,"qiangGangChengBao":1,"gangBaoChengBao":1})";
    }
}

json room_card_rules(int game_id) {
    json rules = json::parse(common);
    // DDZ counts seats by "wanfa" and brings its own "round", so it goes without this layer.
    if (game_id != DDZ) rules.update(json::parse(with_seats));
    rules.update(json::parse(own_rules(game_id)));
    return rules;
}

}  // namespace

json default_rules(int game_id) {
    return is_coin_game(game_id) ? coin_rules(game_id, TABLE_TYPE::little) : room_card_rules(game_id);
}

json coin_rules(int game_id, int level) {
    // A level out of range takes the nearest: 9 becomes 3, with a stake of 3000, a fee of 1500 and
    // a minimum of 50000.
    level = std::clamp<int>(level, 0, std::size(coin_levels) - 1);
    const coin_level& stakes = coin_levels[level];
    json rules = room_card_rules(gt::getFkGameId(game_id));
    // A coin match is one round, and rounds_of() does not look at this for coin games.
    rules.erase("round");
    rules.update({{"gameType", 0},
                  {"matchType", MATCH_TYPE::coin},
                  {"tableType", level},
                  {"auto", 15},
                  {"difen", stakes.difen},
                  {"revenue", stakes.revenue},
                  {"minCoinLimit", stakes.minCoinLimit}});
    if (game_id == DDZ_COIN)
        rules.update(
            {{"hasLaizi", int(level == TABLE_TYPE::middle)}, {"showAll", int(level == TABLE_TYPE::higher)}});
    return rules;
}

int seats_of(int game_id, const json& gameInfo) {
    if (gt::isDDZGame(game_id)) return read_int(gameInfo, "wanfa") == 1 ? 2 : 3;
    // The code is not the number of players: 0 means three, 2 means two, and 1, anything else or
    // none means four.
    const int code = read_int(gameInfo, "peopleNum", 1);
    return code == 0 ? 3 : code == 2 ? 2 : 4;
}

int rounds_of(int game_id, const json& gameInfo) {
    if (is_coin_game(game_id)) return 1;
    // For DDZ, 0 means 5 rounds and anything else 10. For the others 0 means 4, 1 means 8 and 2
    // means 16.
    const int code = read_int(gameInfo, "round");
    if (gt::isDDZGame(game_id)) return code == 0 ? 5 : 10;
    return code == 0 ? 4 : 8 * code;
}

game_ways ways_of(int game_id) {
    // Nobody plays for a leaver here, so quit() refuses him in the middle of a coin round.
    if (gt::isDDZGame(game_id)) return {4, 5, 50, game_id == DDZ_COIN, false, false};
    if (gt::isCDDGame(game_id)) return {4, 5, 50, true, true, true};
    return {2, 3, 3, true, true, true};
}

}  // namespace lumora
