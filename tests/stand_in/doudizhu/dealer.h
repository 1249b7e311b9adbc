// The dealer of Dou Dizhu, for rooms and coin matches alike. A test can stack the seats' hands and "bottom",
// and set the switches "first" (the seat that calls first) and "wild" (a card of the wild rank).
#pragma once

#include "stand_in/table/dealer.h"

namespace lumora {

std::unique_ptr<dealer> make_doudizhu_dealer(stand_in_table& table);

}  // namespace lumora
