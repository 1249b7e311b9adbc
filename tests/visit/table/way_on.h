// A seated player always has a way on: where no round runs, and nothing is under way that ends by itself, his
// table shows a button that leads on. Read from the screen, and never from the client's model.
#pragma once

#include "visit/table/at_table.h"

namespace lumora {

// What is missing, in words; empty where he has all that he needs.
std::string lacking_way_on(const visitor& who, const stand_in_table& table);

}  // namespace lumora
