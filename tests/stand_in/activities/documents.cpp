// What operators would publish on the configuration store.
#include "stand_in/activities/activities.h"
#include "stand_in/open_books.h"

namespace lumora {

using nlohmann::json;

namespace {

// Kept in the hall's ledger, so each hall has a notice of its own that starts with this text.
struct notice_board {
    std::string notice = "今晚八点，茶馆赛开始报名。文明游戏，禁止赌博。";
};

}  // namespace

// Hands out the stored text itself, so a caller can change the notice by assigning to it.
std::string& lobby_notice(stand_in_hall& hall) { return hall.ledger<notice_board>().notice; }

void serve_documents(stand_in_hall& hall) {
    // Holds the hall by reference and is used only while this function runs; the handler below
    // gets the finished address instead.
    const auto picture = [&hall](const std::string& which) {
        return hall.web.url("/pictures/" + which + ".png");
    };
    // The settings are put together at each request, so a notice changed in the middle of a test
    // is seen the next time they are read. The address of the QR picture is worked out once and
    // copied into the handler.
    hall.entry.answer("/marble_lagoon/settings.json", [&hall, qr = picture("qr/sales")](const web_question&) {
        const json settings = {{"gameNotice", lobby_notice(hall)},
                               {"updateVersion", 1},
                               {"kfWxS", "lumora_kf01"},
                               {"kfWxF", "lumora_kf02"},
                               {"kfText", "客服每天 9:00 至 24:00 在线"},
                               {"salesStaffWx", "lumora_vip"},
                               {"salesStaffQrcodeImgAddr", qr}};
        return web_reply{settings.dump()};
    });
    // Unlike the settings, this document is fixed when it is registered, and so are the two after
    // it.
    hall.entry.answer("/marble_lagoon/qrcode.json", {{"headShare", picture("qr/share")},
                                                     {"img", picture("goods/present-0")},
                                                     {"gameCode", picture("qr/game")},
                                                     {"zjQrcode", picture("qr/game")},
                                                     {"link", hall.web.url("/pages/download")},
                                                     {"title", "一起来打牌"},
                                                     {"content", "灯塔下的牌桌，给你留了位子"}});
    hall.entry.answer(
        "/marble_lagoon/uploadLog.json",
        {{"uploadLog",
          "1. 金币场新增锄大地。\n2. 亲友圈可以设置多个玩法。\n3. 网络不好时，回到牌桌更快了。"}});
    hall.entry.answer("/marble_lagoon/secure_scan.json", {{"scanTime", "今天 20:00"}, {"scanNum", 1200}});
}

}  // namespace lumora
