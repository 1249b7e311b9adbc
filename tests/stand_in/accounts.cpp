// Logging in, and what a player has.
#include "core/app/kinds.h"
#include "core/wire/parse_number.h"
#include "stand_in/hall.h"

namespace lumora {

using nlohmann::json;

namespace {

// Guests are those who come without a store's or WeChat's word.
int user_type(const web_question& asked) {
    // A type named in the query outranks the path, and one that is no number counts as 0. Without
    // it the path decides: guestLogin makes a guest, all others WeChat.
    if (asked.query.contains("userType")) return parse_number<int>(asked.query.at("userType")).value_or(0);
    return asked.path == "/user/guestLogin" ? LOGIN_TYPE::GUEST : LOGIN_TYPE::WEIXIN;
}

// Built afresh from the hall's books for each request, so coins or rewards booked in between show
// up at the next log-in or getUserInfo. A head that starts with a slash is completed to an address
// of this server, others go out as they are.
json account(stand_in_hall& hall, const web_question& asked) {
    const auto& me = hall.me();
    json data = {{"sid", hall.sid()},
                 {"userId", me.userId},
                 {"nickname", me.nickname},
                 {"sex", me.sex},
                 {"headImg", me.headImg.starts_with('/') ? hall.web.url(me.headImg) : me.headImg},
                 {"ip", "127.0.0.1"},
                 {"coin", me.coin},
                 {"diamond", me.diamond},
                 {"ticket", me.ticket},
                 {"vip", me.vip},
                 {"agId", 0},
                 {"userType", user_type(asked)},
                 {"openid", "guest-" + std::to_string(me.userId)},
                 {"serverTime", std::int64_t(the_world().wall() * 1000)}};
    // Comes after the basic fields, so a test can replace any of them through more. The seat is
    // added last and wins over both.
    data.update(me.more);
    // Only a player with a room gets these fields, which tell the client where to return to.
    if (hall.my_room) data.update({{"isInTable", 1}, {"gameId", hall.my_game}, {"addr", hall.game_server()}});
    return data;
}

}  // namespace

void serve_accounts(stand_in_hall& hall) {
    // All ways to log in share one handler, which keeps the hall by reference, so the hall must
    // outlive its web server's answers.
    for (const char* path : {"guestLogin", "autoLogin", "wxLogin", "vivoLogin", "huaweiLogin", "ysdkLogin",
                             "phoneLogin", "getUserInfo"})
        hall.web.answer(std::string("/user/") + path, [&hall](const web_question& asked) {
            return web_reply{json{{"code", 200}, {"data", account(hall, asked)}}.dump()};
        });
    hall.web.answer("/user/updataUserPos", {{"code", 200}});
    hall.web.answer("/user/getPos", {{"code", 200}, {"data", {{"pos", "113.22,23.11,灯塔路 1 号,广州"}}}});
}

}  // namespace lumora
