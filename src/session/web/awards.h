// What can be won, as servers write it and as players see it. An award string is "0,10#1,5000": 10 room cards
// and 5000 coins.
#pragma once

#include "core/app/hooks.h"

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

// Asks what the player has; the answer refreshes his record and all that shows it.
void request_balances();

}  // namespace lumora
