/*
 * Merges what rooms and server records tell of a player into one entry per id. Both setters keep
 * the known value where the source is silent.
 */
#include "core/player/user_cache.h"

#include <nlohmann/json.hpp>

#include "core/wire/read_json.h"

namespace lumora {

namespace {

// An empty text means not told, so it never wipes a known one.
void learn(std::string& known, const std::string& told) {
    if (!told.empty()) known = told;
}

}  // namespace

void Userdata::setDataByCommond(const room_user& seated) {
    learn(nickName, seated.nickname);
    learn(headImg, seated.headImg);
    learn(pos, seated.pos);
    learn(ip, seated.ip);
    // Always overwritten, even by -1, as a seat holds only for the present room.
    position = seated.position;
    coin = seated.coin.value_or(coin);
    vip = seated.vip.value_or(vip);
}

void Userdata::setDataBySever(const nlohmann::json& record) {
    // Either spelling of the name is taken, `nickName` first.
    nickName = read_text(record, "nickName", read_text(record, "nickname", nickName));
    headImg = read_text(record, "headImg", headImg);
    pos = read_text(record, "pos", pos);
    ip = read_text(record, "ip", ip);
    sex = read_int(record, "sex", sex);
    position = read_int(record, "position", position);
    coin = read_integer(record, "coin", coin);
    diamond = read_integer(record, "diamond", diamond);
    vip = read_int(record, "vip", vip);
    onLine = read_int(record, "onLine", onLine);
}

Userdata& user_cache::getUserByID(int user_id) {
    // Creates the entry on first use; a std::map keeps references valid when others are added.
    Userdata& known = user_datas[user_id];
    known.userId = user_id;
    return known;
}

}  // namespace lumora
