// Puts a list into an order by chance, each order as likely as any other. For the scripted chat of coin
// matches and whatever else should not come the same way twice.
#pragma once

#include "engine/system/clock.h"

namespace lumora::gt {

template <class Item>
void getRandomTable(std::vector<Item>& list) {
    for (int i = 0; i + 1 < std::ssize(list); ++i)
        std::swap(list[i], list[random_between(i, int(list.size()) - 1)]);
}

}  // namespace lumora::gt
