// What can be won, as servers write it and as players see it. An award string is "0,10#1,5000": 10 room cards
// and 5000 coins.
#pragma once

#include "core/app/hooks.h"
#include "session/web/balances.h"

namespace lumora::gt {

// In the order of the text. What is not a number there is -1 for a type and 0 for a count.
std::vector<award> getAwardDataByStr(std::string_view awards);

// By good_type. Frames of the sheets that are loaded at launch.
std::string getAwardNameStr(int type);
std::string getAwardIconImg(int type);
std::string getFlyIconImg(int type);

// Tickets are hundredths of a yuan: 1.50元. Stores that review the app see a plain number.
std::string getMyTicketToMoney(std::int64_t tickets);

void playAwardSound();  // not into somebody's words

// Answered by the common data, as ui_notify_redpacket_num_suc or its failure.
void requestHbAwardData();

}  // namespace lumora::gt

namespace lumora {

// What a server has given, and what the player had when he asked for it: by now his record may hold the gifts
// or not.
struct granted {
    std::vector<award> gifts;
    balances before = my_balances();
};
// The `rewards` of an answer's `data`.
std::vector<award> read_rewards(const nlohmann::json& answer);

// Answered by ui_notify_redpacket_award_suc or, however it ends otherwise, by ui_notify_redpacket_award_fail.
struct opened_packet {
    std::string redPacketId;
    granted won = {};
};
void open_red_packet(const std::string& redPacketId);
// No balances follow by themselves: after a failure they would offer this packet again at once, and the
// player could never get past it.
void open_new_red_packet(const std::string& redPacketId);

}  // namespace lumora
