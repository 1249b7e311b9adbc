/*
 * Reads award strings, gives each kind of award its name and pictures, and opens red packets. Both
 * ways of opening share one helper and differ in the function that sends the question. A failure
 * is announced from here, a success by CommonData, which finds the opened_packet that travelled
 * with the question.
 */
#include "session/web/awards.h"

#include "core/app/profile.h"
#include "core/views/audio_manager.h"
#include "core/views/texts.h"
#include "core/wire/amount.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/split_text.h"
#include "session/events.h"
#include "session/web/ask.h"
#include "session/web/routes.h"

namespace lumora::gt {

namespace {

struct award_look {
    const char* name;
    const char* icon;
    const char* fly_icon;
};

// An unknown type, -1 included, has no name but borrows the coin's pictures, so a frame can still
// be shown.
award_look look_of(int type) {
    switch (type) {
        case good_type::fk: return {"房卡", "hall_mail_im_fk.png", "fly_icon_fk.png"};
        case good_type::jb: return {"金币", "hall_mail_im_coin.png", "fly_icon_coin.png"};
        case good_type::hb: return {"红包券", "im_ticket.png", "fly_icon_hb.png"};
        default: return {"", "hall_mail_im_coin.png", "fly_icon_coin.png"};
    }
}

}  // namespace

std::vector<award> getAwardDataByStr(std::string_view awards) {
    std::vector<award> won;
    // next_part() cuts what it returns off the text, which is how the loop ends. "0,10#x,5" gives
    // {0, 10} and {-1, 5}: a bad part keeps its place.
    while (!awards.empty()) {
        auto item = next_part(awards, '#');
        const auto type = next_part(item, ',');
        won.push_back({parse_number<int>(type).value_or(-1),
                       bounded_amount(parse_number<std::int64_t>(next_part(item, ',')).value_or(0))});
    }
    return won;
}

std::string getAwardNameStr(int type) { return look_of(type).name; }
std::string getAwardIconImg(int type) { return look_of(type).icon; }
std::string getFlyIconImg(int type) { return look_of(type).fly_icon; }

std::string getMyTicketToMoney(std::int64_t tickets) {
    if (the_profile().isReviewVersion) return std::to_string(tickets);
    // Divided as a double, for 150 tickets would lose their half yuan as integers.
    return two_decimals(double(tickets) / 100, "元");
}

void playAwardSound() { play_anim_voice("common/audio/effects/award_fly.mp3"); }

void requestHbAwardData() { ask_web("update_my_redpacket_num", "api/redPacket/getRedPacketInfoByPlayGame"); }

}  // namespace lumora::gt

namespace lumora {

namespace {

// A function passed as a parameter loses its default arguments, so all five are given in the call.
void open_packet_by(decltype(ask_web) ask, const std::string& redPacketId) {
    const auto ended = [redPacketId](bool succeeded) {
        if (!succeeded) events().raise(ui_notify_redpacket_award_fail, {redPacketId});
    };
    constexpr auto id = "get_my_redpacket_award";
    // ask_web() does not do this itself, unlike ask_to_book(), so it is done here for both.
    routes().never_repeat(id);
    // Making the opened_packet notes the balances of this moment, before the server can book the
    // gift.
    ask(id, "api/redPacket/openRedPacket", {{"redPacketId", redPacketId}}, opened_packet{redPacketId}, ended);
}

}  // namespace

std::vector<award> read_rewards(const nlohmann::json& answer) {
    return gt::getAwardDataByStr(read_text(read_object(answer, "data"), "rewards"));
}

void open_red_packet(const std::string& redPacketId) { open_packet_by(ask_to_book, redPacketId); }

void open_new_red_packet(const std::string& redPacketId) { open_packet_by(ask_web, redPacketId); }

}  // namespace lumora
