// What the client has learnt of every player it met in this run, for screens that know only an id: replays,
// player cards, portraits at the table. One for the process; it forgets nobody until the client ends.
#pragma once

#include "core/player/room.h"

namespace lumora {

struct Userdata {
    int userId = 0;
    std::string headImg;
    std::string nickName;
    int sex = 1;
    int position = -1;  // seat in the current room
    std::int64_t coin = 0;
    std::int64_t diamond = 0;
    std::string pos;
    std::string ip;
    int vip = 0;
    int onLine = 0;  // 0 online, 1 away from the current room

    void setDataByCommond(const room_user& seated);     // what a room tells of a player
    void setDataBySever(const nlohmann::json& record);  // all that a server's own record of him holds
};

class user_cache {
public:
    Userdata& getUserByID(int user_id);  // an empty one at first; stays valid

private:
    std::map<int, Userdata> user_datas;
};

inline user_cache UserCacheMgr;

}  // namespace lumora
