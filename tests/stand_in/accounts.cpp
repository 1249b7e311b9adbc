// Logging in, and what a player has.
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

json account(stand_in_hall& hall) {
    const auto& me = hall.me();
    json data = {{"sid", hall.sid()},
                 {"userId", me.userId},
                 {"nickname", me.nickname},
                 {"sex", me.sex},
                 {"headImg", me.headImg.starts_with('/') ? hall.web.url(me.headImg) : me.headImg},
                 {"ip", "127.0.0.1"},
                 {"coin", me.coin},
                 {"diamond", me.diamond},
                 {"ticket", 0},
                 {"vip", 0},
                 {"agId", 0},
                 {"userType", 2},
                 {"openid", "guest-" + std::to_string(me.userId)},
                 {"serverTime", std::int64_t(the_world().wall() * 1000)}};
    if (const auto room = hall.rooms.find(hall.my_room); room != hall.rooms.end())
        data.update({{"isInTable", 1}, {"gameId", room->second.gameId}, {"addr", hall.game_server()}});
    return data;
}

}  // namespace

void serve_accounts(stand_in_hall& hall) {
    for (const char* path : {"/user/guestLogin", "/user/autoLogin", "/user/wxLogin", "/user/getUserInfo"})
        hall.web.answer(path, [&hall](const web_question&) {
            return web_reply{json{{"code", 200}, {"data", account(hall)}}.dump()};
        });
}

}  // namespace lumora
