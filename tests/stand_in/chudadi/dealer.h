// The dealer of Chu Dadi, for rooms and coin matches.
#pragma once

#include "stand_in/table/dealer.h"

namespace lumora {

std::unique_ptr<dealer> make_chudadi_dealer(stand_in_table& table);

}  // namespace lumora
